using Dova.Engine;
using Dova.Engine.Physics;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>The road as wheels feel it: a plain strip that is bent along the track. What riders see is baked apart from it.</summary>
public static class SolidRoad
{
    public const float TemplateLength = 12;

    /// <summary>Short rows where the road bends, long ones where it doesn't.</summary>
    public const float BendRow = 1, StraightRow = 6;

    /// <summary>Half the strip: it reaches under the barriers.</summary>
    const float HalfWidth = 12.5f;

    /// <summary>Pieces reach a little into each other, or a wheel's ray slips through between them now and then.</summary>
    const float Overlap = 0.02f;

    const string Bend = "Roads/SolidBend", Straight = "Roads/SolidStraight";

    public static RacetrackMeshTemplate Find(bool isBent) =>
        Templates.Find(isBent ? Bend : Straight)!.GetComponent<RacetrackMeshTemplate>()!;

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        Templates.Register(Bend, () => Create(BendRow));
        Templates.Register(Straight, () => Create(StraightRow));
    }

    /// <summary>Wider and narrower roads stretch between the middle and the edge lines.</summary>
    public static void AddWidenRanges(SceneObject template) => template.AddComponent<RacetrackWidenRanges>(ranges =>
    {
        ranges.Left = new RacetrackWidenRanges.Range(-9.5f, -2, 1);
        ranges.Right = new RacetrackWidenRanges.Range(2, 9.5f, 1);
    });

    static SceneObject Create(float row)
    {
        var template = new SceneObject("Road") { Layer = GameLayers.Road };
        template.AddComponent<RacetrackMeshTemplate>(t => (t.AutoMinMaxZ, t.MinZ, t.MaxZ) = (false, 0, TemplateLength));
        AddWidenRanges(template);
        var surface = new SceneObject("Surface", template) { Layer = GameLayers.Road };
        surface.AddComponent<RacetrackContinuous>();
        surface.AddComponent<MeshCollider>(collider => collider.Mesh = CreateStrip(row));
        return template;
    }

    static Mesh CreateStrip(float row)
    {
        var rows = (int)(TemplateLength / row);
        var mesh = new Mesh { Name = "Road", Vertices = new Vector3[(rows + 1) * 2] };
        var triangles = new int[rows * 6];
        for (var i = 0; i <= rows; i++)
        {
            var z = i == 0 ? -Overlap : i == rows ? TemplateLength + Overlap : i * row;
            mesh.Vertices[i * 2] = new Vector3(-HalfWidth, 0, z);
            mesh.Vertices[i * 2 + 1] = new Vector3(HalfWidth, 0, z);
        }
        for (var i = 0; i < rows; i++)
        {
            var corner = i * 2;
            ReadOnlySpan<int> quad = [corner, corner + 2, corner + 1, corner + 1, corner + 2, corner + 3];
            quad.CopyTo(triangles.AsSpan(i * 6));
        }
        mesh.Submeshes = [triangles];
        mesh.Changed();
        return mesh;
    }
}
