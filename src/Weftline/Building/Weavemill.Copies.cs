/*
 * Builds the objects of one template copy. CreateMeshTemplateCopy makes an inactive root under the
 * curve, clones each continuous part into it, has the drawn and solid meshes bent, adds the spaced
 * items and only then switches the root on. Bent meshes are shared through the mesh manager, if
 * the scene has one, under the base mesh, the parameter hash and the part's matrix. Positions must
 * be set before bending, because vertices are written relative to the object that carries them.
 */
namespace Weftline;

public static partial class Weavemill
{
    static void CreateMeshTemplateCopy(RacetrackTemplateCopyParams p, BuildJob job, int hash, int spacingGroupsHash)
    {
        var section = p.PathSection;
        var startSegment = section.Path.GetSegmentAtZ(section.StartZ);

        // It comes alive when it is finished: nothing must see the unbent meshes.
        var copy = new SceneObject($"{p.Curve.Owner.Name} > {p.Template.Owner.Name}", p.Curve.Owner, active: false)
        {
            IsStatic = p.Curve.Owner.IsStatic,
        };
        RacetrackHostServices.Instance.ObjectCreated(copy);
        // The copy sits at the segment where its stretch starts. Reuse sets the same pose when a
        // copy moves, so its bent meshes can travel with it.
        section.Path.GetSegmentTransform(startSegment, copy.Transform);
        copy.AddComponent<RacetrackTemplateCopy>(c =>
        {
            // Update compares these values to decide whether a copy can stay, needs new spaced
            // items only, or must be built again.
            c.Template = p.Template;
            c.ParamHash = hash;
            c.SpacingGroupsHash = spacingGroupsHash;
        });

        foreach (var part in p.Template.FindSubtrees<RacetrackContinuous>())
        {
            var clone = Clone(part.Owner, copy, " Continuous");
            // This comes before the bending, which reads WorldToLocal of the clone's objects;
            // moving the clone afterwards would carry the finished mesh off the path.
            section.Path.GetSegmentTransform(startSegment, clone.Transform);
            BendDrawnMeshes(part, clone, p, job, hash);
            BendSolidMeshes(part, clone, p, job, hash);
        }
        CreateMeshTemplateCopySpacedItems(copy, p, job.WorldFromTrack);
        copy.SetActive(true);
    }

    static SceneObject Clone(SceneObject part, SceneObject copy, string nameEnding)
    {
        var clone = Templates.Instantiate(part, copy);
        clone.Name += nameEnding;
        clone.IsStatic = copy.IsStatic;
        return clone;
    }

    static void BendDrawnMeshes(RacetrackContinuous part, SceneObject clone, RacetrackTemplateCopyParams p, BuildJob job, int hash)
    {
        // Sources and targets are paired by index, which relies on the clone listing its meshes in
        // the same order as the template part. The source is needed for its matrix to the
        // template, as the clone no longer hangs under it.
        var sources = RacetrackMeshTemplate.FindSwitchedOn<IDrawnMesh>(part.Owner);
        var targets = RacetrackMeshTemplate.FindSwitchedOn<IDrawnMesh>(clone);
        var hasSurface = false;
        for (var i = 0; i < targets.Count; i++)
        {
            var target = (Component)targets[i];
            if (targets[i].Mesh is not { } baseMesh)
            {
                Log.Warning($"MeshFilter '{target}' in RacetrackMeshTemplate '{p.Template}' has no Mesh assigned. Skipping.");
                continue;
            }
            if (baseMesh.Vertices.Length == 0)
            {
                Log.Warning($"MeshFilter '{target}' in RacetrackMeshTemplate '{p.Template}' references a Mesh with no vertices. Skipping.");
                continue;
            }
            var templateFromMesh = p.Template.GetTemplateFromSubtreeMatrix((Component)sources[i]);
            var generators = new List<RacetrackUVGenerator>();
            target.Owner.GetComponents(generators);
            // Equal stretches have one shape, but not the same coordinates along the track.
            var manager = generators.Exists(generator => generator.DependsOnPlace) ? null : job.Manager;
            // A mesh found here was bent for an equal stretch and is used as it is; otherwise a
            // new one is bent and stored for the copies that follow. Without a manager each copy
            // gets its own.
            var mesh = manager?.GetMesh(baseMesh, hash, templateFromMesh);
            if (mesh == null)
            {
                mesh = CloneMesh(baseMesh);
                WarpMeshToCurves(mesh, p.TemplateInfo, baseMesh, p.PathSection, p.ZScale, templateFromMesh, target.Transform.WorldToLocal,
                    job.WorldFromTrack, GetWidenRangeForMesh(p.Template, part, clone, target), isCollisionMesh: false,
                    p.Template.XZAxisTransform, generators, p.RemoveStartFaces, p.RemoveEndFaces, part.InternalFaceZThreshold);
                manager?.StoreMesh(baseMesh, hash, templateFromMesh, mesh, p);
            }
            targets[i].Mesh = mesh;
            if (job.GenerateSecondaryUVs)
                RacetrackHostServices.Instance.GenerateSecondaryUVSet(mesh);
            // One surface per part is enough to record the range of curves, so it goes to the
            // first target that has a usable mesh; those skipped above don't count.
            if (!hasSurface)
                SetCurveRange(target.Owner.AddComponent<RacetrackSurface>(), p.PathSection);
            hasSurface = true;
        }
    }

    /// <summary>
    /// Follows the same path as BendDrawnMeshes, but passes no texture generators and removes no
    /// internal faces, and a target without a mesh is passed over silently.
    /// </summary>
    static void BendSolidMeshes(RacetrackContinuous part, SceneObject clone, RacetrackTemplateCopyParams p, BuildJob job, int hash)
    {
        var sources = RacetrackMeshTemplate.FindSwitchedOn<ISolidMesh>(part.Owner);
        var targets = RacetrackMeshTemplate.FindSwitchedOn<ISolidMesh>(clone);
        for (var i = 0; i < targets.Count; i++)
        {
            if (targets[i].Mesh is not { } baseMesh)
                continue;
            var target = (Component)targets[i];
            var templateFromMesh = p.Template.GetTemplateFromSubtreeMatrix((Component)sources[i]);
            var mesh = job.Manager?.GetMesh(baseMesh, hash, templateFromMesh);
            if (mesh == null)
            {
                mesh = CloneMesh(baseMesh);
                WarpMeshToCurves(mesh, p.TemplateInfo, baseMesh, p.PathSection, p.ZScale, templateFromMesh, target.Transform.WorldToLocal,
                    job.WorldFromTrack, GetWidenRangeForMesh(p.Template, part, clone, target), isCollisionMesh: true,
                    p.Template.XZAxisTransform);
                job.Manager?.StoreMesh(baseMesh, hash, templateFromMesh, mesh, p);
            }
            targets[i].Mesh = mesh;
        }
    }

    /// <summary>
    /// The arrays are copied one by one because bending writes into Tangents, Uv and Submeshes in
    /// place; sharing them would bend the template's own mesh as well.
    /// </summary>
    static Mesh CloneMesh(Mesh source)
    {
        return new Mesh
        {
            Name = $"{source.Name} clone",
            Vertices = Copy(source.Vertices),
            Normals = Copy(source.Normals),
            Tangents = Copy(source.Tangents),
            Uv = Copy(source.Uv),
            Uv2 = Copy(source.Uv2),
            Uv3 = Copy(source.Uv3),
            Uv4 = Copy(source.Uv4),
            Colors = Copy(source.Colors),
            Finishes = Copy(source.Finishes),
            Light = Copy(source.Light),
            BoneWeights = Copy(source.BoneWeights),
            BindPoses = Copy(source.BindPoses),
            Submeshes = Array.ConvertAll(source.Submeshes, Copy),
            Bounds = source.Bounds,
        };

        static T[] Copy<T>(T[] values) => [.. values];
    }

    /// <summary>The widen ranges that hold for a part of the template, in the template's space.</summary>
    static RacetrackWidenRanges.Ranges GetWidenRangeForSubtree(RacetrackMeshTemplate template, Component subtree) =>
        RacetrackUtil.FindEffectiveComponent<RacetrackWidenRanges>(subtree, template) is { } ranges
            ? ranges.GetRanges().Transform(template.GetTemplateFromSubtreeMatrix(ranges))
            : RacetrackWidenRanges.Ranges.zero;

    /// <summary>
    /// The search starts at the mesh and ends at the clone's root, because the clone is cut off
    /// from the template. If nothing is found there, it goes on from the original part up through
    /// the template.
    /// </summary>
    static RacetrackWidenRanges.Ranges GetWidenRangeForMesh(
        RacetrackMeshTemplate template, RacetrackContinuous part, SceneObject clone, Component mesh)
    {
        // The clone was made from the object that holds the RacetrackContinuous, so its root has
        // one too.
        var cloneRoot = clone.GetComponent<RacetrackContinuous>()!;
        return RacetrackUtil.FindEffectiveComponent<RacetrackWidenRanges>(mesh, cloneRoot) is { } ranges
            ? ranges.GetRanges().Transform(
                RacetrackUtil.GetAncestorFromDescendentMatrix(cloneRoot, ranges) * template.GetTemplateFromSubtreeMatrix(part))
            : GetWidenRangeForSubtree(template, part);
    }
}
