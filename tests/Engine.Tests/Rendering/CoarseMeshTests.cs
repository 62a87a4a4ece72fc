/*
 * Checks simplified meshes by measuring the area of the triangles that are left. Ground builds a
 * flat, dense grid, CoarseMeshes.OfScenery turns it into runs of triangles for different
 * distances, and the tests pick runs for a viewpoint, send the result through a file or look for
 * repeated vertices. The strip test works one level lower, on a single CoarseForm.
 */
using Dova.Engine.Baking;
using Dova.Engine.Rendering;

namespace Dova.Engine.Tests;

public sealed class CoarseMeshTests
{
    /// <summary>
    /// 200 squares of 0.2 make a ground of 40 by 40: an area of 1600 in 80,000 triangles.
    /// </summary>
    const int Squares = 200;
    const float Square = 0.2f, Reach = 300;

    [Theory]
    [InlineData(1, 30_000, 80_000)]
    [InlineData(150, 100, 1_500)]
    [InlineData(Reach + 1, 0, 0)]
    public void Ground_keeps_its_area_with_ever_fewer_triangles_up_to_its_reach(float height, int least, int most)
    {
        var coarse = CoarseMeshes.OfScenery(Ground(), new Vector3(0.02f), float.PositiveInfinity, Reach, way: [Vector3.Zero]);

        // A run is a range of corners in the submesh, so the chosen runs are unrolled to corners,
        // then to positions, and cut into triangles by threes.
        var drawn = coarse.Runs!.Where(run => run.IsMeantFor(Vector3.UnitY * height, remoteness: 1))
            .SelectMany(run => coarse.Submeshes[0].Skip(run.First).Take(run.Count)).Select(corner => coarse.Vertices[corner]).Chunk(3).ToArray();

        Assert.InRange(drawn.Length, least, most);
        // The Y part keeps its sign, so a triangle turned upside down lowers the sum instead of
        // hiding in it.
        var area = drawn.Sum(corners => Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]).Y / 2);
        Assert.InRange(area, most == 0 ? 0 : 1450, 1600.5f);
    }

    [Fact]
    public void A_file_for_drawing_alone_gives_the_same_vertices_triangles_and_distances()
    {
        var coarse = CoarseMeshes.OfScenery(Ground(), new Vector3(0.02f), float.PositiveInfinity, Reach, way: [Vector3.Zero]);
        using var file = new MemoryStream();
        DrawnMesh.Write(coarse, new BinaryWriter(file));
        file.Position = 0;

        var read = DrawnMesh.Read(new BinaryReader(file), "ground", out var unpack);
        // The contents are compared only after this call has finished what Read left to do.
        unpack();

        var packed = new PackedVertex[coarse.Vertices.Length];
        PackedVertex.Pack(coarse, packed);
        Assert.Equal(packed, read.Packed!.All);
        Assert.Equal(coarse.Submeshes, read.Submeshes);
        Assert.Equal(coarse.Runs, read.Runs);
        Assert.Equal(coarse.Bounds, read.Bounds);
    }

    [Fact]
    public void All_forms_share_the_vertices_that_they_have_in_common()
    {
        var coarse = CoarseMeshes.OfScenery(Ground(), new Vector3(0.02f), float.PositiveInfinity, Reach, way: [Vector3.Zero]);

        // With a single run there would be nothing to share, and the next check would prove
        // little.
        Assert.True(coarse.Runs!.Length > 1);
        Assert.Distinct(coarse.Vertices);
    }

    [Fact]
    public void A_strip_is_there_as_a_whole_or_not_at_all()
    {
        const int Rows = 60;
        const float Width = 0.33f, Length = 90;
        var strip = new Mesh
        {
            // Slanted, so that no grid would part it evenly.
            Vertices = [.. Enumerable.Range(0, Rows * 2).Select(i => new Vector3(i / 2 * 0.37f + i % 2 * Width, 0, i / 2 * Length / (Rows - 1)))],
            Submeshes = [[.. Enumerable.Range(0, Rows - 1).SelectMany(row => new[] { 0, 2, 1, 1, 2, 3 }.Select(corner => row * 2 + corner))]],
        };

        // The grains lie on both sides of the strip's width of 0.33, so it is tried both where it
        // should survive and where it may vanish.
        for (var grain = 0.1f; grain < 1; grain += 0.1f)
        {
            var coarse = CoarseForm.Of(strip, strip.Submeshes).Coarser(new Vector3(grain), uvStep: 1);

            var area = coarse.Parts[0].Select(corner => coarse.Places[corner]).Chunk(3)
                .Sum(corners => Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]).Length() / 2);
            // The slant shears the strip without changing its area of 0.33 * 90 = 29.7. What is
            // left must be within 5 % of that, about 1.5, or practically nothing; a strip with
            // holes falls between.
            Assert.True(area < 0.01f || MathF.Abs(area - Width * Length) < 0.05f * Width * Length, $"{area:0.0} m² are left with a grain of {grain:0.0} m");
        }
    }

    /// <summary>
    /// A row has one vertex more than it has squares, so i + i / Squares skips the last vertex of
    /// each row: square 200 starts at vertex 201. The corner order makes the triangles face up.
    /// </summary>
    static Mesh Ground() => new()
    {
        Vertices = [.. Enumerable.Range(0, (Squares + 1) * (Squares + 1)).Select(i => new Vector3(i % (Squares + 1), 0, i / (Squares + 1)) * Square)],
        Submeshes =
        [
            [.. Enumerable.Range(0, Squares * Squares).Select(i => i + i / Squares)
                .SelectMany(a => new[] { a, a + Squares + 1, a + 1, a + 1, a + Squares + 1, a + Squares + 2 })],
        ],
    };
}
