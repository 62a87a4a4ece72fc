/*
 * Checks that PatternParts.Split sorts a mesh's triangles by the pattern number in Uv2.X into
 * submeshes, in place, and cuts each distance run accordingly.
 */
using Dova.Engine.Rendering;

namespace Dova.Engine.Tests.Rendering;

public sealed class PatternPartsTests
{
    [Fact]
    public void Each_pattern_becomes_a_submesh_that_keeps_its_runs()
    {
        // Triangles of the patterns 3, 1, 3 near by, and 1, 3 far away.
        int[] patterns = [3, 1, 3, 1, 3];
        var mesh = new Mesh
        {
            Vertices = new Vector3[15],
            Uv2 = [.. Enumerable.Range(0, 15).Select(i => new Vector2(patterns[i / 3], 0))],
            Submeshes = [[.. Enumerable.Range(0, 15)]],
            Runs = [new MeshRun(0, 9, default, 0, 50), new MeshRun(9, 6, default, 50, 200)],
        };

        Assert.Equal([1, 3], PatternParts.Split(mesh));
        Assert.Equal([[3, 4, 5, 9, 10, 11], [0, 1, 2, 6, 7, 8, 12, 13, 14]], mesh.Submeshes);
        // Run starts count through the submeshes one after another: pattern 1 fills corners 0 to
        // 5, so pattern 3 starts at 6, with 6 near corners and then 3 far ones at 12.
        Assert.Equal([(0, 3, 0f), (3, 3, 50), (6, 6, 0), (12, 3, 50)], mesh.Runs!.Select(run => (run.First, run.Count, run.Near)));
    }
}
