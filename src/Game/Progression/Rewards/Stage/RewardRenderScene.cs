/*
 * Builds a small scene with a podium and films it into the Picture of RewardRenderSceneViewModel,
 * which the reward screens display. Register ties the scene's name to Build at start, and Build
 * puts the objects together. A binder on the turntable receives RenderObjectTemplate and
 * RenderObjectViewModel from that view model, and what it creates becomes the turntable's child.
 * From then on the scene component turns it every frame and switches camera and shade by what
 * stands there.
 */
using Dova.Art;
using Dova.Common.VellExtensions.Binders;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Dova.Subscenes;
using Dova.UI.Style;
using Dova.Vehicles;
using Dova.VFX;
using Vell;

namespace Dova.UI.RewardRenderScene;

/// <summary>A podium in a light of its own, on which one reward turns. It is filmed without a background.</summary>
public sealed class RewardRenderScene : LocationScene<RewardRenderSceneViewModel>
{
    const float DegreesPerSecond = 20;

    /// <summary>It begins with its nose to the right of the camera, as in the garage, and then turns its face to it.</summary>
    const float FirstHeading = 95;

    public Transform turntable = null!;

    /// <summary>Ties a vehicle to the podium.</summary>
    public MeshRenderer shade = null!;
    public CameraComponent camera = null!;

    float age;

    /// <summary>
    /// Each time the stage is switched on, the turn begins again at FirstHeading.
    /// </summary>
    protected override void OnEnable() => age = 0;

    protected override void OnUpdate()
    {
        // Unscaled time keeps the reward turning when game time is slowed or stopped. After 2
        // seconds the heading is 95 + 20 * 2 = 135 degrees.
        age += Time.UnscaledDeltaTime;
        // The shade is added to the root and not to the turntable, so it has to be given the same
        // rotation to stay under the vehicle.
        turntable.LocalRotation = shade.Transform.LocalRotation = Rotations.Euler(0, FirstHeading + DegreesPerSecond * age, 0);
    }

    /// <summary>Screens without a model on the stage only want the level to rest.</summary>
    protected override void OnLateUpdate()
    {
        // An empty turntable means that there is nothing to film. Anything fixed that is put under
        // the turntable would keep the camera on for good, which is why podium and light hang from
        // the root.
        camera.Enabled = turntable.Owner.Children.Count > 0;
        shade.Enabled = turntable.Owner.GetComponentInChildren<VehiclePreview>() != null;
    }

    /// <summary>
    /// Here the stage and the screens meet: the camera draws into the same texture that
    /// RenderSceneTemplateBinder puts on its image.
    /// </summary>
    [Inject]
    void Connect(RewardRenderSceneViewModel stage) => camera.Target = stage.Picture;

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register() => Scenes.Register(nameof(RewardRenderScene), Build);

    static void Build()
    {
        var root = new SceneObject("Reward stage");
        root.AddComponent<RewardRenderSceneScope>();
        var model = new Model<RewardRenderSceneViewModel>(root.AddComponent<ViewModelComponent>());
        var turntable = new SceneObject("Turntable", root);
        turntable.AddComponent<InstantiateSceneObjectBinder>(binder =>
        {
            model.Bind(binder.sceneObjectBindingInfo, m => m.RenderObjectTemplate);
            model.Bind(binder.viewModelBindingInfo, m => m.RenderObjectViewModel);
        });
        AddPodium(root);
        AddLight(root);
        // AddShade and AddCameras run within this assignment, so the shade and both cameras come
        // into being here, along with the fields that the update methods rely on.
        root.AddComponent<RewardRenderScene>(stage =>
            (stage.turntable, stage.shade, stage.camera) = (turntable.Transform, AddShade(root), AddCameras(root)));
    }

    static MeshRenderer AddShade(SceneObject root)
    {
        var shade = BlobShadow.AddSpot(root, new Vector2(1.1f, 3.2f), new Material("blot").Set("_Darkness", 0.9f));
        // Slightly above the turntable's own height, so that the blot doesn't share a plane with
        // the surface under it and flicker.
        shade.Transform.LocalPosition = new Vector3(0, 0.008f, 0);
        return shade;
    }

    static void AddPodium(SceneObject root) => new SceneObject("Podium", root).AddComponent<MeshRenderer>(podium =>
    {
        // The three rings widen downwards, 1.3, 1.37 and 1.44, so the edge of each shows beneath
        // the one above.
        podium.Mesh = new Model()
            .Cylinder(new Vector3(0, -0.08f, 0), 1.3f, 0.08f, 64, 0.02f, new Paint(Color.Rgb(0x3B4CAF), Finish.Satin))
            .Cylinder(new Vector3(0, -0.12f, 0), 1.37f, 0.06f, 64, 0.02f, new Paint(Palette.Yellow, Finish.Lamp with { Glow = 0.25f }))
            .Cylinder(new Vector3(0, -0.24f, 0), 1.44f, 0.13f, 64, 0.03f, new Paint(Palette.Surface, Finish.Satin))
            .ToMesh();
        podium.Materials = [ActorMaterial.Create("Podium")];
    });

    static void AddLight(SceneObject root)
    {
        var sun = new SceneObject("Light", root);
        sun.Transform.LookAt(new Vector3(0.45f, -0.75f, 0.55f));
        sun.AddComponent<SunLight>(light => (light.Color, light.Intensity) = (new Color(1, 0.95f, 0.88f), 2.2f));
        sun.AddComponent<SceneEnvironment>(surroundings => surroundings.HazeDensity = 0);
    }

    /// <summary>Gives the one that films the podium. The other only keeps the window dark while the level rests.</summary>
    static CameraComponent AddCameras(SceneObject root)
    {
        // The default culling mask selects no layer, so this camera draws nothing but its
        // background colour.
        var window = LocationSet.Camera(root);
        (window.Background, window.CullingMask, window.UsesEffects) = (Palette.Navy, default, false);
        var camera = new SceneObject("Podium camera", root).AddComponent<CameraComponent>(lens =>
            (lens.FieldOfView, lens.FarClip, lens.Clear, lens.UsesEffects) = (23.4f, 30, CameraClear.Color, false));
        camera.Transform.Position = new Vector3(0, 1.75f, -5.8f);
        // The view falls from 1.75 to 0.405 over a distance of 5.8, which tilts it down by about
        // 13 degrees.
        camera.Transform.LookAt(new Vector3(0, 0.405f, 0));
        return camera;
    }
}

/// <summary>
/// Registers the stage component found in the hierarchy under its own type and its interfaces.
/// </summary>
public sealed class RewardRenderSceneScope : ScopeComponent
{
    protected override void Configure(ScopeBuilder builder) => builder.AddComponentInHierarchy<RewardRenderScene>().AsInterfaces().AsSelf();
}
