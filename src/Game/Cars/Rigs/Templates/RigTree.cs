using Dova.Art.Vehicles;
using Dova.CharacterMeta;
using Dova.Common;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Rendering;
using Dova.Helpers;
using Dova.Vehicles;
using Vell;

namespace Dova.Core.Cars;

/// <summary>
/// The objects that every rig consists of, each moved by one thing only: root, spin (tricks), noise (the road's shaking), pose (standing
/// on the road), lean (steering), and below them all that is seen.
/// </summary>
sealed class RigTree
{
    /// <summary>Flips turn about the middle of rider and vehicle.</summary>
    const float PivotHeight = 0.7f;

    public RigTree(VehicleLook look, string values)
    {
        (Look, Values) = (look, PartValues.Of(values));
        Root = new SceneObject(look.Id);
        Spin = new SceneObject("Spin", Root);
        Noise = new SceneObject("Noise", Spin);
        Pose = new SceneObject("Pose", Noise);
        Lean = new SceneObject("Lean", Pose);
        Culled = new SceneObject("Culled", Lean);
        Sway = new SceneObject("Sway", Culled);
        View = VehicleArt.Create(look, Culled);
    }

    public VehicleLook Look { get; }

    public PartValues Values { get; }

    public SceneObject Root { get; }

    public SceneObject Spin { get; }

    public SceneObject Noise { get; }

    public SceneObject Pose { get; }

    public SceneObject Lean { get; }

    public SceneObject Culled { get; }

    public SceneObject Sway { get; }

    public VehicleView View { get; }

    public BikePose StandOnRoad() => new()
    {
        config = Values.Fill(Assets.Copy(Assets.Require<BikePoseConfig>("configs/cars/rigs/BikePose"))),
        bike = View,
        posed = Pose.Transform,
    };

    public RigSpinTrickFeature Flips()
    {
        var pivot = new SceneObject("Pivot", Spin).Transform;
        pivot.LocalPosition = Vector3.UnitY * PivotHeight;
        return Values.Fill(new RigSpinTrickFeature { spinRoot = Spin.Transform, pivot = pivot });
    }

    public RigNoiseFeature Shaking() => Values.Fill(new RigNoiseFeature { targetTransform = Noise.Transform });

    /// <summary>Lets who stands on a board shift his weight over it.</summary>
    public DampedTransformFollower LoosenHips() =>
        Values.Add<DampedTransformFollower>(Sway, follower => follower.target = new SceneObject("Upright", Culled).Transform);

    /// <summary>Seats a rider and makes the root a rig of this kind.</summary>
    /// <param name="rest">How he is held until his clips run.</param>
    public SceneObject Finish<T>(AnimatorController clips, Posture rest, Action<T> connect) where T : VehicleRig, new()
    {
        var viewModel = Root.AddComponent<ViewModelComponent>(model => model.expectedType = typeof(VehicleRigViewModel));
        var animator = Root.AddComponent<Animator>(added => added.Controller = clips);
        var anchors = new SeatAnchors(VehicleView.Node(View.Body, "Saddle", View.Saddle), View.LeftFoot, View.RightFoot)
        {
            LeftGrip = View.LeftGrip,
            RightGrip = View.RightGrip,
            Sway = Sway.Transform,
        };
        var finished = Values.Add<T>(Root, rig =>
        {
            rig.targetComponent = viewModel;
            rig.characterSocket = RiderSeat.Build(View.Body.Owner, anchors, rest);
            rig.tricksController = Root.AddComponent<VehicleRigTricksController>(tricks => tricks.animator = animator);
            rig.vehicleRigLOD = Values.Add<VehicleRigLOD>(Root, detail => detail.cullingRoot = Culled);
            rig.castShadowQualitySwitcher = Values.Add<CastShadowQualitySwitcher>(Root);
            connect(rig);
        });
        Root.AddComponent<VehicleRigCharacterViewBinder>(binder =>
        {
            binder.vehicleRig = finished;
            binder.character.To(viewModel, nameof(VehicleRigViewModel.Character));
        });
        // Nothing is there to be painted where nothing is drawn.
        if (View.Owner.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true) is [_, ..] meshes)
            Root.AddComponent<PaintMaterialBinder>(binder =>
            {
                binder.renderers = [.. meshes];
                binder.paintBinding.To(viewModel, nameof(VehicleRigViewModel.Paint));
            });
        return Root;
    }
}
