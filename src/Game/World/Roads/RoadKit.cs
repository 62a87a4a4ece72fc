/*
 * Builds one template piece of road for each pair of road kind and bend, on first request, and
 * keeps it for later ones. Find is the way in; Create sweeps the road's profiles along a straight
 * row of frames, sorts the results into one model per kind of scenery, and hangs them under a
 * continuous body. Posts and lamps go beside the body as spaced items, so their distances do not
 * depend on the length of a piece. The theme is fixed for the whole kit and is not part of the
 * key, so another theme needs another kit.
 */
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

    const float PostSpacing = 4, LampSpacing = 32;

    /// <summary>Lamps stand on the pavement, or on the wall of a bridge.</summary>
    const float LampBesideRoad = 3.1f;

    public static readonly Vector3 TunnelLight = new(2.2f, 1.5f, 2.3f), LoopLight = new(1.7f, 1.35f, 1);

    readonly Dictionary<(RoadKind Road, bool IsBent), RacetrackMeshTemplate> built = [];

    public RacetrackMeshTemplate Find(RoadKind road, bool isBent)
    {
        // The key holds isBent because the same road is cut into finer rows where it has to bend.
        if (!built.TryGetValue((road, isBent), out var template))
            built[(road, isBent)] = template = Templates.Build(() => Create(road, isBent)).GetComponent<RacetrackMeshTemplate>()!;
        return template;
    }

    SceneObject Create(RoadKind road, bool isBent)
    {
        var root = new SceneObject($"{road}");
        // The range is set by hand, so that a piece counts as exactly Length long, whatever its
        // meshes measure.
        root.AddComponent<RacetrackMeshTemplate>(t => (t.AutoMinMaxZ, t.MinZ, t.MaxZ) = (false, 0, Length));
        SolidRoad.AddWidenRanges(root);

        var body = new SceneObject("Body", root);
        body.AddComponent<RacetrackContinuous>();
        var row = isBent ? BendRow : StraightRow;
        // One frame more than there are rows, to close the far end. Length has to be a multiple of
        // both row sizes: the division is cut to a whole number, and a remainder would end the
        // mesh short of MaxZ and leave a gap before the next piece. A length of 24 would give 17
        // frames bent and 7 straight.
        Frame[] frames = [.. Enumerable.Range(0, (int)(Length / row) + 1)
            .Select(i => new Frame(new Vector3(0, 0, i * row), Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, i * row))];
        // Kept apart because each kind has its own shader, cell size and reach. Marked and kerb
        // share the road shader, but the kerb is dropped beyond its reach while the road is always
        // drawn.
        var (surface, trim, marked, kerb) = (new Model(), new Model(), new Model(), new Model());
        AddRoad(frames, marked, kerb, surface, trim);
        switch (road)
        {
            case RoadKind.Street or RoadKind.Loop:
                surface.Sweep(frames, RoadProfiles.Underside, Palette.DarkConcrete);
                break;
            case RoadKind.Bridge:
                surface.Sweep(frames, RoadProfiles.Girder, Palette.PaleConcrete.Coat(0.2f));
                break;
            case RoadKind.Tunnel:
                AddTunnel(surface, frames);
                break;
        }
        AddPart(body, SceneryKind.Road, marked);
        AddPart(body, SceneryKind.Kerb, kerb);
        AddPart(body, SceneryKind.Surface, surface);
        AddPart(body, SceneryKind.Trim, trim);

        AddPosts(root);
        // Tunnels have light strips of their own from AddTunnel.
        if (road != RoadKind.Tunnel)
            AddLamps(root, road == RoadKind.Bridge);
        return root;
    }

    void AddRoad(Frame[] frames, Model marked, Model kerb, Model surface, Model trim)
    {
        var asphalt = theme.Asphalt.Coat(0.08f, style: RoadStyle.Asphalt);
        // The asphalt is swept once, as its profile spans the whole road; the profiles given to
        // BothSides describe one side only.
        marked.Sweep(frames, RoadProfiles.Asphalt, asphalt);
        BothSides(marked, frames, RoadProfiles.EdgeLine, Palette.OffWhite.Coat(0.1f, style: RoadStyle.Line));
        BothSides(marked, frames, RoadProfiles.Verge, asphalt);
        BothSides(kerb, frames, RoadProfiles.Kerb, Palette.OffWhite.Coat(0.1f, style: RoadStyle.Kerb));
        BothSides(kerb, frames, RoadProfiles.Rail, Palette.OffWhite.Coat(0.5f, style: RoadStyle.Rail));
        BothSides(trim, frames, RoadProfiles.Gutter, Palette.Steel);
        BothSides(trim, frames, RoadProfiles.Wall, Palette.OffWhite.Coat(0.3f).Darker(0.12f));
        BothSides(surface, frames, RoadProfiles.LightStrip, theme.Strip.Coat().Lighter(0.18f).Color.Lamp(0.62f));
    }

    void AddTunnel(Model surface, Frame[] frames)
    {
        BothSides(surface, frames, RoadProfiles.TunnelInside, Palette.Concrete.Coat(0.4f));
        BothSides(surface, frames, RoadProfiles.TunnelOutside, Palette.Steel.Coat(0.3f));
        BothSides(surface, frames, RoadProfiles.TunnelLamp, Color.Lerp(theme.Strip, Color.White, 0.5f).Lamp(0.6f));
        // A ring of light in the middle of each piece beats the time of the ride.
        Frame[] ring = [.. new[] { Length / 2 - 0.25f, Length / 2 + 0.25f }
            .Select(z => new Frame(new Vector3(0, -0.08f, z), Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, z))];
        // The ring reuses the profile of the lining over half a metre. Its frames are lowered by
        // 0.08, so that it does not lie exactly in the lining's place.
        BothSides(surface, ring, RoadProfiles.TunnelInside, Palette.Magenta.Lamp(0.7f));
    }

    static void AddPosts(SceneObject root)
    {
        var group = AddGroup(root, "Posts", 0, PostSpacing);
        var post = new Model().Box(Vector3.Zero, new Vector3(0.14f, 0.6f, 0.2f), 0, Palette.Steel);
        foreach (var side in (float[])[-1, 1])
            AddPart(AddSpaced(group, new Vector3(side * (RoadProfiles.HalfWidth + TrackLine.Border - 0.3f), 0.7f, 0), 0),
                SceneryKind.Detail, post);
    }

    void AddLamps(SceneObject root, bool isBridge)
    {
        // Posts use index 0 and lamps index 1, so that each group keeps its own spacing.
        var group = AddGroup(root, "Lamps", 1, LampSpacing);
        var lamp = new Scenery();
        StreetFurniture.Lamp(lamp, theme.LampGlow);
        // On a bridge the lamp stands 0.1 inside the border and 0.4 up, on the wall. Elsewhere it
        // moves 3.1 beyond the border and down to -0.4.
        var x = RoadProfiles.HalfWidth + (isBridge ? TrackLine.Border - 0.1f : TrackLine.Border + LampBesideRoad);
        var y = isBridge ? 0.4f : -0.4f;
        foreach (var side in (float[])[-1, 1])
        {
            // The lamp's arm reaches towards +x, which is already the road on the left; the right
            // one needs a half turn.
            var item = AddSpaced(group, new Vector3(side * x, y, 0), side < 0 ? 0 : 180);
            // Only Detail and Thin are taken over from the lamp's scenery, so anything
            // StreetFurniture.Lamp adds to another model would be lost here. The light is set on
            // the Detail part alone, which gives one light per lamp.
            AddPart(item, SceneryKind.Detail, lamp.Detail).Lamp = StreetFurniture.LampHead;
            AddPart(item, SceneryKind.Thin, lamp.Thin);
        }
    }

    static SceneObject AddGroup(SceneObject root, string name, int index, float spacing)
    {
        var group = new SceneObject(name, root);
        // Half the spacing on each side adds up between neighbours: 16 + 16 = 32 metres from lamp
        // to lamp.
        group.AddComponent<RacetrackSpacingGroup>(g => (g.Index, g.SpacingBefore, g.SpacingAfter) = (index, spacing / 2, spacing / 2));
        return group;
    }

    /// <summary>Upright, and left out where the road climbs into a loop.</summary>
    static SceneObject AddSpaced(SceneObject group, Vector3 place, float turn)
    {
        var item = new SceneObject("Item", group);
        item.Transform.SetLocalPose(place, Rotations.Euler(0, turn, 0));
        item.AddComponent<RacetrackSpaced>(spaced => (spaced.IsVertical, spaced.ApplyWidening, spaced.MaxXAngle) = (true, true, 25));
        return item;
    }

    static SceneryPart AddPart(SceneObject parent, SceneryKind kind, Model model)
    {
        // Each part gets an object of its own, since a part carries one shape and one kind.
        var owner = new SceneObject(kind.Name, parent);
        var part = owner.AddComponent<SceneryPart>(p => (p.Shape, p.Kind) = (model.ToMesh(), kind));
        // Markings are painted in real metres, however wide the road is.
        if (kind.IsMarked)
            owner.AddComponent<RacetrackUVGenerator>(uv => (uv.Materials, uv.MaxAngle) = ([kind], 180));
        return part;
    }

    static void BothSides(Model model, Frame[] frames, ProfilePoint[] profile, Paint paint)
    {
        model.Sweep(frames, profile, paint);
        model.Sweep(frames, Profile.Mirrored(profile), paint);
    }
}
