/*
 * Builds the preview of each vehicle look in code and animates it on the turntable. Before the
 * first scene, Register files a builder for each look under a path, and LoadAhead uses the same
 * path to find the look behind a preview. Build puts a view model holder on the root and the model
 * on a stand below it; binders on the stand follow PlayAnimations and IsLocked of that view model.
 */
using Dova.Art;
using Dova.Art.Vehicles;
using Dova.Common.VellExtensions;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.ResourcesManagement;
using Vell;

namespace Dova.Vehicles;

/// <summary>A vehicle on show: a silhouette while it is locked, and afloat if it is of a kind that can't stand.</summary>
public sealed class VehicleShowpiece : ComponentBinder
{
    const float ArrivalSeconds = 0.35f;

    static readonly Material Silhouette = ActorMaterial.Create("Silhouette").Set("_BaseColor", new Color(0.09f, 0.09f, 0.18f));

    public BindingInfo playAnimations = BindingInfo.Variable<bool>();

    /// <summary>Metres that it rises and sinks.</summary>
    public float bob;

    bool isAnimated;
    float age;

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<bool>(playAnimations).OnChanged(plays => isAnimated = plays);
    }

    /// <summary>
    /// In the first 0.35 seconds the scale goes from 0.8 to 1, swinging slightly past it, and the
    /// clamp then holds it at 1. The sine takes about 3.5 seconds to rise and sink once. Both are
    /// worked out from age, which stands still while the animation is off.
    /// </summary>
    protected override void OnLateUpdate()
    {
        if (!isAnimated)
            return;
        age += Time.DeltaTime;
        Transform.LocalScale = new Vector3(0.8f + 0.2f * Easing.At(Ease.OutBack, Numbers.Clamp01(age / ArrivalSeconds)));
        Transform.LocalPosition = new Vector3(0, bob * MathF.Sin(age * 1.8f), 0);
    }

    /// <summary>Begins to read on other threads what a preview shows.</summary>
    public static void LoadAhead(ResourceReference<VehiclePreview> preview)
    {
        // A path that belongs to no look is passed over without an error.
        if (Array.Find(VehicleLook.All, look => PathOf(look) == preview.resourcePath) is { } look)
            VehicleArt.LoadAhead(look);
    }

    /// <summary>
    /// The key for both registering and looking up, so a skin's preview has to name exactly this
    /// path.
    /// </summary>
    static string PathOf(VehicleLook look) => $"Previews/{look.Id}";

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register()
    {
        foreach (var look in VehicleLook.All)
            Templates.Register(PathOf(look), () => Build(look));
    }

    static SceneObject Build(VehicleLook look)
    {
        // Small ones are shown larger, so that each fills the turntable.
        var (scale, lift, tilt) = look.Shape switch
        {
            VehicleShape.Skateboard => (1.65f, 0.3f, new Vector3(-12, 0, -32)),
            VehicleShape.HoverBoard => (1.45f, 0.18f, new Vector3(-12, 0, -32)),
            VehicleShape.Scooter => (1.3f, 0, default),
            VehicleShape.Wing => (1, 0.05f, new Vector3(0, 35, 0)),
            _ => (1.08f, 0, default),
        };
        var root = new SceneObject(look.Id);
        var view = root.AddComponent<ViewModelComponent>(own => own.expectedType = typeof(VehiclePreviewViewModel));
        root.AddComponent<VehiclePreview>();
        // The stand takes the moving scale and height, which are overwritten each frame; the model
        // below it keeps its own lift, tilt and size.
        var stand = new SceneObject("Stand", root);
        var model = VehicleArt.Create(look, stand).Transform;
        model.SetLocalPose(new Vector3(0, lift, 0), Rotations.Euler(tilt));
        model.LocalScale = new Vector3(scale);
        stand.AddComponent<VehicleShowpiece>(showpiece =>
        {
            // Whatever is lifted also bobs: the wing, at 0.05, moves by 0.04 either way, while the
            // scooter, at 0, stays put.
            showpiece.bob = lift > 0 ? 0.04f : 0;
            showpiece.playAnimations.To(view, nameof(VehiclePreviewViewModel.PlayAnimations));
        });
        stand.AddComponent<ReplaceMaterialsBinder>(binder =>
        {
            (binder.includeInactive, binder.material) = (true, new(useConstant: true, Silhouette));
            binder.replace.To(view, nameof(VehiclePreviewViewModel.IsLocked));
        });
        return root;
    }
}
