using Dova.Engine;

namespace EasyPooling;

/// <summary>Names a template for configuration.</summary>
public sealed class AssetTemplate : Asset
{
    public SceneObject? template;

    public T? GetTemplate<T>() where T : class => template?.GetComponent<T>();
}

/// <summary>Names a template by its path, to be loaded when it is needed.</summary>
public sealed class AssetResource : Asset
{
    public string path = "";

    /// <summary>Instances that <see cref="Load{T}"/> puts into the pool.</summary>
    public int preloadedCount;
    SceneObject? template;

    public string ResourcePath => path;

    public SceneObject? GetTemplate(bool cache)
    {
        var found = template ?? Templates.Find(path);
        template = cache ? found : null;
        return found;
    }

    public T? GetTemplate<T>(bool cache) where T : class => GetTemplate(cache)?.GetComponent<T>();

    public T? GetPoolableTemplate<T>() where T : class => GetTemplate<T>(cache: true);

    public void Load<T>() where T : Component, IPoolable
    {
        if (template == null && GetPoolableTemplate<T>() is { } found)
            PoolingSystem.Preload(found, preloadedCount);
    }
}
