using Dova.ApplicationPause;
using Dova.Engine;
using Dova.Engine.Tasks;
using Dova.Persistence.Migrations;
using Stowa;

namespace Dova.Persistence;

/// <summary>Loads and saves the game. It saves whenever the player looks away, which closing the window is too.</summary>
public sealed class PersistenceManager : BasePersistenceManager<SaveData>, IApplicationFocusable
{
    /// <summary>Seconds for which a save that another program holds is waited for, and between two tries.</summary>
    const double Patience = 5, Pause = 0.25;

    bool doNotSaveOnAppQuit;

    public PersistenceManager(ISaveSource saveSource, IReadOnlyList<ISavable> savableObjects) : base(saveSource)
    {
        foreach (var savable in savableObjects)
            Register(savable);
        InitializeMigration([new Migration_1_3_0(), new Migration_1_5_0()]);
    }

    /// <summary>Fails when the save stays out of reach. Nothing is saved then.</summary>
    public async Task LoadAsync()
    {
        for (var end = Time.RealNow + Patience; ; await Wait.Seconds(Pause, TimeKind.Real))
            try
            {
                Load();
                return;
            }
            catch (SaveUnavailableException) when (Time.RealNow < end)
            {
            }
    }

    public void OnApplicationFocus(bool hasFocus)
    {
        if (!hasFocus && !doNotSaveOnAppQuit)
            Save();
    }

    /// <summary>Deletes all progress and quits; the next start is a first one.</summary>
    public void DeleteAllSaves()
    {
        LocalSaveFilesManager.DeleteAllSaves();
        doNotSaveOnAppQuit = true;
        App.Quit();
    }
}
