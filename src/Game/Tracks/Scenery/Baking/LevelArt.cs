using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Rendering;

namespace Dova.World;

/// <summary>A stretch of the scenery, around its centre.</summary>
/// <param name="Styles">Of a marked kind, the one of each submesh once they are parted.</param>
public sealed record SceneryCell(SceneryKind Kind, Vector3 Centre, Mesh Mesh, int[]? Styles = null)
{
    /// <summary>A submesh for each style of the road.</summary>
    public SceneryCell Parted() => Kind.IsMarked && Styles == null ? this with { Styles = PatternParts.Split(Mesh) } : this;
}

/// <summary>All that is drawn of a level and never moves, with its light.</summary>
/// <param name="Way">Places all along the track.</param>
public sealed record LevelArt(SceneryCell[] Cells, Vector3[] Way)
{
    public void AddTo(ArtMeasure measure)
    {
        measure.Add<Vector3>(Way);
        foreach (var (kind, centre, mesh, _) in Cells)
        {
            measure.Add<int>([Array.IndexOf(SceneryKind.All, kind)]);
            measure.Add<Vector3>([centre]);
            measure.Add(mesh);
        }
    }
}
