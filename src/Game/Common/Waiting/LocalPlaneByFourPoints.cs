using Dova.Engine;

namespace Dova.Common;

public enum PlaneCalculationMode : byte { PrimaryDiagonalCenter, AverageCenter }

/// <summary>
/// Lays a child on four supports whose heights may change, like a board on four feet. The corners are numbered row by row, so that
/// the diagonals run from 1 to 4 and from 2 to 3.
/// </summary>
public sealed class LocalPlaneByFourPoints : Component
{
    public Transform? child;
    public float heightOffset;
    public float h1;
    public float h2;
    public float h3;
    public float h4;
    public bool applyRotation = true;
    public DiagonalBase firstDiagonal = new();
    public DiagonalBase secondDiagonal = new();
    public PlaneCalculationMode mode;

    protected override void OnStart()
    {
        firstDiagonal.PositionA.SetRoot(Transform);
        firstDiagonal.PositionB.SetRoot(Transform);
        secondDiagonal.PositionA.SetRoot(Transform);
        secondDiagonal.PositionB.SetRoot(Transform);
    }

    protected override void OnLateUpdate()
    {
        if (child == null)
            return;
        firstDiagonal.PositionA.Height = h1;
        secondDiagonal.PositionA.Height = h2;
        secondDiagonal.PositionB.Height = h3;
        firstDiagonal.PositionB.Height = h4;

        var plane = mode == PlaneCalculationMode.AverageCenter ? AveragePlane() : HigherDiagonalPlane(child.LocalPosition);
        child.LocalPosition = child.LocalPosition with { Y = plane.Y + heightOffset };
        if (applyRotation)
            child.LocalRotation = Rotations.FromTo(Vector3.UnitY, plane.Normal);
    }

    PlaneOrientation AveragePlane()
    {
        var (a, b) = (firstDiagonal.PositionA.Position, firstDiagonal.PositionB.Position);
        var (c, d) = (secondDiagonal.PositionA.Position, secondDiagonal.PositionB.Position);
        return new PlaneOrientation((a.Y + b.Y + c.Y + d.Y) / 4, FaceUp(Vectors.Normalize(Vector3.Cross(d - c, b - a))));
    }

    /// <summary>A stiff board rests on the higher diagonal and tips toward one of the other two corners.</summary>
    PlaneOrientation HigherDiagonalPlane(Vector3 at)
    {
        var isFirst = firstDiagonal.MeanY >= secondDiagonal.MeanY;
        var (primary, secondary) = isFirst ? (firstDiagonal, secondDiagonal) : (secondDiagonal, firstDiagonal);
        var (a, b) = (primary.PositionA.Position, primary.PositionB.Position);
        var (c, d) = (secondary.PositionA.Position, secondary.PositionB.Position);

        var normal = Vectors.Normalize(Vector3.Cross(b - a, c - a));
        if (Vector3.Dot(normal, (a + b) / 2 - d) < 0)
            normal = Vectors.Normalize(Vector3.Cross(b - a, d - a));
        normal = FaceUp(normal);
        // An upright plane has no height at a place; the diagonal's own serves.
        var height = MathF.Abs(normal.Y) < 1e-5f
            ? (a.Y + b.Y) / 2
            : (Vector3.Dot(normal, a) - normal.X * at.X - normal.Z * at.Z) / normal.Y;
        return new PlaneOrientation(height, normal);
    }

    static Vector3 FaceUp(Vector3 normal) => normal.Y < 0 ? -normal : normal;

    /// <summary>Two supports across from each other.</summary>
    public sealed class DiagonalBase
    {
        public PlanePoint PositionA = new();
        public PlanePoint PositionB = new();

        internal float MeanY => (PositionA.Y + PositionB.Y) / 2;
    }
}
