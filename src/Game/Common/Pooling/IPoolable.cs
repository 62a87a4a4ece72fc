using Dova.Engine;

namespace EasyPooling;

/// <summary>Something that is put away after use and used again.</summary>
public interface IPoolable
{
    /// <summary>The template that it was made from; 0 for what never came from the pool.</summary>
    int PoolId { get; set; }

    void Destroy();
}

/// <inheritdoc/>
public class PoolableBehaviour : Component, IPoolable
{
    public int PoolId { get; set; }

    public virtual void Destroy() => Owner.Destroy();

    public virtual void PushToPool() => PoolingSystem.Push(this);

    protected override void OnDestroy() => PoolingSystem.Forget(this);
}
