namespace Weftline;

/// <summary>Builds a racetrack's road: copies of templates, bent along the path, under the curves they start on.</summary>
public static partial class Weavemill
{
    /// <summary>How many rhythms of spaced items can run side by side.</summary>
    public const int MaxSpacingGroups = 16;

    /// <summary>Just inside the end of a stretch, so that an end on a curve's border belongs to the curve before it.</summary>
    const float InsideEnd = 0.00001f;

    /// <summary>Builds everything anew.</summary>
    public static void Build(Racetrack track, bool generateSecondaryUVs = false)
    {
        using var host = new RuntimeHost();
        var curves = track.Curves;
        var job = new BuildJob(track, generateSecondaryUVs);
        var layout = LayOut(track);
        DeleteTemplateCopies(curves);
        foreach (var p in layout)
            CreateMeshTemplateCopy(p, job, p.CalcHash(CreateHasher(job.HashMethod)), p.CalcSpacingGroupsHash(CreateHasher(job.HashMethod)));
        job.Manager?.GarbageCollect();
        track.IsUpdateRequired = false;
    }

    /// <summary>Builds what changed and keeps the rest.</summary>
    public static void Update(Racetrack track)
    {
        using var host = new RuntimeHost();
        var curves = track.Curves;
        var job = new BuildJob(track, generateSecondaryUVs: false);
        var layout = LayOut(track);
        var existing = new List<RacetrackTemplateCopy>();
        foreach (var curve in curves)
            curve.Owner.GetComponentsInChildren(existing);

        int created = 0, unchanged = 0, spacedOnly = 0;
        foreach (var p in layout)
        {
            var hash = p.CalcHash(CreateHasher(job.HashMethod));
            var spacingGroupsHash = p.CalcSpacingGroupsHash(CreateHasher(job.HashMethod));
            var match = existing.Find(copy => IsMadeFrom(copy, p, hash) && copy.SpacingGroupsHash == spacingGroupsHash)
                ?? existing.Find(copy => IsMadeFrom(copy, p, hash));
            if (match == null)
            {
                CreateMeshTemplateCopy(p, job, hash, spacingGroupsHash);
                created++;
                continue;
            }
            existing.Remove(match);
            Reuse(match.Owner, p);
            if (match.SpacingGroupsHash == spacingGroupsHash)
            {
                unchanged++;
                continue;
            }
            foreach (var item in match.Owner.GetComponentsInChildren<RacetrackSpacedCopy>())
                RacetrackHostServices.Instance.DestroyObject(item.Owner);
            CreateMeshTemplateCopySpacedItems(match.Owner, p, job.WorldFromTrack);
            match.SpacingGroupsHash = spacingGroupsHash;
            spacedOnly++;
        }
        foreach (var copy in existing)
            RacetrackHostServices.Instance.DestroyObject(copy.Owner);
        track.LastUpdateMsg = $"{created} template copies created, {unchanged} unmodified, {spacedOnly} spaced items only";
        job.Manager?.GarbageCollect();
        track.IsUpdateRequired = false;
    }

    /// <summary>Puts the curves' objects at their places along the path and numbers them.</summary>
    public static void PositionCurves(List<RacetrackCurve> curves, RacetrackPath path)
    {
        var z = 0f;
        for (var i = 0; i < curves.Count; i++)
        {
            RacetrackHostServices.Instance.ObjectChanging(curves[i].Transform);
            path.GetSegmentTransform(path.GetSegmentAtZ(z), curves[i].Transform);
            RacetrackHostServices.Instance.ObjectChanging(curves[i]);
            curves[i].Index = i;
            z += curves[i].Length;
        }
    }

    /// <summary>Destroys what was built under the curves.</summary>
    public static void DeleteTemplateCopies(List<RacetrackCurve> curves)
    {
        foreach (var curve in curves)
            foreach (var copy in curve.Owner.GetComponentsInChildren<RacetrackTemplateCopy>())
                RacetrackHostServices.Instance.DestroyObject(copy.Owner);
    }

    /// <summary>Works out where each curve starts and which way is up at its middle.</summary>
    public static void CalculateRuntimeInfo(Racetrack track)
    {
        var path = track.Path;
        var curves = track.Curves;
        var infos = new Racetrack.CurveRuntimeInfo[curves.Count];
        var z = 0f;
        for (var i = 0; i < infos.Length; i++)
        {
            var middle = (path.GetSegmentIndex(z) + path.GetSegmentIndex(z + curves[i].Length)) / 2;
            infos[i].zOffset = z;
            infos[i].Normal = Vector3.TransformNormal(Vector3.UnitY, path.GetSegment(middle).GetSegmentToTrack(0));
            z += curves[i].Length;
        }
        track.CurveInfos = infos;
    }

    internal static IHasher CreateHasher(HashMethod method) => method == HashMethod.Simple ? new SimpleHasher() : new MD5Hasher();

    static List<RacetrackTemplateCopyParams> LayOut(Racetrack track)
    {
        if (track.Curves.Count == 0)
            return [];
        PositionCurves(track.Curves, track.Path);
        return [.. new TemplateCopyLayout(track.Curves, track.Path, RacetrackMeshInfoCache.Instance,
            track.GetEditorSettings().RemoveInternalFaces).Walk()];
    }

    static bool IsMadeFrom(RacetrackTemplateCopy copy, RacetrackTemplateCopyParams p, int hash) =>
        copy.Template == p.Template && copy.ParamHash == hash;

    /// <summary>Moves a copy that is still right to where its stretch now lies.</summary>
    static void Reuse(SceneObject copy, RacetrackTemplateCopyParams p)
    {
        RacetrackHostServices.Instance.ObjectChanging(copy);
        copy.SetParent(p.Curve.Owner);
        var path = p.PathSection.Path;
        path.GetSegmentTransform(path.GetSegmentAtZ(p.PathSection.StartZ), copy.Transform);
        foreach (var surface in copy.GetComponentsInChildren<RacetrackSurface>())
            SetCurveRange(surface, p.PathSection);
    }

    static void SetCurveRange(RacetrackSurface surface, RacetrackPathSection section)
    {
        surface.StartCurveIndex = section.Path.GetSegmentAtZ(section.StartZ).Curve.Index;
        // A few hundred metres down the track so small a step is lost in rounding.
        var inside = MathF.Min(section.EndZ - InsideEnd, MathF.BitDecrement(section.EndZ));
        surface.EndCurveIndex = section.Path.GetSegmentAtZ(inside).Curve.Index;
    }

    /// <summary>What all copies of one build share.</summary>
    sealed class BuildJob(Racetrack track, bool generateSecondaryUVs)
    {
        public Matrix4x4 WorldFromTrack { get; } = track.Transform.LocalToWorld;
        public RacetrackMeshManager? Manager { get; } = Scenes.FindComponent<RacetrackMeshManager>();
        public HashMethod HashMethod { get; } = RacetrackMeshManager.GetHashMethod();
        public bool GenerateSecondaryUVs => generateSecondaryUVs;
    }

    /// <summary>Builds with the running game's host and puts the host before it back.</summary>
    readonly struct RuntimeHost : IDisposable
    {
        readonly IRacetrackHostServices before;

        public RuntimeHost()
        {
            before = RacetrackHostServices.Instance;
            RacetrackHostServices.Instance = RuntimeRacetrackHostServices.Instance;
        }

        public void Dispose() => RacetrackHostServices.Instance = before;
    }
}
