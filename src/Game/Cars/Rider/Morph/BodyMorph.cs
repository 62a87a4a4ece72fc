/*
 * Bakes and loads the files that say how the base body's vertices and normals change for a build
 * and fit. Make computes such a file, and DataOf gathers those of one build into a MorphData,
 * which decodes them when its deltas are first asked for.
 */
using System.Runtime.InteropServices;
using Dova.Art.Riders;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Baking;

namespace Dova.CharacterMeta;

/// <summary>The morph file of one build and fit.</summary>
public sealed record BodyMorph(BodyBuild Build, WardrobeItemFit Fit) : BakeRecipe<byte[]>($"riders/morphs/{Build}-{Fit}".ToLowerInvariant())
{
    /// <summary>
    /// One mesh for all builds: TiedMesh works out its ties anew when it is given another base
    /// body.
    /// </summary>
    static readonly Lazy<Mesh> BaseBody = new(() => BakedArt.Load(new BaseBodyMesh()));
    static readonly Dictionary<BodyBuild, MorphData> Loaded = [];

    /// <summary>Slim clothes follow the body as its own skin does, so they need no file of their own.</summary>
    public static IEnumerable<BodyMorph> All =>
        Enum.GetValues<BodyBuild>()
            .SelectMany(build => (BodyMorph[])[new(build, WardrobeItemFit.Default), new(build, WardrobeItemFit.Regular)]);

    /// <summary>
    /// Kept for each build, so its files are loaded and decoded once.
    /// </summary>
    public static MorphData DataOf(BodyBuild build) => Loaded.TryGetValue(build, out var known) ? known : Loaded[build] = new MorphData
    {
        SourceMesh = BaseBody.Value,
        BinaryData = BakedArt.Load(new BodyMorph(build, WardrobeItemFit.Default)),
        FitData = [new(WardrobeItemFit.Regular, BakedArt.Load(new BodyMorph(build, WardrobeItemFit.Regular)))],
    };

    protected override byte[] Make()
    {
        var body = BaseBodyMesh.Create();
        // Regular clothes are shaped with a snugness of 0.7, the default fit with 1.
        var ways = Array.ConvertAll(body.Vertices, point =>
            BodyShaping.At(point, Build, snugness: Fit == WardrobeItemFit.Regular ? 0.7f : 1));
        var (before, after) = (body.ShallowCopy("before"), body.ShallowCopy("after"));
        after.Vertices = [.. body.Vertices.Zip(ways, Vector3.Add)];
        // Both sets of normals are recalculated in the same way, so their difference comes from
        // the moved vertices alone and not from how the body's own normals were made.
        before.RecalculateNormals();
        after.RecalculateNormals();
        return MorphFile.Write(body, ways, [.. after.Normals.Zip(before.Normals, Vector3.Subtract)]);
    }

    protected override void Write(byte[] file, BinaryWriter writer) => writer.WriteArray<byte>(file);

    /// <summary>
    /// After the header of two 32-bit numbers the file is all half floats, so it is measured as
    /// such.
    /// </summary>
    protected override void Measure(byte[] file, ArtMeasure measure) => measure.Add(MemoryMarshal.Cast<byte, Half>(file));

    protected override byte[] Read(BinaryReader reader) => reader.ReadArray<byte>();
}
