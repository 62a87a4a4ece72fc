using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Tracks;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Marks the area of its object with a strip that lies on the road and is as wide.</summary>
public sealed class RacetrackAreaMeshRenderer : Component
{
    const float BaseTrackWidening = 10.5f;

    public Material? material;

    /// <summary>Metres from row to row, from the road's edges, and above the road.</summary>
    public float step = 1, indention = 1, yOffset = 0.1f;

    /// <summary>Metres that the picture is wide and long; stretched, the first counts in widths of the strip.</summary>
    public Vector2 tiling = new(1, 100);

    /// <summary>From this height of the picture on, one line of it is drawn out to the end.</summary>
    public float vSlice = 0.9f;
    public bool stretchTilingX = true;
    public SceneObject? meshObject;

    Mesh? mesh;

    public void UpdateMesh()
    {
        if (GetComponent<IRacetrackArea>() is not { } area || Owner.GetComponentInParent<Racetrack>(includeInactive: true) is not { } racetrack)
            return;
        mesh?.Dispose();
        mesh = Build(area, racetrack);
        meshObject ??= new SceneObject("Mesh", Owner);
        var renderer = meshObject.GetComponent<MeshRenderer>() ?? meshObject.AddComponent<MeshRenderer>();
        (renderer.Mesh, renderer.Materials, renderer.Shadows) = (mesh, [material], ShadowCasting.Off);
    }

    protected override void OnCreate() => UpdateMesh();

    protected override void OnDestroy() => mesh?.Dispose();

    Mesh Build(IRacetrackArea area, Racetrack racetrack)
    {
        List<Vector3> vertices = [], normals = [];
        List<Vector4> tangents = [];
        List<Vector2> uv = [];
        List<int> triangles = [];
        foreach (var distance in Polyline.Stations(0, area.Length, step))
        {
            var centre = racetrack.CalcWorldPos(new Vector3(0, 0, area.TrackPosition + distance), out var frame, out var segment, out _);
            var up = Vectors.Normalize(Vector3.TransformNormal(Vector3.UnitY, frame));
            var right = Vectors.Normalize(Vector3.TransformNormal(Vector3.UnitX, frame));
            var leftHalf = BaseTrackWidening - indention + segment.Widening.Left;
            var rightHalf = BaseTrackWidening - indention + segment.Widening.Right;
            var v = distance / tiling.Y;
            if (v >= vSlice)
                v = distance > area.Length - vSlice / tiling.Y ? 1 : vSlice;
            if (vertices.Count - 2 is >= 0 and var last)
                triangles.AddRange(last, last + 2, last + 1, last + 1, last + 2, last + 3);
            AddVertex(-leftHalf, 0);
            AddVertex(rightHalf, (stretchTilingX ? 1 : leftHalf + rightHalf) / tiling.X);

            void AddVertex(float across, float u)
            {
                vertices.Add(Transform.InverseTransformPoint(centre + up * yOffset + right * across));
                normals.Add(Transform.InverseTransformDirection(up));
                tangents.Add(new Vector4(Transform.InverseTransformDirection(right), 1));
                uv.Add(new Vector2(u, v));
            }
        }
        var built = new Mesh
        {
            Name = "Area", Vertices = [.. vertices], Normals = [.. normals], Tangents = [.. tangents], Uv = [.. uv], Submeshes = [[.. triangles]],
        };
        built.Changed();
        return built;
    }
}
