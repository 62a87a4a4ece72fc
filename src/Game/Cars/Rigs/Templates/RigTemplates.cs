/*
 * Registers, before the first scene, a function for each vehicle look that builds its rig. The
 * function makes a RigTree and picks a Create method by the look's shape; that method hands
 * RigTree.Finish the clips, the resting posture and a callback. Finish adds the parts that all
 * rigs share, then runs the callback, which sets the features and effects of this kind of vehicle.
 */
using Dova.Art.Vehicles;
using Dova.CarPhysics;
using Dova.CharacterMeta;
using Dova.Engine;
using Dova.VFX;

namespace Dova.Core.Cars;

/// <summary>A rig for each look of each vehicle. Their values stand in "configs/cars/rigs".</summary>
public static class RigTemplates
{
    public static string PathOf(string lookId) => $"Rigs/{lookId}";

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        // Hands over a function and not a finished rig; each call builds a new tree. A shape
        // without a case of its own becomes a bike, which counts on a handlebar.
        foreach (var look in VehicleLook.All)
            Templates.Register(PathOf(look.Id), () => look.Shape switch
            {
                VehicleShape.Skateboard => CreateSkateboard(new RigTree(look, "Skateboard")),
                VehicleShape.HoverBoard => CreateHoverBoard(new RigTree(look, "HoverBoard")),
                VehicleShape.Scooter => CreateScooter(new RigTree(look, "Scooter")),
                VehicleShape.Wing => CreateWing(new RigTree(look, "Wing")),
                _ => CreateBike(new RigTree(look, "Bike")),
            });
    }

    static SceneObject CreateBike(RigTree tree) => tree.Finish<BikeRig>(RiderAnimators.Bike, Postures.Ride, rig =>
    {
        // Made once and used twice, as a feature and by the ground effects. A second StandOnRoad
        // would give the effects a pose that no feature list runs.
        var pose = tree.StandOnRoad();
        rig.features = [tree.Flips(), pose];
        (rig.steeringRoot, rig.bikeTPV, rig.bikeFPV) = (tree.View.Handlebar!, RiderAnimators.Bike, RiderAnimators.BikeFirstPerson);
        rig.effects = tree.AddGroundEffects<BikeEffects>(pose);
        tree.AddWheelEffects();
    });

    static SceneObject CreateSkateboard(RigTree tree) => tree.Finish<SkateboardRig>(RiderAnimators.Board, Postures.Board, rig =>
    {
        var pose = tree.StandOnRoad();
        rig.features = [tree.Flips(), tree.Shaking(), pose];
        (rig.steeringRoot, rig.upperBodyFollower) = (tree.View.Handlebar, tree.LoosenHips());
        // Under Noise the ray's origin follows flips and the road's shaking, but neither the pose
        // nor the lean.
        rig.hillockCheckRaycastOrigin = new SceneObject("Eye", tree.Noise).Transform;
        rig.effects = tree.AddGroundEffects<SkateboardEffects>(pose);
        tree.AddWheelEffects();
        tree.Values.Add<CarSuspension>(tree.View.Owner, springs =>
        {
            springs.child = tree.View.Body;
            // Each diagonal joins a front wheel with the rear one on the other side: here front
            // right and rear left.
            springs.FirstDiagonal = new DiagonalBase { WheelA = Corner(1, 1), WheelB = Corner(-1, -1) };
            springs.SecondDiagonal = new DiagonalBase { WheelA = Corner(-1, 1), WheelB = Corner(1, -1) };
        });

        // The board's four corners share two wheel indices, one per axle: Corner(-1, 1) gives
        // index 0 at the left front, Corner(-1, -1) index 1 at the left rear.
        static WheelPoint Corner(int right, int ahead) =>
            new() { WheelIndex = ahead > 0 ? 0 : 1, Origin = new Vector3(right * Skateboard.HalfTrack, 0, ahead * Skateboard.HalfBase) };
    });

    static SceneObject CreateHoverBoard(RigTree tree) => tree.Finish<HoverBoardRig>(RiderAnimators.Board, Postures.Board, rig =>
    {
        var (pose, values) = (tree.StandOnRoad(), tree.Values);
        rig.features =
        [
            tree.Flips(), tree.Shaking(), pose,
            values.Fill(new RigDualLeanFeature { bodyLeanTransform = tree.Lean.Transform, secondaryLeanTransform = tree.View.Body.Parent }),
            values.Fill(new RigSimpleLeanFeature { upperBodyFollower = tree.LoosenHips() }),
            values.Fill(new RigAnimatorFeature()),
            values.Fill(new RigLandingFeature()),
            values.Fill(new RigShoeOverrideFeature()),
        ];
        rig.effects = tree.AddGroundEffects<DeckEffects>(pose);
        // Needs the effects made above, since the streamers hang under their object.
        tree.AddStreamers(rig.effects);
    });

    static SceneObject CreateScooter(RigTree tree) => tree.Finish<ScooterRig>(RiderAnimators.Scooter, Postures.Scooter, rig =>
    {
        var (pose, values) = (tree.StandOnRoad(), tree.Values);
        // The order counts, as VehicleRig runs features from first to last. LeanSteering reads
        // RigState.IsPushing, so whatever sets that has to stand before what leans, or the lean
        // answers to the frame before.
        rig.features =
        [
            tree.Flips(), tree.Shaking(), pose,
            values.Fill(new RigPushFeature()),
            values.Fill(new Rig3DLeanFeature { leanTransform = tree.Lean.Transform }),
            values.Fill(new RigSteeringFeature { steeringRoot = tree.View.Handlebar }),
            values.Fill(new RigAnimatorFeature()),
            values.Fill(new RigLandingFeature()),
        ];
        rig.effects = tree.AddGroundEffects<ScooterEffects>(pose);
        tree.AddWheelEffects();
    });

    static SceneObject CreateWing(RigTree tree) => tree.Finish<JetWingRig>(RiderAnimators.Wing, Postures.Glide, rig =>
    {
        // Finish has built the socket before it runs this callback. No features are set here, and
        // without a RigSpinTrickFeature DoTrick drops tricks that have a spin axis.
        rig.inertia = rig.characterSocket!.inertia;
        rig.effects = tree.AddWingEffects();
        rig.worn = [tree.View.Bones[0], rig.effects.Transform];
    });
}
