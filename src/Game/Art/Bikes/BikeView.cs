/*
 * Sets up the tree of nodes that carries the bike mesh and poses its suspension. Add hangs the
 * swing arm and steering on the body, the fork legs on the steering, and each wheel on its own
 * carrier. OnLateUpdate then turns the arm and slides the legs by the wheels' travel.
 */
using Dova.Art.Vehicles;
using Dova.Engine;

namespace Dova.Art.Bikes;

/// <summary>A vehicle whose wheels hang on a fork and a swing arm. Its bones are in the order of <see cref="BikeBone"/>.</summary>
public sealed class BikeView : VehicleView
{
    public static VehicleView Add(SceneObject model) => model.AddComponent<BikeView>(view =>
    {
        var body = view.Body = Node(model.Transform, "Frame", Vector3.Zero);
        var arm = Node(body, "Swing arm", BikeLayout.SwingPivot);
        var steering = view.AddSteering(body, BikeLayout.SteeringHead, BikeLayout.SteeringAxis);
        var legs = Node(steering, "Fork legs", BikeLayout.SteeringHead);
        // The nesting of the nodes differs from the bone order, so the Bones list below must
        // follow BikeBone by hand.
        var (front, rear) = (Node(legs, "Front wheel", BikeLayout.FrontAxle), Node(arm, "Rear wheel", BikeLayout.RearAxle));
        (view.Bones, view.Wheels) = ([body, arm, rear, steering, legs, front], [front, rear]);
        view.Stance = new Stance(BikeLayout.FrontAxle.Z, BikeLayout.RearAxle.Z, BikeLayout.WheelRadius, 0.08f, 0.16f, Travel: 0.12f,
            Droop: 0.07f);
        view.Saddle = BikeLayout.Saddle;
        (view.LeftFoot, view.RightFoot) = Pair(body, "peg", BikeLayout.Peg);
        (view.LeftGrip, view.RightGrip) = Pair(steering, "grip", BikeLayout.Grip);
        var (left, right) = Pair(body, "pipe", Motor.ExhaustTip, Motor.ExhaustDirection);
        (view.Nozzles, view.Tips) = ([left, right], [Node(body, "Tail lamp", new(0, 0.98f, -0.85f))]);
    });

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        // The axle lies 0.48 m behind the pivot, so a travel of 0.12 gives 0.25, a turn of about
        // 14.5 degrees. Past 0.48 Asin would return NaN.
        var rise = RearTravel / (BikeLayout.SwingPivot.Z - BikeLayout.RearAxle.Z);
        Bones[(int)BikeBone.SwingArm].LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Asin(rise));
        // Dividing by the axis's Y, about 0.906, makes the upward part of the slide equal
        // FrontTravel: 0.12 of travel needs about 0.132 along the axis.
        Bones[(int)BikeBone.ForkLegs].LocalPosition = BikeLayout.SteeringAxis * (FrontTravel / BikeLayout.SteeringAxis.Y);
    }
}
