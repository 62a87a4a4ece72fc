/*
 * Makes the drawn scenery of a level from the texts of its plan and theme, and stores and reloads
 * the result. Make first builds the road from templates, which yields the track line, then the
 * surroundings along that line. It then traces the light over the finished models and cuts them
 * into cells. Write and Read are mirror images and must change together.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Weftline;

namespace Dova.World;

/// <summary>
/// Builds the whole scenery of a level and bakes its light: seconds of work that are done when the level's track or theme change.
/// Plan and theme are the texts of their files.
/// </summary>
public sealed record LevelArtRecipe(string Level, string Plan, string Theme) : BakeRecipe<LevelArt>($"levels/{Level}")
{
    /// <summary>Templates and scene objects are one world for all threads.</summary>
    static readonly Lock oneTrackAtATime = new();

    /// <summary>
    /// The plan is written out again without its objects or spacing, so moving an object or laying
    /// out the file differently leaves the recipe's text the same. The theme is taken as it stands,
    /// so any edit to its file changes the recipe.
    /// </summary>
    public static LevelArtRecipe For(string level)
    {
        var plan = JObject.Parse(Read(LevelScene.Folder, level));
        // What stands on the road is no part of the scenery, and is moved often.
        plan.Remove(nameof(LevelPlan.Objects));
        return new LevelArtRecipe(level, plan.ToString(Formatting.None), Read(World.Theme.Folder, (string)plan[nameof(LevelPlan.Theme)]!));

        static string Read(string folder, string name) => File.ReadAllText(Path.Combine(Assets.ContentPath, folder, $"{name}.json"));
    }

    protected override LevelArt Make()
    {
        var plan = Json.Read<LevelPlan>(Plan)!;
        plan.Name = Level;
        var theme = Json.Read<Theme>(Theme)!;
        LevelRules.Check(plan, theme.SunHeading);
        var (scenery, track, lamps) = BuildScenery(plan, theme);

        // Water and glow are neither traced nor put among the models that block rays, so they cast
        // no baked shade.
        SceneryKind[] lit = [.. SceneryKind.All.Except([SceneryKind.Water, SceneryKind.Glow])];
        // Must come before the split: it writes the openness into the vertices, which CellSplitter
        // then copies into the meshes.
        var light = SunAndSky.Bake(scenery, lit, track, lamps, theme);
        var fromTrack = new DistanceGrid(track);
        // A kind's place in lit is also its place in light. Kinds that aren't in lit give -1 and
        // get the plain light of Unbaked.
        return new LevelArt([.. SceneryKind.All.SelectMany(kind => CellSplitter.Split(kind, scenery[kind],
            Array.IndexOf(lit, kind) is >= 0 and var i ? light[i] : Unbaked(scenery[kind]), fromTrack))]);
    }

    /// <summary>
    /// The road comes first because WorldPlan needs the track line that is read from it.
    /// </summary>
    internal static (Scenery Scenery, TrackLine Track, LampField Lamps) BuildScenery(LevelPlan plan, Theme theme)
    {
        var (scenery, lamps) = (new Scenery(), new LampField());
        TrackLine track;
        // Only the road needs the lock, since it is built from templates and scene objects. The
        // rest may run for several levels at once.
        lock (oneTrackAtATime)
            track = AddRoad(scenery, lamps, plan, theme);
        new WorldPlan(plan, theme, track).Build(scenery);
        return (scenery, track, lamps);
    }

    protected override void Write(LevelArt art, BinaryWriter writer)
    {
        writer.Write(art.Cells.Length);
        foreach (var (kind, centre, isFar, mesh) in art.Cells)
        {
            // The kind is stored as its position in SceneryKind.All, so reordering that list gives
            // stored cells another kind.
            writer.Write(Array.IndexOf(SceneryKind.All, kind));
            writer.WriteArray<Vector3>([centre]);
            writer.Write(isFar);
            writer.WriteArray<StoredVertex>(StoredVertex.Pack(mesh));
            writer.WriteArray<int>(mesh.Submeshes[0]);
        }
    }

    protected override LevelArt Read(BinaryReader reader)
    {
        var cells = new SceneryCell[reader.ReadInt32()];
        var vertices = new StoredVertex[cells.Length][];
        for (var i = 0; i < cells.Length; i++)
        {
            var kind = SceneryKind.All[reader.ReadInt32()];
            var centre = reader.ReadArray<Vector3>()[0];
            var isFar = reader.ReadBoolean();
            vertices[i] = reader.ReadArray<StoredVertex>();
            cells[i] = new SceneryCell(kind, centre, isFar, new Mesh { Name = kind.Name, Submeshes = [reader.ReadArray<int>()] });
        }
        // The stream has to be read in order, but unpacking can be shared among threads, as each
        // cell fills only its own mesh.
        Parallel.For(0, cells.Length, i => StoredVertex.Unpack(vertices[i], cells[i].Mesh));
        return new LevelArt(cells);
    }

    /// <summary>Bends the theme's road templates along the track and merges what they show.</summary>
    static TrackLine AddRoad(Scenery scenery, LampField lamps, LevelPlan plan, Theme theme)
    {
        var kit = new RoadKit(theme);
        var root = Templates.Build(() =>
        {
            var track = LevelTrack.Create(plan, kit.Find);
            Weavemill.Build(track);
            return track.Owner;
        });
        var line = new TrackLine(root.GetComponent<Racetrack>()!.Path);
        foreach (var part in root.GetComponentsInChildren<SceneryPart>(includeInactive: true))
            if (part.Shape is { } mesh)
            {
                // Only marked kinds are given the line; AddMesh then puts the road's half width
                // into their pattern.
                AddMesh(scenery[part.Kind], mesh, part.Transform.LocalToWorld, part.Kind.IsMarked ? line : null);
                if (part.Lamp is { } lamp)
                    lamps.Add(part.Transform.TransformPoint(lamp), StreetFurniture.LampLight * theme.LampLight);
            }
        AddTunnelLamps(lamps, plan, line);
        // Not earlier: meshes, places and lamps are all read from the parts under this root.
        root.DestroyNow();
        return line;
    }

    /// <summary>
    /// Hangs a lamp at each template length of a tunnel. With a length of 20, a tunnel stretch of
    /// 50 gets lamps at 0, 20 and 40 from its start.
    /// </summary>
    static void AddTunnelLamps(LampField lamps, LevelPlan plan, TrackLine track)
    {
        var (distance, road) = (0f, RoadKind.Street);
        foreach (var stretch in plan.Track)
        {
            // A stretch that names no road continues the kind of the one before; the first falls
            // back to a street.
            road = stretch.Road ?? road;
            var end = distance + TrackCurves.LengthOf(stretch);
            for (; road == RoadKind.Tunnel && distance < end; distance += SolidRoad.TemplateLength)
                lamps.Add(track.FrameAt(distance).Point(0, 7.5f), RoadKit.TunnelLight);
            // The loop may stop past the end of the stretch, so the distance is set back for the
            // next one to start exactly there.
            distance = end;
        }
    }

    static void AddMesh(Model model, Mesh mesh, in Matrix4x4 place, TrackLine? roadOf)
    {
        // The mesh counts its vertices from zero, the merged model goes on counting: with 100
        // vertices already there, corner 3 becomes 103.
        var first = model.Vertices.Count;
        for (var i = 0; i < mesh.Vertices.Length; i++)
        {
            var finish = mesh.Finishes[i];
            // Meshes may come without a second set of coordinates, and then get a zero pattern.
            var pattern = mesh.Uv2.Length > 0 ? mesh.Uv2[i] : Vector2.Zero;
            // Markings keep their distance from the edge, wherever that is.
            if (roadOf != null)
                pattern.Y = roadOf.HalfWidthAt(mesh.Uv[i].Y);
            model.Vertices.Add(new Vertex(
                Vector3.Transform(mesh.Vertices[i], place),
                Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], place)),
                new Paint(mesh.Colors[i], new Finish(finish.X, finish.Y, finish.Z, finish.W), pattern),
                mesh.Uv[i]));
        }
        foreach (var corner in mesh.Submeshes[0])
            model.Indices.Add(first + corner);
    }

    /// <summary>
    /// Black with an alpha of 1: no bounced light but full sun, as alpha is where SunAndSky keeps
    /// the share of sun.
    /// </summary>
    static Color[] Unbaked(Model model)
    {
        var light = new Color[model.Vertices.Count];
        Array.Fill(light, new Color(0, 0, 0, 1));
        return light;
    }
}

/// <summary>The scenery of every level file, and its signs.</summary>
public sealed class LevelArtBook : IRecipeBook
{
    /// <summary>
    /// Each read of this property builds the recipes anew from the level files, so it sees edits
    /// but costs file access.
    /// </summary>
    public IEnumerable<BakeRecipe> Recipes => [new SignAtlas(), .. LevelScene.Names.Select(LevelArtRecipe.For)];
}
