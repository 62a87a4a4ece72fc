using Dova.Art;
using Dova.Art.Bikes;
using Dova.Art.Riders;
using Dova.CarPhysics;
using Dova.Engine;
using Dova.Tracks;
using Dova.VFX;

namespace Dova.Core.Cars;

/// <summary>Puts together what is seen of a car: a bike, its rider, and the features that move them.</summary>
public static class BikeRig
{
    /// <summary>Shows a car as a member of the crew.</summary>
    public static void Seat(CarScope car, int member)
    {
        var racer = CrewArt.Create(member);
        Mount(car, racer, new BikeEffects(racer, car.Resolve<CarIdentityData>().IsPlayer));
    }

    /// <param name="racer">Carries a <see cref="BikeView"/> and a <see cref="RiderView"/>.</param>
    /// <param name="further">Run when bike and rider are posed.</param>
    public static VehicleRig Mount(CarScope car, SceneObject racer, params IRigFeature[] further)
    {
        // Features get to know the car before they are switched on.
        racer.SetActive(false);
        racer.SetParent(car.Resolve<CarController>().Root.Owner, keepWorldPose: false);
        var rider = racer.GetComponent<RiderView>()!;
        var bike = new BikePose(racer.GetComponent<BikeView>()!, Assets.Require<BikePoseConfig>("configs/cars/rigs/BikePose"));
        var rig = racer.AddComponent<VehicleRig>(r => r.features =
        [
            bike,
            new RiderPose(rider, bike, Assets.Require<RiderPoseConfig>("configs/cars/rigs/RiderPose")),
            new RiderThrow(rider, car.Resolve<TrackCache>(), Assets.Require<RiderThrowConfig>("configs/cars/rigs/RiderThrow")),
            .. further,
        ]);
        car.Scope.CreateChild("Rig", builder => builder.AddInstance(new VehicleRigViewModel())).Inject(rig);
        rig.BindCharacter(racer);
        racer.SetActive(true);
        car.Resolve<VehicleRigController>().Show(rig);
        return rig;
    }
}
