/*
 * Fills the injection container of one car. Some entries are components looked up in the car's
 * hierarchy, others are plain classes that the container builds, and the Transform is handed in as
 * it is. CarTemplate puts this component on the car.
 */
using Dova.Audio;
using Dova.CarPhysics;
using Dova.Common.Physics;
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.Engine.Physics;
using Dova.VFX;

namespace Dova.Core.Cars;

/// <summary>Everything that belongs to one car. Others reach a car's services through it.</summary>
public sealed class CarScope : ScopeComponent
{
    protected override void Configure(ScopeBuilder builder)
    {
        builder.AddComponentInHierarchy<CarIdentityComponent>();
        builder.Add<CarRespawnTrigger>();
        builder.AddInstance(Transform);
        builder.AddComponentInHierarchy<CarController>();
        builder.AddComponentInHierarchy<CarTrackController>();
        builder.AddComponentInHierarchy<RigidBody>();
        builder.AddComponentInHierarchy<CarEffects>();
        builder.Add<CarViewModel>().AsSelf().AsInterfaces();
        builder.Add<CarHealth>().AsInterfaces().AsSelf();
        // The handler is added to the car here and not looked up, so a run of Configure adds one.
        builder.AddComponent(Owner.AddComponent<CollisionsHandler>());
        builder.AddComponentInHierarchy<CarEngineEmulator>();
        builder.AddComponentInHierarchy<CarVoice>();
        builder.AddComponentInHierarchy<VehicleRigView>();
        builder.AddComponentInHierarchy<IVehicleRigTransitionEffect>();
        builder.Add<VehicleRigController>();
    }
}
