using Dova.Engine;
using Dova.EntryPoint;
using Dova.Persistence;

namespace Dova.Play.Saving;

/// <summary>Remembers what the player has just had, and holds the save against it when the game has ended in some way.</summary>
sealed class SaveWatch
{
    const double MostLost = 2;

    readonly List<(double Time, Account Account)> recent = [];

    /// <summary>What the running game would save now.</summary>
    public static Account? Now()
    {
        if (ContainerProvider.Instance.Resolve<PersistenceManager>() is not { IsLoaded: true })
            return null;
        var save = new SaveData();
        foreach (var savable in ContainerProvider.Instance.Resolve<IReadOnlyList<ISavable>>()!)
            savable.Save(ref save);
        return Account.Of(save);
    }

    /// <summary>Each start of the game has frames of its own.</summary>
    public void Follow()
    {
        recent.Clear();
        FrameLoop.Add(FramePhase.Drawing, Look);
    }

    /// <summary>Gives what is missing in the save of a game that has just ended.</summary>
    public string? Compare(Account saved, bool isKilled)
    {
        return recent is [] || saved == recent[^1].Account || isKilled && recent.Exists(moment => IsSaved(moment.Account))
            ? null
            : $"The save holds {saved}, and the player had {recent[^1].Account}.";

        // A ticket that its time has brought in the middle of a race comes again at the next start.
        bool IsSaved(Account account) => account with { Tickets = 0 } == saved with { Tickets = 0 };
    }

    void Look()
    {
        if (Now() is not { } account)
            return;
        // The last line that is too old still held until the next.
        while (recent.Count > 1 && recent[1].Time < Time.RealNow - MostLost)
            recent.RemoveAt(0);
        if (recent is [] || recent[^1].Account != account)
            recent.Add((Time.RealNow, account));
    }
}
