/*
 * Sets unbent items, such as a row of posts, at regular distances along a copy's stretch.
 * CreateMeshTemplateCopySpacedItems steps through the slots of each spaced part, starting from the
 * spacing state that the layout recorded for this copy, and PlaceSpacedItem clones the part at
 * each slot. Update also calls it alone, on a copy whose bent meshes are kept.
 */
namespace Weftline;

public static partial class Weavemill
{
    /// <summary>Places every spaced part of the template at the slots that fall into the copy's stretch.</summary>
    static void CreateMeshTemplateCopySpacedItems(SceneObject templateCopy, RacetrackTemplateCopyParams p, in Matrix4x4 worldFromTrack)
    {
        var path = p.PathSection.Path;
        var end = p.PathSection.EndZ;
        // On a loop of 100, a last copy reaching to 103 places nothing from 100 on.
        if (path.Params.Overrun == RacetrackMeshOverrunOption.Loop)
            end = MathF.Min(end, path.TotalLength);

        foreach (var part in p.Template.FindSubtrees<RacetrackSpaced>())
        {
            var group = part.Owner.GetComponentInParent<RacetrackSpacingGroup>(includeInactive: true);
            if (group == null)
            {
                Log.Error($"Cannot find spacing group for spaced template component: {part.Owner.Name}");
                continue;
            }
            if (group.Index is < 0 or >= MaxSpacingGroups)
            {
                Log.Error($"Invalid spacing group {group.Index} found in template: {p.Template.Owner.Name}");
                continue;
            }
            if (path.Params.SegmentLength > group.Spacing)
            {
                Log.Error($"Spacing too small in spacing group, in template: {p.Template.Owner.Name}");
                continue;
            }
            // The state is a struct, so this is a private copy: several parts of one group each
            // start from the same slot.
            var state = p.SpacingGroupStates[group.Index];
            if (!state.IsActive)
                continue;
            // With ZOffset 20 after AdvanceTo, SpacingBefore 2, Spacing 10 and an end of 45, items
            // stand at 22, 32 and 42. A slot exactly at the end is left out.
            for (state.AdvanceTo(p.PathSection.StartZ); end > state.ZOffset + state.SpacingBefore; state.ZOffset += state.Spacing)
                PlaceSpacedItem(templateCopy, p, part, group, state.ZOffset + state.SpacingBefore, worldFromTrack);
        }
    }

    static void PlaceSpacedItem(SceneObject templateCopy, RacetrackTemplateCopyParams p, RacetrackSpaced part, RacetrackSpacingGroup group,
        float z, in Matrix4x4 worldFromTrack)
    {
        var segment = p.PathSection.Path.GetSegmentAndOffset(z, out var offset);
        // A part that is too tilted here leaves its slot empty, and the rhythm goes on unchanged.
        if (MathF.Abs(RacetrackUtil.LocalAngle(segment.Direction.X)) > part.MaxXAngle
            || MathF.Abs(RacetrackUtil.LocalAngle(segment.Direction.Z)) > part.MaxZAngle)
            return;

        var pose = p.Template.GetTemplateFromSubtreeMatrix(part);
        // Widening shifts x, held in M41, and must do so while the pose is still in the template's
        // space.
        if (part.ApplyWidening)
            pose.M41 = GetWidenRangeForSubtree(p.Template, part).Apply(pose.M41, segment.GetWidening(offset));
        pose *= p.Template.XZAxisTransform == RacetrackTransformType.Shear
            ? segment.GetShearSegmentToTrack(offset) : segment.GetSegmentToTrack(offset);
        if (part.IsVertical)
            pose = RacetrackUtil.AlignYAxisToWorldY(pose);
        pose = pose * worldFromTrack * templateCopy.Transform.WorldToLocal;

        var item = Clone(part.Owner, templateCopy, $" Spacing group {group.Index}");
        // Update finds items by this component when it replaces them.
        item.AddComponent<RacetrackSpacedCopy>().SpacingGroupIndex = group.Index;
        var forward = RacetrackUtil.AxisZ(pose);
        var up = RacetrackUtil.AxisY(pose);
        item.Transform.SetLocalPose(pose.Translation, Rotations.Look(forward, up));
        item.Transform.LocalScale = new Vector3(RacetrackUtil.AxisX(pose).Length(), up.Length(), forward.Length());
    }
}
