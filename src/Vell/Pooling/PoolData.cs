/*
 * Hands out copies of one template from a stack of resting ones and takes them back. The
 * constructor fills the stack, Spawn pops from it and grows it when empty, and Recycle pushes the
 * copy again. Each copy carries a PoolItem, whose active flag tells handed out from resting.
 */
using Dova.Engine;
using Vell.Utils;

namespace Vell.Pooling;

/// <summary>The copies of one template in one pool.</summary>
sealed class PoolData
{
    const float GrowFactor = 2;

    readonly ObjectPool pool;
    readonly SceneObject original;
    readonly int initialPoolSize;
    readonly Stack<PoolItem> items = new();
    /// <summary>
    /// Includes copies handed out; a destroyed one is taken off only when Spawn pops it.
    /// </summary>
    int currentSize;

    public PoolData(ObjectPool pool, SceneObject original, int initialPoolSize, List<SceneObject> placed)
    {
        this.pool = pool;
        this.original = original;
        this.initialPoolSize = initialPoolSize;
        foreach (var instance in placed)
            Adopt(instance);
        // Placed copies count towards the initial size: with 5 wanted and 3 placed, 2 are made.
        while (items.Count < initialPoolSize)
            Add();
    }

    public SceneObject Spawn(SceneObject parent, bool worldPositionStays)
    {
        PoolItem item;
        // A recycled copy rests under its last parent and may be destroyed with it, so dead ones
        // are dropped here.
        do
        {
            if (items.Count == 0)
                Grow();
            item = items.Pop();
            if (!item.IsAlive())
                currentSize--;
        }
        while (!item.IsAlive());

        var instance = item.Owner;
        instance.SetParent(parent, worldPositionStays);
        instance.SetActive(true);
        item.OnSpawn();
        MoveToEnd(instance);
        return instance;
    }

    /// <summary>
    /// The object rests where it was in use, behind its siblings: they keep their places, and a view that closes moves nothing out of
    /// itself.
    /// </summary>
    public void Recycle(PoolItem item)
    {
        // A second return would push the item twice, and two callers would get the same object.
        if (!item.IsActive)
            return;
        items.Push(item);
        item.OnRecycle();
        item.Owner.SetActive(false);
        MoveToEnd(item.Owner);
    }

    /// <summary>Adopts further placed copies, up to a size.</summary>
    public void Merge(int maxPoolSize, List<SceneObject> placed)
    {
        // Initial size 5, 12 copies and a maximum of 20 give max(10, 12, 20) = 20.
        var limit = Math.Max(Math.Max((int)MathF.Ceiling(GrowFactor * initialPoolSize), currentSize), maxPoolSize);
        foreach (var instance in placed)
            if (currentSize < limit && instance.GetComponent<PoolItem>() is not { Original: not null })
                Adopt(instance);
    }

    void Grow()
    {
        // An initial size of 5 adds 10; 0 still adds 1, so that Spawn has something to pop.
        var count = Math.Max(1, (int)MathF.Round(GrowFactor * initialPoolSize));
        for (var i = 0; i < count; i++)
            Add();
    }

    void Add() => SetUp(Templates.Instantiate(original, pool.Store));

    void Adopt(SceneObject instance)
    {
        SetUp(instance);
        instance.SetParent(pool.Store, keepWorldPose: false);
    }

    void SetUp(SceneObject instance)
    {
        var item = instance.GetOrAddComponent<PoolItem>();
        item.Original = original;
        item.Pool = pool;
        instance.SetActive(false);
        items.Push(item);
        currentSize++;
    }

    static void MoveToEnd(SceneObject instance) => instance.SiblingIndex = int.MaxValue;
}
