using Dova.Art.Riders;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Riding;

namespace Dova.Game.Tests;

public sealed class VehicleRigTests
{
    readonly TestBike bike = TestBike.On(Course.Straight);
    readonly List<string> calls = [];

    VehicleRig Add(params IRigFeature[] features)
    {
        var owner = new SceneObject("Rig", bike.Body.Root.Owner, active: false);
        var rig = owner.AddComponent<VehicleRig>(r => r.features = features);
        bike.Scope.Scope.CreateChild("Rig", builder => builder.AddInstance(new VehicleRigViewModel())).Inject(rig);
        return rig;
    }

    [Fact]
    public void FeaturesFeelInTheirOrderWhatHappensToTheCar()
    {
        var rig = Add(new Teller("a", calls), new Teller("b", calls));
        rig.Owner.SetActive(true);
        bike.Scope.Resolve<VehicleRigController>().Show(rig);
        bike.Ride(0);
        bike.Scope.Resolve<CarHealth>().Explode(null);
        bike.Scope.Resolve<CarHealth>().Recover();
        bike.Scope.Resolve<CarRespawnTrigger>().OnRespawn();
        rig.Owner.SetActive(false);
        bike.Ride(0);

        Assert.Equal("a knows, b knows, a on, b on, a moves, b moves, a hurt, b hurt, a well, b well, a back, b back, a off, b off",
            string.Join(", ", calls));
        Assert.Same(rig.features[0], rig.GetFeature<Teller>());
        Assert.Null(rig.GetFeature<BikePose>());
    }

    [Fact]
    public void AVehicleThatIsNoLongerShownFeelsNothing()
    {
        var controller = bike.Scope.Resolve<VehicleRigController>();
        controller.Show(Add(new Teller("old", calls)));
        controller.Show(Add(new Teller("new", calls)));
        calls.Clear();

        bike.Scope.Resolve<CarHealth>().Explode(null);

        Assert.Equal(["new hurt"], calls);
    }

    [Fact]
    public void CamerasLookAtTheRiderOnceThereIsOne()
    {
        var rig = Add();
        var targets = new List<Transform> { rig.CharacterTarget };
        rig.CharacterBound += targets.Add;
        var rider = new SceneObject("Rider", rig.Owner);
        var bones = Skeleton.CreateBones(rider);
        rider.AddComponent<RiderView>(view => view.Bones = bones);

        rig.BindCharacter(rider);
        rig.BindCharacter(null);

        Assert.Equal([rig.Transform, bones[(int)Bone.Pelvis], rig.Transform], targets);
    }

    sealed class Teller(string name, List<string> calls) : RigFeatureBase
    {
        public override void Initialize(RigContext context)
        {
            base.Initialize(context);
            Tell(carController != null && trackController != null ? "knows" : "knows nothing");
        }

        public override void LateUpdate() => Tell("moves");

        public override void OnEnable() => Tell("on");

        public override void OnDisable() => Tell("off");

        public override void OnDamage(DamageData damageData) => Tell("hurt");

        public override void OnRecover() => Tell("well");

        public override void ResetOnRespawn() => Tell("back");

        void Tell(string what) => calls.Add($"{name} {what}");
    }
}
