using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.VFX;

/// <summary>
/// The looks of all that flies, drips and glows around the bikes. Each makes a system on an object of its own; it doesn't play before
/// it is told to.
/// </summary>
public static class ParticleKit
{
    static readonly Material SmokeMaterial = new Material("smoke").Set("_Lift", 0.45f);
    static readonly Material FlameMaterial = new("flame");

    /// <summary>
    /// Many large flames lie over each other in it: each has to be faint, or a white ball hides the riders. Always in front of its smoke, or
    /// the two would change places while they fly.
    /// </summary>
    static readonly Material FireballMaterial = new Material("flame") { Order = 1 }.Set("_Glow", 0.45f).Set("_Lift", 0.5f);

    static readonly Material SparkMaterial = new("spark");
    static readonly Material StreakMaterial = new Material("spark").Set("_Glow", 1.2f);
    static readonly Material RingMaterial = new Material("spark").Set("_Ring", 0.12f).Set("_Glow", 2f).Set("_Lift", 0.5f);
    static readonly Material PaperMaterial = new Material("paper").Set("_Tumble", 1f);
    static readonly Material TrailMaterial = new("trail");

    static readonly Color[] PartyColors =
        [Color.Rgb(0xFFC531), Color.Rgb(0x2BD9FF), Color.Rgb(0xFF3D81), Color.Rgb(0xAAFF00), Color.Rgb(0x8B5CFF), Color.Rgb(0xFFFFFF)];

    /// <summary>White smoke of a sliding tyre: it swells behind the bike, thin enough for those who follow to see the road.</summary>
    public static ParticleSystem TyreSmoke(SceneObject parent) => Add(parent, "Tyre smoke", SmokeMaterial, system =>
    {
        (system.IsThick, system.RateOverTime, system.RateOverDistance, system.MaxParticles) = (true, 14, 2.4f, 160);
        (system.Area, system.Angle) = (new Vector3(0.06f, 0.02f, 0.05f), 50);
        (system.StartLifetime, system.StartSpeed, system.StartSize) = (new(0.45f, 0.9f), new(0.5f, 1.6f), new(0.35f, 0.6f));
        (system.Gravity, system.Drag, system.Turbulence, system.InheritedSpeed) = (-0.9f, 1.6f, 1.2f, 0.2f);
        system.StartColor = Color.Rgb(0xF2F0F6).WithAlpha(0.24f);
        system.SizeOverLife = AnimationCurve.Through(new(0, 0.5f), new(0.3f, 1.4f), new(1, 2.3f));
        system.ColorOverLife = Fading(0.08f);
    });

    /// <summary>What wheels throw up beside the road. Give it the ground's colour.</summary>
    public static ParticleSystem Dust(SceneObject parent, Color ground) => Add(parent, "Dust", SmokeMaterial, system =>
    {
        (system.RateOverTime, system.RateOverDistance, system.MaxParticles) = (6, 3, 160);
        (system.Area, system.Angle) = (new Vector3(0.12f, 0.02f, 0.1f), 38);
        (system.StartLifetime, system.StartSpeed, system.StartSize) = (new(0.5f, 1), new(1, 3), new(0.25f, 0.6f));
        (system.Gravity, system.Drag, system.Turbulence) = (0.8f, 2, 0.8f);
        system.StartColor = ground.WithAlpha(0.75f);
        system.SizeOverLife = AnimationCurve.Through(new(0, 0.4f), new(0.35f, 1.3f), new(1, 2.2f));
        system.ColorOverLife = Fading(0.05f);
    });

    /// <summary>The jet of a burning nitro, along the object's forward axis.</summary>
    public static ParticleSystem NitroFlame(SceneObject parent) => Add(parent, "Nitro flame", FlameMaterial, system =>
    {
        (system.IsLocal, system.RateOverTime, system.MaxParticles) = (true, 90, 60);
        (system.Angle, system.Drag) = (4, 2);
        (system.StartLifetime, system.StartSpeed, system.StartSize) = (new(0.16f, 0.3f), new(3.2f, 5), new(0.26f, 0.36f));
        system.Spin = new Vector2(-200, 200);
        system.SizeOverLife = AnimationCurve.Through(new(0, 0.8f), new(0.3f, 1.1f), new(1, 0.25f));
        system.ColorOverLife = new Gradient(Color.Rgb(0xA8F4FF), Color.Rgb(0x2BD9FF), Color.Rgb(0x2A5CFF), Color.Rgb(0x6A2CFF).WithAlpha(0));
    });

    /// <summary>Metal on asphalt.</summary>
    public static ParticleSystem Sparks(SceneObject parent) => Add(parent, "Sparks", SparkMaterial, system =>
    {
        (system.RateOverTime, system.MaxParticles) = (140, 160);
        (system.Angle, system.Stretch, system.InheritedSpeed) = (32, 0.03f, 0.35f);
        (system.StartLifetime, system.StartSpeed, system.StartSize) = (new(0.2f, 0.7f), new(3, 9), new(0.03f, 0.07f));
        (system.Gravity, system.Drag) = (9.8f, 0.6f);
        system.ColorOverLife = new Gradient(Color.Rgb(0xFFF3C8), Color.Rgb(0xFFB02E), Color.Rgb(0xFF5A1E).WithAlpha(0));
    });

    /// <summary>A gulp of fire and black smoke, with burning splinters.</summary>
    public static ParticleSystem Explosion(SceneObject parent)
    {
        var fire = Add(parent, "Explosion", FireballMaterial, system =>
        {
            OnceWith(system, 26, 0.9f);
            (system.IsThick, system.Angle, system.Drag) = (true, 180, 4);
            (system.StartLifetime, system.StartSpeed, system.StartSize) = (new(0.35f, 0.7f), new(2, 9), new(0.9f, 1.7f));
            (system.Gravity, system.Spin) = (-3, new(-90, 90));
            system.SizeOverLife = AnimationCurve.Through(new(0, 0.4f), new(0.2f, 1.3f), new(1, 1.8f));
            system.ColorOverLife = new Gradient(Color.Rgb(0xFFE9A0), Color.Rgb(0xFF9A2E), Color.Rgb(0xE0351A), Color.Rgb(0x401010).WithAlpha(0));
        });
        Add(fire.Owner, "Smoke", SmokeMaterial, system =>
        {
            OnceWith(system, 22, 2.4f);
            (system.IsThick, system.Angle, system.Drag, system.Turbulence) = (true, 180, 3, 1.5f);
            (system.StartLifetime, system.StartSpeed, system.StartSize) = (new(1.1f, 2.2f), new(2, 7), new(1, 1.8f));
            system.Gravity = -2.2f;
            system.StartColor = Color.Rgb(0x5A5568).WithAlpha(0.8f);
            system.SizeOverLife = AnimationCurve.Through(new(0, 0.3f), new(0.25f, 1.2f), new(1, 2.2f));
            system.ColorOverLife = Fading(0.12f);
        });
        Add(fire.Owner, "Splinters", SparkMaterial, system =>
        {
            OnceWith(system, 60, 1.2f);
            (system.Angle, system.Stretch, system.Drag) = (180, 0.035f, 0.8f);
            (system.StartLifetime, system.StartSpeed, system.StartSize) = (new(0.5f, 1.2f), new(6, 18), new(0.07f, 0.13f));
            system.Gravity = 9.8f;
            system.ColorOverLife = new Gradient(Color.Rgb(0xFFF0B0), Color.Rgb(0xFF8A1E), Color.Rgb(0xFF3A1E).WithAlpha(0));
        });
        return fire;
    }

    /// <summary>Paper for the winner, shot forward and sailing down.</summary>
    public static ParticleSystem Confetti(SceneObject parent) => Add(parent, "Confetti", PaperMaterial, system =>
    {
        OnceWith(system, 160, 6);
        (system.Angle, system.Drag, system.Turbulence, system.Spin) = (24, 1.9f, 5, new(-520, 520));
        (system.StartLifetime, system.StartSpeed, system.StartSize) = (new(3, 6), new(8, 19), new(0.09f, 0.17f));
        system.Gravity = 3.4f;
        system.Palette = PartyColors;
    });

    /// <summary>The same paper without an end, from above something that moves.</summary>
    public static ParticleSystem ConfettiRain(SceneObject parent)
    {
        var rain = Confetti(parent);
        (rain.IsLooping, rain.Bursts, rain.RateOverTime, rain.MaxParticles) = (true, [], 260, 500);
        (rain.Area, rain.Angle, rain.InheritedSpeed) = (new Vector3(4, 1.2f, 2), 180, 0.9f);
        (rain.StartLifetime, rain.StartSpeed, rain.StartSize) = (new(1.4f, 1.9f), new(0, 2), new(0.07f, 0.12f));
        return rain;
    }

    /// <summary>Light that jumps out of something collected or ridden over, small and soon gone: behind it lies the road.</summary>
    public static ParticleSystem PickUp(SceneObject parent, Color color)
    {
        var ring = Add(parent, "Pick-up", RingMaterial, system =>
        {
            OnceWith(system, 1, 0.3f);
            (system.StartLifetime, system.StartSpeed, system.StartSize, system.IsLocal) = (new(0.25f), default, new(1), true);
            system.StartColor = color;
            system.SizeOverLife = AnimationCurve.Through(new(0, 0.3f), new(0.5f, 1), new(1, 1.3f));
            system.ColorOverLife = new Gradient(Color.White, Color.White.WithAlpha(0));
        });
        Add(ring.Owner, "Stars", SparkMaterial, system =>
        {
            OnceWith(system, 14, 0.5f);
            (system.Angle, system.Drag, system.InheritedSpeed) = (180, 3, 0.8f);
            (system.StartLifetime, system.StartSpeed, system.StartSize) = (new(0.25f, 0.5f), new(2, 6), new(0.08f, 0.18f));
            system.StartColor = color;
            system.SizeOverLife = AnimationCurve.Linear(0, 1, 1, 0.1f);
        });
        return ring;
    }

    /// <summary>Golden sparks from all over a turntable, shot forward.</summary>
    public static ParticleSystem Fountain(SceneObject parent, float radius) => Add(parent, "Fountain", SparkMaterial, system =>
    {
        OnceWith(system, 120, 1);
        (system.Area, system.Angle, system.Stretch, system.Drag) = (new Vector3(radius, radius, 0) * 0.75f, 12, 0.05f, 2.2f);
        (system.StartLifetime, system.StartSpeed, system.StartSize) = (new(0.4f, 0.95f), new(1.5f, 5.5f), new(0.02f, 0.05f));
        system.ColorOverLife = new Gradient(Color.Rgb(0xFFF3C8), Color.Rgb(0xFFC531), Color.Rgb(0xFF7A1A).WithAlpha(0));
    });

    /// <summary>Air that rushes past, against the object's forward axis.</summary>
    public static ParticleSystem Wind(SceneObject parent) => Add(parent, "Wind", StreakMaterial, system =>
    {
        (system.RateOverTime, system.MaxParticles, system.IsLocal) = (30, 80, true);
        (system.Area, system.Angle, system.Stretch) = (new Vector3(5, 3, 2), 0, 0.05f);
        (system.StartLifetime, system.StartSpeed, system.StartSize) = (new(0.4f, 0.8f), new(-40, -30), new(0.02f, 0.04f));
        system.StartColor = Color.White.WithAlpha(0.5f);
        system.ColorOverLife = Fading(0.3f);
    });

    /// <summary>The band of light behind a lamp or an exhaust.</summary>
    public static TrailRenderer LightTrail(SceneObject parent, Color color, float width = 0.18f) =>
        new SceneObject("Light trail", parent).AddComponent<TrailRenderer>(trail =>
        {
            trail.Materials = [TrailMaterial];
            (trail.Width, trail.TrailTime) = (width, 0.35f);
            trail.ColorAlong = new Gradient(color, color.WithAlpha(0));
        });

    /// <summary>Places it on its parent.</summary>
    public static ParticleSystem Aim(this ParticleSystem system, Vector3 place, Vector3 direction)
    {
        system.Transform.SetLocalPose(place, Rotations.Look(direction));
        return system;
    }

    static ParticleSystem Add(SceneObject parent, string name, Material material, Action<ParticleSystem> configure) =>
        new SceneObject(name, parent).AddComponent<ParticleSystem>(system =>
        {
            system.Materials = [material];
            system.Spin = new Vector2(-40, 40);
            configure(system);
        });

    static void OnceWith(ParticleSystem system, int burst, float duration)
    {
        (system.RateOverTime, system.Bursts, system.MaxParticles) = (0, [new Burst(0, burst)], burst);
        (system.IsLooping, system.Duration) = (false, duration);
    }

    /// <summary>Comes in over a part of its life and then thins out.</summary>
    static Gradient Fading(float inPart) => new()
    {
        AlphaKeys = [new(0, 0), new(1, inPart), new(0.55f, 0.45f), new(0, 1)],
    };
}
