using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Dova.Tracks;
using Dova.World;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Draws a boost lane: a glowing line, and arrows that run along it as widely as it reaches.</summary>
[Companion(typeof(TubeRenderer))]
public sealed class BoostlaneRenderer : Component
{
    static readonly Color Lime = Color.Rgb(0x8CFF2E);
    static readonly Material LineMaterial = new(SceneryKind.Surface.Shader);
    static readonly Material ArrowsMaterial = new Material("lane").Set("_BaseColor", Lime);

    Mesh? arrows;

    protected override void OnEnable()
    {
        if (arrows != null)
            return;
        var line = GetComponent<TrackFollowerOffsetPointsCache>()!;
        var tube = GetComponent<TubeRenderer>()!;
        (tube.Points, tube.Radius, tube.Flatness, tube.Paint) = ([.. line.LocalPoints], 0.09f, 0.4f, Lime.Lamp(0.5f));
        tube.Rebuild();
        var renderer = GetComponent<MeshRenderer>()!;
        (renderer.Materials, renderer.Shadows) = ([LineMaterial], ShadowCasting.Off);
        arrows = Band(line, GetComponent<BoostlaneArea>()!.affectDistance);
        new SceneObject("Arrows", Owner).AddComponent<MeshRenderer>(band =>
            (band.Mesh, band.Materials, band.Shadows) = (arrows, [ArrowsMaterial], ShadowCasting.Off));
    }

    protected override void OnDestroy() => arrows?.Dispose();

    Mesh Band(TrackFollowerOffsetPointsCache line, float reach)
    {
        var racetrack = Owner.GetComponentInParent<Racetrack>(includeInactive: true)!;
        var band = new Model();
        for (var i = 0; i < line.TrackPointsCache.Count; i++)
        {
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                var corner = racetrack.CalcWorldPos(line.TrackPointsCache[i] + Vector3.UnitX * (side * reach), out _, out _, out _);
                band.AddVertex(Transform.InverseTransformPoint(corner), Vector3.UnitY, uv: new Vector2(side, line.CumulativeDistances[i]));
            }
            if (i > 0)
                band.ConnectRows(2 * i - 2, 2 * i, 2);
        }
        return band.ToMesh();
    }
}
