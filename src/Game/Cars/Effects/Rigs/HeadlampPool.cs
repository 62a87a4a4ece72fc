using Dova.Core.Cars;
using Dova.Engine;
using Dova.World;

namespace Dova.VFX;

/// <summary>Keeps a rider's light flat on the road ahead, however he leans, and loses it when he leaps.</summary>
public sealed class HeadlampPool : Component
{
    const float HighestClearance = 1.2f;

    public BikePose pose = null!;
    public SceneObject pool = null!;

    public static void Add(SceneObject parent, BikePose pose, float front)
    {
        var owner = new SceneObject("Headlamp", parent);
        var pool = Headlamps.Add(owner, (front, 15, 8));
        owner.AddComponent<HeadlampPool>(added => (added.pose, added.pool) = (pose, pool));
    }

    protected override void OnLateUpdate()
    {
        pool.SetActive(Nightfall.HasCome && pose.Clearance < HighestClearance);
        if (!pool.ActiveSelf)
            return;
        var (point, normal) = pose.Ground;
        pool.Transform.SetPose(point, Rotations.Look(Vectors.ProjectOnPlane(Transform.Forward, normal), normal));
    }
}
