/*
 * Reshapes one mesh so that it follows its stretch of the path. WarpMeshToCurves drops hidden
 * faces, brings the vertices into the template's space, lets AssignGenerators choose who writes
 * the texture coordinates, and then sends each vertex through a Frame into the space of the target
 * mesh. The matrices multiply row vectors, so in a product the left one acts first. The mesh to
 * fill must be a clone with the same vertex order as baseMesh, since both are read by the same
 * index.
 */
namespace Weftline;

public static partial class Weavemill
{
    /// <summary>Bends a clone of a template's mesh along its stretch of the path.</summary>
    public static void WarpMeshToCurves(Mesh mesh, RacetrackMeshInfoCache.TemplateInfo templateInfo, Mesh baseMesh,
        RacetrackPathSection path, float zScale, in Matrix4x4 templateFromMesh, in Matrix4x4 meshFromWorld, in Matrix4x4 worldFromTrack,
        RacetrackWidenRanges.Ranges horizontalExtRanges, bool isCollisionMesh, RacetrackTransformType bankTransform,
        List<RacetrackUVGenerator>? uvGenerators = null, bool removeStartInternalFaces = false, bool removeEndInternalFaces = false,
        float internalFaceZThreshold = 0)
    {
        // Only the index lists of the submeshes are replaced; the vertices stay, so indexes into
        // baseMesh still hold below.
        if (removeStartInternalFaces || removeEndInternalFaces)
        {
            var remover = new RacetrackMeshInternalFaceRemover(baseMesh.Vertices, templateFromMesh, removeStartInternalFaces,
                removeEndInternalFaces, templateInfo.MinZ + internalFaceZThreshold, templateInfo.MaxZ - internalFaceZThreshold);
            for (var i = 0; i < mesh.Submeshes.Length; i++)
                mesh.Submeshes[i] = remover.Apply(mesh.Submeshes[i]);
        }
        // This fills in the normals of baseMesh itself, which the loop reads; the clone gets its
        // own bent ones at the end.
        if (!isCollisionMesh && baseMesh.Normals.Length == 0)
            baseMesh.RecalculateNormals();

        var places = new Vector3[baseMesh.Vertices.Length];
        for (var i = 0; i < places.Length; i++)
            places[i] = Vector3.Transform(baseMesh.Vertices[i], templateFromMesh);
        var generators = isCollisionMesh || uvGenerators is not { Count: > 0 } || baseMesh.Uv.Length == 0
            ? null : AssignGenerators(mesh, places, uvGenerators);

        var vertices = new Vector3[places.Length];
        var normals = isCollisionMesh ? [] : new Vector3[places.Length];
        var meshFromTrack = worldFromTrack * meshFromWorld;
        var normalFromMesh = templateFromMesh;
        var frame = new Frame(path.Path, bankTransform, meshFromTrack);
        for (var i = 0; i < places.Length; i++)
        {
            var (x, y, z) = (places[i].X, places[i].Y, places[i].Z);
            // A vertex's z becomes a distance along the path: with MinZ -5, StartZ 40 and zScale
            // 0.8, a vertex at z 5 lands at 40 + 10 * 0.8 = 48. Distances before the start of the
            // path are held at 0.
            frame.MoveTo(MathF.Max(0, path.StartZ + (z - templateInfo.MinZ) * zScale));
            // Z is now the offset within the segment, because the frame's matrix starts from the
            // segment and not from the track.
            var point = new Vector3(horizontalExtRanges.Apply(x, frame.Widening), y, frame.Offset);
            vertices[i] = Vector3.Transform(point, frame.MeshFromSegment);
            if (isCollisionMesh)
                continue;
            normals[i] = Turn(baseMesh.Normals[i]);
            if (mesh.Tangents.Length > 0)
                mesh.Tangents[i] = new Vector4(Turn(baseMesh.Tangents[i].AsVector3()), baseMesh.Tangents[i].W);
            // The generator gets the distance along the whole path as Z, since the offset would
            // start again with each segment. Vertices without a generator keep the coordinates
            // they were cloned with.
            if (generators?[i] is { } generator)
                mesh.Uv[i] = generator.CoordinateAt(point with { Z = frame.Z }, Vector3.Transform(point, frame.TrackFromSegment));
        }
        mesh.Vertices = vertices;
        if (!isCollisionMesh)
            mesh.Normals = normals;
        mesh.Changed();

        Vector3 Turn(Vector3 direction) => RacetrackUtil.NormalizeOrZero(
            Vector3.TransformNormal(Vector3.TransformNormal(direction, normalFromMesh), frame.MeshFromSegment));
    }

    /// <summary>The generator of each vertex; later ones win.</summary>
    static RacetrackUVGenerator?[]? AssignGenerators(Mesh mesh, Vector3[] places, List<RacetrackUVGenerator> uvGenerators)
    {
        // Stays null until a triangle is taken, which lets the caller skip the lookup altogether.
        RacetrackUVGenerator?[]? assigned = null;
        foreach (var generator in uvGenerators)
        {
            if (generator.GetComponent<IDrawnMesh>() is not { } drawn)
                continue;
            // The limit is turned into a cosine once per generator, so that triangles can be
            // judged by their normals: 60 degrees gives 0.5.
            var minCosine = MathF.Cos(generator.MaxAngle * MathF.PI / 180);
            for (var part = 0; part < Math.Min(drawn.SharedMaterials.Count, mesh.Submeshes.Length); part++)
            {
                if (drawn.SharedMaterials[part] is not { } material || Array.IndexOf(generator.Materials, material) < 0)
                    continue;
                var triangles = mesh.Submeshes[part];
                for (var i = 0; i + 2 < triangles.Length; i += 3)
                {
                    int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
                    // The normal comes from the places before bending, so a face is judged by its
                    // direction in the template, whatever the slope or curve of the track.
                    var normal = RacetrackUtil.NormalizeOrZero(Vector3.Cross(places[b] - places[a], places[c] - places[a]));
                    if (!generator.Takes(normal, minCosine))
                        continue;
                    assigned ??= new RacetrackUVGenerator?[places.Length];
                    // Generators are kept per vertex, not per triangle: a vertex shared by two
                    // taken triangles gets the generator that was assigned last.
                    assigned[a] = assigned[b] = assigned[c] = generator;
                }
            }
        }
        return assigned;
    }

    /// <summary>The frame at one distance. Templates have rows of vertices, so most vertices use the frame of the one before.</summary>
    sealed class Frame(RacetrackPath path, RacetrackTransformType bankTransform, Matrix4x4 meshFromTrack)
    {
        /// <summary>
        /// NaN equals nothing, not even itself, so the first MoveTo always works out a frame, even
        /// for distance 0.
        /// </summary>
        public float Z { get; private set; } = float.NaN;
        public float Offset { get; private set; }
        public RacetrackWidening Widening { get; private set; }
        public Matrix4x4 TrackFromSegment { get; private set; }
        public Matrix4x4 MeshFromSegment { get; private set; }

        public void MoveTo(float z)
        {
            if (z == Z)
                return;
            Z = z;
            var segment = path.GetSegmentAndOffset(z, out var offset);
            Offset = offset;
            Widening = segment.GetWidening(offset);
            TrackFromSegment = bankTransform == RacetrackTransformType.Shear
                ? segment.GetShearSegmentToTrack(offset) : segment.GetSegmentToTrack(offset);
            MeshFromSegment = TrackFromSegment * meshFromTrack;
        }
    }
}
