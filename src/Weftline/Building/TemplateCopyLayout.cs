/*
 * Turns the list of curves into the ordered stretches that mesh copies must cover. Walk passes
 * through the curves once: gaps only move both distances on, while a run of other curves is first
 * rehearsed by FindEndOfRun to find its scale and then laid by LayCurve, which yields one
 * parameter set per copy. TakeTemplateOf carries the last template seen over to curves that name
 * none. The fields hold the position between yields, so an instance serves a single enumeration.
 */
namespace Weftline;

/// <summary>
/// Lays templates end to end along the curves. Two distances run side by side: that along the track, and that of the meshes,
/// which runs ahead where a run of curves is squeezed to end exactly with a copy.
/// </summary>
sealed class TemplateCopyLayout(List<RacetrackCurve> curves, RacetrackPath path, RacetrackMeshInfoCache meshCache, bool removeInternalFaces)
{
    readonly RacetrackSpacingGroupState[] spacing = new RacetrackSpacingGroupState[Weavemill.MaxSpacingGroups];
    float meshZ;
    float trackZ;
    RacetrackMeshTemplate? template;
    RacetrackMeshInfoCache.TemplateInfo info = null!;

    public IEnumerable<RacetrackTemplateCopyParams> Walk()
    {
        var k = 0;
        while (k < curves.Count)
        {
            // An empty curve's template is taken too, so a template set on a gap carries on to the
            // curves behind it. Until a first template turns up, curves are passed over like gaps.
            TakeTemplateOf(curves[k]);
            if (curves[k].IsEmpty || template == null)
            {
                trackZ += curves[k++].Length;
                // The last copy before a gap may reach into it, so the meshes start afresh where
                // the gap ends. Every run thus begins with meshZ equal to trackZ.
                meshZ = trackZ;
                for (var i = 0; i < spacing.Length; i++)
                    if (spacing[i].IsActive)
                        spacing[i].ZOffset = trackZ;
                continue;
            }
            var end = FindEndOfRun(k, out var scale);
            var origin = meshZ;
            for (; k < end; k++)
                foreach (var copy in LayCurve(k, origin, scale))
                    yield return copy;
            if (curves[end - 1].AlignMeshesToEnd)
                meshZ = trackZ;
        }
    }

    /// <summary>A run ends before a gap and after a curve that wants its meshes aligned; then the scale makes them fit.</summary>
    int FindEndOfRun(int first, out float scale)
    {
        // Rehearses the stepping of LayCurve on local copies of both distances; if the two ever
        // step differently, the scale no longer fits the copies laid.
        var current = template!;
        var length = info.Step;
        float track = trackZ, mesh = meshZ;
        var j = first;
        do
        {
            if (curves[j].Template is { } next && next != current)
            {
                current = next;
                length = meshCache.GetTemplateInfo(next).Step;
            }
            track += curves[j].Length;
            while (mesh < track)
                mesh += length;
            j++;
        }
        while (j < curves.Count && !curves[j - 1].AlignMeshesToEnd && !curves[j].IsEmpty);
        // One aligned curve of 25 with a Step of 10 takes mesh to 30, so the scale is 25 / 30,
        // about 0.83. Curves without length leave mesh where it was, and the scale stays 1 instead
        // of dividing by zero.
        scale = curves[j - 1].AlignMeshesToEnd && mesh > meshZ ? (track - trackZ) / (mesh - meshZ) : 1;
        return j;
    }

    IEnumerable<RacetrackTemplateCopyParams> LayCurve(int k, float origin, float scale)
    {
        var curve = curves[k];
        var startIsVisible = k == 0 || curve.Template != null || curves[k - 1].IsEmpty;
        var endIsVisible = k == curves.Count - 1 || curves[k + 1].Template != null || curves[k + 1].IsEmpty;
        TakeTemplateOf(curve);
        trackZ += curve.Length;
        // Overrides are matched against n, which starts at 0 on each curve. A curve that the copy
        // before already spans gets none of its own.
        for (var n = 0; meshZ < trackZ; n++)
        {
            var copyEnd = meshZ + info.Length;
            // Only the section is scaled, about the run's origin, while meshZ goes on unscaled:
            // with origin 100 and scale 0.8, a copy from 110 to 120 covers 108 to 116.
            var section = new RacetrackPathSection(path, origin + (meshZ - origin) * scale, origin + (copyEnd - origin) * scale);
            yield return new RacetrackTemplateCopyParams
            {
                Curve = curve,
                Template = FindOverride(curve, n) ?? template!,
                TemplateInfo = info,
                PathSection = section,
                ZScale = scale,
                SpacingGroupStates = [.. spacing],
                RemoveStartFaces = Decide(curve.RemoveStartInternalFaces, n > 0 || !startIsVisible),
                RemoveEndFaces = Decide(curve.RemoveEndInternalFaces, copyEnd < trackZ || !endIsVisible),
            };
            meshZ += info.Step;
            for (var i = 0; i < spacing.Length; i++)
                if (spacing[i].IsActive)
                    spacing[i].AdvanceTo(section.EndZ);
        }
    }

    bool Decide(RemoveInternalFacesOption option, bool areInternal) => option switch
    {
        RemoveInternalFacesOption.Yes => true,
        RemoveInternalFacesOption.No => false,
        _ => removeInternalFaces && areInternal,
    };

    void TakeTemplateOf(RacetrackCurve curve)
    {
        if (curve.Template == null || curve.Template == template)
            return;
        template = curve.Template;
        info = meshCache.GetTemplateInfo(template);
        ActivateSpacingGroups();
    }

    /// <summary>A slot that the template before used too keeps its rhythm.</summary>
    void ActivateSpacingGroups()
    {
        // The old flags are kept because they are cleared before the new groups are read; only a
        // slot that was off starts its rhythm at meshZ.
        Span<bool> wasActive = stackalloc bool[spacing.Length];
        for (var i = 0; i < spacing.Length; i++)
        {
            wasActive[i] = spacing[i].IsActive;
            spacing[i].IsActive = false;
        }
        foreach (var group in RacetrackMeshTemplate.FindSwitchedOn<RacetrackSpacingGroup>(template!.Owner))
        {
            if (group.Index < 0 || group.Index >= spacing.Length || group.Spacing < path.Params.SegmentLength)
                continue;
            ref var state = ref spacing[group.Index];
            state.IsActive = true;
            state.SpacingBefore = group.SpacingBefore;
            state.SpacingAfter = group.SpacingAfter;
            if (!wasActive[group.Index])
                state.ZOffset = meshZ;
        }
    }

    static RacetrackMeshTemplate? FindOverride(RacetrackCurve curve, int copy)
    {
        foreach (var replacement in curve.TemplateOverrides ?? [])
            if (replacement.index == copy)
                return replacement.template;
        return null;
    }
}
