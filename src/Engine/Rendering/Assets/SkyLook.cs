namespace Dova.Engine.Rendering;

/// <summary>The colours of a sky as the screen shows them, and the light that it gives. Away, aside and sunward are bearings from the sun.</summary>
public sealed class SkyLook : Asset
{
    public Color HorizonAway = new(0.60f, 0.58f, 0.89f);
    public Color HorizonAside = new(0.99f, 0.70f, 0.62f);
    public Color HorizonSunward = new(1, 0.79f, 0.50f);
    public Color MiddleAway = new(0.42f, 0.60f, 0.93f);
    public Color MiddleSunward = new(0.97f, 0.70f, 0.60f);
    public Color Zenith = new(0.16f, 0.42f, 0.82f);

    public Color CloudShadeAway = new(0.50f, 0.55f, 0.86f);
    public Color CloudShadeSunward = new(0.93f, 0.60f, 0.62f);
    public Color CloudLitAway = new(1, 0.84f, 0.86f);
    public Color CloudLitSunward = new(1, 0.90f, 0.68f);

    /// <summary>0 for a clear sky.</summary>
    public float Clouds = 1;

    /// <summary>The share of high veils among the clouds; they make a blue sky milky.</summary>
    public float Wisps = 1;

    /// <summary>At 1 the veils close to a blanket.</summary>
    public float Overcast;

    /// <summary>How brightly these show, 0 for not at all.</summary>
    public float Aurora, Rainbow;

    /// <summary>Light from above and from below, not screen colours.</summary>
    public Color AmbientAbove = new(0.36f, 0.52f, 0.85f);
    public Color AmbientBelow = new(0.30f, 0.24f, 0.26f);

    /// <summary>The glow around the sun, as light.</summary>
    public Color SunGlow = new(1, 0.50f, 0.16f);
}
