using Dova.CarPhysics;
using Dova.Common;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Core.Cars;

public enum AIState : byte { StraightDrive, FreeDrive, ObstacleAvoidance, SteerToTarget, PlayerAvoidance }

/// <summary>
/// A rival as a driver. He always accelerates; what makes him a rider is how he steers, how his top speed follows the race with the
/// player, and when he fires his nitro.
/// </summary>
public sealed partial class AIController(CarTrackPhysicsConfig trackPhysicsConfig, IObstaclesSensor obstaclesSensor, PlayerSensor playerSensor,
    IRacetrackLocator targetsLocator) : BaseController, IPostTickable, IPostFixedTickable, IDisposable
{
    readonly CancellationTokenSource lifetimeCts = new();
    CarRaceData? selfData;
    CarRaceData? playerData;
    bool isConfigured;

    /// <summary>Positive while the player leads.</summary>
    float distanceToPlayer;

    public AIBehaviourConfig? Config { get; private set; }

    public bool UpdateBehaviour => IsActive && isConfigured && CarTrackController != null;

    /// <summary>Whether the car can steer and push: wheels on the ground, or wings.</summary>
    bool HasHold => selfData!.CarController.IsGrounded || CarTrackController!.UseFreeFly;

    /// <summary>Gives him a character, and the race that he rides in.</summary>
    public void UpdateConfiguration(AIBehaviourConfig? config, CarRaceData? selfRaceData, CarRaceData? playerRaceData)
    {
        Unsubscribe();
        (Config, selfData, playerData) = (config, selfRaceData, playerRaceData);
        playerSensor.Initialize(selfData?.Car, playerData?.Car);
        isConfigured = config != null && selfData != null && playerData != null;
        if (!isConfigured)
            return;
        selfData!.Nitro.ChargeAdded += OnChargeAdded;
        playerData!.Nitro.IsBoosting.Changed += OnPlayerNitroChanged;
        playerData.CarSpeedModifySystem.IsBoosting.Changed += OnPlayerBoostChanged;
        distanceToFinishModeThresh = config!.FinishDistanceSpeedGain.Duration;
        PlanNitro(config);
        if (config.Tricks != null && selfData.DispatchTricksController is BotDispatchTricksController tricks)
            tricks.OverrideTricksConfig(config.Tricks);
    }

    public void PostTick()
    {
        if (!UpdateBehaviour)
            return;
        distanceToPlayer = playerData!.DistanceProgress - selfData!.DistanceProgress;
        LookForTargets(Time.DeltaTime);
        FollowPlayer(Time.DeltaTime);
        UseNitro(Time.DeltaTime);
        ApplyBoost(Time.DeltaTime);
        PassThroughObstacles(Time.DeltaTime);
        lastCarTrackPositionZ = CarTrackController!.TrackPosition.Z;
    }

    public void PostFixedTick()
    {
        if (UpdateBehaviour)
            Steer(Time.FixedDeltaTime);
    }

    public void Dispose()
    {
        Unsubscribe();
        lifetimeCts.SafeCancelAndDispose();
    }

    void Unsubscribe()
    {
        if (selfData != null)
            selfData.Nitro.ChargeAdded -= OnChargeAdded;
        if (playerData == null)
            return;
        playerData.Nitro.IsBoosting.Changed -= OnPlayerNitroChanged;
        playerData.CarSpeedModifySystem.IsBoosting.Changed -= OnPlayerBoostChanged;
    }
}
