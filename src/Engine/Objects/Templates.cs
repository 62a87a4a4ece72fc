using Dova.Engine.Injection;

namespace Dova.Engine;

/// <summary>
/// Object trees built once by code, found by a resource path and copied into play. They stand under an inactive holder,
/// so nothing in them ever runs.
/// </summary>
public static class Templates
{
    static readonly Dictionary<string, Func<SceneObject>> Recipes = [];
    static readonly Dictionary<string, SceneObject> Built = [];
    static readonly HashSet<string> Wanted = [];
    static SceneObject? store;

    /// <summary>Where a template that is being built collects its top-level objects.</summary>
    internal static SceneObject? Holder { get; private set; }

    /// <summary>Of all templates that have been named.</summary>
    public static IEnumerable<string> Paths => Recipes.Keys;

    /// <summary>The templates that have been built so far, those without a path too.</summary>
    public static IEnumerable<SceneObject> Roots => store?.Children ?? [];

    /// <summary>Names a template. The recipe runs when it is first asked for.</summary>
    public static void Register(string path, Func<SceneObject> recipe)
    {
        Recipes[path] = recipe;
        Built.Remove(path);
    }

    /// <summary>The template at the path, or null when nothing is there.</summary>
    public static SceneObject? Find(string path)
    {
        Wanted.Add(path);
        if (Built.TryGetValue(path, out var template))
            return template;
        if (!Recipes.TryGetValue(path, out var recipe))
            return null;
        template = Build(recipe);
        Built[path] = template;
        return template;
    }

    /// <summary>Lets go of those in the folders that nobody has asked for since the last call. They are built again when they are needed.</summary>
    public static void ForgetUnwanted(params string[] folders)
    {
        foreach (var (path, template) in Built)
            if (!Wanted.Contains(path) && Array.Exists(folders, folder => path.StartsWith(folder, StringComparison.Ordinal)))
            {
                Built.Remove(path);
                store!.ChildList.Remove(template);
            }
        Wanted.Clear();
    }

    /// <summary>Builds a template that has no path, such as one that belongs to another template.</summary>
    public static SceneObject Build(Func<SceneObject> recipe)
    {
        store ??= new SceneObject("Templates", new Scene("Templates"));
        var outer = Holder;
        Holder = store;
        try
        {
            var template = recipe();
            foreach (var component in template.GetComponentsInChildren<Component>(includeInactive: true))
                component.OnValidate();
            return template;
        }
        finally
        {
            Holder = outer;
        }
    }

    /// <summary>A copy of the tree under the parent, switched on as the original is. Injects nothing.</summary>
    public static SceneObject Instantiate(SceneObject template, SceneObject? parent = null) =>
        Instantiate(template, parent, null, null);

    /// <summary>A copy that stands at this place in the world before its first hook.</summary>
    public static SceneObject Instantiate(SceneObject template, Vector3 position, Quaternion rotation, SceneObject? parent = null) =>
        Instantiate(template, parent, copy => copy.Transform.SetPose(position, rotation), null);

    /// <summary>A copy whose components get the resolver's services before their first hook.</summary>
    public static SceneObject Instantiate(this IResolver resolver, SceneObject template, SceneObject? parent = null,
        Action<SceneObject>? prepare = null) => Instantiate(template, parent, prepare, resolver);

    /// <summary>A copy of the object that carries the component; gives the copy's component.</summary>
    public static T Instantiate<T>(T template, SceneObject? parent = null) where T : Component =>
        TreeCopier.TwinOf(template, Instantiate(template.Owner, parent));

    /// <summary>An injected copy of the object that carries the component; gives the copy's component.</summary>
    public static T Instantiate<T>(this IResolver resolver, T template, SceneObject? parent = null) where T : Component =>
        TreeCopier.TwinOf(template, resolver.Instantiate(template.Owner, parent));

    /// <summary>The one copy of a template that is needed once; through a scope it is injected.</summary>
    public static SceneObject Make(Func<SceneObject> recipe, SceneObject? parent = null, IResolver? resolver = null)
    {
        var template = Build(recipe);
        var made = Instantiate(template, parent, null, resolver);
        template.Destroy();
        return made;
    }

    internal static SceneObject Instantiate(SceneObject template, SceneObject? parent, Action<SceneObject>? prepare, IResolver? resolver)
    {
        var copy = TreeCopier.Copy(template, parent);
        try
        {
            prepare?.Invoke(copy);
            if (resolver != null)
                InjectTree(copy, resolver);
        }
        catch
        {
            copy.DestroyNow();
            throw;
        }
        copy.SetActive(template.ActiveSelf);
        return copy;
    }

    internal static void InjectTree(SceneObject root, IResolver resolver)
    {
        foreach (var component in root.ComponentList)
            resolver.Inject(component);
        foreach (var child in root.ChildList)
            InjectTree(child, resolver);
    }

    internal static void Reset()
    {
        Built.Clear();
        Wanted.Clear();
        store = null;
        Holder = null;
    }
}
