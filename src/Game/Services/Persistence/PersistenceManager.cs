using Dova.ApplicationPause;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Persistence.Migrations;
using Stowa;

namespace Dova.Persistence;

/// <summary>
/// Loads and saves the game. Nobody has to ask for a save: each second it looks whether the player has won, bought or changed
/// anything, and it saves whenever he looks away, which closing the window is too. What belongs together, such as a price and the
/// goods, changes within one call, so that no save can come between.
/// </summary>
public sealed class PersistenceManager : BasePersistenceManager<SaveData>, IApplicationFocusable, IApplicationPausable, IPostLateTickable
{
    /// <summary>Seconds for which a save that another program holds is waited for, and between two tries.</summary>
    const double Patience = 5, Pause = 0.25;

    const double SecondsBetweenLooks = 1;

    double nextLook;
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

    /// <summary>
    /// True while a race runs: it counts at its end or not at all, and its frames have no time to spare. What came before it is saved
    /// as it starts, and itself as it ends.
    /// </summary>
    public bool IsResting
    {
        get;
        set
        {
            field = value;
            nextLook = 0;
            if (value && IsLoaded)
                SaveChanges();
        }
    }

    public void PostLateTick()
    {
        if (!IsLoaded || doNotSaveOnAppQuit || Time.RealNow < nextLook)
            return;
        nextLook = Time.RealNow + SecondsBetweenLooks;
        if (IsResting)
            RetryFailed();
        else
            SaveChanges();
    }

    public void OnApplicationFocus(bool hasFocus)
    {
        if (!hasFocus && !doNotSaveOnAppQuit)
            Save();
    }

    /// <summary>An advert may last long, and no frame looks beneath it.</summary>
    public void OnApplicationPause(bool isPaused)
    {
        if (isPaused && IsLoaded && !doNotSaveOnAppQuit)
            SaveChanges();
    }

    /// <summary>Deletes all progress and quits; the next start is a first one.</summary>
    public void DeleteAllSaves()
    {
        doNotSaveOnAppQuit = true;
        BackgroundWork.Disk.Finish();
        LocalSaveFilesManager.DeleteAllSaves();
        App.Quit();
    }
}
