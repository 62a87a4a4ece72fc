using Dova.Engine;
using Dova.Engine.Rendering;

namespace EasyPooling;

/// <summary>Particles that go back to the pool when the last one has gone.</summary>
public sealed class PoolableParticles : PoolableBehaviour
{
    public ParticleSystem? particles;
    public bool autoPushToPool = true;
    bool isReturning;
    long firstCheck;

    public ParticleSystem ParticleSystem => particles ??= GetComponent<ParticleSystem>()!;

    /// <summary>At once when it isn't in use, else when a later frame sees none of its particles.</summary>
    public void PushToPoolWhenNoParticlesAlive()
    {
        if (!IsActiveAndEnabled)
        {
            PushToPool();
            return;
        }
        isReturning = true;
        firstCheck = Time.FrameCount + 1;
    }

    protected override void OnCreate() => ParticleSystem.Stopped += PushToPool;

    protected override void OnEnable()
    {
        if (autoPushToPool)
            PushToPoolWhenNoParticlesAlive();
    }

    protected override void OnUpdate()
    {
        if (isReturning && Time.FrameCount >= firstCheck && ParticleSystem.ParticleCount == 0)
            PushToPool();
    }

    protected override void OnDisable()
    {
        // Switched off with something above it, it would be lost to the pool.
        var isLost = isReturning;
        isReturning = false;
        if (isLost)
            PushToPool();
    }
}
