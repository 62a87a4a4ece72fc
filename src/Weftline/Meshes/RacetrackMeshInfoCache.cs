/*
 * Measures how far a mesh template reaches along Z and keeps the result until Remove or Clear.
 * GetTemplateInfo builds a TemplateInfo at the first request; its constructor picks the main
 * continuous mesh and takes the range of its vertices in template space. With AutoMinMaxZ that
 * range is used, otherwise the template's own limits. A kept result doesn't follow later changes,
 * so call Remove after changing a template.
 */
using System.Runtime.CompilerServices;

namespace Weftline;

/// <summary>Remembers for the whole run how long each template is.</summary>
public sealed class RacetrackMeshInfoCache
{
    public static readonly RacetrackMeshInfoCache Instance = new();

    /// <summary>
    /// Holds its keys weakly, so an entry here doesn't keep a template in memory.
    /// </summary>
    readonly ConditionalWeakTable<RacetrackMeshTemplate, TemplateInfo> templateInfo = [];

    public TemplateInfo GetTemplateInfo(RacetrackMeshTemplate template) => templateInfo.GetValue(template, static t => new TemplateInfo(t));

    public void Clear() => templateInfo.Clear();

    /// <summary>Lets a template that was changed be measured again.</summary>
    public void Remove(RacetrackMeshTemplate template) => templateInfo.Remove(template);

    /// <summary>A template's extent along the track, as measured and as used.</summary>
    public sealed class TemplateInfo
    {
        public TemplateInfo(RacetrackMeshTemplate template)
        {
            // Has to come first, because the automatic limits below copy what it measured.
            Measure(template);
            MinZ = template.AutoMinMaxZ ? MeasuredMinZ : template.MinZ;
            MaxZ = template.AutoMinMaxZ ? MeasuredMaxZ : template.MaxZ;
        }

        /// <summary>Measures one mesh, as it lies in its template.</summary>
        public TemplateInfo(Mesh mesh, in Matrix4x4 templateFromMesh)
        {
            Measure(mesh, templateFromMesh);
            (MinZ, MaxZ) = (MeasuredMinZ, MeasuredMaxZ);
        }

        public float MeasuredMinZ { get; private set; }
        /// <summary>
        /// Together with a minimum of 0 this gives a length of 1 to a template that can't be
        /// measured.
        /// </summary>
        public float MeasuredMaxZ { get; private set; } = 1;
        public float MeasuredLength => MeasuredMaxZ - MeasuredMinZ;
        public float MinZ { get; }
        public float MaxZ { get; }
        public float Length => MaxZ - MinZ;

        /// <summary>How far the next copy lies ahead. A template without a length must not stop the layout from ending.</summary>
        internal float Step => Length > 0 ? Length : 1;

        void Measure(RacetrackMeshTemplate template)
        {
            var parts = template.FindSubtrees<RacetrackContinuous>();
            // A drawn mesh is preferred; a solid one is looked for only when no part offers a
            // drawn one.
            if ((FindMain<IDrawnMesh>(parts) ?? FindMain<ISolidMesh>(parts)) is not { Mesh: { } mesh } main)
            {
                Log.Warning($"The 'continuous' gameObject in RacetrackMeshTemplate '{template.Owner.Name}' has no mesh. Cannot measure length.");
                return;
            }
            if (mesh.Vertices.Length == 0)
                Log.Warning($"The main continuous mesh in RacetrackMeshTemplate '{template.Owner.Name}' has no vertices. Cannot measure length.");
            else
                Measure(mesh, template.GetTemplateFromSubtreeMatrix((Component)main));
        }

        void Measure(Mesh mesh, in Matrix4x4 templateFromMesh)
        {
            if (mesh.Vertices.Length == 0)
                return;
            // The infinities give way to the first vertex. Vertices at Z -2, 0 and 3 give -2 and
            // 3, a length of 5. With no vertices they would remain, hence the return above.
            float min = float.PositiveInfinity, max = float.NegativeInfinity;
            foreach (var vertex in mesh.Vertices)
            {
                var z = Vector3.Transform(vertex, templateFromMesh).Z;
                min = MathF.Min(min, z);
                max = MathF.Max(max, z);
            }
            MeasuredMinZ = min;
            MeasuredMaxZ = max;
        }

        /// <summary>
        /// Looks only at the first switched-on holder of each part; if that has no mesh, the search
        /// goes on with the next part.
        /// </summary>
        static IMeshHolder? FindMain<T>(List<RacetrackContinuous> parts) where T : class, IMeshHolder
        {
            foreach (var part in parts)
                if (RacetrackMeshTemplate.FindSwitchedOn<T>(part.Owner) is [{ Mesh: not null } first, ..])
                    return first;
            return null;
        }
    }
}
