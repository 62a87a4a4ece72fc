using Dova.Engine;
using Dova.Engine.Rendering;
using EasyPooling;

namespace Dova.VFX;

/// <summary>The templates of effects that stay behind in the world, and go back to the pool when they are over.</summary>
public static class PooledEffects
{
    public const string Explosion = "Effects/Explosion";

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        Register(Explosion, ParticleKit.Explosion, isOneShot: true);
        Register("Effects/Sand", parent =>
        {
            var dust = ParticleKit.Dust(parent, Color.Rgb(0xFFEFC8)).Aim(Vector3.UnitY * 0.1f, new(0, 1, -0.3f));
            // Left standing, it would be behind the camera before it had risen.
            (dust.InheritedSpeed, dust.Drag, dust.Angle, dust.StartLifetime, dust.RateOverTime) = (0.95f, 0.9f, 65, new(0.35f, 0.6f), 0);
            return dust;
        });
        Register("Effects/Steel", parent =>
        {
            var sparks = ParticleKit.Sparks(parent).Aim(Vector3.UnitY * 0.05f, new(0, 0.5f, -1));
            (sparks.RateOverTime, sparks.RateOverDistance, sparks.InheritedSpeed) = (0, 2, 0.8f);
            return sparks;
        });
    }

    static void Register(string path, Func<SceneObject, ParticleSystem> add, bool isOneShot = false) => Templates.Register(path, () =>
    {
        var root = new SceneObject(path);
        var systems = add(root).Owner.GetComponentsInChildren<ParticleSystem>(includeInactive: true);
        systems.ForEach(system => system.PlaysOnEnable = true);
        root.AddComponent<PoolableParticles>(pooled =>
            (pooled.particles, pooled.autoPushToPool) = (systems.MaxBy(system => system.StartLifetime.Y), isOneShot));
        return root;
    });
}
