using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;

namespace Dova.World;

/// <summary>
/// The scenery of a level for a quality with coarse meshes: each part of it in forms for several distances. They are larger than the whole
/// scenery's file.
/// </summary>
public sealed record CoarseArtRecipe(LevelArtRecipe Whole, float Coarseness, float DetailBias) : BakeRecipe<LevelArt>($"coarse/{Whole.Level}"), ILocalArt
{
    public override bool CanWait => true;

    protected override IEnumerable<BakeRecipe> Parts => [Whole];

    protected override LevelArt Make()
    {
        // Others may be at it: then this waits for the file.
        if (!BakedArt.Has(Whole))
            BakedArt.Locate(Whole);
        var (cells, way) = BakedArt.Load(Whole);
        Parallel.For(0, cells.Length, i => cells[i] = Coarse(cells[i], way).Parted());
        return new LevelArt(cells, way);
    }

    protected override void Write(LevelArt art, BinaryWriter writer)
    {
        writer.Write(art.Cells.Length);
        foreach (var (kind, centre, mesh, styles) in art.Cells)
        {
            writer.Write(Array.IndexOf(SceneryKind.All, kind));
            writer.WriteArray<Vector3>([centre]);
            writer.WriteArray<int>(styles);
            DrawnMesh.Write(mesh, writer);
        }
    }

    protected override void Measure(LevelArt art, ArtMeasure measure) => art.AddTo(measure);

    protected override LevelArt Read(BinaryReader reader)
    {
        var cells = new SceneryCell[reader.ReadInt32()];
        var unpack = new Action[cells.Length];
        for (var i = 0; i < cells.Length; i++)
        {
            var kind = SceneryKind.All[reader.ReadInt32()];
            var (centre, styles) = (reader.ReadArray<Vector3>()[0], reader.ReadArray<int>());
            cells[i] = new SceneryCell(kind, centre, DrawnMesh.Read(reader, kind.Name, out unpack[i]), styles);
        }
        Parallel.Invoke(unpack);
        return new LevelArt(cells, []);
    }

    /// <summary>Lines on the road and the steps of its edges are thin, and lead the eye: they keep more than the rest.</summary>
    SceneryCell Coarse(SceneryCell cell, Vector3[] way)
    {
        var kind = cell.Kind;
        var shape = kind.IsMarked ? new Vector3(0.8f, 0.25f, 0.8f) : kind == SceneryKind.Crowd ? new Vector3(0.5f) : Vector3.One;
        var isPlain = kind != SceneryKind.Sign && (kind.Shader == SceneryKind.Surface.Shader || kind.Shader == SceneryKind.Thin.Shader);
        var uvStep = kind.IsMarked ? 3 : 0.001f;
        var reach = kind.Reach > 0 ? kind.Reach * DetailBias : float.PositiveInfinity;
        // Only finer qualities paint patterns on surfaces.
        if (kind.Shader == SceneryKind.Surface.Shader)
            cell.Mesh.Uv2 = [];
        // Without a picture on it, they would only take memory.
        if (isPlain)
            (cell.Mesh.BoneWeights, cell.Mesh.Uv) = (Slender.SidesOf(cell.Mesh), []);
        else if (kind.Moves)
            cell.Mesh.BoneWeights = PartsOf(cell.Mesh);
        var fromCell = Array.ConvertAll(way, place => place - cell.Centre);
        var coarse = CoarseMeshes.OfScenery(cell.Mesh, shape * Coarseness, uvStep, reach, fromCell);
        coarse.BoneWeights = [];
        return cell with { Mesh = coarse };
    }

    /// <summary>
    /// Somebody's head and shirt and trousers, or the puffs of a plume: each shrinks into itself, or the crowd would melt into cones and
    /// splinters. What moves as one has a phase of its own.
    /// </summary>
    static BoneWeight[] PartsOf(Mesh mesh)
    {
        const int Parts = 251;
        var parts = new BoneWeight[mesh.Vertices.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            var colour = mesh.Colors[i];
            parts[i] = BoneWeights.Rigid((int)(colour.R * 431 + colour.G * 1303 + colour.B * 2707 + mesh.Uv2[i].Y * 9973) % Parts);
        }
        return parts;
    }
}
