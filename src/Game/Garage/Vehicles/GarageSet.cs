/*
 * Builds the garage scene in code and ties it to the screen's state. Register files Build under
 * the scene's name before the first scene starts; Build then lays out room, lights, camera and
 * turntable under one root. The root's view model component is the common source of the bindings:
 * binders name properties of GarageViewModel and carry them to the camera framing, the previewer
 * and the celebration effects.
 */
using Dova.Art.Rooms;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Subscenes;
using Vell;

namespace Dova.Garage;

/// <summary>Builds the garage's scene.</summary>
static class GarageSet
{
    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register() => Scenes.Register("Garage", Build);

    static void Build()
    {
        var root = new SceneObject("Garage");
        root.AddComponent<GarageScope>();
        var view = root.AddComponent<ViewModelComponent>();
        root.AddComponent<GarageScene>(scene => scene.musicEvent = LocationSet.Music);
        var room = new RoomArt(new Workshop(), Workshop.Walls, root);
        var lights = LocationSet.Lights(root, room, sunHeading: 180, sunHeight: 77);
        // The drawer slides 0.42 along negative z when opened; its bounds mark out the part of the
        // room that belongs to it.
        LocationSet.Flap(root, room, Workshop.Drawer, new Bounds(new(-0.55f, -0.7f, -0.05f), new(0.55f, 0.15f, 0.1f)),
            TrackChannel.Position, opened: new Vector3(0, 0, -0.42f));

        LocationSet.Camera(root);
        // The shot follows the screen coordinates that the interface reports, so the vehicle stays
        // in the room left for it.
        LocationSet.Shot(root, "Turntable shot", from: new(0, 1.45f, -5.6f), target: new(0, 0.5f, 0), fieldOfView: 37)
            .Owner.AddComponent<FramingBinder>(framing => framing.screenCoords.To(view, nameof(GarageViewModel.VehicleScreenCoords)));

        // Comes before the celebration, which needs the previewer's pivot.
        var previewer = Turntable(root, room, view);
        var celebration = LocationSet.Celebration(root, lights, previewer.rotationPivot, Workshop.PlateRadius);
        celebration.Owner.AddComponent<UpgradeCelebrationBinder>(binder =>
        {
            binder.upgraded.To(view, nameof(GarageViewModel.PlayUpgradeAnimation));
            binder.levelChanged.To(view, nameof(GarageViewModel.PlayLevelChangeAnimation));
        });
    }

    /// <summary>
    /// Nests stage, rest and pivot so that each turn has its own object. The fixed yaws add up, 180
    /// - 62 = 118 degrees from the root, while the pivot starts unturned and is free for the
    /// previewer to use.
    /// </summary>
    static VehiclePreviewer Turntable(SceneObject root, RoomArt room, ViewModelComponent view)
    {
        var stage = new SceneObject("Upgrade", root);
        stage.Transform.LocalEulerAngles = new Vector3(0, 180, 0);
        // At rest a vehicle shows its right side and a little of its face.
        var rest = new SceneObject("Rest", stage);
        rest.Transform.LocalEulerAngles = new Vector3(0, -62, 0);
        var pivot = new SceneObject("Pivot", rest);
        // Plate and shade hang on the pivot, not on the stage, so they turn along with it.
        room.Show(RoomPart.Plate, pivot);
        room.ShowShade(pivot, new Vector2(1.1f, 3.2f));
        var previewer = stage.AddComponent<VehiclePreviewer>(p =>
            (p.rotationPivot, p.tweenDuration, p.tweenOffset) = (pivot.Transform, 0.24f, 5.5f));
        stage.AddComponent<UpgradeScene>(scene => scene.vehiclePreviewer = previewer);
        stage.AddComponent<VehiclePreviewerBinder>(binder =>
        {
            binder.skin.To(view, nameof(GarageViewModel.VehiclePreview));
            binder.previewTween.To(view, nameof(GarageViewModel.VehiclePreviewTween));
        });
        return previewer;
    }
}

/// <summary>Celebrates each upgrade, and the end of a milestone with confetti.</summary>
public sealed class UpgradeCelebrationBinder : ComponentBinder
{
    public BindingInfo upgraded = BindingInfo.Event();
    public BindingInfo levelChanged = BindingInfo.Event();

    /// <summary>
    /// Needs a Celebration on the same object, which is why Build adds this binder to the
    /// celebration's owner.
    /// </summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        var celebration = GetComponent<Celebration>()!;
        RegisterEvent(upgraded).OnRaised(celebration.Flash);
        RegisterEvent(levelChanged).OnRaised(celebration.Confetti);
    }
}
