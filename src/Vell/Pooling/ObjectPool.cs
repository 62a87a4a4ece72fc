using Dova.Engine;

namespace Vell.Pooling;

/// <summary>
/// Keeps copies of templates at rest, so that showing one costs a move and an activation. A pool that runs dry grows, and it never
/// shrinks.
/// </summary>
public sealed class ObjectPool : Component
{
    /// <summary>Copies made beforehand of each of <see cref="poolTemplates"/>.</summary>
    public int initialPoolSize = 5;

    /// <summary>Placed copies are adopted by a pool that exists already only up to this size.</summary>
    public int maxPoolSize = 20;

    /// <summary>The templates that get a pool when the component is created.</summary>
    public List<SceneObject> poolTemplates = [];

    /// <summary>Copies that were placed by hand and belong to the pool.</summary>
    public List<TemplateInstancesEntry> templateMap = [];

    readonly Dictionary<SceneObject, PoolData> cachedPools = [];
    SceneObject? store;

    /// <summary>Never active, so that what is made in advance comes alive only when it is handed out.</summary>
    internal SceneObject Store => store ??= new SceneObject("Pool", Owner, active: false);

    /// <summary>Prepares copies of a template. A template that has a pool keeps it as it is.</summary>
    public void CreatePool(SceneObject? original, int initialSize) => CreatePool(original, initialSize, null);

    /// <inheritdoc cref="CreatePool(SceneObject, int)"/>
    public void CreatePool<T>(T? original, int initialSize) where T : Component => CreatePool(original?.Owner, initialSize, null);

    /// <summary>A copy under the parent, as its last child; null when the template has no pool here.</summary>
    public SceneObject? Spawn(SceneObject? original, SceneObject parent, bool worldPositionStays) =>
        original != null && cachedPools.TryGetValue(original, out var pool) ? pool.Spawn(parent, worldPositionStays) : null;

    /// <summary>A copy under the pool's own object.</summary>
    public SceneObject? Spawn(SceneObject? original) => Spawn(original, Owner, true);

    /// <summary>The same for the object that carries the component; gives the copy's component.</summary>
    public T? Spawn<T>(T? original, SceneObject parent, bool worldPositionStays) where T : Component
    {
        if (original == null || Spawn(original.Owner, parent, worldPositionStays) is not { } copy)
            return null;
        var index = 0;
        while (original.Owner.Components[index] != original)
            index++;
        return (T)copy.Components[index];
    }

    /// <inheritdoc cref="Spawn{T}(T, SceneObject, bool)"/>
    public T? Spawn<T>(T? original) where T : Component => Spawn(original, Owner, true);

    /// <summary>Gives an object back to the pool that made it; destroys it when no pool can take it.</summary>
    public void Recycle(SceneObject? item)
    {
        if (item == null)
            return;
        if (item.GetComponent<PoolItem>() is { } pooled && pooled.Pool.IsAlive() && cachedPools.ContainsKey(pooled.Original))
            pooled.Pool.cachedPools[pooled.Original].Recycle(pooled);
        else
            item.Destroy();
    }

    /// <inheritdoc cref="Recycle(SceneObject)"/>
    public void Recycle<T>(T? item) where T : Component => Recycle(item?.Owner);

    protected override void OnCreate()
    {
        foreach (var template in poolTemplates)
            CreatePool(template, initialPoolSize, templateMap.Find(entry => entry.Template == template)?.Instances);
    }

    protected override void OnValidate()
    {
        initialPoolSize = Math.Max(initialPoolSize, 0);
        maxPoolSize = Math.Max(maxPoolSize, 1);
    }

    void CreatePool(SceneObject? original, int initialSize, List<SceneObject>? placed)
    {
        if (original == null)
            return;
        if (!cachedPools.TryGetValue(original, out var pool))
            cachedPools.Add(original, new PoolData(this, original, initialSize, placed ?? []));
        else if (placed != null)
            pool.Merge(maxPoolSize, placed);
    }

    /// <summary>The placed copies of one template.</summary>
    public sealed class TemplateInstancesEntry
    {
        public SceneObject Template = null!;
        public List<SceneObject> Instances = [];
    }
}
