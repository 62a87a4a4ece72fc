using Dova.Common.Probability;
using Dova.Engine;
using Dova.Engine.Tasks;

namespace Dova.Core.Cars;

public sealed partial class AIController
{
    static readonly NitroInterval[] Quarters = [new(0, 0.25f), new(0.25f, 0.5f), new(0.5f, 0.75f), new(0.75f, 1)];

    WeightedShuffledOutcomePicker<NitroInterval> nitroIntervalOutcomes = null!;

    /// <summary>His own count, 0 to 1, which decides when he fires. The boost itself burns the car's meter.</summary>
    float nitroCharge;
    float targetNitroCharge;
    bool isFullCharging;
    bool isNitroActivationQueued;
    bool isWaitingForPlayerNitroCharge = true;

    public bool CanUseNitro { get; set; }

    void PlanNitro(AIBehaviourConfig config)
    {
        nitroIntervalOutcomes = new WeightedShuffledOutcomePicker<NitroInterval>(Quarters, [config.NitroActivateProbabilityQ1,
            config.NitroActivateProbabilityQ2, config.NitroActivateProbabilityQ3, config.NitroActivateProbabilityQ4]);
        DrawNitroTarget();
    }

    void DrawNitroTarget()
    {
        isFullCharging = RandomSource.Shared.Chance(Config!.NitroFullChargeProbability);
        var quarter = isFullCharging ? new NitroInterval(1, 1) : nitroIntervalOutcomes.Pick();
        targetNitroCharge = RandomSource.Shared.Range(quarter.Begin, quarter.End);
    }

    void UseNitro(float frame)
    {
        if (!CanUseNitro || !Config!.NitroEnabled)
            return;
        var player = playerData!.Nitro;
        isWaitingForPlayerNitroCharge &= player.Charge / player.FullCharge < Config.PlayerNitroPercentageUnlock;
        if (selfData!.Nitro.IsBoosting.Value || isNitroActivationQueued || isWaitingForPlayerNitroCharge
            || selfData.DistanceProgress < Config.EnableNitroDistanceFromStart)
            return;
        nitroCharge += Config.NitroChargePerSecond * frame / selfData.Nitro.FullCharge;
        var range = Config.NitroActivationDistanceMinMax;
        if (HasHold && selfData.DistanceToFinish >= Config.DisableNitroDistanceToFinish && !(IsPreparingJump && Config.ForbidNitroOnJumpPrepare)
            && nitroCharge > targetNitroCharge && range.X <= distanceToPlayer && distanceToPlayer <= range.Y)
            FireNitroAsync().Forget(this);
    }

    async Task FireNitroAsync()
    {
        isNitroActivationQueued = true;
        await Wait.Seconds(RandomSource.Shared.Range(0, Config!.NitroActivationRandomDelay), lifetimeCts.Token);
        // Who waits long for his moment has saved up no more than a meter holds.
        selfData!.Nitro.StartWithParams(isFullCharging ? 1 : Math.Min(nitroCharge, 1), recoverCharge: false);
        nitroCharge = 0;
        DrawNitroTarget();
        isNitroActivationQueued = false;
    }

    void OnChargeAdded(ChargeHolderType type, float amount)
    {
        var share = amount / selfData!.Nitro.FullCharge;
        if (type == ChargeHolderType.Collectible)
            nitroCharge += share;
        else if (type == ChargeHolderType.Trick)
            nitroCharge += Config!.TrickChargeMultiplier * share;
    }

    /// <summary>A part of the meter.</summary>
    readonly record struct NitroInterval(float Begin, float End);
}
