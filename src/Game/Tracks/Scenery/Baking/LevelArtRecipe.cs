using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Dova.World;

/// <summary>
/// Builds the whole scenery of a level and bakes its light: seconds of work that are done when the level's track or theme change.
/// Plan and theme are the texts of their files.
/// </summary>
public sealed record LevelArtRecipe(string Level, string Plan, string Theme) : BakeRecipe<LevelArt>($"levels/{Level}")
{
    const float WayStep = 20;

    /// <summary>Templates and scene objects are one world for all threads.</summary>
    static readonly Lock oneTrackAtATime = new();

    public override bool CanWait => true;

    public static LevelArtRecipe For(string level)
    {
        var plan = JObject.Parse(File.ReadAllText(Path.Combine(Assets.ContentPath, $"{LevelFiles.TrackOf(level)}.json")));
        plan.Remove(nameof(LevelPlan.LevelMusic));
        // What stands on the road is no part of the scenery, and is moved often.
        plan.Remove(nameof(LevelPlan.Objects));
        plan.Remove(nameof(LevelPlan.Drifts));
        plan.Remove(nameof(LevelPlan.Lanes));
        plan.Remove(nameof(LevelPlan.Traffic));
        plan.Remove(nameof(LevelPlan.Movers));
        var theme = World.Theme.Read($"{plan[nameof(LevelPlan.Theme)]}") ?? throw new FileNotFoundException($"The theme of {level} has no file.");
        // Nor does the bake rest on what is drawn anew in each frame.
        foreach (var live in (string[])[nameof(World.Theme.Sky), nameof(World.Theme.Picture), nameof(World.Theme.Weather),
            nameof(World.Theme.HazeDensity), nameof(World.Theme.SkyLight)])
            theme.Remove(live);
        return new LevelArtRecipe(level, plan.ToString(Formatting.None), theme.ToString(Formatting.None));
    }

    /// <summary>Null when the level's files can't be read.</summary>
    public static LevelArtRecipe? TryFor(string level)
    {
        try
        {
            return For(level);
        }
        catch (Exception e) when (e is IOException or JsonException or ContentException)
        {
            return null;
        }
    }

    /// <summary>The scenery as a quality shows it.</summary>
    public BakeRecipe<LevelArt> FormFor(PipelineSettings quality) =>
        quality.Coarseness > 0 ? new CoarseArtRecipe(this, quality.Coarseness, quality.DetailBias) : this;

    protected override LevelArt Make()
    {
        var plan = Json.Read<LevelPlan>(Plan)!;
        plan.Name = Level;
        var theme = Json.Read<Theme>(Theme)!;
        var (scenery, track) = BuildScenery(plan, theme);

        SceneryKind[] lit = [.. SceneryKind.All.Where(kind => !kind.Moves).Except([SceneryKind.Water, SceneryKind.Glow, SceneryKind.Flutter])];
        var light = SunAndSky.Bake(scenery, lit, track, theme);
        var fromTrack = new DistanceGrid(track);
        return new LevelArt([.. SceneryKind.All.SelectMany(kind => CellSplitter.Split(kind, scenery[kind],
            Array.IndexOf(lit, kind) is >= 0 and var i ? light[i] : Unbaked(scenery[kind]), fromTrack))],
            [.. Enumerable.Range(0, (int)(track.Length / WayStep) + 1).Select(i => track.FrameAt(i * WayStep).Position)]);
    }

    internal static (Scenery Scenery, TrackLine Track) BuildScenery(LevelPlan plan, Theme theme)
    {
        var scenery = new Scenery();
        TrackLine track;
        Hills hills;
        lock (oneTrackAtATime)
        {
            track = TrackRoad.Add(scenery, plan, theme);
            hills = Hills.Fit(plan, theme, track);
        }
        new WorldPlan(plan, theme, track, hills).Build(scenery);
        return (scenery, track);
    }

    protected override void Write(LevelArt art, BinaryWriter writer)
    {
        writer.WriteArray<Vector3>(art.Way);
        writer.Write(art.Cells.Length);
        foreach (var (kind, centre, mesh, _) in art.Cells)
        {
            writer.Write(Array.IndexOf(SceneryKind.All, kind));
            writer.WriteArray<Vector3>([centre]);
            writer.WriteArray<byte>(BinaryArrays.ToSteps<StoredVertex>(StoredVertex.Pack(mesh)));
            writer.WriteArray<byte>(BinaryArrays.ToSteps<int>(mesh.Submeshes[0]));
        }
    }

    protected override void Measure(LevelArt art, ArtMeasure measure) => art.AddTo(measure);

    protected override LevelArt Read(BinaryReader reader)
    {
        var way = reader.ReadArray<Vector3>();
        var cells = new SceneryCell[reader.ReadInt32()];
        var vertices = new ReadOnlyMemory<byte>[cells.Length];
        for (var i = 0; i < cells.Length; i++)
        {
            var kind = SceneryKind.All[reader.ReadInt32()];
            var centre = reader.ReadArray<Vector3>()[0];
            vertices[i] = reader.ReadBytesInPlace();
            var corners = BinaryArrays.FromSteps<int>(reader.ReadBytesInPlace().Span);
            cells[i] = new SceneryCell(kind, centre, new Mesh { Name = kind.Name, Submeshes = [corners] });
        }
        Parallel.For(0, cells.Length, i => StoredVertex.Unpack(BinaryArrays.FromSteps<StoredVertex>(vertices[i].Span), cells[i].Mesh));
        return new LevelArt(cells, way);
    }

    static Color[] Unbaked(Model model)
    {
        var light = new Color[model.Vertices.Count];
        Array.Fill(light, new Color(0, 0, 0, 1));
        return light;
    }
}

/// <summary>The scenery of every sound level file in all its forms, and its signs.</summary>
public sealed class LevelArtBook : IRecipeBook
{
    public IEnumerable<BakeRecipe> Recipes =>
        [new SignAtlas(), .. LevelFiles.Names.Where(name => LevelFiles.LoadSound(name) != null).Select(LevelArtRecipe.For).SelectMany(FormsOf)];

    static IEnumerable<BakeRecipe> FormsOf(LevelArtRecipe level) =>
        Enumerable.Range(0, Quality.LevelCount).Select(quality => level.FormFor(Quality.Of(quality))).Prepend(level).Distinct();
}
