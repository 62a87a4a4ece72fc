using Dova.Common;
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>The character of a rival: what he sees, how he steers, and how he races the player. Metres and seconds.</summary>
[NeedsItsFile]
public sealed class AIBehaviourConfig : Asset
{
    /// <summary>How long a rider who swerves keeps to one rhythm.</summary>
    public RandomFloatValue SteeringParamsUpdateCooldown;
    public float SteeringNoiseIntensity = 0.05f;
    public float SteeringNoiseFrequency = 0.1f;

    /// <summary>What he may pass through while he fails to avoid it out of the player's sight.</summary>
    public LayerMask ObstaclesLayer;
    public float ObstacleAvoidanceProbability = 1;

    /// <summary>The further away an obstacle, up to this distance, the softer he steers.</summary>
    public float ObstacleReactionDistanceNormalizer = 40;

    /// <summary>Nearer than this he steers with all he has.</summary>
    public float MaxReactionDistance = 3;
    public float IgnoreObstaclesCollisionsTime = 0.1f;

    /// <summary>How far ahead of the player, or behind him, a rival must be to pass through things.</summary>
    public float CollisionIgnoranceFrontRange;
    public float CollisionIgnoranceRearRange;

    /// <summary>Beyond those distances he passes through everything.</summary>
    public bool ForceCollisionIgnoranceInFrontBackRange;

    /// <summary>How likely he goes for a booster; never at 0.</summary>
    public float DetectionProbability = 1;
    public float CollectiblesDetectionProbability = 1;
    public LocatorTargetFlags LocatorMask;

    /// <summary>He turns to a target at the greater distance ahead at the latest, and aims right at it from the smaller on.</summary>
    public RangeValue LocatorTargetDistanceSteeringRange;
    public float DisableTargetsLocatorAfterObstacleTime = 0.5f;

    /// <summary>Factor on his top speed by how far the player leads.</summary>
    public AnimationCurve OpponentDistanceSpeedGain = new();

    /// <summary>
    /// Further factor by the distance to the finish while he leads the player; counts up to its last key. Drawn over the whole race it
    /// keeps him before the player's eyes, gives him his turn in the lead where it peaks, and lets him be caught where it falls.
    /// </summary>
    public AnimationCurve FinishDistanceSpeedGain = new();

    /// <summary>
    /// So far before the finish he rides his own race: he keeps the pace that the curves give him beside the player, and only makes
    /// up what he lags behind by more than <see cref="CompanyDistance"/>. Once past the player, or over a jump, he keeps so much of the
    /// pace he came with that nobody sees him slow down.
    /// </summary>
    public float OwnPaceDistanceToFinish;
    public float CompanyDistance;
    public float OwnPaceKept = 0.92f;
    public float OpponentSpeedGainMultiplier = 1;
    public float FinishSpeedGainMultiplier = 1;

    /// <summary>By how much he misjudges the distance to the player.</summary>
    public RandomFloatValue OpponentDistanceRandom;
    public RandomFloatValue OpponentSpeedUpdateCooldown;

    /// <summary>After a boost of the player he doesn't speed up for so long.</summary>
    public RandomFloatValue OpponentNitroBoostSpeedResetCooldown;
    public float OpponentBoosReactionDistance = 20;
    public float SpeedChangeDamping = 0.5f;

    /// <summary>So far before a jump he keeps to the range of boosts with which he clears it.</summary>
    public float JumpPrepareDistance = 50;
    public RangeValue JumpPrepareSpeedBoostRange;

    /// <summary>
    /// From here on: when he fires, and with how much of his meter, which is how long the boost lasts. How strong it is, and how fast
    /// a meter burns, stands in <see cref="NitroConfig"/> for all riders.
    /// </summary>
    public bool NitroEnabled = true;
    public float TrickChargeMultiplier = 1;
    public float NitroChargePerSecond;

    /// <summary>How likely he saves up a whole meter. How long that lasts is the same for all riders: see <see cref="NitroConfig"/>.</summary>
    public float NitroFullChargeProbability;

    /// <summary>Weights of the quarters of the meter in which he fires.</summary>
    public float NitroActivateProbabilityQ1;
    public float NitroActivateProbabilityQ2;
    public float NitroActivateProbabilityQ3;
    public float NitroActivateProbabilityQ4;
    public float NitroActivationRandomDelay;

    /// <summary>He fires while the player leads by a distance between the two.</summary>
    public Vector2 NitroActivationDistanceMinMax = new(-100, 10);
    public float EnableNitroDistanceFromStart = 200;
    public float DisableNitroDistanceToFinish = 200;

    /// <summary>Rivals fire no nitro before the player has once had so much of his.</summary>
    public float PlayerNitroPercentageUnlock = 0.25f;
    public bool ForbidNitroOnJumpPrepare;
    public BotTricksConfig? Tricks;
}
