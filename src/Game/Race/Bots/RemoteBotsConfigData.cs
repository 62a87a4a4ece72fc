/*
 * Carries the rivals' settings between the remote configuration and RemoteBotsConfigLoader, which
 * also fills it from the current settings to make the default. The values are nullable so that one
 * left out can be told from a 0 or a false.
 */
namespace Dova.Remote;

/// <summary>The section "Bots" of the remote configuration. What it leaves out stays as it is.</summary>
public sealed class RemoteBotsConfigData
{
    /// <summary>By the names of the behaviours.</summary>
    public Dictionary<string, RemoteBotBehaviourData?>? AIConfigs;
    public RemoteBotTeleportData? CatchUpTeleport;
    public RemoteBotRespawnData? Respawn;
}

public sealed class RemoteBotBehaviourData
{
    public float? OpponentSpeedGainMultiplier, FinishSpeedGainMultiplier, SpeedChangeDamping;
    public float? OpponentBoostReactionDistance, JumpPrepareDistance;
    public bool? NitroEnabled;
    public float? NitroChargePerSecond, NitroFullChargeProbability;
    public float? NitroActivateProbabilityQ1, NitroActivateProbabilityQ2, NitroActivateProbabilityQ3, NitroActivateProbabilityQ4;
    /// <summary>
    /// Minimum and maximum are checked as a pair, after a missing one is filled in from the local
    /// range.
    /// </summary>
    public float? NitroActivationRandomDelay, NitroActivationMinDistance, NitroActivationMaxDistance;
    public float? EnableNitroDistanceFromStart, DisableNitroDistanceToFinish, PlayerNitroPercentageUnlock;
    public bool? ForbidNitroOnJumpPrepare;
    /// <summary>
    /// The three trick probabilities are accepted or refused together and must not rise from one
    /// trick to three.
    /// </summary>
    public float? TrickChargeMultiplier, OneTrickProbability, TwoTrickProbability, ThreeTrickProbability;
    public float? ObstacleAvoidanceProbability, DetectionProbability, CollectiblesDetectionProbability;
    public float? SteeringNoiseIntensity, SteeringNoiseFrequency;
}

public sealed class RemoteBotTeleportData
{
    public bool? Enabled;
    public float? TriggerDistance, BehindPlayerDistance, TeleportCooldown, MinSpeedAfterTeleport;
}

public sealed class RemoteBotRespawnData
{
    public float? Time, Speed;
    /// <summary>
    /// Lands in BotRuntimeConfig itself, while its neighbours go to the RespawnConfig copy.
    /// </summary>
    public bool? AdaptiveEnabled;
    public float? AdaptiveTriggerDistance, BehindPlayerDistance;
}
