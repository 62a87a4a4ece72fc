using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;

namespace Dova.Art.Riders;

/// <summary>A screen before the face. Its texture coordinates span one picture, the right way round for whoever looks at it.</summary>
public sealed record DisplayMesh(string Kind, Func<Model> Create) : MeshRecipe($"riders/displays/{Kind}")
{
    const int Columns = 12, Rows = 6;

    /// <summary>Lays it just over the front of a solid in the head's space.</summary>
    public static Model On(Field solid, Vector2 centre, Vector2 size)
    {
        var screen = new Model();
        var paint = new Paint(Color.White, new Finish(0.1f, Glow: 0.6f));
        for (var row = 0; row <= Rows; row++)
            for (var column = 0; column <= Columns; column++)
            {
                var uv = new Vector2((float)column / Columns, (float)row / Rows);
                var point = new Vector3(centre + size * new Vector2(0.5f - uv.X, uv.Y - 0.5f), 0.3f);
                for (var step = 0; step < 24; step++)
                    point.Z -= solid(point) - 0.003f;
                screen.AddVertex(point, Vector3.Normalize(solid.Gradient(point, 0.002f)), paint, uv);
            }
        for (var row = 0; row < Rows; row++)
            screen.ConnectRows(row * (Columns + 1), (row + 1) * (Columns + 1), Columns + 1);
        return screen.FixedTo(Bone.Head);
    }

    /// <summary>Where a point of the picture lies.</summary>
    public static Vector3 PointOf(Mesh display, Vector2 uv)
    {
        var (column, row) = (Math.Min((int)(uv.X * Columns), Columns - 1), Math.Min((int)(uv.Y * Rows), Rows - 1));
        return Vector3.Lerp(Along(row), Along(row + 1), uv.Y * Rows - row);

        Vector3 Along(int line) => Vector3.Lerp(
            display.Vertices[line * (Columns + 1) + column], display.Vertices[line * (Columns + 1) + column + 1], uv.X * Columns - column);
    }

    protected override Mesh Make()
    {
        var mesh = Create().ToMesh();
        mesh.BindPoses = Figure.BindPoses();
        return mesh;
    }
}
