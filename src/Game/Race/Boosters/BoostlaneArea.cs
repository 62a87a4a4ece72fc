using Dova.Core.Cars;
using Dova.Engine;
using Dova.Tracks;

namespace Dova.Core.Levels;

/// <summary>A line on the road that speeds the player up for as long as he holds it.</summary>
[Companion(typeof(TrackFollowerOffsetPointsCache))]
public sealed class BoostlaneArea : RacetrackArea, IRaceTrackTrigger, ISpeedBoosterTrigger
{
    /// <summary>How far beside the line he may be.</summary>
    public float affectDistance;

    /// <summary>Has to last longer than the lane.</summary>
    public SpeedModifierConfig? speedModifierConfig;
    public string speedModifierTag = "Boostlane";

    TrackFollowerOffsetPointsCache line = null!;
    CarTriggerData? player;
    RacetrackBoosterSystem? boosterSystem;
    bool isInArea, hasStartedBoost;

    public void Initialize(CarTriggerData[] cars) => player = Array.Find(cars, car => car.CarIdentityData.IsPlayer);

    public void InitializeBoosterSystem(RacetrackBoosterSystem boosterSystem) => this.boosterSystem = boosterSystem;

    protected override void OnCreate() => line = GetComponent<TrackFollowerOffsetPointsCache>()!;

    protected override void OnLateUpdate()
    {
        if (player == null || boosterSystem == null)
            return;
        var (car, z) = (player.CarIdentityData, player.CurrentTrackPosition);
        if (isInArea != (position <= z && z <= position + length))
        {
            isInArea = !isInArea;
            Log.Info(isInArea ? "Start Boostlane" : "Stop Boostlane", this);
        }
        var isOnLine = isInArea && player.TrackController.IsActive
            && MathF.Abs(line.GetNearestTrackPoint(z).X - player.TrackController.TrackPosition.X) <= affectDistance;
        if (isOnLine && boosterSystem.CanStart(car, speedModifierTag))
        {
            boosterSystem.Start(car, speedModifierConfig, speedModifierTag);
            hasStartedBoost = true;
            Log.Info("On Boostlane", this);
        }
        else if (!isOnLine && hasStartedBoost)
        {
            boosterSystem.Stop(car, speedModifierTag);
            hasStartedBoost = false;
            Log.Info("Off Boostlane", this);
        }
    }
}
