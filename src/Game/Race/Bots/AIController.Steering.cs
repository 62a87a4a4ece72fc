using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Core.Cars;

public sealed partial class AIController
{
    /// <summary>Seconds for which he swerves, then rides straight, and so on.</summary>
    const float ShortestFreeDrive = 2, LongestFreeDrive = 10;
    const float ShortestStraightDrive = 2, LongestStraightDrive = 5;
    const float StraightDriveAfterObstacle = 2, LongestStraightDriveAfterTarget = 2;
    const float SteeringTimeOffsetRange = 100;

    /// <summary>Metres to the side of his line where he looks before he moves over to get past the player.</summary>
    const float Sidestep = 1.5f;

    /// <summary>Metres along the road by which what is in his way shifts between two looks, and stays the same thing.</summary>
    const float SameObstacle = 5;

    readonly float trackBaseWidth = trackPhysicsConfig.TrackBaseWidth;

    AIState aiState;
    float targetSteeringX;
    float steeringParamsUpdateCooldown;
    float steeringTimeOffset, swervingTime;
    float freeDriveTimer;
    float straightDriveTimer;

    bool fallsBack;
    bool isObstacleAhead;
    bool isObstacleDirectionCalculated;
    bool isObstacleOnRight;
    float obstacleZ;
    bool ignoreCurrentObstacle;
    bool ignoreObstaclesCollisions;
    float ignoreObstaclesCollisionsTimer;
    bool isInObstacleIgnoranceRange;

    bool isTrackTargetDetected;
    Vector3 nextTargetTrackPos;
    float nextRacetrackTargetSearchPos;
    float disableTargetsLocatorTimer;
    float lastCarTrackPositionZ;

    bool IsTargetInReach =>
        isTrackTargetDetected && nextTargetTrackPos.Z - CarTrackController!.TrackPosition.Z <= Config!.LocatorTargetDistanceSteeringRange.Max;

    /// <summary>He would hit an obstacle if he moved over to this side: 1 for the right one, -1 for the left. The player in his way is none.</summary>
    public bool IsKeptFrom(int side) => aiState == AIState.ObstacleAvoidance && isObstacleAhead && isObstacleOnRight == side > 0;

    /// <summary>He lets off the throttle in the next step, to get out of another's way.</summary>
    public void FallBack() => fallsBack = true;

    void LookForTargets(float frame)
    {
        if (Config!.DetectionProbability <= 0)
            return;
        disableTargetsLocatorTimer -= frame;
        if (disableTargetsLocatorTimer > 0)
            return;
        var place = CarTrackController!.TrackPosition;
        if (place.Z > nextRacetrackTargetSearchPos)
        {
            isTrackTargetDetected = targetsLocator.TryLocate(place, Config.LocatorMask, out nextTargetTrackPos, out var kind);
            nextRacetrackTargetSearchPos = isTrackTargetDetected ? nextTargetTrackPos.Z : float.PositiveInfinity;
            isTrackTargetDetected &= RandomSource.Shared.Range(0f, 1f)
                <= (kind == LocatorTargetFlags.Collectible ? Config.CollectiblesDetectionProbability : Config.DetectionProbability);
        }
        // He has come round, or back onto the track.
        if (lastCarTrackPositionZ > place.Z)
            nextRacetrackTargetSearchPos = 0;
        if (aiState != AIState.ObstacleAvoidance && IsTargetInReach)
            aiState = AIState.SteerToTarget;
    }

    void PassThroughObstacles(float frame)
    {
        ignoreObstaclesCollisions |= isInObstacleIgnoranceRange
            && (Config!.ForceCollisionIgnoranceInFrontBackRange || ignoreObstaclesCollisionsTimer > 0);
        var body = selfData!.CarController.RigidBody;
        if (ignoreObstaclesCollisions)
            body.ExcludeLayers |= Config!.ObstaclesLayer;
        // Who has just come back passes through whatever stopped him.
        else if (!selfData.CarHealth.IsInvincible)
            body.ExcludeLayers &= ~Config!.ObstaclesLayer;
        ignoreObstaclesCollisionsTimer -= frame;
    }

    void Steer(float step)
    {
        var place = CarTrackController!.TrackPosition;
        var wasObstacleAhead = isObstacleAhead;
        isObstacleAhead = obstaclesSensor.Check(place, out _, out var obstacle);
        var isBlocked = isObstacleAhead || playerSensor.Check(out obstacle);
        isInObstacleIgnoranceRange = distanceToPlayer > Config!.CollisionIgnoranceRearRange
            || distanceToPlayer < -Config.CollisionIgnoranceFrontRange;
        if (!isBlocked)
            ignoreCurrentObstacle = false;
        else if (aiState != AIState.ObstacleAvoidance && !ignoreCurrentObstacle)
        {
            ignoreCurrentObstacle = Config.ObstacleAvoidanceProbability == 0
                || Config.ObstacleAvoidanceProbability <= RandomSource.Shared.Next();
            if (!ignoreCurrentObstacle)
                aiState = AIState.ObstacleAvoidance;
        }

        var throttle = fallsBack ? 0 : 1;
        fallsBack = false;
        switch (aiState)
        {
            case AIState.StraightDrive:
                DriveStraight(step);
                break;
            case AIState.FreeDrive:
                Swerve(step);
                break;
            case AIState.ObstacleAvoidance when isBlocked:
                isObstacleDirectionCalculated &= isObstacleAhead == wasObstacleAhead && MathF.Abs(obstacle.Z - obstacleZ) < SameObstacle;
                obstacleZ = obstacle.Z;
                Avoid(obstacle, place.Z);
                // Rather than into a thing beside the player he rides on behind him.
                if (!isObstacleAhead && obstaclesSensor.Check(place with { X = place.X + MathF.CopySign(Sidestep, targetSteeringX) }, out _, out _))
                    targetSteeringX = 0;
                break;
            case AIState.ObstacleAvoidance:
                EndAvoidance();
                break;
            case AIState.SteerToTarget when IsTargetInReach && HasHold:
                AimAtTarget(place, throttle, step);
                return;
            case AIState.SteerToTarget when !IsTargetInReach:
                aiState = AIState.StraightDrive;
                straightDriveTimer = RandomSource.Shared.Range(0f, LongestStraightDriveAfterTarget);
                break;
        }
        CarTrackController.UpdateInputs(throttle, new Vector2(HasHold ? targetSteeringX : 0, 0), step);
    }

    void DriveStraight(float step)
    {
        targetSteeringX = 0;
        straightDriveTimer -= step;
        if (straightDriveTimer > 0)
            return;
        freeDriveTimer = RandomSource.Shared.Range(ShortestFreeDrive, LongestFreeDrive);
        aiState = AIState.FreeDrive;
    }

    void Swerve(float step)
    {
        steeringParamsUpdateCooldown -= step;
        if (steeringParamsUpdateCooldown <= 0)
        {
            steeringParamsUpdateCooldown = Config!.SteeringParamsUpdateCooldown.Value;
            steeringTimeOffset = RandomSource.Shared.Range(0, SteeringTimeOffsetRange);
        }
        freeDriveTimer -= step;
        if (freeDriveTimer <= 0)
        {
            freeDriveTimer = straightDriveTimer = RandomSource.Shared.Range(ShortestStraightDrive, LongestStraightDrive);
            aiState = AIState.StraightDrive;
        }
        swervingTime += step;
        targetSteeringX = Config!.SteeringNoiseIntensity * MathF.Sin(swervingTime * Config.SteeringNoiseFrequency + steeringTimeOffset);
    }

    /// <summary>Steers away from the half of the road in which the obstacle stands; for the same one he sticks to the side he chose.</summary>
    void Avoid(Vector3 obstacle, float z)
    {
        if (!isObstacleDirectionCalculated)
        {
            isObstacleDirectionCalculated = true;
            var wide = CarTrackController!.CurrentTrackPoint.Wide;
            isObstacleOnRight = Numbers.InverseLerp(-wide.Left - trackBaseWidth, wide.Right + trackBaseWidth, obstacle.X) > 0.5f;
        }
        var distance = obstacle.Z - z;
        var strength = distance < Config!.MaxReactionDistance ? 1 : 1 - Numbers.Clamp01(distance / Config.ObstacleReactionDistanceNormalizer);
        targetSteeringX = isObstacleOnRight ? -strength : strength;
        ignoreObstaclesCollisions = isInObstacleIgnoranceRange;
        ignoreObstaclesCollisionsTimer = Config.IgnoreObstaclesCollisionsTime;
    }

    void EndAvoidance()
    {
        isObstacleDirectionCalculated = ignoreObstaclesCollisions = false;
        aiState = AIState.StraightDrive;
        straightDriveTimer = StraightDriveAfterObstacle;
        disableTargetsLocatorTimer = Config!.DisableTargetsLocatorAfterObstacleTime;
    }

    /// <summary>
    /// The nearer the target, the more he aims at it and not where he rides. He may see it late, but gets across no faster than a player.
    /// </summary>
    void AimAtTarget(Vector3 place, float throttle, float step)
    {
        var aim = 1 - Config!.LocatorTargetDistanceSteeringRange.InverseLerp(nextTargetTrackPos.Z - place.Z);
        var across = Numbers.MoveTowards(CarTrackController!.TargetTrackPosition.X, Numbers.Lerp(place.X, nextTargetTrackPos.X, aim),
            trackPhysicsConfig.ControlGain * step);
        CarTrackController.UpdateTargetTrackPositionInputs(throttle, new Vector2(across, 0), step);
    }
}
