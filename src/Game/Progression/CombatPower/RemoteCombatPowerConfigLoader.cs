/*
 * Lets the remote configuration replace the ranges and functions of explicit levels in
 * CombatPowerConfig. GetDefaultConfig offers the values in force, and LoadRemoteData checks each
 * of the two by itself, so one can be taken while the other is left.
 */
using Brimlo;
using Dova.Common;
using Dova.Remote;

namespace Dova.CombatPower;

/// <summary>The section "CombatPower" of the remote configuration. What it leaves out stays as it is.</summary>
public sealed class RemoteCombatPowerConfigData
{
    public RangeValue? ExplicitLevelsCombatPowerRange;
    public LevelCombatPowerFunctions[]? ExplicitLevelsCombatPowerFunctions;
}

public sealed class RemoteCombatPowerConfigLoader(CombatPowerConfig config) : RemoteConfigLoader<RemoteCombatPowerConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.CombatPower;

    protected override RemoteCombatPowerConfigData GetDefaultConfig() => new()
    {
        ExplicitLevelsCombatPowerRange = config.ExplicitLevelsCombatPowerRange,
        ExplicitLevelsCombatPowerFunctions = config.ExplicitLevelsCombatPowerFunctions,
    };

    protected override void LoadRemoteData(RemoteCombatPowerConfigData remoteData)
    {
        // The list is taken whole or not at all: an empty one, or one with a single null among its
        // entries, leaves the present functions in place.
        if (remoteData.ExplicitLevelsCombatPowerFunctions is { Length: > 0 } functions && functions.All(entry => entry != null))
            config.ExplicitLevelsCombatPowerFunctions = functions;
        if (remoteData.ExplicitLevelsCombatPowerRange is { } range)
            config.ExplicitLevelsCombatPowerRange = range;
    }
}
