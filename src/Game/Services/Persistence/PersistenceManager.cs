using Dova.ApplicationPause;
using Dova.Engine;
using Dova.Persistence.Migrations;
using Stowa;

namespace Dova.Persistence;

/// <summary>Loads and saves the game. It saves whenever the player looks away, which closing the window is too.</summary>
public sealed class PersistenceManager : BasePersistenceManager<SaveData>, IApplicationFocusable
{
    bool doNotSaveOnAppQuit;

    public PersistenceManager(ISaveSource saveSource, IReadOnlyList<ISavable> savableObjects) : base(saveSource)
    {
        foreach (var savable in savableObjects)
            Register(savable);
        InitializeMigration([new Migration_1_3_0(), new Migration_1_5_0()]);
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
