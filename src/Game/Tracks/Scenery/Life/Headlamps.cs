using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Dova.Helpers;

namespace Dova.World;

/// <summary>
/// The light that a vehicle throws ahead, in levels whose street lamps burn. Its object stands on the road below the lamps and looks
/// ahead. The road's own shader shows the light; the lowest quality can't, and lays a pale disc on the road.
/// </summary>
public sealed class Headlamps : Component
{
    static readonly Color Light = Color.Rgb(0xFFEFD0);
    static readonly Material Plain = new(SceneryKind.Glow.Shader), Shaped = new("headlamp");

    internal static readonly List<Headlamps> All = [];

    /// <summary>How far before the object's place the lamps are.</summary>
    float front;

    internal float FromCamera { get; set; }

    /// <summary>Where the light begins, and where it goes: an angle in radians.</summary>
    internal Vector4 Beam
    {
        get
        {
            var ahead = Transform.Forward;
            return new Vector4(Transform.Position + ahead * front, MathF.Atan2(ahead.X, ahead.Z));
        }
    }

    /// <param name="glares">Where they dazzle those who look into them.</param>
    public static SceneObject Add(SceneObject parent, float front, params Vector3[] glares)
    {
        var owner = new SceneObject("Headlamps", parent);
        if (glares.Length > 0)
        {
            var model = new Model();
            var (across, up) = (Vector3.UnitX * 1.3f, Vector3.UnitY * 0.7f);
            foreach (var lamp in glares)
                model.Quad(lamp - across - up, lamp + across - up, lamp + across + up, lamp - across + up, Vector3.UnitZ,
                    Light.Coat(glow: 0.4f, style: GlowShapes.Halo));
            var shown = Show(owner, model);
            owner.AddComponent<HeadlightFlareTierController>(tiers =>
                (tiers.targetRenderer, tiers.lowMaterial, tiers.midHighMaterial, tiers.useMidHighOnLevels) = (shown, Plain, Shaped, [1, 2]));
        }
        return owner.AddComponent<Headlamps>(lamps => lamps.front = front).Owner;
    }

    /// <summary>For the one vehicle whose light on the road shows at the lowest quality too.</summary>
    public static SceneObject AddDisc(SceneObject lamps, float front)
    {
        // The far end hangs higher, or a road that begins to rise would cut it off.
        const float lift = 0.25f, farLift = 1.1f, length = 17, halfWidth = 6.5f;
        var (near, far, x) = (new Vector3(0, lift, front), new Vector3(0, farLift, front + length), Vector3.UnitX * halfWidth);
        var group = new SceneObject("At the lowest quality", lamps);
        var disc = new SceneObject("Disc", group);
        Show(disc, new Model().Quad(near - x, near + x, far + x, far - x, Vector3.UnitY, Light.Coat(glow: 0.24f, style: GlowShapes.Halo)));
        disc.AddComponent<SceneObjectQualitySwitcher>(switcher => switcher.activeQualityLevels = [0]);
        return group;
    }

    protected override void OnEnable() => All.Add(this);

    protected override void OnStart()
    {
        foreach (var renderer in Owner.GetComponentsInChildren<MeshRenderer>(includeInactive: true))
            renderer.Enabled = Nightfall.HasCome;
    }

    protected override void OnDisable() => All.Remove(this);

    static MeshRenderer Show(SceneObject owner, Model model) => owner.AddComponent<MeshRenderer>(shown =>
        (shown.Mesh, shown.Materials, shown.Shadows) = (model.ToMesh(), [Plain], ShadowCasting.Off));
}
