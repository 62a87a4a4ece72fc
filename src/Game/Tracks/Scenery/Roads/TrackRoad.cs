/*
 * Builds the track as temporary objects, copies their meshes into the scenery's merged models and
 * hands back the line that the rest of the scenery is measured by. The line has to exist before
 * the copying, because marked parts look up the road's width in it. The objects are destroyed
 * last, once their meshes have been read.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;
using Weftline;

namespace Dova.World;

/// <summary>Bends the theme's road templates along the track and merges what they show.</summary>
static class TrackRoad
{
    const float InnerLight = 1.6f;

    public static TrackLine Add(Scenery scenery, LevelPlan plan, Theme theme)
    {
        var kit = new RoadKit(theme);
        var root = Templates.Build(() =>
        {
            var track = LevelTrack.Create(plan, kit.Find);
            Weavemill.Build(track);
            return track.Owner;
        });
        var line = new TrackLine(root.GetComponent<Racetrack>()!.Path);
        // Inactive parts are merged too, and parts without a mesh are passed over.
        foreach (var part in root.GetComponentsInChildren<SceneryPart>(includeInactive: true))
            if (part.Shape is { } mesh)
                AddMesh(scenery[part.Kind], mesh, part.Transform.LocalToWorld, part.Kind.IsMarked ? line : null);
        AddInnerLamps(scenery.Lamps, plan, line);
        root.DestroyNow();
        return line;
    }

    /// <summary>Tunnels and loops are lit from within.</summary>
    static void AddInnerLamps(LampField lamps, LevelPlan plan, TrackLine track)
    {
        // The kind of road is part of the loop's condition, so other stretches end before their
        // first lamp. Lamps are placed along the frame's own up, which keeps them on the inner
        // side of a loop.
        foreach (var (_, from, to, road) in plan.Walk())
            for (var distance = from; road is RoadKind.Tunnel or RoadKind.Loop && distance < to; distance += SolidRoad.TemplateLength)
                lamps.Add(track.FrameAt(distance).Point(0, 7.5f), WorldColors.OffWhite, InnerLight);
    }

    static void AddMesh(Model model, Mesh mesh, in Matrix4x4 place, TrackLine? roadOf)
    {
        // The mesh counts its corners from 0, so they must be shifted by what the model already
        // holds: after 100 vertices, corner 2 becomes 102. This has to be read before any vertex
        // is added.
        var first = model.Vertices.Count;
        for (var i = 0; i < mesh.Vertices.Length; i++)
        {
            var finish = mesh.Finishes[i];
            var pattern = mesh.Uv2.Length > 0 ? mesh.Uv2[i] : Vector2.Zero;
            // Markings keep their distance from the edge, wherever that is.
            if (roadOf != null)
                pattern.Y = roadOf.HalfWidthAt(mesh.Uv[i].Y);
            // Normals are made unit length again because the part's transform may scale them.
            model.Vertices.Add(new Vertex(
                Vector3.Transform(mesh.Vertices[i], place),
                Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], place)),
                new Paint(mesh.Colors[i], new Finish(finish.X, finish.Y, finish.Z, finish.W), pattern),
                mesh.Uv[i]));
        }
        foreach (var corner in mesh.Submeshes[0])
            model.Indices.Add(first + corner);
    }
}
