using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Tracks;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Bends what its object shows along the road: in loops and leaning bends, what is long and flat would lie partly in it.</summary>
sealed class BentAlongRoad : Component
{
    /// <summary>Metres. Where the road leaves the flat form by less, things keep it: equal meshes are drawn together.</summary>
    const float LeastBend = 0.01f;

    Mesh? bent;

    protected override void OnCreate()
    {
        if (Owner.GetComponentInParent<Racetrack>(includeInactive: true) is not { } track)
            return;
        var (place, renderer, fromWorld) = (GetComponent<RacetrackRelative>()!, GetComponent<MeshRenderer>()!, Transform.WorldToLocal);
        var flat = renderer.Mesh!;
        var (low, high) = (flat.Bounds.Min, flat.Bounds.Max);
        Vector3[] corners = [low, low with { X = high.X }, low with { Z = high.Z }, high with { Y = low.Y }];
        if (Array.TrueForAll(corners, corner => Vector3.Distance(Bend(corner, out _), corner) < LeastBend))
            return;

        renderer.Mesh = bent = flat.ShallowCopy(flat.Name);
        (bent.Vertices, bent.Normals) = (new Vector3[flat.Vertices.Length], new Vector3[flat.Vertices.Length]);
        for (var i = 0; i < flat.Vertices.Length; i++)
        {
            bent.Vertices[i] = Bend(flat.Vertices[i], out var frame);
            bent.Normals[i] = Vector3.TransformNormal(Vector3.Transform(flat.Normals[i], place.rotation), frame);
        }
        bent.Changed();

        Vector3 Bend(Vector3 point, out Matrix4x4 frame)
        {
            var bentPoint = track.CalcWorldPos(place.position + Vector3.Transform(point, place.rotation), out frame, out _, out _);
            frame *= fromWorld;
            return Vector3.Transform(bentPoint, fromWorld);
        }
    }

    protected override void OnDestroy() => bent?.Dispose();
}
