/*
 * Builds solids, sculptures and cut or reduced models through the modelling API and judges them by
 * measuring the resulting triangles. The helpers at the end do the measuring: Triangles resolves
 * the index list into corners, and Volume, Area and OpenEdges sum or count over it. Volume means
 * something only for a closed surface, so tests that compare volumes check OpenEdges as well.
 * Expected numbers are geometric values with a tolerance, except in the thread test, which
 * compares raw bytes.
 */
using System.Runtime.InteropServices;
using Dova.Engine.Modelling;

namespace Dova.Engine.Tests.Modelling;

public sealed class ModelTests
{
    /// <summary>
    /// Two overlapping balls, their centres about 0.45 apart, blended into one body. Both centres
    /// have x = 0, so the shape is the same on either side of that plane, and the whole and the
    /// halved sculpture can share one expected volume.
    /// </summary>
    static readonly Field Pebble = Fields.Join(0.1f, Fields.Ball(Vector3.Zero, 0.5f), Fields.Ball(new(0, 0.4f, 0.2f), 0.3f));

    /// <summary>
    /// Name, factory and expected volume. The factory builds a fresh model for each run. Volumes
    /// are those of the faceted solid, slightly below the ideal one: the tube is a 24-sided prism
    /// of radius 0.5 and length 10, so 12 * 0.25 * sin(15°) * 10 = 7.77, where a true cylinder has
    /// 7.85.
    /// </summary>
    public static readonly TheoryData<string, Func<Model>, float> Solids = new()
    {
        { "box", () => new Model().Box(new(5, 0, 0), new(1, 2, 3), 0.05f), 5.95f },
        { "box with arcs", () => new Model().Box(new(5, 0, 0), new(1, 2, 3), 0.05f, arcSteps: 3), 5.98f },
        { "sharp box", () => new Model().Box(Vector3.Zero, new(1, 2, 3)), 6 },
        { "ball", () => new Model().Ball(Vector3.One, new(1, 1, 2), 40), 8.2f },
        { "disc", () => new Model().Disc(1, 0.5f, 0.05f, 40), 1.53f },
        { "tube", () => new Model().Tube([new(0, 0, 0), new(0, 0, 5), new(0, 0, 10)], 0.5f, 24), 7.77f },
        { "rod", () => new Model().Rod(new(1, 1, 1), new(1, 11, 1), 0.5f, 24), 7.73f },
        { "plate", () => new Model().Plate(Outline.Star(1, 0.5f), 1, 0.02f), 1.44f },
        { "sculpted", () => Sculpt.Whole(Pebble, new(-0.6f), new(0.8f), 0.03f, 800), 0.58f },
        { "sculpted in halves", () => Sculpt.Symmetric(Pebble, new(-0.6f), new(0.8f), 0.03f, 800), 0.58f },
        { "mirrored", () => new Model().Box(new(5, 0, 0), new(1, 2, 3)).Mirrored(), 6 },
        { "placed in a mirror", () => Placed(Matrix4x4.CreateScale(1, -1, 1), new Model().Rod(new(1, 1, 1), new(1, 11, 1), 0.5f, 24)),
            7.73f }
    };

    [Theory]
    [MemberData(nameof(Solids))]
    public void Solids_are_closed_and_face_outwards(string name, Func<Model> create, float volume)
    {
        var model = create();

        // The band of 2 percent also checks the winding: a model turned inside out has the same
        // volume with a negative sign and falls below the lower bound.
        Assert.True(Volume(model) > volume * 0.98f && Volume(model) < volume * 1.02f, $"{name} has a volume of {Volume(model)}");
        Assert.Empty(OpenEdges(model));
        foreach (var (a, b, c) in Triangles(model))
        {
            // The winding alone gives this normal, and its length is twice the triangle's area. A
            // sliver therefore yields a product close to zero, which rounding may push just below
            // it; hence the small negative limit.
            var face = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            Assert.True(Vector3.Dot(face, a.Normal + b.Normal + c.Normal) > -1e-7f, $"{name} has a normal that points inwards");
        }
    }

    [Fact]
    public void Same_steps_give_the_same_model_on_every_thread()
    {
        // Being static, it captures no locals, so parallel runs share only Pebble. Returning bytes
        // makes the comparison exact: a difference in the last bit of a float, or in vertex order,
        // fails the test.
        static byte[] Build()
        {
            var model = Sculpt.Symmetric(Pebble, new(-0.6f), new(0.8f), 0.04f, 600);
            model.Add(new Model().Tube(Curve.Through(9, Vector3.Zero, Vector3.One, new(2, 0, 0)), 0.1f));
            return MemoryMarshal.AsBytes(Simplifier.Reduce(model.WithOcclusion(), 300).Span).ToArray();
        }
        var expected = Build();

        var found = new byte[16][];
        // Each run writes only its own slot, so the array needs no lock.
        Parallel.For(0, found.Length, i => found[i] = Build());

        Assert.All(found, bytes => Assert.Equal(expected, bytes));
    }

    [Fact]
    public void A_lighter_model_keeps_its_shape_and_the_lines_between_colours()
    {
        var ball = new Model().Ball(Vector3.Zero, Vector3.One, 64);
        // The first result is the side where the function is positive, here y > 0.3.
        var (upper, lower) = ball.Split(p => p.Y - 0.3f);
        // The tiny box at x = 3 is the crumb: it is smaller than smallestPart below and must
        // vanish, while the two halves of the ball stay.
        var full = Model.Of(upper.Painted(Color.Rgb(0xFF0000)), lower.Painted(Color.Rgb(0x0000FF)),
            new Model().Box(new(3, 0, 0), new(0.01f)));

        var light = Simplifier.Reduce(full, 400, smallestPart: 0.1f);

        // The lower bound matters too: a reduction that threw away far more than asked would
        // otherwise pass.
        Assert.InRange(light.TriangleCount, 300, 400);
        Assert.Empty(OpenEdges(light));
        Assert.InRange(Volume(light), Volume(ball) * 0.96f, Volume(ball) * 1.04f);
        Assert.All(light.Vertices, v => Assert.True(v.Position.X < 2, "the crumb is still there"));
        // Comparisons bind tighter than ==, which binds tighter than ||. So a vertex must be red
        // exactly when it lies above the cut, unless it is within 0.02 of it, where both colours
        // meet.
        Assert.All(light.Vertices, v => Assert.True(v.Color.X > 0.5f == v.Position.Y > 0.3f || MathF.Abs(v.Position.Y - 0.3f) < 0.02f));
        // On a unit ball around the origin the outward normal equals the position. A product of
        // 0.97 allows about 14 degrees of deviation.
        Assert.All(light.Vertices, v => Assert.True(Vector3.Dot(v.Normal, Vector3.Normalize(v.Position)) > 0.97f));
    }

    [Fact]
    public void A_lighter_model_keeps_the_lines_between_dyes_too()
    {
        var ball = new Model().Ball(Vector3.Zero, Vector3.One, 64);
        var (upper, lower) = ball.Split(p => p.Y - 0.3f);

        var light = Simplifier.Reduce(Model.Of(upper.Each((ref v) => v.Pattern.X = 1), lower), 400);

        Assert.All(light.Vertices, v => Assert.True(v.Pattern.X > 0 == v.Position.Y > 0.3f || MathF.Abs(v.Position.Y - 0.3f) < 0.02f));
        // The three corners of a triangle must agree on the value, so no triangle may straddle the
        // line and blend one dye into the other.
        Assert.All(light.Indices.Chunk(3), corners => Assert.Single(corners.Select(corner => light.Vertices[corner].Pattern.X).Distinct()));
    }

    [Fact]
    public void Cut_halves_meet_without_gap_or_overlap()
    {
        var whole = new Model().Ball(Vector3.Zero, new(1), 24);

        // The plane is oblique so that it runs through triangles instead of along the ball's own
        // edges.
        var (right, left) = whole.Split(p => p.X + p.Y * 0.3f - 0.21f);

        // The sum holds only if the cut stays open: a lid on either half would add area.
        Assert.Equal(Area(whole), Area(right) + Area(left), 0.001f);
        Assert.Equal(OpenEdges(right).Count, OpenEdges(left).Count);
        Assert.All(right.Vertices, v => Assert.True(v.Position.X + v.Position.Y * 0.3f > 0.209f));
        Assert.All(left.Vertices, v => Assert.True(v.Position.X + v.Position.Y * 0.3f < 0.211f));
    }

    [Fact]
    public void Places_under_things_are_shaded()
    {
        // Two equal boxes, of which only the one at x = 0 lies under the roof; the one at x = 3
        // serves as the control.
        var floor = new Model().Box(Vector3.Zero, new(0.1f, 0.1f, 0.1f)).Add(new Model().Box(new(3, 0, 0), new(0.1f, 0.1f, 0.1f)));
        var roof = new Model().Box(new(0, 0.2f, 0), new(1, 0.1f, 1));

        // The result is dropped because the shading is written into floor itself, which Top then
        // reads.
        floor.WithOcclusion(0.5f, roof);

        // Averages over the upward faces near x. Average throws when nothing matches, so a missing
        // top face cannot pass unnoticed.
        float Top(float x) => floor.Vertices.Where(v => v.Normal.Y > 0.9f && MathF.Abs(v.Position.X - x) < 0.1f).Average(v => v.Openness);
        Assert.True(Top(0) < 0.6f);
        Assert.Equal(1, Top(3), 0.001f);
    }

    [Fact]
    public void Each_model_becomes_a_submesh()
    {
        var glass = new Model().Box(Vector3.Zero, Vector3.One, paint: new Paint(Color.Rgb(0xFF0000), Finish.Glass, new(3, 4)));

        var mesh = new Model().Box(Vector3.Zero, Vector3.One).OnBone(2).ToMesh(glass);

        // A box has six sides of two triangles each. Submeshes hold indices into vertex arrays
        // common to the whole mesh, which is why the checks below look up colours and weights by
        // index.
        Assert.Equal([12, 12], mesh.Submeshes.Select(part => part.Length / 3));
        Assert.All(mesh.Submeshes[1], i => Assert.Equal(new Color(1, 0, 0), mesh.Colors[i]));
        Assert.All(mesh.Submeshes[1], i => Assert.Equal(new Vector2(3, 4), mesh.Uv2[i]));
        Assert.All(mesh.Submeshes[0], i => Assert.Equal(2, mesh.BoneWeights[i].Bone0));
        Assert.Equal(new Vector3(0.5f), mesh.Bounds.Max);
    }

    static Model Placed(Matrix4x4 place, Model part)
    {
        var model = new Model();
        // Both places are in force for the Add and end with the using blocks. The mirroring matrix
        // reverses the winding of what passes through it, so the solid keeps a positive volume
        // only if Add turns the triangles back.
        using (model.At(1, 2, 3))
        using (model.At(place))
            model.Add(part);
        return model;
    }

    static IEnumerable<(Vertex A, Vertex B, Vertex C)> Triangles(Model model) => Enumerable.Range(0, model.TriangleCount)
        .Select(i => (model.Vertices[model.Indices[i * 3]], model.Vertices[model.Indices[i * 3 + 1]],
            model.Vertices[model.Indices[i * 3 + 2]]));

    /// <summary>
    /// Sums the signed volumes of tetrahedra from the origin to each triangle, so the model may lie
    /// anywhere. For the box at x = 5, sharp edges assumed, the far side gives 5.5 * 6 / 3 = 11 and
    /// the near one -4.5 * 6 / 3 = -9; the 2 left over plus 2 from each other pair of sides makes
    /// 6.
    /// </summary>
    static float Volume(Model model) => Triangles(model).Sum(t => Vector3.Dot(t.A.Position, Vector3.Cross(t.B.Position, t.C.Position)) / 6);

    static float Area(Model model) =>
        Triangles(model).Sum(t => Vector3.Cross(t.B.Position - t.A.Position, t.C.Position - t.A.Position).Length() / 2);

    /// <summary>Edges between places that are not passed equally often in both directions.</summary>
    static List<(Vector3, Vector3)> OpenEdges(Model model)
    {
        var passes = new Dictionary<(Vector3, Vector3), int>();
        foreach (var (a, b, c) in Triangles(model))
            foreach (var (from, to) in new[] { (a, b), (b, c), (c, a) })
            {
                // Snaps places to a grid of 0.0002, so that vertices split for different normals
                // or colours still count as one place.
                var (start, end) = (Vector3.Round(from.Position * 5000), Vector3.Round(to.Position * 5000));
                // A pass adds one to its own direction and takes one from the reverse. Neighbours
                // in a closed, evenly wound surface run along their common edge in opposite
                // directions and cancel out. An edge whose ends snap to the same place cancels
                // itself.
                passes[(start, end)] = passes.GetValueOrDefault((start, end)) + 1;
                passes[(end, start)] = passes.GetValueOrDefault((end, start)) - 1;
            }
        // An open edge leaves +1 one way and -1 the other; taking only the positive one lists it
        // once.
        return [.. passes.Where(pass => pass.Value > 0).Select(pass => pass.Key)];
    }
}
