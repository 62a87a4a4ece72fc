using Dova.Engine.Injection;
using Dova.Engine.Tasks;

namespace Dova.Engine;

/// <summary>Whether a scene replaces the loaded ones or joins them.</summary>
public enum SceneLoadMode { Single, Additive }

/// <summary>
/// Loads scenes by name. A scene is a recipe in C# that creates its objects; they come alive together when it has ended.
/// </summary>
public static class Scenes
{
    static readonly Dictionary<string, Action> Recipes = [];
    static readonly List<Scene> LoadedList = [];
    static Scene active = NewLive("");
    static Scene persistent = NewLive("Persistent");
    static Scene? building;

    /// <summary>After the first hooks of the scene's components, before their start.</summary>
    public static event Action<Scene, SceneLoadMode>? Loaded;

    /// <summary>Its objects count as gone; their last hooks are still to come.</summary>
    public static event Action<Scene>? Unloaded;

    /// <summary>New top-level objects go to another scene from now on.</summary>
    public static event Action<Scene>? ActiveChanged;

    /// <summary>The loaded scenes in order of loading.</summary>
    public static IReadOnlyList<Scene> All => LoadedList;

    /// <summary>Where new top-level objects go.</summary>
    public static Scene Active
    {
        get => active;
        set
        {
            if (active == value || !value.IsLoaded)
                return;
            active = value;
            ActiveChanged?.Invoke(value);
        }
    }

    /// <summary>The home of objects that outlive scenes.</summary>
    public static Scene Persistent => persistent;

    internal static Scene Target => building ?? active;

    /// <summary>Names a scene. The recipe runs at each load.</summary>
    public static void Register(string name, Action recipe) => Recipes[name] = recipe;

    /// <summary>
    /// Loads a scene at once. <paramref name="parentScope"/> and <paramref name="install"/> reach the scene's topmost scopes.
    /// A fault of the recipe or of a scope reaches the caller, and nothing of the scene stays.
    /// </summary>
    public static Scene Load(string name, SceneLoadMode mode = SceneLoadMode.Single, Scope? parentScope = null,
        Action<ScopeBuilder>? install = null)
    {
        var recipe = FindRecipe(name);
        if (mode == SceneLoadMode.Single)
            while (LoadedList.Count > 0)
                Unload(LoadedList[^1]);
        return Enter(Build(name, recipe, parentScope, install), mode);
    }

    /// <summary>
    /// Adds a scene in later frames, so that a load screen is drawn first. Its objects are made in one and come alive in the next, as both
    /// together would hold the load screen up.
    /// </summary>
    public static async Task<Scene> AddAsync(string name, Scope? parentScope = null, Action<ScopeBuilder>? install = null)
    {
        await Wait.NextFrame();
        var scene = Build(name, FindRecipe(name), parentScope, install);
        await Wait.NextFrame();
        return Enter(scene, SceneLoadMode.Additive);
    }

    /// <summary>Destroys everything in the scene at the end of the frame; from now on it counts as gone.</summary>
    public static void Unload(Scene scene)
    {
        if (!LoadedList.Remove(scene))
            return;
        foreach (var root in scene.RootList.ToArray())
            root.Destroy();
        scene.IsLoaded = false;
        if (active == scene)
        {
            active = LoadedList.Count > 0 ? LoadedList[^1] : NewLive("");
            if (active.IsLoaded)
                ActiveChanged?.Invoke(active);
        }
        Unloaded?.Invoke(scene);
    }

    /// <summary>Unloads and waits until the last hooks have run.</summary>
    public static async Task UnloadAsync(Scene scene)
    {
        Unload(scene);
        await Wait.EndOfFrame();
    }

    /// <summary>Moves a top-level object into another scene.</summary>
    public static void Move(SceneObject root, Scene scene)
    {
        if (root.Parent != null)
            throw new InvalidOperationException($"{root.Path} is not a top-level object.");
        if (root.Scene == scene || root.Life != LifeState.Alive)
            return;
        root.Detach();
        root.EnterScene(scene);
        Lifecycle.ActivityChanged(root);
    }

    /// <summary>Lets the object, with all above and below it, outlive its scene.</summary>
    public static void Persist(SceneObject target) => Move(target.Root, persistent);

    /// <summary>The first component of the type in all loaded scenes.</summary>
    public static T? FindComponent<T>(bool includeInactive = false) where T : class
    {
        foreach (var scene in EveryScene())
            foreach (var root in scene.RootList)
                if (root.GetComponentInChildren<T>(includeInactive) is { } found)
                    return found;
        return null;
    }

    /// <summary>All of the type in all loaded scenes, in a new list.</summary>
    public static List<T> FindComponents<T>(bool includeInactive = false) where T : class
    {
        var results = new List<T>();
        foreach (var scene in EveryScene())
            scene.GetComponents(results, includeInactive);
        return results;
    }

    internal static void Reset()
    {
        // The newest first: a level's last hooks still find the services of the game.
        Lifecycle.Bury();
        foreach (var scene in EveryScene().Where(scene => scene != persistent).Reverse().Append(persistent).ToArray())
            DestroyNow(scene);
        LoadedList.Clear();
        building = null;
        active = NewLive("");
        persistent = NewLive("Persistent");
        Loaded = null;
        Unloaded = null;
        ActiveChanged = null;
    }

    static Action FindRecipe(string name) =>
        Recipes.TryGetValue(name, out var recipe) ? recipe : throw new ArgumentException($"There is no scene '{name}'.", nameof(name));

    static Scene Build(string name, Action recipe, Scope? parentScope, Action<ScopeBuilder>? install)
    {
        var scene = new Scene(name) { ParentScope = parentScope, ExtraInstall = install };
        var outer = building;
        building = scene;
        try
        {
            recipe();
        }
        catch
        {
            DestroyNow(scene);
            throw;
        }
        finally
        {
            building = outer;
        }
        return scene;
    }

    static Scene Enter(Scene scene, SceneLoadMode mode)
    {
        LoadedList.Add(scene);
        scene.IsLoaded = scene.IsLive = true;
        if (mode == SceneLoadMode.Single || !active.IsLoaded)
            Active = scene;
        try
        {
            Lifecycle.EnterTogether([.. scene.RootList]);
        }
        catch
        {
            DestroyNow(scene);
            Unload(scene);
            throw;
        }
        Loaded?.Invoke(scene, mode);
        return scene;
    }

    static void DestroyNow(Scene scene)
    {
        foreach (var root in scene.RootList.ToArray())
            root.DestroyNow();
    }

    static IEnumerable<Scene> EveryScene()
    {
        if (building != null)
            yield return building;
        foreach (var scene in LoadedList)
            yield return scene;
        if (!active.IsLoaded)
            yield return active;
        yield return persistent;
    }

    static Scene NewLive(string name) => new(name) { IsLive = true };
}
