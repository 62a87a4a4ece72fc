using Dova.Engine;

namespace Dova.World;

/// <summary>A square of the scenery, around its centre. Far ones are beyond the reach of riders and their shadows.</summary>
public sealed record SceneryCell(SceneryKind Kind, Vector3 Centre, bool IsFar, Mesh Mesh);

/// <summary>All that is drawn of a level and never moves, with its light.</summary>
public sealed class LevelArt(SceneryCell[] cells)
{
    public SceneryCell[] Cells => cells;
}
