using Dova.Engine;

namespace Dova.World;

/// <summary>A stretch of the scenery, around its centre.</summary>
public sealed record SceneryCell(SceneryKind Kind, Vector3 Centre, Mesh Mesh);

/// <summary>All that is drawn of a level and never moves, with its light.</summary>
public sealed class LevelArt(SceneryCell[] cells)
{
    public SceneryCell[] Cells => cells;
}
