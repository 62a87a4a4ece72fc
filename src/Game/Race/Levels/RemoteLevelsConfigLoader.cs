using Brimlo;
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Remote;

/// <summary>The section "Levels" of the remote configuration: the ids of both sequences.</summary>
public sealed class RemoteDoubleSequenceLevelsData
{
    public string?[]? Base, Main;
}

public sealed class RemoteLevelsConfigLoader(ILevelsConfigProvider levels, DoubleSequenceLevelsConfig order)
    : RemoteConfigLoader<RemoteDoubleSequenceLevelsData>
{
    public override string? DataSource => Zalbo.gameConfig.Levels;

    protected override RemoteDoubleSequenceLevelsData GetDefaultConfig() =>
        new() { Base = [.. order.BaseSequence.Select(level => level.Id)], Main = [.. order.MainSequence.Select(level => level.Id)] };

    protected override void LoadRemoteData(RemoteDoubleSequenceLevelsData remote)
    {
        var known = levels.Configs.ToDictionary(level => level.Id);
        var (once, repeated) = (Resolve(remote.Base, known), Resolve(remote.Main, known));
        if (once.Length > 0 && repeated.Length > 0)
            (order.BaseSequence, order.MainSequence) = (once, repeated);
        else
            Log.Error("[RemoteLevelsConfigLoader] Both sequences must resolve to at least one known level,"
                + $" got Base:{once.Length} Main:{repeated.Length}. Keeping the local order.");
    }

    LevelConfig[] Resolve(string?[]? ids, Dictionary<string, LevelConfig> known)
    {
        var sequence = new List<LevelConfig>();
        foreach (var id in ids ?? [])
            if (known.TryGetValue(id ?? "", out var level))
                sequence.Add(level);
            else
                Warn($"Unknown level id '{id}', skipped.");
        return [.. sequence];
    }
}
