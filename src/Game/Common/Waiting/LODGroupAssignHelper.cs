/*
 * Rewrites, once on creation, the levels of the first LevelOfDetail found under the search root,
 * or under this object if no root is set. The work is done on a copied list: modifyLodGroups
 * changes or appends levels first, then Assign adds renderers to the chosen ones, so its indices
 * may name levels just appended. The list goes back to the group at the end.
 */
using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Common;

public record struct LODMod(float ScreenRelativeTransitionHeight, Renderer?[] Renderers);

public record struct LODAssignTargets(SceneObject? RenderersSearchRoot, int[] TargetLodGroups);

/// <summary>Edits the levels of detail of a model that came with its own: other heights, more levels, more renderers.</summary>
public sealed class LODGroupAssignHelper : Component
{
    public SceneObject? lodGroupSearchRoot;
    public List<LODMod> modifyLodGroups = [];
    public LODAssignTargets[] lodAssignTargets = [];

    protected override void OnCreate()
    {
        if ((lodGroupSearchRoot ?? Owner).GetComponentInChildren<LevelOfDetail>() is not { } group)
        {
            Log.Warning("No level-of-detail group was found in the search root or on this object.", this);
            return;
        }
        var levels = group.Levels.ToList();
        // Entry i belongs to level i. With two levels and three entries, the first two levels take
        // the new heights and keep their renderers beside the added ones, and the third entry
        // becomes a new level.
        foreach (var (i, (height, renderers)) in modifyLodGroups.Index())
            if (i < levels.Count)
                levels[i] = new DetailLevel(height, [.. levels[i].Renderers, .. renderers]);
            else
                levels.Add(new DetailLevel(height, renderers));
        foreach (var targets in lodAssignTargets)
            Assign(targets, levels);
        group.Levels = [.. levels];
    }

    void Assign(LODAssignTargets targets, List<DetailLevel> levels)
    {
        if (targets.RenderersSearchRoot is not { } root)
        {
            Log.Warning("Renderer search root is null for one of the LOD assign targets", this);
            return;
        }
        var renderers = root.GetComponentsInChildren<Renderer>(includeInactive: true);
        if (renderers.Count == 0)
        {
            Log.Warning($"No renderers found in {root.Name}", this);
            return;
        }
        // A bad index is logged and skipped; the remaining ones still get the renderers.
        foreach (var index in targets.TargetLodGroups)
            if (index < 0 || index >= levels.Count)
                Log.Warning($"Invalid LOD index {index}. LOD Group only has {levels.Count} levels.", this);
            else
                levels[index] = levels[index] with { Renderers = [.. levels[index].Renderers, .. renderers] };
    }
}
