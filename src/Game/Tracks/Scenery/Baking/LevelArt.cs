using Dova.Engine;

namespace Dova.World;

/// <summary>A stretch of the scenery, around its centre.</summary>
public sealed record SceneryCell(SceneryKind Kind, Vector3 Centre, Mesh Mesh);

/// <summary>All that is drawn of a level and never moves, with its light.</summary>
public sealed class LevelArt(SceneryCell[] cells)
{
    public SceneryCell[] Cells => cells;
}

/// <summary>Gives the graphics memory of a level's scenery back with its scene.</summary>
sealed class LevelArtOwner : Component
{
    public LevelArt? Art { get; set; }

    protected override void OnDestroy()
    {
        foreach (var cell in Art?.Cells ?? [])
            cell.Mesh.Dispose();
    }
}
