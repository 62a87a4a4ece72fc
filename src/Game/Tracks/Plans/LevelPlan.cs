using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Audio;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>A level as its file describes it. Distances run along the path from its start; everything is in metres and degrees.</summary>
[NeedsItsFile]
public sealed class LevelPlan : Asset
{
    public string Theme = "";

    /// <summary>The song of the race; without one, the game's own.</summary>
    public SoundEvent? LevelMusic;

    /// <summary>Where the path begins, and which way it heads.</summary>
    public Vector3 Start;
    public float Heading;

    public float StartLine = 24;
    public float FinishLine;

    /// <summary>Places of the riders: across the road, and along it from the start line. The first is the player's.</summary>
    public Vector2[] Grid = [new(0, -12), new(-2.8f, -8), new(2.8f, -8), new(0, -4), new(-2.8f, 0), new(2.8f, 0)];

    public StretchPlan[] Track = [];

    /// <summary>The track ends where it begins, and may be ridden for several laps.</summary>
    public bool IsCircuit;

    public ObjectPlan[] Objects = [];

    public LanePlan[] Lanes = [];
    public TrafficPlan[] Traffic = [];
    public MoverPlan[] Movers = [];

    /// <summary>Where cars drift: from and to which distance.</summary>
    public Vector2[] Drifts = [];

    /// <summary>Where all riders get another vehicle. They start on the one that the level's race names.</summary>
    public GatePlan[] Gates = [];

    /// <summary>Sights that nobody can ride into, at places as those of objects.</summary>
    public ObjectPlan[] Sights = [];

    /// <summary>Whether riders have the wing at a distance.</summary>
    public bool IsFlown(float distance) => GateBefore(distance)?.Vehicle == VehicleType.Wing;

    /// <summary>The last gate that riders have passed at a distance.</summary>
    public GatePlan? GateBefore(float distance) => Gates.Where(gate => gate.At <= distance).MaxBy(gate => gate.At);

    /// <summary>Each stretch with the part of the path that it covers and the road that it is built like.</summary>
    public IEnumerable<(StretchPlan Stretch, float From, float To, RoadKind Road)> Walk()
    {
        var (distance, road) = (0f, RoadKind.Street);
        foreach (var stretch in Track)
        {
            road = stretch.Road ?? road;
            yield return (stretch, distance, distance += TrackCurves.LengthOf(stretch), stretch.IsLoop ? RoadKind.Loop : road);
        }
    }
}

public enum RoadKind { Street, Bridge, Tunnel, Loop }

public enum RoadSurface { Asphalt, Sand, Steel }

public enum Roadside { Houses, Towers, Promenade, Beach, Park, Docks, Water, Hills, Yard, Fair, Market, Avenue, Roofs }

/// <summary>A piece of road. Its slope and width are reached at its end.</summary>
public sealed class StretchPlan
{
    public const float NarrowWidth = 14;

    /// <summary>Whole metres.</summary>
    public float Length;

    /// <summary>How far the road turns to the right.</summary>
    public float Turn;

    /// <summary>Metres climbed by the end.</summary>
    public float Rise;

    /// <summary>Degrees upwards at the end; the next stretch begins with it.</summary>
    public float Slope;

    /// <summary>How far a bend leans inwards at its heart.</summary>
    public float Lean;

    public float Width = NarrowWidth;

    /// <summary>A vertical loop instead of a turn; the length is its own.</summary>
    public bool IsLoop;

    /// <summary>No road: riders fly.</summary>
    public bool IsGap;

    /// <summary>A free curve instead of an even bend ends here: to the right of, above and ahead of where it begins.</summary>
    public Vector3? End;

    /// <summary>What the road is built like from here on.</summary>
    public RoadKind? Road;

    /// <summary>What wheels roll on, in this stretch only.</summary>
    public RoadSurface Surface;

    /// <summary>What lies beside the road from here on.</summary>
    public Roadside? Left;
    public Roadside? Right;

    public ReverbPreset Reverb;
    public TrackBehaviourType Behaviour;
}

/// <summary>A gate across the road.</summary>
public sealed class GatePlan
{
    public float At;
    public VehicleType Vehicle;
}

/// <summary>A template placed on the track.</summary>
public sealed class ObjectPlan
{
    public string Template = "";

    /// <summary>Across the road, above it, and along the path.</summary>
    public Vector3 Position;
    public float Turn;

    /// <summary>How many stand in a row, and how far apart.</summary>
    public int Count = 1;
    public Vector3 Step;

    /// <summary>By how much each of a row may be out of its place and turned, either way.</summary>
    public Vector3 Scatter;
    public float TurnScatter;

    /// <summary>It is there only once the player has finished so many races.</summary>
    public int After;
}
