/*
 * Checks which template copies TemplateCopyLayout plans for a track, without building their
 * objects. LayOut walks the layout over the track's curves and path, and Stretches turns the
 * planned sections into text that can be compared. The remaining tests look at the measuring of
 * meshes and at templates that have no usable length.
 */
using Dova.Engine;
using static Weftline.Tests.TestTrack;

namespace Weftline.Tests;

public sealed class LayoutTests
{
    public LayoutTests() => App.Reset();

    static List<RacetrackTemplateCopyParams> LayOut(Racetrack track, bool removeInternalFaces = false) =>
        [.. new TemplateCopyLayout(track.Curves, track.Path, RacetrackMeshInfoCache.Instance, removeInternalFaces).Walk()];

    static string Stretches(IEnumerable<RacetrackTemplateCopyParams> copies) =>
        string.Join(" ", copies.Select(copy => $"{copy.PathSection.StartZ:0.#}-{copy.PathSection.EndZ:0.#}"));

    [Theory]
    [InlineData(false, "0-4 4-8 8-12")]
    [InlineData(true, "0-3.3 3.3-6.7 6.7-10")]
    public void Aligned_meshes_end_with_their_curve(bool isAligned, string stretches)
    {
        // The template is 4 long on a curve of 10. Unaligned, the third copy runs over to 12;
        // aligned, the three are squeezed to 10 / 3 each.
        var template = CreateTemplate();
        var track = Create(Arc(10) + (curve => (curve.Template, curve.AlignMeshesToEnd) = (template, isAligned)));

        Assert.Equal(stretches, Stretches(LayOut(track)));
    }

    [Fact]
    public void Gaps_have_no_road_and_keep_their_end_faces()
    {
        var template = CreateTemplate();
        var track = Create(
            Arc(5), Arc(12) + (curve => curve.Template = template), Arc(7) + (curve => curve.IsEmpty = true), Arc(4));

        var copies = LayOut(track, removeInternalFaces: true);

        // The first curve has no template yet, so the road starts at 5. The gap lasts from 17 to
        // 24, and the curve after it goes on with the template from before.
        Assert.Equal("5-9 9-13 13-17 24-28", Stretches(copies));
        // A face goes where another copy adjoins; those at the gap and at both ends of the road
        // stay.
        Assert.Equal([(false, true), (true, true), (true, false), (false, false)],
            copies.Select(copy => (copy.RemoveStartFaces, copy.RemoveEndFaces)));
    }

    [Fact]
    public void An_override_replaces_one_copy()
    {
        var (template, other) = (CreateTemplate(), CreateTemplate());
        var track = Create(Arc(12) + (curve =>
        {
            curve.Template = template;
            curve.TemplateOverrides = [new RacetrackMeshTemplateOverride { index = 1, template = other }];
        }));

        Assert.Equal([template, other, template], LayOut(track).Select(copy => copy.Template));
    }

    [Fact]
    public void A_mesh_is_measured_where_it_lies()
    {
        var mesh = new Mesh { Vertices = [new(0, 0, 3), new(5, 0, -1)] };

        var info = new RacetrackMeshInfoCache.TemplateInfo(mesh, Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(0, 0, 4));

        // Scaled by 2 and then moved by 4, z = 3 becomes 10 and z = -1 becomes 2.
        Assert.Equal((2, 10, 8), (info.MinZ, info.MaxZ, info.Length));
    }

    [Fact]
    public void A_template_without_length_still_ends()
    {
        var template = CreateTemplate();
        (template.AutoMinMaxZ, template.MinZ, template.MaxZ) = (false, 2, -2);
        var track = Create(Arc(3) + (curve => curve.Template = template));

        Assert.Equal(3, LayOut(track).Count);
    }
}
