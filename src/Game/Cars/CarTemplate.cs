/*
 * Builds the scene object that stands for a car and registers it under a path. Create makes the
 * body first, then the Root object and the wheels below it, and then the controller, which is
 * given all of these. Components that refer to the controller or the view model follow, and the
 * scope comes last. The numbers come from the CarPlan, those of the wheels through CreateWheel.
 */
using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.VFX;
using Vell;

namespace Dova.Core.Cars;

/// <summary>The template of all cars: one body on two wheels. What is seen of a car hangs on its <see cref="CarController.Root"/>.</summary>
public static class CarTemplate
{
    public const string Path = "Cars/Car";

    /// <summary>
    /// Only the factory is handed over here; the plan is asked for when the factory runs.
    /// </summary>
    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register() => Templates.Register(Path, () => Create(Assets.Require<CarPlan>("configs/cars/CarPlan")));

    static SceneObject Create(CarPlan plan)
    {
        var car = new SceneObject("Car") { Layer = GameLayers.Car };
        var body = car.AddComponent<RigidBody>(b =>
        {
            b.Mass = plan.Mass;
            b.MaxAngularSpeed = plan.MaxAngularSpeed;
            b.KeepsBalance = true;
        });
        // The only collider: whatever a car rides through notices it once.
        car.AddComponent<BoxCollider>(box => (box.Size, box.Center) = (plan.BoxSize, plan.BoxCenter));
        // An empty child serves as a marker: the controller gets its Transform, not the bare
        // vector from the plan.
        var centerOfMass = new SceneObject("Centre of mass", car);
        centerOfMass.Transform.LocalPosition = plan.CenterOfMass;
        var root = new SceneObject("Root", car);
        // The wheels need both the body and the root, so they come after them. The array keeps the
        // plan's order, and its length decides how many wheels the car has.
        var wheels = Array.ConvertAll(plan.Wheels, wheel => CreateWheel(wheel, root, body));

        var controller = car.AddComponent<CarController>(c =>
        {
            c.defaultConfig = plan.Physics;
            c.rigidBody = body;
            c.centerOfMass = centerOfMass.Transform;
            c.root = root.Transform;
            c.wheelJoints = wheels;
        });
        car.AddComponent<CarTrackController>(c => c.car = controller);
        car.AddComponent<CarIdentityComponent>();
        // Kept in a variable because the rig binder and the effect parts below both need it.
        var viewModel = car.AddComponent<ViewModelComponent>(model => model.expectedType = typeof(CarViewModel));
        car.AddComponent<VehicleRigView>(view => view.RigsSocket = root.Transform);
        // Ties the binder to the VehicleRigs member of the view model; nameof makes a renaming
        // show up at compile time.
        car.AddComponent<VehicleRigViewBinder>(binder => binder.rigs.To(viewModel, nameof(CarViewModel.VehicleRigs)));
        CarEffectParts.Add(car, root, viewModel);
        car.AddComponent<CarScope>();
        return car;
    }

    static WheelJointData CreateWheel(WheelPlan plan, SceneObject root, RigidBody body)
    {
        var owner = new SceneObject(plan.Name, root);
        owner.Transform.LocalPosition = plan.Position;
        var wheel = owner.AddComponent<RaycastWheel>(w =>
        {
            w.carRigidbody = body;
            // The hub is a child of its own, so the visuals can be steered without turning the
            // wheel's object.
            w.steeringVisualRoot = new SceneObject("Hub", owner).Transform;
            // The mask holds the road layer alone, so the car's own box, on the car layer, is left
            // out.
            w.mask = LayerMask.OfLayer(GameLayers.Road);
            w.IsSteeringWheel = plan.IsSteering;
            w.radius = plan.Radius;
            w.restDistance = plan.RestDistance;
            w.springForce = plan.SpringForce;
            w.springDamping = plan.SpringDamping;
            w.friction = plan.Friction;
            w.slipCurve = plan.SlipCurve;
            w.uncompressionForceMultiplier = plan.UncompressionForceMultiplier;
            w.staticFrictionFactor = plan.StaticFrictionFactor;
            w.slipDesiredSpeedReachTime = plan.SlipDesiredSpeedReachTime;
            w.slipDesiredSpeedLossThresh = plan.SlipDesiredSpeedLossThresh;
            w.slipStopThresh = plan.SlipStopThresh;
        });
        // Driving and braking are kept beside the wheel, not in it; the controller receives them
        // through wheelJoints.
        return new WheelJointData { Wheel = wheel, IsAccelerating = plan.IsAccelerating, IsBraking = plan.IsBraking };
    }
}
