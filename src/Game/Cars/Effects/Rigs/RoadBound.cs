using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.VFX;

/// <summary>Keeps something flat on the road below a vehicle, however that leans, and hides it when the vehicle leaps.</summary>
public sealed class RoadBound : Component
{
    const float HighestClearance = 1.2f;

    public BikePose pose = null!;
    public SceneObject bound = null!;

    public static RoadBound Add(SceneObject parent, BikePose pose, Func<SceneObject, SceneObject> create)
    {
        var owner = new SceneObject("On the road", parent);
        var bound = create(owner);
        return owner.AddComponent<RoadBound>(added => (added.pose, added.bound) = (pose, bound));
    }

    protected override void OnLateUpdate()
    {
        bound.SetActive(pose.IsShown && pose.Clearance < HighestClearance);
        if (!bound.ActiveSelf)
            return;
        var (point, normal) = pose.Ground;
        bound.Transform.SetPose(point, Rotations.Look(Vectors.ProjectOnPlane(Transform.Forward, normal), normal));
    }
}
