using Dova.Core;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.ResourcesManagement;
using Vell;

namespace Dova.UI.Components;

/// <summary>Films a copy of a template on a stage that no other camera sees, and shows the picture without a background.</summary>
[Companion(typeof(RawImage))]
public sealed class ModelPreview : ComponentBinder
{
    const float FieldOfView = 24;
    const float Pitch = 10;

    /// <summary>Above the level's shadows, and too far from each other to be in each other's picture.</summary>
    const float StageHeight = 300, StageSpacing = 40;

    static readonly List<ModelPreview?> Stages = [];

    public BindingInfo template = BindingInfo.Variable<object>();
    public BindingInfo viewModel = BindingInfo.Variable<object>();

    /// <summary>Degrees from facing the camera, about which the model sways.</summary>
    public float heading = -55;

    /// <summary>Degrees to each side.</summary>
    public float sway = 20;

    /// <summary>Above 1 the model is seen from nearer.</summary>
    public float zoom = 1;

    readonly List<Renderer> renderers = [];
    SceneObject? stage, turntable, copy;
    CameraComponent camera = null!;
    IViewModel? shownModel;
    Bounds bounds;
    int framedRenderers;
    float age;
    long firstFrame;

    /// <summary>Null until there is a picture.</summary>
    public RenderTexture? Picture { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<object?>(viewModel).OnChanged(Give);
        RegisterVariable<object?>(template).OnChanged(Show).OnCleared(() => Show(null));
    }

    protected override void OnEnable()
    {
        firstFrame = Time.FrameCount;
        if (!Stages.Contains(null))
            Stages.Add(null);
        var place = Stages.IndexOf(null);
        Stages[place] = this;
        stage = new SceneObject("Preview stage");
        Scenes.Persist(stage);
        stage.Transform.Position = new Vector3(place * StageSpacing, StageHeight, 0);
        stage.AddComponent<ViewModelComponent>();
        turntable = new SceneObject("Turntable", stage);
        camera = new SceneObject("Camera", stage).AddComponent<CameraComponent>(lens =>
        {
            (lens.FieldOfView, lens.FarClip, lens.CullingMask) = (FieldOfView, StageSpacing / 2, LayerMask.OfLayer(GameLayers.Preview));
            (lens.Clear, lens.UsesEffects, lens.Enabled) = (CameraClear.Color, false, false);
        });
        Light();
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Stages[Stages.IndexOf(this)] = null;
        camera.Enabled = false;
        stage?.Destroy();
        SetPicture(null);
        (stage, shownModel) = (null, null);
    }

    protected override void OnLateUpdate()
    {
        renderers.Clear();
        copy?.GetComponentsInChildren(renderers);
        var size = Transform.Rectangle!.Size * (Owner.GetComponentInParent<Canvas>()?.ScaleFactor ?? 1)
            * (Owner.GetComponentInParent<GrowsWithScreen>()?.Transform.LocalScale.X ?? 1);
        // The screen around it has come in this very frame, which is work enough.
        camera.Enabled = renderers.Count > 0 && size is { X: >= 1, Y: >= 1 } && Time.FrameCount > firstFrame;
        if (!camera.Enabled && Picture != null)
            SetPicture(null);
        if (!camera.Enabled)
            return;
        if (Picture?.Width != (int)size.X || Picture.Height != (int)size.Y)
            SetPicture(new RenderTexture((int)size.X, (int)size.Y));
        foreach (var renderer in renderers)
            renderer.Owner.Layer = GameLayers.Preview;
        // A rider puts on his parts after he is made.
        if (framedRenderers != renderers.Count)
            Measure();
        age += Time.UnscaledDeltaTime;
        Aim(size.X / size.Y);
    }

    /// <summary>Goods look their best whatever the hour of the level behind them.</summary>
    void Light()
    {
        var lamp = new SceneObject("Light", stage, active: false);
        lamp.Transform.Rotation = Rotations.Euler(38, -28, 0);
        camera.OwnSun = lamp.AddComponent<SunLight>(sun => (sun.Color, sun.CastsShadows) = (new Color(1, 0.95f, 0.88f), false));
        camera.OwnEnvironment = lamp.AddComponent<SceneEnvironment>(around =>
            (around.AmbientMode, around.AmbientColor, around.HazeDensity) = (AmbientMode.Flat, new Color(0.6f, 0.62f, 0.75f), 0));
    }

    void Show(object? value)
    {
        copy?.SetActive(false);
        copy?.Destroy();
        var loaded = value is IResourceReference reference ? reference.Load() : value;
        copy = (loaded as SceneObject ?? (loaded as Component)?.Owner) is { } original ? Templates.Instantiate(original, turntable) : null;
        (framedRenderers, age) = (0, 0);
        Give(shownModel);
    }

    /// <summary>A copy either holds the view model itself, or binds to the nearest one above it.</summary>
    void Give(object? value)
    {
        shownModel = value as IViewModel;
        stage?.GetComponent<ViewModelComponent>()?.ViewModel = shownModel;
        if (copy?.GetComponent<ViewModelComponent>() is { ExpectedType: { } type } own && type.IsInstanceOfType(shownModel))
            own.ViewModel = shownModel;
    }

    void Measure()
    {
        turntable!.Transform.SetPose(stage!.Transform.Position, Quaternion.Identity);
        bounds = Bounds.Empty;
        foreach (var renderer in renderers)
            bounds.Include(AtRest(renderer));
        copy!.Transform.Position -= bounds.Center - stage.Transform.Position;
        framedRenderers = renderers.Count;
    }

    /// <summary>The box of a bent mesh leaves room for every pose.</summary>
    static Bounds AtRest(Renderer renderer) =>
        renderer is SkinnedMeshRenderer { Mesh: { } mesh } ? mesh.Bounds.Transformed(renderer.Transform.LocalToWorld) : renderer.Bounds;

    void Aim(float aspect)
    {
        turntable!.Transform.Rotation = Rotations.Euler(0, 180 + heading + sway * MathF.Sin(age * 0.9f), 0);
        var radius = Math.Max(bounds.Extents.X, bounds.Extents.Z);
        var half = Math.Max(bounds.Extents.Y + radius * 0.25f, radius / aspect) / zoom;
        var distance = half / MathF.Tan(float.DegreesToRadians(FieldOfView / 2)) + radius * 0.4f;
        var view = Rotations.Euler(Pitch, 0, 0);
        camera.Transform.SetPose(stage!.Transform.Position - Vector3.Transform(Vector3.UnitZ, view) * distance, view);
    }

    void SetPicture(RenderTexture? picture)
    {
        Picture?.Dispose();
        camera.Target = Picture = picture;
        foreach (var image in Owner.GetComponentsInChildren<RawImage>(includeInactive: true))
            image.Texture = picture;
        GetComponent<RenderImageClipArea>()?.sourceRT = picture;
    }
}
