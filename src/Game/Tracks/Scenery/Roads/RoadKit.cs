using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;
using Weftline;

namespace Dova.World;

/// <summary>The roads of a theme as templates: what riders see, to be bent along the track and merged.</summary>
sealed class RoadKit(Theme theme)
{
    const float Length = SolidRoad.TemplateLength;

    /// <summary>Finer than the eye can tell in the tightest loop, and coarse enough for a whole city.</summary>
    const float BendRow = 1.5f, StraightRow = 4;

    const float PostSpacing = 4;

    static readonly Color  Plates = Color.Rgb(0x7C86A6);

    readonly Dictionary<(RoadKind Road, RoadSurface Paving, bool IsBent), RacetrackMeshTemplate> built = [];

    public RacetrackMeshTemplate Find(RoadKind road, RoadSurface paving, bool isBent)
    {
        if (!built.TryGetValue((road, paving, isBent), out var template))
            built[(road, paving, isBent)] = template = Templates.Build(() => Create(road, paving, isBent)).GetComponent<RacetrackMeshTemplate>()!;
        return template;
    }

    SceneObject Create(RoadKind road, RoadSurface paving, bool isBent)
    {
        var root = new SceneObject($"{road}");
        root.AddComponent<RacetrackMeshTemplate>(t => (t.AutoMinMaxZ, t.MinZ, t.MaxZ) = (false, 0, Length));
        SolidRoad.AddWidenRanges(root);

        var body = new SceneObject("Body", root);
        body.AddComponent<RacetrackContinuous>();
        var row = isBent ? BendRow : StraightRow;
        Frame[] frames = [.. Enumerable.Range(0, (int)(Length / row) + 1)
            .Select(i => new Frame(new Vector3(0, 0, i * row), Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, i * row))];
        var (surface, trim, marked, kerb) = (new Model(), new Model(), new Model(), new Model());
        AddRoad(road, paving, frames, marked, kerb, trim);
        switch (road)
        {
            case RoadKind.Loop:
                surface.Sweep(frames, RoadProfiles.Underside, theme.Stunt.Coat(0.4f, glow: 0.16f));
                break;
            case RoadKind.Street:
                surface.Sweep(frames, RoadProfiles.Underside, WorldColors.DarkConcrete);
                break;
            case RoadKind.Bridge:
                surface.Sweep(frames, RoadProfiles.Girder, WorldColors.PaleConcrete.Coat(0.2f));
                break;
            case RoadKind.Tunnel:
                AddTunnel(surface, marked, frames);
                break;
        }
        AddPart(body, SceneryKind.Road, marked);
        AddPart(body, SceneryKind.Kerb, kerb);
        AddPart(body, SceneryKind.Surface, surface);
        AddPart(body, SceneryKind.Trim, trim);

        AddPosts(root);
        return root;
    }

    void AddRoad(RoadKind road, RoadSurface paving, Frame[] frames, Model marked, Model kerb, Model trim)
    {
        var asphalt = (road, paving) switch
        {
            (RoadKind.Loop, _) => theme.Stunt.Coat(0.08f, style: RoadStyle.Loop),
            (_, RoadSurface.Sand) => (theme.Sand * 0.88f).Coat(0.02f, style: RoadStyle.SandRoad),
            (_, RoadSurface.Steel) => Plates.Coat(0.5f, style: RoadStyle.SteelRoad),
            _ => theme.Asphalt.Coat(0.08f, style: road == RoadKind.Tunnel ? RoadStyle.TunnelRoad : (int)theme.Roadway),
        };
        marked.Sweep(frames, RoadProfiles.Asphalt, asphalt);
        BothSides(marked, frames, RoadProfiles.EdgeLine, WorldColors.OffWhite.Coat(0.1f, style: RoadStyle.Line));
        BothSides(marked, frames, RoadProfiles.Verge, asphalt);
        BothSides(kerb, frames, RoadProfiles.Kerb,
            WorldColors.OffWhite.Coat(0.1f, style: road == RoadKind.Loop ? RoadStyle.LoopKerb : RoadStyle.Kerb));
        BothSides(kerb, frames, RoadProfiles.Rail, WorldColors.OffWhite.Coat(0.5f, style: RoadStyle.Rail));
        BothSides(trim, frames, RoadProfiles.Gutter, theme.Wall.Coat().Darker(0.45f));
        BothSides(trim, frames, RoadProfiles.Wall, theme.Wall.Coat(0.3f));
        var light = theme.Strip.Coat(glow: 0.62f * theme.StripGlow).Lighter(0.18f * theme.StripGlow);
        trim.LastingSweep(frames, RoadProfiles.LightStrip, light).LastingSweep(frames, Profile.Mirrored(RoadProfiles.LightStrip), light);
    }

    static void AddTunnel(Model surface, Model marked, Frame[] frames)
    {
        BothSides(marked, frames, RoadProfiles.TunnelInside, WorldColors.Navy.Coat(0.2f, style: RoadStyle.TunnelWall));
        BothSides(surface, frames, RoadProfiles.TunnelOutside, WorldColors.Steel.Coat(0.3f));
    }

    static void AddPosts(SceneObject root)
    {
        var group = AddGroup(root, "Posts", 0, PostSpacing);
        var post = new Model().Box(Vector3.Zero, new Vector3(0.14f, 0.6f, 0.2f), 0, WorldColors.Steel);
        foreach (var side in (float[])[-1, 1])
            AddPart(AddSpaced(group, new Vector3(side * (RoadProfiles.HalfWidth + TrackLine.Border - 0.3f), 0.7f, 0)),
                SceneryKind.Detail, post);
    }

    static SceneObject AddGroup(SceneObject root, string name, int index, float spacing)
    {
        var group = new SceneObject(name, root);
        group.AddComponent<RacetrackSpacingGroup>(g => (g.Index, g.SpacingBefore, g.SpacingAfter) = (index, spacing / 2, spacing / 2));
        return group;
    }

    /// <summary>Upright, and left out where the road climbs into a loop.</summary>
    static SceneObject AddSpaced(SceneObject group, Vector3 place)
    {
        var item = new SceneObject("Item", group);
        item.Transform.LocalPosition = place;
        item.AddComponent<RacetrackSpaced>(spaced => (spaced.IsVertical, spaced.ApplyWidening, spaced.MaxXAngle) = (true, true, 25));
        return item;
    }

    static void AddPart(SceneObject parent, SceneryKind kind, Model model)
    {
        var owner = new SceneObject(kind.Name, parent);
        owner.AddComponent<SceneryPart>(p => (p.Shape, p.Kind) = (model.ToMesh(), kind));
        // Markings are painted in real metres, however wide the road is.
        if (kind.IsMarked)
            owner.AddComponent<RacetrackUVGenerator>(uv => (uv.Materials, uv.MaxAngle) = ([kind], 180));
    }

    static void BothSides(Model model, Frame[] frames, ProfilePoint[] profile, Paint paint)
    {
        model.Sweep(frames, profile, paint);
        model.Sweep(frames, Profile.Mirrored(profile), paint);
    }
}
