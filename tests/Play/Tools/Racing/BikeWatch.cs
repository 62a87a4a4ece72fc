using Dova.CarPhysics;
using Dova.Common.Physics;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Physics;

namespace Dova.Play.Racing;

/// <summary>Looks at one rider in every frame for what nobody may see him do.</summary>
sealed class BikeWatch(CarScope car)
{
    /// <summary>So much faster a bike may roll in one frame than in the one before, in degrees.</summary>
    const float Jolt = 1.5f;

    /// <summary>So long a bike may shake that another has touched or that has just come into sight.</summary>
    const float Shaken = 0.3f;

    /// <summary>A rider who comes into sight sits up in the next frames.</summary>
    const float SittingUp = 0.1f;

    /// <summary>Road this close above a head buries it.</summary>
    const float Overhead = 1.5f;

    /// <summary>A head is this high above what its rider rides on, or it is in the road. Who leans against the side of a ramp is not.</summary>
    const float Helmet = 0.3f;

    readonly CarController body = car.Resolve<CarController>();
    readonly CarTrackController track = car.Resolve<CarTrackController>();
    readonly CollisionsHandler touches = car.Resolve<CollisionsHandler>();
    VehicleRig? rig;
    Transform? head;
    Quaternion lastPose;
    float lastRoll, calm, inSight;

    /// <summary>Frames of drifts in which the bike jerked from side to side.</summary>
    public int JoltsInDrifts { get; private set; }

    /// <summary>Frames in which the road hid the rider's head.</summary>
    public int SunkenHeads { get; private set; }

    public void Look()
    {
        var ridden = car.Resolve<VehicleRigController>().ActiveVehicleRig;
        if (ridden != rig)
            (rig, head, calm, inSight) = (ridden, ridden?.Owner.GetComponentInChildren<FullBodyIK>()?.Head, 0, 0);
        var isInSight = rig is { vehicleRigLOD.IsCulled: false };
        calm = isInSight && !touches.IsColliding ? calm + TestGame.Frame : 0;
        inSight = isInSight ? inSight + TestGame.Frame : 0;
        if (!isInSight)
            return;
        LookForJolt(rig!);
        LookForHead();
    }

    void LookForJolt(VehicleRig rig)
    {
        if (rig.GetFeature<BikePose>() is not { } pose)
            return;
        var turn = Quaternion.Inverse(lastPose) * pose.posed.Rotation;
        var roll = 2 * MathF.Asin(Math.Clamp(turn.Z * MathF.Sign(turn.W), -1, 1)) * Angles.ToDegrees;
        if (body.IsDrifting && calm > Shaken && MathF.Abs(roll - lastRoll) > Jolt)
            JoltsInDrifts++;
        (lastPose, lastRoll) = (pose.posed.Rotation, roll);
    }

    void LookForHead()
    {
        if (!head.IsAlive() || inSight < SittingUp)
            return;
        var up = Vector3.TransformNormal(Vector3.UnitY, track.CurrentTrackPoint.WorldFromSegment);
        var road = LayerMask.OfLayer(GameLayers.Road);
        if (PhysicsWorld.Raycast(head!.Position + up * Overhead, -up, Overhead, road, out _)
            && PhysicsWorld.Raycast(car.Transform.Position + up * 2 * Overhead, -up, 3 * Overhead, road, out var below)
            && Vector3.Dot(head.Position - below.Point, up) < Helmet)
            SunkenHeads++;
    }
}
