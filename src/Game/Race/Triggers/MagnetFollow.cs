using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Helpers;

/// <summary>Pulls an object onto the car that enters the trigger beside it, and keeps it there.</summary>
[Companion(typeof(CarPhysicalTrigger))]
public sealed class MagnetFollow : Component
{
    public Transform magnetTarget = null!;

    /// <summary>Share of the way in a second.</summary>
    public float followSpeed;

    Transform? objectToFollow;
    Vector3 magnetOffset, startPosition;
    float progress;

    /// <summary>Lets go, and puts the object back.</summary>
    public void Reset()
    {
        (objectToFollow, progress) = (null, 0);
        magnetTarget.LocalPosition = startPosition;
    }

    protected override void OnCreate()
    {
        GetComponent<CarPhysicalTrigger>()!.TriggerWithPositionEntered += Follow;
        magnetOffset = Transform.LocalPosition;
    }

    protected override void OnStart() => startPosition = magnetTarget.LocalPosition;

    protected override void OnUpdate()
    {
        if (objectToFollow == null)
            return;
        progress = Numbers.Clamp01(progress + followSpeed * Time.DeltaTime);
        magnetTarget.Position = Vector3.Lerp(magnetTarget.Position, objectToFollow.Position - magnetOffset, progress);
    }

    void Follow(CarIdentityData car, Transform body) => objectToFollow = body.Owner.GetComponentInChildren<VehicleRig>()?.Transform ?? body;
}
