using Dova.Engine;

namespace Vell.Pooling;

/// <summary>Marks an object that belongs to a pool.</summary>
public sealed class PoolItem : Component, IPoolable
{
    List<IPoolable>? poolables;

    /// <summary>Whether the object is handed out.</summary>
    public bool IsActive { get; private set; }

    /// <summary>The pool that made or adopted the object.</summary>
    public ObjectPool Pool { get; internal set; } = null!;

    /// <summary>The template that the object is a copy of.</summary>
    public SceneObject Original { get; internal set; } = null!;

    /// <summary>Gives the object back to its pool.</summary>
    public void Recycle() => Pool.Recycle(Owner);

    /// <summary>Passed on to the object's poolable components.</summary>
    public void OnSpawn()
    {
        IsActive = true;
        foreach (var poolable in Poolables())
            poolable.OnSpawn();
    }

    /// <summary>Passed on to the object's poolable components.</summary>
    public void OnRecycle()
    {
        IsActive = false;
        foreach (var poolable in Poolables())
            poolable.OnRecycle();
    }

    List<IPoolable> Poolables()
    {
        if (poolables == null)
        {
            poolables = Owner.GetComponentsInChildren<IPoolable>(includeInactive: true);
            poolables.Remove(this);
        }
        return poolables;
    }
}
