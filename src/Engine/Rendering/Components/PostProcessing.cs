namespace Dova.Engine.Rendering;

/// <summary>
/// What happens to the picture of the world before the interface is drawn over it. Game code changes the values at any time; an
/// effect that is switched off costs nothing.
/// </summary>
public sealed class PostProcessing : Component
{
    public Bloom Bloom = new();
    public SunShafts SunShafts = new();
    public RadialBlur RadialBlur = new();
    public ChromaticAberration ChromaticAberration = new();
    public ToneMapping ToneMapping = new();
    public Vignette Vignette = new();

    /// <summary>The one in force: that which was switched on last.</summary>
    public static PostProcessing? Current => RenderWorld.Effects.Count > 0 ? RenderWorld.Effects[^1] : null;

    protected internal override void OnEnable() => RenderWorld.Effects.Add(this);

    protected internal override void OnDisable() => RenderWorld.Effects.Remove(this);
}

/// <summary>Bright places spill over their edges.</summary>
public sealed class Bloom
{
    public bool IsActive = true;
    public float Intensity = 0.12f;

    /// <summary>The light from which a place counts as bright.</summary>
    public float Threshold = 1.1f;
}

/// <summary>Rays from a sun that things stand in front of.</summary>
public sealed class SunShafts
{
    public bool IsActive = true;
    public float Intensity = 0.12f;

    /// <summary>How strong the spots are that the sun throws across the lens. They are drawn with the rays, and never without.</summary>
    public float Flare;
}

/// <summary>Smears the picture away from a centre, but keeps a spot sharp. Places are shares of the picture from its lower left corner.</summary>
public sealed class RadialBlur
{
    public bool IsActive;

    /// <summary>0 to 2.</summary>
    public float Intensity;

    /// <summary>How far a point is smeared, as a share of its way to the centre.</summary>
    public float Depth = 0.1f;

    public Vector2 Center = new(0.5f, 0.5f);
    public Vector2 Spot = new(0.5f, 0.35f);

    /// <summary>Radius of the sharp spot as a share of the picture's height.</summary>
    public float SpotRadius = 0.22f;

    /// <summary>Takes a screen point in pixels; one outside the picture counts as its edge.</summary>
    public void SetCenter(Vector2 screenPoint) => Center = Share(screenPoint);

    public void SetSpot(Vector2 screenPoint) => Spot = Share(screenPoint);

    static Vector2 Share(Vector2 point) => Vector2.Clamp(point / WorldRenderer.ScreenSize, Vector2.Zero, Vector2.One);
}

/// <summary>Splits colours towards the edges of the picture, as a cheap lens does.</summary>
public sealed class ChromaticAberration
{
    public bool IsActive;
    public float Intensity;
}

/// <summary>How light becomes colours of the screen.</summary>
public sealed class ToneMapping
{
    public float Exposure = 1;
    public float Saturation = 1.14f;
}

/// <summary>Darker corners.</summary>
public sealed class Vignette
{
    public bool IsActive = true;
    public float Intensity = 0.75f;
}
