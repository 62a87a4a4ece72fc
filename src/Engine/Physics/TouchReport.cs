/*
 * Keeps one step's touches in two flat lists: a line for each pair of shapes, and points that a
 * line finds by a start index and a count. Add opens a line and AddPoint extends the newest one,
 * so both must be done before Sort moves the lines. Sorting leaves the points where they are, so
 * the start indices stay right. Afterwards the lines of two colliders form one run, read as a
 * range from first up to but without end.
 */
using System.Runtime.InteropServices;

namespace Dova.Engine.Physics;

/// <summary>What touched in one step: a line for each pair of shapes, in an order that keeps two colliders' lines together.</summary>
sealed class TouchReport
{
    readonly List<Line> lines = new(capacity: 128);
    readonly List<ContactPoint> points = new(capacity: 128);

    public int Count => lines.Count;

    public void Clear()
    {
        lines.Clear();
        points.Clear();
    }

    public void Add(Collider a, Collider b, ulong shapeA, ulong shapeB)
    {
        // The older collider comes first, whatever order the shapes were found in.
        var isTurned = a.Id > b.Id;
        lines.Add(isTurned
            ? new Line(b, a, shapeB, shapeA, points.Count, isTurned)
            : new Line(a, b, shapeA, shapeB, points.Count, isTurned));
    }

    /// <summary>A point of the line added last; the normal points from its first shape to its second.</summary>
    public void AddPoint(ContactPoint point)
    {
        // The ref reaches into the list's own storage, where the indexer would only give a copy to
        // count on. It throws when there is no line yet.
        ref var line = ref CollectionsMarshal.AsSpan(lines)[^1];
        points.Add(line.IsTurned ? point with { Normal = -point.Normal } : point);
        line.PointCount++;
    }

    public bool HasJust(Collider a, Collider b) =>
        lines.Count > 0 && lines[^1] is var last && (last.A == a && last.B == b || last.A == b && last.B == a);

    public void Sort() => CollectionsMarshal.AsSpan(lines).Sort();

    public Line this[int index] => lines[index];

    public int CountPoints(int first, int end)
    {
        var count = 0;
        for (var i = first; i < end; i++)
            count += lines[i].PointCount;
        return count;
    }

    /// <summary>
    /// The index runs on across the lines: with 2 and 3 points in them, index 3 becomes 1 in the
    /// second line.
    /// </summary>
    public ContactPoint GetPoint(int first, int end, int index)
    {
        for (var i = first; i < end && index >= 0; i++)
        {
            if (index < lines[i].PointCount)
                return points[lines[i].FirstPoint + index];
            index -= lines[i].PointCount;
        }
        throw new ArgumentOutOfRangeException(nameof(index));
    }

    internal struct Line(Collider a, Collider b, ulong shapeA, ulong shapeB, int firstPoint, bool isTurned) : IComparable<Line>
    {
        public readonly Collider A = a;
        public readonly Collider B = b;
        /// <summary>
        /// The first collider's id fills the upper half, so lines sort by it and then by the
        /// second's id.
        /// </summary>
        public readonly ulong Pair = (ulong)(uint)a.Id << 32 | (uint)b.Id;
        public readonly int FirstPoint = firstPoint;
        public readonly bool IsTurned = isTurned;
        public int PointCount;
        readonly ulong shapeA = shapeA;
        readonly ulong shapeB = shapeB;

        public readonly int CompareTo(Line other)
        {
            var order = Pair.CompareTo(other.Pair);
            if (order == 0)
                order = shapeA.CompareTo(other.shapeA);
            return order == 0 ? shapeB.CompareTo(other.shapeB) : order;
        }
    }
}
