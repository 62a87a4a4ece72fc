namespace Weftline;

public enum RacetrackUVGenerationSide { Top, Bottom, TopAndBottom, Left, Right, LeftAndRight, Front, Back, FrontAndBack }

public enum RacetrackTexCoordSource { TrackX, TrackZ, WorldX, WorldZ, TrackY, WorldY }

/// <summary>Gives chosen faces of a drawn mesh texture coordinates from their place along the track.</summary>
public sealed class RacetrackUVGenerator : Component
{
    public Asset[] Materials = [];
    public RacetrackUVGenerationSide Side;

    /// <summary>Largest angle in degrees between a face and the side's direction.</summary>
    public float MaxAngle = 30;

    /// <summary>Metres a texture unit.</summary>
    public Vector2 Scale = Vector2.One;
    public Vector2 Offset;
    public float Rotation;
    public RacetrackTexCoordSource USource = RacetrackTexCoordSource.TrackX;
    public RacetrackTexCoordSource VSource = RacetrackTexCoordSource.TrackZ;

    internal bool DependsOnPlace => !IsAcross(USource) || !IsAcross(VSource);

    internal bool Takes(Vector3 normal, float minCosine) => Side switch
    {
        RacetrackUVGenerationSide.Top => normal.Y >= minCosine,
        RacetrackUVGenerationSide.Bottom => -normal.Y >= minCosine,
        RacetrackUVGenerationSide.TopAndBottom => MathF.Abs(normal.Y) >= minCosine,
        RacetrackUVGenerationSide.Left => -normal.X >= minCosine,
        RacetrackUVGenerationSide.Right => normal.X >= minCosine,
        RacetrackUVGenerationSide.LeftAndRight => MathF.Abs(normal.X) >= minCosine,
        RacetrackUVGenerationSide.Front => normal.Z >= minCosine,
        RacetrackUVGenerationSide.Back => -normal.Z >= minCosine,
        RacetrackUVGenerationSide.FrontAndBack => MathF.Abs(normal.Z) >= minCosine,
        _ => false,
    };

    /// <summary>
    /// The coordinate of a vertex at a place in track space that lies at <paramref name="local"/> in the racetrack's space.
    /// </summary>
    internal Vector2 CoordinateAt(Vector3 track, Vector3 local)
    {
        var uv = new Vector2(Read(USource, track, local), Read(VSource, track, local));
        if (Rotation != 0)
        {
            var (sin, cos) = MathF.SinCos(Rotation * MathF.PI / 180);
            uv = new Vector2(uv.X * cos + uv.Y * sin, uv.Y * cos - uv.X * sin);
        }
        return uv / Scale + Offset;
    }

    static bool IsAcross(RacetrackTexCoordSource source) => source is RacetrackTexCoordSource.TrackX or RacetrackTexCoordSource.TrackY;

    static float Read(RacetrackTexCoordSource source, Vector3 track, Vector3 local) => source switch
    {
        RacetrackTexCoordSource.TrackX => track.X,
        RacetrackTexCoordSource.TrackY => track.Y,
        RacetrackTexCoordSource.TrackZ => track.Z,
        RacetrackTexCoordSource.WorldX => local.X,
        RacetrackTexCoordSource.WorldY => local.Y,
        RacetrackTexCoordSource.WorldZ => local.Z,
        _ => 0,
    };
}
