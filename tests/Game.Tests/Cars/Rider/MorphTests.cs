/*
 * Checks that clothes follow the shape of a body through small binary morph files. Each cloth
 * vertex is tied by the weights in its fourth texture coordinates to the body's single triangle,
 * and the deltas in a file move that triangle. File builds the bytes and Morph runs the component
 * over them, while the log shows what was refused. The remaining tests cover a separate tool for
 * trying files out, the writer, and the transfer of deltas by texture coordinates.
 */
using Dova.CharacterMeta;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Game.Tests;

public sealed class MorphTests : IDisposable
{
    /// <summary>One triangle that faces up. Its tangent is z, so the axes of a file are z, x and y.</summary>
    readonly Mesh body = new()
    {
        Vertices = [Vector3.Zero, Vector3.UnitZ, Vector3.UnitX],
        Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
        Tangents = [new(0, 0, 1, 1), new(0, 0, 1, 1), new(0, 0, 1, 1)],
        Submeshes = [[0, 1, 2]],
    };

    readonly SkinnedMeshRenderer cloth;
    readonly List<string> log = [];

    public MorphTests()
    {
        App.Reset();
        Log.Written += entry => log.Add(entry.Text);
        // Tied by weights that don't add up; not tied; and two at one place with a hard edge between them.
        cloth = new SceneObject("Cloth").AddComponent<SkinnedMeshRenderer>(renderer => renderer.Mesh = new Mesh
        {
            Name = "Cloth",
            Vertices = [Vector3.Zero, Vector3.UnitY, Vector3.UnitX, Vector3.UnitX],
            Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitZ],
            Uv4 = [new(1, 1, 0, 0.5f), new(0, 1, 0, 0), new(1, 0, 0, 0.5f), new(1, 0, 0, 0.5f)],
        });
    }

    public void Dispose() => App.Reset();

    [Theory]
    [InlineData(1, WardrobeItemFit.Default)]
    [InlineData(2, WardrobeItemFit.Slim)]
    public void Clothes_that_waited_for_the_body_move_with_their_triangle(int version, WardrobeItemFit fit)
    {
        var original = cloth.Mesh!;
        Morph(File(version), fit);

        var mesh = cloth.Mesh!;
        Assert.Equal("Cloth_RuntimeMorph", mesh.Name);
        // The file's 1, 2, 3 along z, x, y is (2, 3, 1) in space. The first vertex has weights 1
        // and 1, which are scaled to a half each, and only one corner moves, so it gets (1, 1.5,
        // 0.5). The last two follow that corner fully from (1, 0, 0) to (3, 3, 1).
        Assert.Equal([new(1, 1.5f, 0.5f), Vector3.UnitY, new(3, 3, 1), new(3, 3, 1)], mesh.Vertices);
        // Version 2 adds a unit along the tangent to a unit normal, which tilts it by 45 degrees.
        Assert.Equal(version == 2 ? 45 : 0, Angles.Between(Vector3.UnitY, mesh.Normals[0]), 0.1f);
        Assert.Equal(original.Normals[1..], mesh.Normals[1..]);
        // The morph goes into a new mesh, since the original may be shared and must stay
        // unchanged.
        Assert.Equal(Vector3.Zero, original.Vertices[0]);
    }

    /// <summary>
    /// A whole file of version 2 is 8 + 18 * 2 = 44 bytes, so 20 cuts into the numbers and 5 into
    /// the vertex count. The last case is complete but claims 4 vertices where the body has 3, and
    /// is passed over without a message.
    /// </summary>
    [Theory]
    [InlineData(20, 3, 1)]
    [InlineData(5, 3, 1)]
    [InlineData(44, 4, 0)]
    public void A_file_that_is_cut_off_or_made_for_another_body_leaves_clothes_as_they_are(int bytes, byte vertices, int messages)
    {
        var (file, before) = (File(version: 2)[..bytes], cloth.Mesh!.Vertices);
        file[4] = vertices;
        // Applies a second time, so the count below also shows that a bad file is reported only
        // once.
        Morph(file, WardrobeItemFit.Default).ApplyMorph();
        Assert.Equal(before, cloth.Mesh!.Vertices);
        Assert.Equal(messages, log.Count);
    }

    [Theory]
    [InlineData(1, 1.5f, "Cloth: Binary morph loaded OK. baseVertexCount = 3")]
    [InlineData(2, 0, "Cloth: Unsupported binary morph version: 2")]
    public void The_tool_for_trying_files_out_reads_the_first_version_and_notices_cloth(int version, float rise, string message)
    {
        cloth.Owner.AddComponent<RuntimeMorphFromBinary>(tool =>
            (tool.targetRenderer, tool.baseMesh, tool.binaryMorph, tool.applyAsBaseMesh) = (cloth, body, File(version), true))
                .ContextApplyMorphEditor();
        Assert.Equal(rise, cloth.Mesh!.Vertices[0].Y);
        Assert.Contains(message, log[0]);
    }

    [Fact]
    public void Deltas_are_written_as_they_are_read_and_carried_over_by_texture_coordinates()
    {
        Assert.Equal(File(version: 1), MorphFile.Write(body, [new(2, 3, 1), default, default]));
        // The first target lies within the tolerance of both sources and gets their plain average.
        // The second is near neither and gets zero.
        var moved = MorphBakerUtils.TransferDeltasByUV(new Mesh { Uv = [new(0.5f), new(0.51f)] }, [Vector3.UnitX, Vector3.UnitY],
            new Mesh { Uv = [new(0.49f), new(0.9f)] }, uvTol: 0.1f);
        Assert.Equal([new(0.5f, 0.5f, 0), Vector3.Zero], moved);
    }

    /// <summary>The first vertex moves by 1, 2 and 3 along the axes; in version 2 all normals lean along the tangent.</summary>
    static byte[] File(int version)
    {
        // Version 1 holds three numbers for each vertex, version 2 six: the position delta and
        // then the normal delta.
        float[] numbers = version == 1 ? [1, 2, 3, 0, 0, 0, 0, 0, 0] : [1, 2, 3, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0];
        return [.. BitConverter.GetBytes(version), .. BitConverter.GetBytes(3),
            .. numbers.SelectMany(number => BitConverter.GetBytes((Half)number))];
    }

    WardrobeMorpher Morph(byte[] file, WardrobeItemFit fit)
    {
        var morpher = cloth.Owner.AddComponent<WardrobeMorpher>();
        morpher.PrepareMorph(cloth);
        // The fit is asked for before Init delivers the data, so the morpher has to remember the
        // request and carry it out later.
        morpher.ApplyMorph(fit);
        morpher.Init(new MorphData { BinaryData = file, SourceMesh = body });
        cloth.Mesh!.Complete();
        return morpher;
    }
}
