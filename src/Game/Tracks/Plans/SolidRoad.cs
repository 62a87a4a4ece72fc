using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Physics;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>The road as wheels feel it: a plain strip that is bent along the track. What riders see is baked apart from it.</summary>
public static class SolidRoad
{
    public const float TemplateLength = 12;

    /// <summary>Short rows where the road bends, long ones where it doesn't.</summary>
    public const float BendRow = 1, StraightRow = 6;

    /// <summary>A twisted row folds along its diagonal, the deeper the wider it is: in one piece it would be a washboard.</summary>
    const int BendLanes = 5;

    /// <summary>Half the strip: it reaches under the barriers.</summary>
    const float HalfWidth = 12.5f;

    /// <summary>Where the walls stand that thrown riders bounce off. They are higher than the rails that are seen.</summary>
    const float RailEdge = 12.1f, RailHeight = 3, RailRow = 4;

    /// <summary>Pieces reach a little into each other, or a wheel's ray slips through between them now and then.</summary>
    const float Overlap = 0.02f;

    /// <summary>What lies between these distances from the middle gives way on narrow roads, down to a rest.</summary>
    const float StretchFrom = 2, StretchTo = 9.5f, StretchRest = 1;

    /// <summary>Half the asphalt of the narrowest road that can be built.</summary>
    public const float NarrowestHalf = TrackCurves.TemplateHalfWidth - (StretchTo - StretchFrom - StretchRest);

    public static RacetrackMeshTemplate Find(RoadSurface surface, bool isBent) =>
        Templates.Find(PathOf(surface, isBent))!.GetComponent<RacetrackMeshTemplate>()!;

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        foreach (var surface in Enum.GetValues<RoadSurface>())
        {
            Templates.Register(PathOf(surface, isBent: true), () => Create(surface, BendRow, BendLanes));
            Templates.Register(PathOf(surface, isBent: false), () => Create(surface, StraightRow, lanes: 1));
        }
    }

    /// <summary>Wider and narrower roads stretch between the middle and the edge lines.</summary>
    public static void AddWidenRanges(SceneObject template) => template.AddComponent<RacetrackWidenRanges>(ranges =>
    {
        ranges.Left = new RacetrackWidenRanges.Range(-StretchTo, -StretchFrom, StretchRest);
        ranges.Right = new RacetrackWidenRanges.Range(StretchFrom, StretchTo, StretchRest);
    });

    public static void Pave(SceneObject surface, RoadSurface paving = RoadSurface.Asphalt) =>
        surface.AddComponent<WheelSurface>(ground =>
            ground.SurfaceMaterial = Assets.Require<WheelSurfaceMaterial>($"configs/cars/surfaces/{paving}"));

    static string PathOf(RoadSurface surface, bool isBent) => $"Roads/{surface}{(isBent ? "Bend" : "Straight")}";

    static SceneObject Create(RoadSurface paving, float row, int lanes)
    {
        var template = new SceneObject("Road") { Layer = GameLayers.Road };
        template.AddComponent<RacetrackMeshTemplate>(t => (t.AutoMinMaxZ, t.MinZ, t.MaxZ) = (false, 0, TemplateLength));
        AddWidenRanges(template);
        var surface = new SceneObject("Surface", template) { Layer = GameLayers.Road };
        surface.AddComponent<RacetrackContinuous>();
        surface.AddComponent<MeshCollider>(collider => collider.Mesh = CreateStrip(row, lanes));
        Pave(surface, paving);
        var rails = new SceneObject("Rails", template) { Layer = GameLayers.Rail };
        rails.AddComponent<RacetrackContinuous>();
        rails.AddComponent<MeshCollider>(collider => collider.Mesh = CreateRails(row < RailRow ? RailRow : TemplateLength));
        return template;
    }

    static Mesh CreateRails(float row)
    {
        var right = new Model();
        for (var z = 0f; z < TemplateLength; z += row)
            right.Quad(new(RailEdge, -0.5f, z), new(RailEdge, RailHeight, z), new(RailEdge, RailHeight, z + row),
                new(RailEdge, -0.5f, z + row),
                -Vector3.UnitX);
        var both = right.WithMirror().ToMesh();
        var mesh = new Mesh { Name = "Rails", Vertices = both.Vertices, Submeshes = both.Submeshes };
        mesh.Changed();
        return mesh;
    }

    static Mesh CreateStrip(float row, int lanes)
    {
        var rows = (int)(TemplateLength / row);
        var mesh = new Mesh { Name = "Road", Vertices = new Vector3[(rows + 1) * (lanes + 1)] };
        var triangles = new int[rows * lanes * 6];
        for (var i = 0; i <= rows; i++)
        {
            var z = i == 0 ? -Overlap : i == rows ? TemplateLength + Overlap : i * row;
            for (var lane = 0; lane <= lanes; lane++)
                mesh.Vertices[i * (lanes + 1) + lane] = new Vector3(float.Lerp(-HalfWidth, HalfWidth, (float)lane / lanes), 0, z);
        }
        for (var i = 0; i < rows * lanes; i++)
        {
            var near = i / lanes * (lanes + 1) + i % lanes;
            var far = near + lanes + 1;
            ReadOnlySpan<int> quad = [near, far, near + 1, near + 1, far, far + 1];
            quad.CopyTo(triangles.AsSpan(i * 6));
        }
        mesh.Submeshes = [triangles];
        mesh.Changed();
        return mesh;
    }
}
