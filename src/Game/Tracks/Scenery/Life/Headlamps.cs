using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Dova.Helpers;

namespace Dova.World;

/// <summary>The light that a vehicle throws ahead, in levels whose street lamps burn. Its object stands on the road.</summary>
public sealed class Headlamps : Component
{
    /// <summary>Keeps the pool clear of the road where that dips.</summary>
    const float Lift = 0.1f;

    static readonly Color Light = Color.Rgb(0xFFEFD0);
    static readonly Material Plain = new(SceneryKind.Glow.Shader), Shaped = new("headlamp");

    /// <param name="pool">Where the light on the road begins, how long and how wide it is.</param>
    /// <param name="lamps">Where it glares from.</param>
    public static SceneObject Add(SceneObject parent, (float From, float Length, float Width) pool, params Vector3[] lamps)
    {
        var (near, far, x) = (new Vector3(0, Lift, pool.From), new Vector3(0, Lift, pool.From + pool.Length), Vector3.UnitX * pool.Width / 2);
        var model = new Model().Quad(near - x, near + x, far + x, far - x, Vector3.UnitY, Light.Coat(glow: 0.27f, style: GlowShapes.Halo));
        var (across, up) = (Vector3.UnitX * 1.3f, Vector3.UnitY * 0.7f);
        foreach (var lamp in lamps)
            model.Quad(lamp - across - up, lamp + across - up, lamp + across + up, lamp - across + up, Vector3.UnitZ,
                Light.Coat(glow: 0.4f, style: GlowShapes.Halo, seed: 1));

        var owner = new SceneObject("Headlamps", parent);
        var shown = owner.AddComponent<MeshRenderer>(r => (r.Mesh, r.Materials, r.Shadows) = (model.ToMesh(), [Plain], ShadowCasting.Off));
        owner.AddComponent<HeadlightFlareTierController>(tiers =>
            (tiers.targetRenderer, tiers.lowMaterial, tiers.midHighMaterial, tiers.useMidHighOnLevels) = (shown, Plain, Shaped, [1, 2]));
        return owner.AddComponent<Headlamps>().Owner;
    }

    protected override void OnStart() => GetComponent<MeshRenderer>()!.Enabled = Nightfall.HasCome;
}

/// <summary>It is night while one of these is in the scene.</summary>
sealed class Nightfall : Component
{
    /// <summary>Street lamps that throw this much light mean that the day is over.</summary>
    public const float LampLight = 0.5f;

    static int count;

    public static bool HasCome => count > 0;

    protected override void OnEnable() => count++;

    protected override void OnDisable() => count--;
}
