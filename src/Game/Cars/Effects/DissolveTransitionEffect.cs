using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Engine.Tweening;

namespace Dova.VFX;

/// <summary>Turns one thing into another behind a glowing front that rises from its own object.</summary>
public sealed class DissolveTransitionEffect : Component
{
    static readonly ShaderProperty Invert = "_Invert", Origin = "_WorldOrigin", Dissolve = "_Dissolve", Size = "_Size";
    static readonly ShaderProperty TransitionWidth = "_TransitionWidth", Scale = "_Scale", EdgeWidth = "_EdgeWidth", EdgeColor = "_EdgeColor";
    static readonly ShaderProperty DissolveMap = "_DissolveMap", UseRamp = "_UseRamp", ColorRamp = "_ColorRamp",
        RampIntensity = "_RampIntensity";
    static readonly ShaderProperty AlphaClip = "_AlphaClip", AlphaClipThreshold = "_AlphaClipThreshold";

    /// <summary>1 shows the old thing, 0 the new one.</summary>
    public float transition;

    /// <summary>How ragged the front is and how wide its glow, as shares of the things' height, and how fine its rags.</summary>
    public float transitionWidth, edgeWidth, scale;
    public Color edgeColor;
    public Texture? dissolveMap;

    /// <summary>The edge takes its colours from a picture instead.</summary>
    public bool useRamp;
    public Texture? colorMap;
    public float rampIntensity;

    public float debugAnimationDuration = 1;
    public Ease debugEase;

    readonly Dictionary<Renderer, Material?[]> originalMaterials = [];
    readonly List<Material> copies = [];
    Tween? currentTweener;
    bool isInitialized;

    public Vector3 WorldOrigin => Transform.Position;

    /// <summary>Gives the meshes of both things materials of their own, which show the old one so far.</summary>
    /// <param name="camera">Measures them; with none they count as filling the picture.</param>
    public void Initialize(SceneObject? from, SceneObject? to, CameraComponent? camera)
    {
        RestoreOriginalMaterials();
        (transition, isInitialized) = (1, true);
        var bounds = new Bounds(WorldOrigin, WorldOrigin);
        Prepare(from, invert: 0, ref bounds);
        Prepare(to, invert: 1, ref bounds);
        var size = camera == null ? Vector2.One : SizeOnScreen(bounds, camera);
        foreach (var material in copies)
            material.Set(Size, new Vector4(size, 0, 0));
        OnLateUpdate();
    }

    /// <summary>What a thing will look like while it turns.</summary>
    public IEnumerable<Appearance> Turning(SceneObject thing)
    {
        var own = new Dictionary<Material, Material>();
        return [.. PartsOf(thing).Select(part => new Appearance(part, CopiesOf(part.Materials, own, invert: 0)))];
    }

    public void PlayForward(float duration, Ease ease) => currentTweener = Play(0, duration, ease);

    /// <summary>For trying the look out.</summary>
    public void PlayForward() => Play(0, debugAnimationDuration, debugEase);

    public void PlayBackward() => Play(1, debugAnimationDuration, debugEase);

    public void Stop()
    {
        currentTweener?.Kill(completes: true);
        (currentTweener, isInitialized) = (null, false);
    }

    public void RestoreOriginalMaterials()
    {
        foreach (var (renderer, materials) in originalMaterials)
            renderer.SetMaterials(materials);
        originalMaterials.Clear();
        copies.Clear();
    }

    protected override void OnDisable() => isInitialized = false;

    protected override void OnLateUpdate()
    {
        if (!isInitialized)
            return;
        foreach (var material in copies)
            material.Set(TransitionWidth, transitionWidth).Set(Origin, new Vector4(WorldOrigin, 0)).Set(Dissolve, transition);
    }

    /// <summary>Measured at the box's middle: one of its corners may lie behind the camera.</summary>
    static Vector2 SizeOnScreen(Bounds box, CameraComponent camera)
    {
        var distance = Math.Max(Vector3.Distance(camera.Transform.Position, box.Center), camera.NearClip);
        var pictureHeight = 2 * distance * MathF.Tan(camera.FieldOfView / 2 * Angles.ToRadians);
        return new Vector2(Math.Max(box.Size.X, box.Size.Z) / camera.Aspect, box.Size.Y) / pictureHeight;
    }

    Tween Play(float end, float duration, Ease ease) =>
        Tween.To(() => transition, value => transition = value, end, duration).SetEase(ease).SetTarget(this);

    void Prepare(SceneObject? thing, int invert, ref Bounds bounds)
    {
        if (thing == null)
        {
            Log.Error("Renderers array is null!");
            return;
        }
        var own = new Dictionary<Material, Material>();
        foreach (var renderer in PartsOf(thing))
        {
            if (renderer.IsActiveAndEnabled)
                bounds.Include(renderer.Bounds);
            originalMaterials[renderer] = renderer.Materials;
            renderer.SetMaterials(CopiesOf(renderer.Materials, own, invert));
        }
        copies.AddRange(own.Values);
    }

    /// <summary>Also those of a rival who is out of sight just now. The shaders of particles can't dissolve.</summary>
    static IEnumerable<Renderer> PartsOf(SceneObject thing) =>
        thing.GetComponentsInChildren<Renderer>(includeInactive: true).Where(part => part is MeshRenderer or SkinnedMeshRenderer);

    Material?[] CopiesOf(Material?[] materials, Dictionary<Material, Material> own, int invert) => Array.ConvertAll(materials, shared =>
        shared == null ? null : own.GetValueOrDefault(shared) ?? (own[shared] = Copy(shared, invert)));

    Material Copy(Material shared, int invert)
    {
        var copy = new Material(shared).Set(Invert, invert).Set(AlphaClip, 1).Set(AlphaClipThreshold, 0.5f)
            .Set(Scale, scale).Set(EdgeWidth, edgeWidth).Set(EdgeColor, edgeColor).Set(DissolveMap, dissolveMap)
            .Set(UseRamp, useRamp ? 1 : 0).Set(ColorRamp, colorMap).Set(RampIntensity, rampIntensity);
        copy.SetKeyword("_USE_DISSOLVE", true);
        copy.SetKeyword("_ALPHATEST_ON", true);
        return copy;
    }
}
