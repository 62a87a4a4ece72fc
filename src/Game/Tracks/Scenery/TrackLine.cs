using Dova.Engine.Modelling;
using Weftline;

namespace Dova.World;

/// <summary>The track as builders of scenery see it: frames along it, and how far places lie from it.</summary>
public sealed class TrackLine
{
    /// <summary>What the road's borders add to half its width: kerb, gutter and wall.</summary>
    public const float Border = 2.3f;

    const float HalfWidth = 10.5f;
    const float Step = 2;
    const int Stride = 32;

    readonly RacetrackPath path;
    readonly Vector2[] middle;
    readonly float[] edges;

    public TrackLine(RacetrackPath path)
    {
        this.path = path;
        middle = new Vector2[(int)(path.TotalLength / Step)];
        edges = new float[middle.Length];
        for (var i = 0; i < middle.Length; i++)
            (middle[i], edges[i]) = (path.GetSegmentAtZ(i * Step).Position.Flat(), EdgeAt(i * Step));
        var z = 0f;
        foreach (var curve in path.Segments.Select(segment => segment.Curve).Distinct())
        {
            if (curve.IsEmpty && Gaps.Count > 0 && Gaps[^1].To == z)
                Gaps[^1] = (Gaps[^1].From, z + curve.Length);
            else if (curve.IsEmpty)
                Gaps.Add((z, z + curve.Length));
            z += curve.Length;
        }
    }

    public float Length => path.TotalLength;

    /// <summary>The corners of the ground plan, as (x, z).</summary>
    public (Vector2 Low, Vector2 High) Area =>
        (middle.Aggregate(Vector2.Min), middle.Aggregate(Vector2.Max));

    /// <summary>Where riders fly.</summary>
    public List<(float From, float To)> Gaps { get; } = [];

    public Frame FrameAt(float distance)
    {
        distance = Math.Clamp(distance, 0, Length - 0.01f);
        var segment = path.GetSegmentAndOffset(distance, out var offset);
        var matrix = segment.GetSegmentToTrack(offset);
        return new Frame(
            Vector3.Transform(new Vector3(0, 0, offset), matrix),
            Vector3.TransformNormal(Vector3.UnitX, matrix),
            Vector3.TransformNormal(Vector3.UnitY, matrix),
            Vector3.TransformNormal(Vector3.UnitZ, matrix),
            distance);
    }

    public Frame FrameAt(float distance, float sideways, float height = 0)
    {
        var frame = FrameAt(distance);
        return frame with { Position = frame.Point(sideways, height) };
    }

    public Frame[] Frames(float from, float to, float step)
    {
        var count = Math.Max(1, (int)MathF.Ceiling((to - from) / step));
        return [.. Enumerable.Range(0, count + 1).Select(i => FrameAt(float.Lerp(from, to, i / (float)count)))];
    }

    /// <summary>From the middle to the edge of the asphalt.</summary>
    public float HalfWidthAt(float distance) =>
        HalfWidth + path.GetSegmentAndOffset(Math.Clamp(distance, 0, Length - 0.01f), out var offset).GetWidening(offset).Right;

    /// <summary>From the middle to the outside of the wall.</summary>
    public float EdgeAt(float distance) => HalfWidthAt(distance) + Border;

    public bool IsInGap(float distance, float margin) =>
        Gaps.Exists(gap => distance > gap.From - margin && distance < gap.To + margin);

    /// <summary>Metres over the ground plan to the middle of the road.</summary>
    public float DistanceTo(Vector2 place) => Nearest(place).Away;

    /// <summary>Metres over the ground plan to the nearest wall, which may be that of a wide road behind a narrow one; below 0 on the road.</summary>
    public float RoomAt(Vector2 place)
    {
        var room = float.MaxValue;
        for (var i = 0; i < middle.Length; i++)
            room = Math.Min(room, Vector2.Distance(middle[i], place) - edges[i]);
        return room;
    }

    /// <summary>The nearest place along the track, how far away it is, and on which side: 1 is right.</summary>
    public (float Distance, float Away, int Side) Nearest(Vector2 place)
    {
        var (nearest, best) = (0, float.MaxValue);
        for (var i = 0; i < middle.Length; i += Stride)
            Try(i);
        // The road can't come nearer faster than it runs, so most of it needs no look.
        for (var i = 0; i < middle.Length;)
            i += 1 + (int)((Try(i) - best) / Step);
        var before = middle[Math.Max(nearest - 1, 0)];
        var along = middle[Math.Min(nearest + 1, middle.Length - 1)] - before;
        var offset = place - before;
        return (nearest * Step, best, along.X * offset.Y - along.Y * offset.X <= 0 ? 1 : -1);

        float Try(int i)
        {
            var away = Vector2.Distance(middle[i], place);
            if (away < best)
                (nearest, best) = (i, away);
            return away;
        }
    }
}
