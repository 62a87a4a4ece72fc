using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.World;

/// <summary>The mood of a level: its light, its sky and the colours of its city.</summary>
[NeedsItsFile]
public sealed class Theme : Asset
{
    public const string Folder = "themes";

    public float SunHeading = 30;
    public float SunHeight = 25;
    public Color SunColor = new(1, 0.82f, 0.58f);
    public float SunIntensity = 2.6f;

    /// <summary>The painted sun hangs lower than the light, so that it fits into the picture.</summary>
    public float DiscHeight = 10;

    public SkyLook Sky = new();
    public float HazeDensity = 0.00105f;

    /// <summary>How strongly the sky lights what the sun doesn't reach: all fronts that riders look at.</summary>
    public float SkyLight = 1;

    /// <summary>How much of the light that falls on things they throw back onto others.</summary>
    public float BounceStrength = 0.55f;

    public HouseColors[] Houses = [];
    public Color[] Towers = [];

    /// <summary>Far towers, from the nearest row to the farthest.</summary>
    public Color[] Skyline = [];

    public Color Asphalt = Color.Rgb(0x4E5070);
    public Color Paving = Color.Rgb(0xCDB9B4);
    public Color Grass = Color.Rgb(0x6C9E45);
    public Color Sand = Color.Rgb(0xF2D6A2);

    /// <summary>The colours of arches, flags and neon, taken in turn.</summary>
    public Color[] Accents = [Palette.Magenta, Palette.Cyan, Palette.Yellow, Palette.Orange];

    /// <summary>The lines of light along the road.</summary>
    public Color Strip = Palette.Cyan;

    /// <summary>The share of rooms that are lit beyond those of an evening, -1 to 1.</summary>
    public float LitWindows;

    /// <summary>How strongly lamps and neon glow, and how much of their light falls on the street.</summary>
    public float LampGlow = 1;
    public float LampLight;

    /// <summary>How much the road mirrors, 0 to 1.</summary>
    public float WetRoad;

    /// <summary>Whether street lamps are what lights the road.</summary>
    public bool IsNight => LampLight > 0.5f;

    public Vector3 TowardsSun => Vector3.Transform(-Vector3.UnitZ, SunRotation);

    /// <summary>Of the light, which shines from its heading and height.</summary>
    public Quaternion SunRotation => Rotations.Euler(SunHeight, SunHeading + 180, 0);
}

public record struct HouseColors(Color Wall, Color Trim);
