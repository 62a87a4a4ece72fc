/*
 * Listens to the CarPhysicalTrigger on its object while enabled, and on an entry calls the
 * RaceDeathZoneSystem it was given, then raises its own event with the position of the car's body.
 */
using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>A place that nobody comes back from by himself, such as the water under a bridge.</summary>
[Companion(typeof(CarPhysicalTrigger))]
public sealed class DeathZoneTrigger : Component, IDeathZone
{
    public SceneEvent<Vector3> onDeathZoneEnter = new();

    CarPhysicalTrigger trigger = null!;
    RaceDeathZoneSystem? raceDeathZoneSystem;

    public void Initialize(RaceDeathZoneSystem raceDeathZoneSystem) => this.raceDeathZoneSystem = raceDeathZoneSystem;

    protected override void OnCreate() => trigger = GetComponent<CarPhysicalTrigger>()!;

    protected override void OnEnable() => trigger.TriggerWithPositionEntered += OnEntered;

    protected override void OnDisable() => trigger.TriggerWithPositionEntered -= OnEntered;

    void OnEntered(CarIdentityData car, Transform body)
    {
        // Without Initialize there is no system to call, yet the event below still fires.
        raceDeathZoneSystem?.KillPlayer(this);
        onDeathZoneEnter.Invoke(body.Position);
    }
}
