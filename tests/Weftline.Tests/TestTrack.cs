using Dova.Engine;

namespace Weftline.Tests;

sealed class DrawnMesh : Component, IDrawnMesh
{
    public Mesh? Shape;
    public Asset[] Materials = [];

    public Mesh? Mesh
    {
        get => Shape;
        set => Shape = value;
    }

    public IReadOnlyList<Asset?> SharedMaterials => Materials;
}

sealed class SolidMesh : Component, ISolidMesh
{
    public Mesh? Shape;

    public Mesh? Mesh
    {
        get => Shape;
        set => Shape = value;
    }
}

/// <summary>Small tracks and templates to try things on.</summary>
static class TestTrack
{
    /// <summary>A racetrack of which nothing has come alive yet: switch its object on for that.</summary>
    public static Racetrack Create(params ReadOnlySpan<Action<RacetrackCurve>> curves)
    {
        var track = new SceneObject("Track", active: false).AddComponent<Racetrack>();
        for (var i = 0; i < curves.Length; i++)
            new SceneObject($"Curve {i}", track.Owner).AddComponent(curves[i]);
        return track;
    }

    public static Action<RacetrackCurve> Arc(float length, float pitch = 0, float heading = 0, float bank = 0,
        RacetrackWidening widening = default) =>
        curve =>
        {
            curve.Length = length;
            curve.Angles = new Vector3(pitch, heading, bank);
            curve.Widening = widening;
        };

    /// <summary>The loop that a level's rules describe, behind a run-up of 50 m.</summary>
    public static Racetrack CreateLoop() => Create(
        Arc(50), Arc(20, heading: 22),
        Arc(39.25f, -90, -22), Arc(39.25f, -180, -22), Arc(39.25f, -270, 22), Arc(39.25f, -360, 22),
        Arc(20, -360, -22), Arc(50, -360));

    /// <summary>
    /// A closed box, 2 m wide, 1 m high and <paramref name="length"/> long, drawn and solid, with a post every <paramref
    /// name="spacing"/> metres.
    /// </summary>
    public static RacetrackMeshTemplate CreateTemplate(float length = 4, float spacing = 0)
    {
        var template = Templates.Build(() =>
        {
            var root = new SceneObject($"Box {length}");
            root.AddComponent<RacetrackMeshTemplate>();
            var body = new SceneObject("Body", root);
            body.AddComponent<RacetrackContinuous>();
            body.AddComponent<DrawnMesh>(drawn => drawn.Shape = CreateBox(length));
            body.AddComponent<SolidMesh>(solid => solid.Shape = CreateBox(length));
            if (spacing > 0)
            {
                var group = new SceneObject("Posts", root);
                group.AddComponent<RacetrackSpacingGroup>(g => g.SpacingBefore = g.SpacingAfter = spacing / 2);
                new SceneObject("Post", group).AddComponent<RacetrackSpaced>(post => post.IsVertical = true);
            }
            return root;
        });
        return template.GetComponent<RacetrackMeshTemplate>()!;
    }

    public static Mesh CreateBox(float length)
    {
        var mesh = new Mesh { Name = "Box", Vertices = new Vector3[8], Uv = new Vector2[8] };
        for (var i = 0; i < 8; i++)
            mesh.Vertices[i] = new Vector3((i & 1) == 0 ? -1 : 1, (i & 2) == 0 ? -1 : 0, (i & 4) == 0 ? 0 : length);
        mesh.Submeshes =
        [[
            0, 2, 1, 1, 2, 3, // start
            4, 5, 6, 5, 7, 6, // end
            0, 4, 2, 2, 4, 6, 1, 3, 5, 3, 7, 5, // sides
            2, 6, 3, 3, 6, 7, 0, 1, 4, 1, 5, 4, // top, bottom
        ]];
        mesh.Changed();
        return mesh;
    }
}
