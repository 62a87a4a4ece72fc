/*
 * Checks how the vehicles of one car are created, exchanged, culled and wrecked, and what a change
 * does to features, physics, materials and shoes. Mount builds rigs for the named skins and puts
 * the first on show, and ChangeVehicleRig switches between them by vehicle type. Most tests then
 * read the rigs, the body or the rider straight away, and run frames only where a transition or a
 * feature needs them. Template registration and other global state is reset after each test.
 */
using Dova.Art.Vehicles;
using Dova.CharacterMeta;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Rendering;
using Dova.Riding;
using Dova.VFX;
using Dova.Vehicles;
using Vell;

namespace Dova.Game.Tests;

public sealed class VehicleRigTests : IDisposable
{
    readonly TestBike bike = TestBike.On(Course.Lanes);
    readonly List<string> calls = [];

    /// <summary>
    /// Resolved on each use, so it shows the rigs as they are after a skin has been replaced or
    /// removed.
    /// </summary>
    IReadOnlyDictionary<VehicleType, VehicleRig> Rigs => bike.Scope.Resolve<VehicleRigView>().Rigs;

    CarHealth Health => bike.Scope.Resolve<CarHealth>();

    public void Dispose() => App.Reset();

    [Fact]
    public void Features_feel_in_their_order_what_happens_to_the_car_while_their_vehicle_is_ridden()
    {
        // Has to be registered before Mount, which builds the rig from this template. The two
        // features differ only in the name they report, so the list shows their order.
        Templates.Register(RigTemplates.PathOf("bike_blaze"), () =>
            new SceneObject("Rig").AddComponent<VehicleRig>(rig => rig.features = [Teller("a"), Teller("b")]).Owner);
        var told = bike.Mount("bike_blaze", "scooter_blaze");
        // Drops whatever mounting reported, so that the list starts with the first ride.
        calls.Clear();
        bike.Ride(0);
        Wreck();
        // The features report "off" during this call. The ride and the wreck after it add nothing
        // to the list, as the scooter is ridden by then.
        bike.Rigs.ChangeVehicleRig(VehicleType.Scooter, useTransition: false);
        bike.Ride(0);
        Wreck();

        Assert.Equal("a moves, b moves, a hurt, b hurt, a well, b well, a back, b back, a off, b off", string.Join(", ", calls));
        Assert.Same(told.features[0], told.GetFeature<TellingFeature>());
        Assert.Null(told.GetFeature<BikePose>());

        TellingFeature Teller(string name) => new() { Tell = what => calls.Add($"{name} {what}") };

        void Wreck()
        {
            // Taken off before every explosion, so that the damage reaches the features in the
            // second round as well.
            Health.IsInvincible = false;
            Health.Explode(null);
            Health.Recover();
            bike.Scope.Resolve<CarRespawnTrigger>().OnRespawn();
        }
    }

    [Fact]
    public void Every_skin_has_a_rig_of_its_kind()
    {
        foreach (var look in VehicleLook.All)
        {
            var skin = Assets.Require<VehicleSkinConfig>($"configs/garage/skins/{look.Id}");
            // The kind follows from the class of the rig. A hover board counts as a skateboard,
            // and an unlisted class becomes None, which fails for a skin that names a real
            // vehicle.
            var kind = skin.Rig.Load() switch
            {
                BikeRig => VehicleType.Bike,
                SkateboardRig or HoverBoardRig => VehicleType.Skateboard,
                ScooterRig => VehicleType.Scooter,
                JetWingRig => VehicleType.Wing,
                _ => VehicleType.None,
            };
            Assert.Equal(skin.Vehicle.VehicleType, kind);
        }
        // The loop finds looks without a config; this count finds the opposite, a config file
        // without a look.
        Assert.Equal(Directory.GetFiles(Path.Combine(Assets.ContentPath, "configs/garage/skins")).Length, VehicleLook.All.Length);
    }

    [Fact]
    public void A_wing_has_no_weight_until_it_is_wrecked_and_a_missing_vehicle_drives_like_the_car()
    {
        bike.Mount("wing_blaze");
        var changes = new List<VehicleRig?>();
        bike.Rigs.RigChanged += changes.Add;
        // The three values are free flight, gravity and top speed. A wreck turns on only the
        // gravity, and recovery turns it off again.
        Assert.Equal((true, false, 34), Physics());
        Health.Explode(null);
        Assert.Equal((true, true, 34), Physics());
        Health.Recover();
        // The wing is already active, so this must not raise RigChanged: the single entry checked
        // at the end belongs to the change after it.
        bike.Rigs.ChangeVehicleRig(VehicleType.Wing, useTransition: true);
        Assert.Equal((true, false, 34), Physics());

        // No scooter was mounted. The change still takes place, to no rig at all: the type becomes
        // None, the event carries null and the car's own physics apply.
        bike.Rigs.ChangeVehicleRig(VehicleType.Scooter, useTransition: true);
        Assert.Equal((false, true, 30), Physics());
        Assert.Equal(VehicleType.None, bike.Rigs.ActiveVehicleRigType);
        Assert.False(Rigs[VehicleType.Wing].Owner.IsActive);
        Assert.Null(Assert.Single(changes));

        (bool, bool, float) Physics() => (bike.Track.UseFreeFly, bike.Body.RigidBody.UseGravity, bike.Body.PhysicsConfig.MaxSpeed);
    }

    [Theory]
    [InlineData(VehicleType.Bike)]
    [InlineData(VehicleType.Scooter)]
    public void A_change_within_a_change_ends_with_one_vehicle_in_its_own_materials(VehicleType last)
    {
        bike.Mount("bike_blaze", "skateboard_blaze", "scooter_blaze");
        var paint = new Material("actor");
        // All meshes share one material, so that the end of the test can tell by identity whether
        // it was given back. The array follows the order of mounting, with the bike at 0 and the
        // skateboard at 1.
        MeshRenderer[] meshes = [.. Rigs.Values.Select(rig => rig.Owner.AddComponent<MeshRenderer>(mesh => mesh.Materials = [paint]))];

        bike.Rigs.ChangeVehicleRig(VehicleType.Skateboard, useTransition: true);
        // Stops in the middle of the transition, where the old and the new vehicle are both
        // visible, both dissolving, and no rig has its effects on.
        FrameLoop.RunFrames(6);
        Assert.Equal([true, true, false], Rigs.Values.Select(rig => rig.Owner.IsActive));
        Assert.DoesNotContain(Rigs.Values, rig => rig.effects!.IsActiveAndEnabled);
        Assert.InRange(meshes[1].Materials[0]!.Properties.GetFloat("_Dissolve"), 0.7f, 0.9f);
        Assert.True(meshes[0].Materials[0]!.HasKeyword("_USE_DISSOLVE"));
        // Interrupts the running transition. One case returns to the vehicle that was just
        // leaving, the other brings in a third, and both have to clear up what the first change
        // left behind.
        bike.Rigs.ChangeVehicleRig(last, useTransition: true);
        FrameLoop.RunFrames(60);

        Assert.Same(Rigs[last], Assert.Single(Rigs.Values, rig => rig.Owner.IsActive));
        Assert.True(Rigs[last].effects!.IsActiveAndEnabled);
        Assert.All(meshes, mesh => Assert.Same(paint, Assert.Single(mesh.Materials)));
        // The bike's mesh had this keyword during the change, so it must have been set on another
        // material than the shared one.
        Assert.False(paint.HasKeyword("_USE_DISSOLVE"));
    }

    [Fact]
    public void Another_skin_takes_the_place_of_the_one_on_show()
    {
        var old = bike.Mount("bike_blaze", "scooter_blaze");
        var list = bike.Scope.Resolve<CarViewModel>().VehicleRigs;
        // Setting a list entry is enough to exchange the rig: the old one is gone at once, with no
        // frame run. The active bike is replaced by an active one, while the scooter stays in the
        // background with its effects off.
        list[0] = new VehicleRigViewModel(Assets.Require<VehicleSkinConfig>("configs/garage/skins/bike_volt"));
        list[1] = new VehicleRigViewModel(Assets.Require<VehicleSkinConfig>("configs/garage/skins/scooter_volt"));

        Assert.False(old.IsAlive());
        Assert.Same(list[0], bike.Rigs.ActiveVehicleRig!.ViewModel);
        Assert.Equal([true, false], list.Select(model => Rigs[model.Vehicle.Value.Vehicle.VehicleType].effects!.IsActiveAndEnabled));
        list.RemoveAt(1);
        Assert.Equal([VehicleType.Bike], Rigs.Keys);
    }

    [Theory]
    [InlineData(true, true, true, false, true, true)]
    [InlineData(false, true, false, true, false, true)]
    [InlineData(false, false, true, true, true, false)]
    public void A_rival_does_without_what_is_culled_and_out_of_sight_nothing_else_changes(bool all, bool limbs, bool effects,
        bool isShown, bool isPosed, bool leavesMarks)
    {
        var rig = bike.Mount("bike_blaze");
        var body = rig.CharacterSocket.Owner.AddComponent<FullBodyIK>();
        rig.vehicleRigLOD!.Initialize(null, rig, isPlayer: false);

        // With everything culled only the root is switched off, and posing and marks stay enabled
        // although their flags are set too. Otherwise the second flag stops the posing and the
        // third stops the marks.
        rig.vehicleRigLOD.UpdateCulling(all, limbs, effects);

        // The wheel effects are searched for among inactive objects too, since the root may just
        // have been switched off.
        Assert.Equal((isShown, isPosed, leavesMarks),
            (rig.vehicleRigLOD.cullingRoot.IsActive, body.Enabled,
                rig.Owner.GetComponentInChildren<WheelEffects>(includeInactive: true)!.Enabled));
        Assert.True(rig.effects!.IsActiveAndEnabled);
    }

    [Fact]
    public void A_vehicle_s_own_shoes_are_worn_only_on_it()
    {
        var (rider, shoes) = (new CharacterViewModel(), new ShoesItemConfig());
        // Holds the observable itself and not its value. The later checks compare identity, so the
        // vehicle's shoes have to come as another observable while this one is put back unchanged.
        var own = rider.Shoes;
        var template = Assets.Require<VehicleSkinConfig>("configs/garage/skins/scooter_blaze");
        // The feature is put on the loaded template before the rig is built from it.
        template.Rig.Load()!.features = [new RigShoeOverrideFeature { shoesConfig = shoes }];
        bike.Scope.Resolve<CarViewModel>().VehicleRigs.Add(
            new VehicleRigViewModel(template) { CharacterViewModel = new ObservableVariable<CharacterViewModel>(rider) });

        bike.Mount("bike_blaze");
        Assert.Same(own, rider.Shoes);
        bike.Rigs.ChangeVehicleRig(VehicleType.Scooter, useTransition: false);
        // The shoes are checked only after a frame has run, whereas the change back to the bike
        // takes them off without one.
        bike.Ride(0);
        Assert.Same(shoes, rider.Shoes.Value);
        bike.Rigs.ChangeVehicleRig(VehicleType.Bike, useTransition: false);
        Assert.Same(own, rider.Shoes);
    }

    /// <summary>
    /// Reports each call from the rig as a word, so that a test can compare the order as text. Tell
    /// has to be set on creation, since it is called without a null check.
    /// </summary>
    sealed class TellingFeature : RigFeatureBase
    {
        public Action<string> Tell = null!;

        public override void LateUpdate() => Tell("moves");

        public override void OnDisable() => Tell("off");

        public override void OnDamage(DamageData damageData) => Tell("hurt");

        public override void OnRecover() => Tell("well");

        public override void ResetOnRespawn() => Tell("back");
    }
}
