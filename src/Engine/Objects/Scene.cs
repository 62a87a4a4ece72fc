using Dova.Engine.Injection;

namespace Dova.Engine;

/// <summary>A loaded set of top-level objects with everything below them.</summary>
public sealed class Scene
{
    internal readonly List<SceneObject> RootList = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }

    /// <summary>From the end of its recipe until it is unloaded.</summary>
    public bool IsLoaded { get; internal set; }

    /// <summary>The top-level objects in order.</summary>
    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>Above the scopes of this scene that have no scope above them in the hierarchy.</summary>
    public Scope? ParentScope { get; internal init; }

    /// <summary>Extra registrations for the topmost scopes of this scene.</summary>
    public Action<ScopeBuilder>? ExtraInstall { get; internal init; }

    /// <summary>False while the recipe builds the scene: nothing in it is active yet.</summary>
    internal bool IsLive { get; set; }

    /// <summary>Adds all of the type in the scene to the list, depth first.</summary>
    public void GetComponents<T>(List<T> results, bool includeInactive = false) where T : class
    {
        foreach (var root in RootList)
            root.GetComponentsInChildren(results, includeInactive);
    }

    public override string ToString() => $"scene '{Name}'";
}
