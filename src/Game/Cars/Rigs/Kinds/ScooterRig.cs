/*
 * Passes the animator's push event on to the push feature that Initialize looks up; without one,
 * nothing happens.
 */
namespace Dova.Core.Cars;

/// <summary>A scooter. Its features move it.</summary>
public sealed class ScooterRig : VehicleRig
{
    RigPushFeature? push;

    public void OnPushAnimatorEvent() => push?.TriggerPushEvent();

    protected override void Initialize()
    {
        base.Initialize();
        push = GetFeature<RigPushFeature>();
    }
}
