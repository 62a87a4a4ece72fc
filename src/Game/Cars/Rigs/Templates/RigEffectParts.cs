/*
 * Builds the effect objects of a rig while its template is put together. AddGroundEffects and
 * AddWingEffects both begin with AddEffects, which makes the common part under the tree's lean
 * object, and then add their own; AddWheelEffects and AddStreamers are extras, the latter for
 * effects that exist already. Places come from the tree's view (stance, nozzles, tips, first bone)
 * and tuning from its PartValues, so an assignment that must win over those values comes after
 * Fill.
 */
using Dova.Camera;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Dova.VFX;
using Dova.World;
using EasyPooling;

namespace Dova.Core.Cars;

/// <summary>
/// Gives a rig's template its fire, smoke and sounds. They lie outside what is culled: a rival behind the camera is still heard.
/// </summary>
static class RigEffectParts
{
    static readonly Color Cyan = Color.Rgb(0x2BD9FF), Pink = Color.Rgb(0xFF3D81), Yellow = Color.Rgb(0xFFC531);
    static readonly Material StreakMaterial = new(SceneryKind.Glow.Shader);
    static readonly Gradient PadFire = new(Color.Rgb(0xFFF3C8), Color.Rgb(0xFFB02E), Color.Rgb(0xFF5A1E), Color.Rgb(0xE0351A).WithAlpha(0));
    /// <summary>
    /// Pink has to be declared above: static fields get their values in textual order, and from
    /// below it would enter this gradient as a default colour. The last colour has alpha 0, so the
    /// flame fades out.
    /// </summary>
    static readonly Gradient EarlyFire = new(Color.Rgb(0xFFD8F0), Pink, Color.Rgb(0xB02CFF), Color.Rgb(0x6A2CFF).WithAlpha(0));

    public static T AddGroundEffects<T>(this RigTree tree, BikePose pose) where T : GroundVehicleRigEffects, new()
    {
        var effects = tree.AddEffects<T>();
        var stance = tree.View.Stance;
        // The length grows with the wheelbase: a stance from -0.5 to 0.5 gives 2.35, while the
        // width stays 0.9.
        var size = new Vector2(0.9f, (stance.Front - stance.Rear) * 2.35f);
        tree.Values.Fill(BlobShadow.Add(effects.Owner, pose, size));
        effects.boosterStreaks = RoadBound.Add(effects.Owner, pose, owner => AddStreaks(owner, stance.Rear)).Owner;
        // Boards have nothing to carry a lamp.
        if (tree.View.LeftGrip != null)
            RoadBound.Add(effects.Owner, pose, owner =>
            {
                var lamps = Headlamps.Add(owner, stance.Front);
                // Appends instead of assigning, as AddStreamers does, so that neither drops what
                // the other has put in.
                effects.playerOnlyEffects = [.. effects.playerOnlyEffects, Headlamps.AddDisc(lamps, stance.Front)];
                return lamps;
            });
        effects.wreckSparks = ParticleKit.Sparks(effects.Owner).Aim(Vector3.UnitY * stance.WheelRadius, -Vector3.UnitZ);
        return effects;
    }

    public static JetWingEffects AddWingEffects(this RigTree tree)
    {
        var effects = tree.AddEffects<JetWingEffects>();
        var near = AddNear(effects);
        // Jet flames and contrails hang on the near group and its culling; the nitro and pad
        // flames from AddEffects stay outside it.
        effects.jetFlames = tree.AddFlames(near, "Jet");
        foreach (var tip in tree.View.Tips)
            tree.Values.Fill(ParticleKit.LightTrail(near, Color.White.WithAlpha(0.35f)), "Contrail").Transform.Position = tip.Position;
        return effects;
    }

    /// <summary>Of the rear wheel: the front one would lay its marks in the same place.</summary>
    public static void AddWheelEffects(this RigTree tree)
    {
        // Hangs under Culled, the object that VehicleRigLOD takes as its culling root, and not
        // under the effects' own object.
        var owner = new SceneObject("Rear tyre", tree.Culled);
        // Aimed half as far up as back, the smoke rises at about 27 degrees.
        var smoke = tree.Values.Fill(ParticleKit.TyreSmoke(owner), "Smoke").Aim(new(0, 0.1f, tree.View.Stance.Rear), new(0, 0.5f, -1));
        var effects = tree.Values.Add<WheelEffects>(owner, wheel => (wheel.wheelIndex, wheel.slipSmoke) = (1, smoke));
        owner.AddComponent<WheelEffectCulling>(culling => culling.wheelEffects = effects);
    }

    /// <summary>A ribbon of light behind each nozzle of the player's vehicle.</summary>
    public static void AddStreamers(this RigTree tree, VehicleRigEffects effects)
    {
        var (group, accent) = (new SceneObject("Streamers", effects.Owner), tree.Look.Team.Accent);
        // A channel runs from 0 to 255 in the look and from 0 to 1 here: 51 becomes 0.2.
        var color = new Color(accent.Red / 255f, accent.Green / 255f, accent.Blue / 255f);
        var material = new Material("streamer").Set("_BaseMapPlacement", new Vector4(1, 1, 0, 0));
        foreach (var nozzle in tree.View.Nozzles)
            tree.Values.Add<FakeTrailLine>(new SceneObject("Streamer", group), line =>
                (line.anchor, line.colorOverLength) = (nozzle, new(color, color)))
                .GetComponent<MeshRenderer>()!.Use(material);
        effects.playerOnlyEffects = [.. effects.playerOnlyEffects, group];
    }

    /// <summary>Sparks of speed that the tyres leave on the road, gone within a few metres.</summary>
    static SceneObject AddStreaks(SceneObject parent, float rear)
    {
        const float lift = 0.03f;
        var model = new Model();
        // The width counts to each side of x, so 0.035 gives a ribbon 0.07 wide. With the rear at
        // -0.5, the first one runs from z -0.5 back to -2.5.
        foreach (var (x, length, width) in ((float, float, float)[])[(-0.3f, 2, 0.035f), (-0.08f, 2.8f, 0.03f), (0.2f, 2.3f, 0.035f)])
        {
            var (near, far, side) = (new Vector3(x, lift, rear), new Vector3(x, lift, rear - length), Vector3.UnitX * width);
            // The corners go round the edge; swapping two neighbours would cross the quad.
            model.Quad(near - side, near + side, far + side, far - side, Vector3.UnitY, Yellow.Coat(glow: 0.5f, style: GlowShapes.Halo));
        }
        var streaks = new SceneObject("Streaks", parent);
        streaks.AddComponent<MeshRenderer>(renderer => renderer.Mesh = model.ToMesh()).Use(StreakMaterial);
        return streaks;
    }

    static void Use(this MeshRenderer renderer, Material material) => (renderer.Materials, renderer.Shadows) = ([material], ShadowCasting.Off);

    static T AddEffects<T>(this RigTree tree) where T : VehicleRigEffects, new()
    {
        var effects = new SceneObject("Effects", tree.Lean, active: false).AddComponent<T>();
        // Takes the pose of the first bone, so the view must have one. CreateWing lists that same
        // bone and this object together as worn.
        effects.Transform.SetPose(tree.View.Bones[0].Position, tree.View.Bones[0].Rotation);
        // Filled first under the name of the base class and then without a key: where both set the
        // same value, the second stands.
        tree.Values.Fill(effects, nameof(VehicleRigEffects));
        tree.Values.Fill(effects);
        // Each call makes flames of its own for every nozzle: with two nozzles, four for both
        // kinds of nitro. Null leaves the flame its own colours.
        tree.FillNitro(effects.nitroEffects, effects.Owner, Cyan, null);
        tree.FillNitro(effects.earlyNitroEffects, effects.Owner, Pink, EarlyFire);
        effects.boosterFlames = tree.AddFlames(effects.Owner, "Pad flame", PadFire);
        tree.Values.Fill(ThrownRiderShadow.Add(effects.Owner));
        var blast = new SceneObject("Blast", effects.Owner);
        blast.Transform.LocalPosition = new Vector3(0, 0.4f, -0.3f);
        effects.explosionSpawner = blast.AddComponent<PoolTemplateSpawner>(spawner =>
            (spawner.template, spawner.worldSpace, spawner.ready) = (Assets.Require<PoolableParticles>(PooledEffects.Explosion), true, 3));
        effects.explosionCameraImpulse = tree.Values.Add<VirtualCameraIndependentImpulseSource>(blast, key: "Blast");
        return effects;
    }

    static void FillNitro(this RigTree tree, NitroEffects nitro, SceneObject parent, Color color, Gradient? fire)
    {
        tree.Values.Fill(nitro);
        nitro.nitroBoostParticles = tree.AddFlames(parent, "Nitro flame", fire);
        var flash = ParticleKit.PickUp(parent, color);
        // One flash serves all nozzles, so it moves to the middle: a first nozzle at (-0.2, 0.4,
        // -0.7) puts it at (0, 0.4, -0.7). Without any nozzle the index fails.
        flash.Transform.Position = tree.View.Nozzles[0].Position with { X = 0 };
        nitro.nitroBoostActivationParticles = [flash];
        nitro.nitroBoostTrails = Array.ConvertAll(tree.View.Tips, tip =>
        {
            // Emission is switched off after Fill, so the trail begins silent whatever the values
            // say.
            var trail = tree.Values.Fill(ParticleKit.LightTrail(parent, color), "Nitro trail");
            (trail.Transform.Position, trail.IsEmitting) = (tip.Position, false);
            return trail;
        });
    }

    /// <summary>
    /// Gives one flame per nozzle, in the nozzles' order. The pose is copied once, so a flame moves
    /// with its parent, whereas a streamer keeps the nozzle itself as its anchor.
    /// </summary>
    static ParticleSystem[] AddFlames(this RigTree tree, SceneObject parent, string key, Gradient? fire = null) =>
        Array.ConvertAll(tree.View.Nozzles, nozzle =>
        {
            var flame = tree.Values.Fill(ParticleKit.NitroFlame(parent), key);
            flame.ColorOverLife = fire ?? flame.ColorOverLife;
            flame.Transform.SetPose(nozzle.Position, nozzle.Rotation);
            return flame;
        });

    /// <summary>Holds what a rival in the distance does without.</summary>
    static SceneObject AddNear(VehicleRigEffects effects) =>
        new SceneObject("Near", effects.Owner).AddComponent<VehicleVFXSceneObjectCulling>().Owner;
}
