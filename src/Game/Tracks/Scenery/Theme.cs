using Dova.Engine;
using Dova.Engine.Rendering;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Dova.World;

/// <summary>The mood of a level: its light, its sky and the colours of its city.</summary>
[NeedsItsFile]
public sealed class Theme : Asset
{
    public const string Folder = "themes";

    public Town Town = Town.Port;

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

    public PictureLook Picture = new();

    /// <summary>How far flags and leaves swing; 1 is a breeze.</summary>
    public float Wind = 1;

    public WeatherLook Weather = new();

    /// <summary>What chance picks from for the water and for the sky; whatever is named twice comes twice as often.</summary>
    public Floater[] Afloat = [Floater.Sailboat, Floater.Sailboat, Floater.Yacht];
    public Flier[] Aloft = [Flier.Balloon, Flier.Gulls];

    public HouseColors[] Houses = [];
    public Color[] Towers = [];

    /// <summary>Far towers or mountains, from the nearest row to the farthest.</summary>
    public Color[] Skyline = [];

    /// <summary>What mountains pale to at their tops.</summary>
    public Color Summits = Color.Rgb(0xB5D650);

    public HillLook Hills = new();

    /// <summary>The crowns of trees, where the sun reaches them.</summary>
    public Color Foliage = Color.Rgb(0x8CC436);

    public Roadway Roadway = Roadway.Asphalt;
    public Color Asphalt = Color.Rgb(0x4E5070);
    public Color Paving = Color.Rgb(0xCDB9B4);
    public Color Grass = Color.Rgb(0x6C9E45);
    public Color Sand = Color.Rgb(0xF2D6A2);

    public Color Rock = Color.Rgb(0xD9B094);
    public Color DeepWater = Color.Rgb(0x1C5E83);
    public Color ShallowWater = Color.Rgb(0x34B0BA);

    /// <summary>The most that water shows of the sky, 0 to 1.</summary>
    public float WaterMirror = 0.55f;

    /// <summary>Kerbs and rails are white and these in turn.</summary>
    public Color Kerb = Color.Rgb(0xF93E4C);
    public Color Rail = Color.Rgb(0x1C2B5E);
    public Color Wall = Color.Rgb(0xD7D8E0);
    public Color Gate = WorldColors.RoyalBlue;
    public Color LaneMarks = Color.Rgb(0xEEF0FA);

    /// <summary>The road of loops, and the arrows on ramps.</summary>
    public Color Stunt = WorldColors.Orange;

    /// <summary>The colours of arches, flags and neon, taken in turn.</summary>
    public Color[] Accents = [WorldColors.Magenta, WorldColors.Cyan, WorldColors.Yellow, WorldColors.Orange];

    public BendSign BendSign = new();

    /// <summary>The lines of light along the road.</summary>
    public Color Strip = WorldColors.Cyan;
    public float StripGlow = 1;

    /// <summary>The share of rooms that are lit beyond those of an evening, -1 to 1.</summary>
    public float LitWindows;

    /// <summary>Each house lights its rooms in one of these three.</summary>
    public Color[] RoomLights = [Color.Rgb(0xFFBB70), Color.Rgb(0xFFBB70), Color.Rgb(0xFFD49A)];

    /// <summary>How strongly lamps and neon glow, and how much of their light falls on the street.</summary>
    public float LampGlow = 1;
    public float LampLight;

    /// <summary>How much the road mirrors, 0 to 1.</summary>
    public float WetRoad;

    public Vector3 TowardsSun => Vector3.Transform(-Vector3.UnitZ, SunRotation);

    /// <summary>Of the light, which shines from its heading and height.</summary>
    public Quaternion SunRotation => Rotations.Euler(SunHeight, SunHeading + 180, 0);

    /// <summary>The values of a theme's file; null when there is none.</summary>
    public static JObject? Read(string name)
    {
        var file = Path.Combine(Assets.ContentPath, Folder, $"{Path.GetFileName(name)}.json");
        try
        {
            return File.Exists(file) ? (JObject)LikeFile.Read(file) : null;
        }
        catch (Exception e) when (e is JsonException or InvalidCastException)
        {
            throw new ContentException($"content/{Folder}/{name}.json can't be read: {e.Message}");
        }
    }
}

/// <summary>What a level is built from: its houses, lamps, signs, boats and horizon.</summary>
public enum Town { Resort, Port, Nightlife }

/// <summary>What the plain road looks like. Wheels feel no difference.</summary>
public enum Roadway { Asphalt = RoadStyle.Asphalt, Planks = RoadStyle.Planks, Cobbles = RoadStyle.Cobbles, Grid = RoadStyle.Grid }

public record struct HouseColors(Color Wall, Color Trim);
