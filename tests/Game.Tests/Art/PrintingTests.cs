/*
 * Prints a sheet onto a ball and checks that the resulting triangles still form a closed surface.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;

namespace Dova.Game.Tests;

public sealed class PrintingTests
{
    [Theory]
    [InlineData(0, 0, 0.9f)]
    [InlineData(0.2f, 0.7f, 0.8f)]
    public void PrintLeavesNoGap(float x, float y, float size)
    {
        var ball = new Model().Ball(Vector3.Zero, Vector3.One, 12).Printed(point => point, new SheetArea(0, 0, 1, 1), new(x, y), new(size));

        // Net use of each directed edge. A triangle adds one for its own direction and takes one
        // from the reverse, so neighbours that share an edge cancel out and a gap leaves a count
        // other than 0.
        var edges = new Dictionary<(Vector3, Vector3), int>();
        // Rounding to thousandths makes corners match by position even if neighbouring triangles
        // use separate vertices.
        foreach (var face in ball.Indices.Select(corner => Vector3.Round(ball.Vertices[corner].Position * 1000)).Chunk(3))
            for (var i = 0; i < 3; i++)
                if (face[i] != face[(i + 1) % 3])
                {
                    edges[(face[i], face[(i + 1) % 3])] = edges.GetValueOrDefault((face[i], face[(i + 1) % 3])) + 1;
                    edges[(face[(i + 1) % 3], face[i])] = edges.GetValueOrDefault((face[(i + 1) % 3], face[i])) - 1;
                }
        Assert.DoesNotContain(edges.Values, uses => uses != 0);
    }
}
