/*
 * Writes remote values into the copies held by BotRuntimeConfig and describes those same copies as
 * the default. LoadRemoteData goes through the teleport, the respawn and then each named
 * behaviour. Values that stand alone are taken one at a time, while those that depend on each
 * other are first completed from the local settings, then checked and taken together or not at
 * all. The copies are changed in place, so whoever holds one sees the new values. A new setting
 * needs its field in the remote data, a line in the default and a line where it is applied.
 */
using Brimlo;
using Dova.Core.Cars;

namespace Dova.Remote;

/// <summary>Tunes the copies of the rivals' settings. A value out of its range is refused alone; the rest still counts.</summary>
public sealed class RemoteBotsConfigLoader(BotRuntimeConfig config) : RemoteConfigLoader<RemoteBotsConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.Bots;

    /// <summary>
    /// Reads the copies as they are at the time of the call, so values applied before it show up
    /// here.
    /// </summary>
    protected override RemoteBotsConfigData GetDefaultConfig() => new()
    {
        AIConfigs = config.AIConfigs.ToDictionary(bot => bot.Key, RemoteBotBehaviourData? (bot) => Describe(bot.Value)),
        CatchUpTeleport = new()
        {
            Enabled = config.CatchUpTeleport.Enabled,
            TriggerDistance = config.CatchUpTeleport.TriggerDistance,
            BehindPlayerDistance = config.CatchUpTeleport.BehindPlayerDistance,
            TeleportCooldown = config.CatchUpTeleport.TeleportCooldown,
            MinSpeedAfterTeleport = config.CatchUpTeleport.MinSpeedAfterTeleport,
        },
        Respawn = new()
        {
            Time = config.Respawn.BotRespawnTime,
            Speed = config.Respawn.VelocityOnCarRespawn,
            AdaptiveEnabled = config.AdaptiveRespawnEnabled,
            AdaptiveTriggerDistance = config.Respawn.AdaptiveRespawnPlayerTrackDistance,
            BehindPlayerDistance = config.Respawn.AdaptiveRespawnBehindPlayerDistance,
        },
    };

    protected override void LoadRemoteData(RemoteBotsConfigData remote)
    {
        if (remote.CatchUpTeleport != null)
            ApplyTeleport(remote.CatchUpTeleport);
        // A missing section leaves all of its settings untouched.
        if (remote.Respawn is { } respawn)
        {
            Take(remote.Respawn.Time, ref config.Respawn.BotRespawnTime);
            Take(remote.Respawn.Speed, ref config.Respawn.VelocityOnCarRespawn);
            Take(respawn.AdaptiveTriggerDistance, ref config.Respawn.AdaptiveRespawnPlayerTrackDistance);
            Take(remote.Respawn.BehindPlayerDistance, ref config.Respawn.AdaptiveRespawnBehindPlayerDistance);
            // A switch has no range to check: null keeps the current value.
            config.AdaptiveRespawnEnabled = respawn.AdaptiveEnabled ?? config.AdaptiveRespawnEnabled;
        }
        // Only behaviours that already have a copy can be tuned, so they must have been resolved
        // before this runs. An unknown name costs a warning and the loop goes on; a known name
        // with null is passed over silently.
        foreach (var (name, behaviour) in remote.AIConfigs ?? [])
            if (!config.AIConfigs.TryGetValue(name, out var bot))
                Warn($"Unknown AI config '{name}', ignored");
            else if (behaviour != null)
            {
                // The three steps write different fields, so a refusal in one leaves the others'
                // results standing.
                ApplySingleValues(behaviour, bot);
                ApplyNitroDistances(behaviour, bot);
                ApplyTricks(behaviour, bot);
            }
    }

    /// <summary>
    /// The distances go together, since a bot set down further back than the trigger would at once
    /// count as lost again and be teleported after every cooldown.
    /// </summary>
    void ApplyTeleport(RemoteBotTeleportData remote)
    {
        var teleport = config.CatchUpTeleport;
        // Checks the pair as it would be after the change, not only what was sent. With 120 and 25
        // in place, a remote trigger of 20 alone is refused, because 25 is not below 20; sent with
        // a BehindPlayerDistance of 10 it is accepted.
        var trigger = remote.TriggerDistance ?? teleport.TriggerDistance;
        var behind = remote.BehindPlayerDistance ?? teleport.BehindPlayerDistance;
        // Comparisons with NaN are false, so NaN ends in the warning. An infinite trigger needs
        // its own test, and a finite trigger bounds the other distance as well.
        if (0 <= behind && behind < trigger && float.IsFinite(trigger))
            (teleport.TriggerDistance, teleport.BehindPlayerDistance) = (trigger, behind);
        else
            Warn("CatchUpTeleport distances must satisfy 0 <= BehindPlayerDistance < TriggerDistance; distances kept");
        // Applied even when the distances were refused.
        teleport.Enabled = remote.Enabled ?? teleport.Enabled;
        Take(remote.TeleportCooldown, ref teleport.TeleportCooldown);
        Take(remote.MinSpeedAfterTeleport, ref teleport.MinSpeedAfterTeleport);
    }

    /// <summary>
    /// Settings that are valid or not regardless of the others. The limits are given per line, and
    /// probabilities get a maximum of 1.
    /// </summary>
    void ApplySingleValues(RemoteBotBehaviourData remote, AIBehaviourConfig bot)
    {
        Take(remote.OpponentSpeedGainMultiplier, ref bot.OpponentSpeedGainMultiplier, AboveZero);
        Take(remote.FinishSpeedGainMultiplier, ref bot.FinishSpeedGainMultiplier, AboveZero);
        Take(remote.SpeedChangeDamping, ref bot.SpeedChangeDamping);
        // The local field is spelled without the "t" of Boost; the remote name has it.
        Take(remote.OpponentBoostReactionDistance, ref bot.OpponentBoosReactionDistance);
        Take(remote.JumpPrepareDistance, ref bot.JumpPrepareDistance);
        bot.NitroEnabled = remote.NitroEnabled ?? bot.NitroEnabled;
        Take(remote.NitroChargePerSecond, ref bot.NitroChargePerSecond);
        Take(remote.NitroFullChargeProbability, ref bot.NitroFullChargeProbability, max: 1);
        Take(remote.NitroActivateProbabilityQ1, ref bot.NitroActivateProbabilityQ1, max: 1);
        Take(remote.NitroActivateProbabilityQ2, ref bot.NitroActivateProbabilityQ2, max: 1);
        Take(remote.NitroActivateProbabilityQ3, ref bot.NitroActivateProbabilityQ3, max: 1);
        Take(remote.NitroActivateProbabilityQ4, ref bot.NitroActivateProbabilityQ4, max: 1);
        Take(remote.NitroActivationRandomDelay, ref bot.NitroActivationRandomDelay);
        Take(remote.EnableNitroDistanceFromStart, ref bot.EnableNitroDistanceFromStart);
        Take(remote.DisableNitroDistanceToFinish, ref bot.DisableNitroDistanceToFinish);
        Take(remote.PlayerNitroPercentageUnlock, ref bot.PlayerNitroPercentageUnlock, max: 1);
        bot.ForbidNitroOnJumpPrepare = remote.ForbidNitroOnJumpPrepare ?? bot.ForbidNitroOnJumpPrepare;
        Take(remote.TrickChargeMultiplier, ref bot.TrickChargeMultiplier);
        Take(remote.ObstacleAvoidanceProbability, ref bot.ObstacleAvoidanceProbability, max: 1);
        Take(remote.DetectionProbability, ref bot.DetectionProbability, max: 1);
        Take(remote.CollectiblesDetectionProbability, ref bot.CollectiblesDetectionProbability, max: 1);
        Take(remote.SteeringNoiseIntensity, ref bot.SteeringNoiseIntensity);
        Take(remote.SteeringNoiseFrequency, ref bot.SteeringNoiseFrequency);
    }

    /// <summary>
    /// Locally the range is one vector, X the minimum and Y the maximum, while remotely each end
    /// has its own name and may come alone.
    /// </summary>
    void ApplyNitroDistances(RemoteBotBehaviourData remote, AIBehaviourConfig bot)
    {
        var min = remote.NitroActivationMinDistance ?? bot.NitroActivationDistanceMinMax.X;
        var max = remote.NitroActivationMaxDistance ?? bot.NitroActivationDistanceMinMax.Y;
        // Equal ends are accepted. With a local range of 20 to 80, a remote minimum of 90 alone is
        // refused and both ends stay.
        if (float.IsFinite(min) && float.IsFinite(max) && min <= max)
            bot.NitroActivationDistanceMinMax = new Vector2(min, max);
        else
            Warn($"{bot.Name}: invalid nitro distance range, kept local range");
    }

    /// <summary>
    /// Writes to the behaviour's own copy of the tricks, which BotRuntimeConfig.Resolve makes apart
    /// from the behaviour's, so the asset is not touched.
    /// </summary>
    void ApplyTricks(RemoteBotBehaviourData remote, AIBehaviourConfig bot)
    {
        // A behaviour without tricks ignores remote trick probabilities without a warning.
        if (bot.Tricks is not { } tricks)
            return;
        var one = remote.OneTrickProbability ?? tricks.OneTrickProbability;
        var two = remote.TwoTrickProbability ?? tricks.TwoTrickProbability;
        var three = remote.ThreeTrickProbability ?? tricks.ThreeTrickProbability;
        // With 0.6, 0.3 and 0.1 in place, a remote Two of 0.7 alone is refused, as it exceeds One;
        // together with a One of 0.8 it passes. NaN fails the comparisons, so it is refused too.
        if (0 <= three && three <= two && two <= one && one <= 1)
            (tricks.OneTrickProbability, tricks.TwoTrickProbability, tricks.ThreeTrickProbability) = (one, two, three);
        else
            Warn($"{bot.Name}: trick probabilities must satisfy 0 <= Three <= Two <= One <= 1; kept local probabilities");
    }

    /// <summary>
    /// The reverse of the Apply methods: it splits the nitro range into two numbers, and a
    /// behaviour without tricks gives null for the three probabilities.
    /// </summary>
    static RemoteBotBehaviourData Describe(AIBehaviourConfig bot) => new()
    {
        OpponentSpeedGainMultiplier = bot.OpponentSpeedGainMultiplier,
        FinishSpeedGainMultiplier = bot.FinishSpeedGainMultiplier,
        SpeedChangeDamping = bot.SpeedChangeDamping,
        OpponentBoostReactionDistance = bot.OpponentBoosReactionDistance,
        JumpPrepareDistance = bot.JumpPrepareDistance,
        NitroEnabled = bot.NitroEnabled,
        NitroChargePerSecond = bot.NitroChargePerSecond,
        NitroFullChargeProbability = bot.NitroFullChargeProbability,
        NitroActivateProbabilityQ1 = bot.NitroActivateProbabilityQ1,
        NitroActivateProbabilityQ2 = bot.NitroActivateProbabilityQ2,
        NitroActivateProbabilityQ3 = bot.NitroActivateProbabilityQ3,
        NitroActivateProbabilityQ4 = bot.NitroActivateProbabilityQ4,
        NitroActivationRandomDelay = bot.NitroActivationRandomDelay,
        EnableNitroDistanceFromStart = bot.EnableNitroDistanceFromStart,
        DisableNitroDistanceToFinish = bot.DisableNitroDistanceToFinish,
        PlayerNitroPercentageUnlock = bot.PlayerNitroPercentageUnlock,
        ForbidNitroOnJumpPrepare = bot.ForbidNitroOnJumpPrepare,
        TrickChargeMultiplier = bot.TrickChargeMultiplier,
        ObstacleAvoidanceProbability = bot.ObstacleAvoidanceProbability,
        DetectionProbability = bot.DetectionProbability,
        CollectiblesDetectionProbability = bot.CollectiblesDetectionProbability,
        SteeringNoiseIntensity = bot.SteeringNoiseIntensity,
        SteeringNoiseFrequency = bot.SteeringNoiseFrequency,
        NitroActivationMinDistance = bot.NitroActivationDistanceMinMax.X,
        NitroActivationMaxDistance = bot.NitroActivationDistanceMinMax.Y,
        OneTrickProbability = bot.Tricks?.OneTrickProbability,
        TwoTrickProbability = bot.Tricks?.TwoTrickProbability,
        ThreeTrickProbability = bot.Tricks?.ThreeTrickProbability,
    };
}
