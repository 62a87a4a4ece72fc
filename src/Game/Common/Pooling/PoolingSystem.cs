using Dova.Engine;

namespace EasyPooling;

/// <summary>
/// Parks short-lived objects between their uses, by the template that they were made from. What has no template gives null, and what
/// doesn't exist is ignored.
/// </summary>
public static class PoolingSystem
{
    static readonly Dictionary<int, List<IPoolable>> GlobalPool = [];
    static Scene? rootScene;

    static PoolingSystem() => App.Resetting += () =>
    {
        GlobalPool.Clear();
        rootScene = null;
    };

    /// <summary>Where objects wait that must outlive their scene.</summary>
    public static void SetRootScene(Scene root) => rootScene = root;

    /// <summary>The instance that was put away last, where it was left, or a new one.</summary>
    public static T? Pool<T>(T? template) where T : Component, IPoolable
    {
        if (!template.IsAlive())
            return null;
        var instance = Take<T>(template.Id) ?? Create(template);
        instance.Owner.SetActive(true);
        return instance;
    }

    public static T? Pool<T>(T? template, Vector3 pos, Quaternion rot) where T : Component, IPoolable
    {
        if (!template.IsAlive())
            return null;
        // A new one must be there before it is switched on: particles burst where they are then.
        var instance = Take<T>(template.Id) ?? Create(template, Templates.Instantiate(template.Owner, pos, rot));
        instance.Transform.SetPose(pos, rot);
        instance.Owner.SetActive(true);
        return instance;
    }

    public static T? Pool<T>(T? template, Transform? parent, bool worldPosStays) where T : Component, IPoolable
    {
        var instance = Pool(template);
        instance?.Owner.SetParent(parent?.Owner, worldPosStays);
        return instance;
    }

    public static T? Pool<T>(T? template, Scene scene) where T : Component, IPoolable
    {
        var instance = Pool(template, null, worldPosStays: true);
        if (instance != null)
            Scenes.Move(instance.Owner, scene);
        return instance;
    }

    /// <summary>Only what was put away; never a new one.</summary>
    public static T? Pool<T>(int templateId) where T : Component, IPoolable
    {
        var instance = Take<T>(templateId);
        instance?.Owner.SetActive(true);
        return instance;
    }

    public static T? Pool<T>(AssetTemplate? template) where T : Component, IPoolable => Pool(template?.GetTemplate<T>());

    public static T? Pool<T>(AssetTemplate? template, Transform? parent, bool worldPosStays) where T : Component, IPoolable =>
        Pool(template?.GetTemplate<T>(), parent, worldPosStays);

    public static T? Pool<T>(AssetTemplate? template, Vector3 pos, Quaternion rot) where T : Component, IPoolable =>
        Pool(template?.GetTemplate<T>(), pos, rot);

    public static T? Pool<T>(AssetResource? resource) where T : Component, IPoolable => Pool(resource?.GetPoolableTemplate<T>());

    public static T? Pool<T>(AssetResource? resource, Transform? parent, bool worldPosStays) where T : Component, IPoolable =>
        Pool(resource?.GetPoolableTemplate<T>(), parent, worldPosStays);

    public static T? Pool<T>(string resourcePath) where T : Component, IPoolable => Pool(Assets.Load<T>(resourcePath));

    /// <summary>Makes sure that so many wait.</summary>
    public static void Preload<T>(T? template, int count) where T : Component, IPoolable
    {
        if (!template.IsAlive())
            return;
        for (var missing = count - StackOf(template.Id).Count; missing > 0; missing--)
            Push(Create(template));
    }

    /// <summary>Puts an instance away, where it is.</summary>
    public static void Push<T>(T? obj) where T : Component, IPoolable
    {
        if (!obj.IsAlive())
            return;
        obj.Owner.SetActive(false);
        var stack = StackOf(obj.PoolId);
        if (!stack.Contains(obj))
            stack.Add(obj);
    }

    public static void Push<T>(T obj, Transform? parent) where T : Component, IPoolable
    {
        obj.Owner.SetParent(parent?.Owner);
        Push(obj);
    }

    public static void Push<T>(T obj, Scene scene) where T : Component, IPoolable
    {
        Push(obj, (Transform?)null);
        Scenes.Move(obj.Owner, scene);
    }

    public static void PushToMainSceneRoot<T>(T obj) where T : Component, IPoolable => Push(obj, rootScene ?? Scenes.Persistent);

    /// <summary>Saves everything poolable on and below an object that will go.</summary>
    public static void PushAllChilds(Component component, bool ignoreSelf)
    {
        foreach (var poolable in component.Owner.GetComponentsInChildren<PoolableBehaviour>(includeInactive: true))
            if (!ignoreSelf || poolable != component)
                PushToMainSceneRoot(poolable);
    }

    /// <summary>Saves everything poolable at the top of a scene that will go.</summary>
    public static void PushAllRoots(Scene scene)
    {
        foreach (var root in scene.Roots.ToArray())
            if (root.GetComponent<PoolableBehaviour>() is { } poolable)
                PushToMainSceneRoot(poolable);
    }

    /// <summary>Destroys what waits; what is in use comes back later.</summary>
    public static void Unload<T>(T? template) where T : Component, IPoolable
    {
        if (template == null || !GlobalPool.TryGetValue(template.Id, out var stack))
            return;
        foreach (var poolable in stack)
            if (poolable.IsAlive())
                poolable.Destroy();
        stack.Clear();
    }

    /// <summary>What is destroyed while it waits would keep all that it hung under in memory: a whole level.</summary>
    internal static void Forget(IPoolable obj) => GlobalPool.GetValueOrDefault(obj.PoolId)?.Remove(obj);

    static T? Take<T>(int templateId) where T : Component
    {
        if (GlobalPool.GetValueOrDefault(templateId) is not [.., var idle] stack)
            return null;
        stack.RemoveAt(stack.Count - 1);
        return (idle as T).OrNull();
    }

    static T Create<T>(T template, SceneObject? copy = null) where T : Component, IPoolable
    {
        var instance = copy == null ? Templates.Instantiate(template) : copy.GetComponent<T>()!;
        instance.PoolId = template.Id;
        return instance;
    }

    static List<IPoolable> StackOf(int templateId)
    {
        if (!GlobalPool.TryGetValue(templateId, out var stack))
            GlobalPool.Add(templateId, stack = new List<IPoolable>());
        return stack;
    }
}
