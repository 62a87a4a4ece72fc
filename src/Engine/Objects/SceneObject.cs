using System.Runtime.InteropServices;

namespace Dova.Engine;

/// <summary>A named node of a scene: a place in space, components, and children in order.</summary>
public sealed class SceneObject
{
    internal readonly List<SceneObject> ChildList = [];
    internal readonly List<Component> ComponentList = [];
    bool activeSelf = true;
    Scene? scene;

    /// <summary>A new active object under the parent, or at the top of the scene that is being built or active.</summary>
    public SceneObject(string name = "Object", SceneObject? parent = null, bool active = true)
    {
        Name = name;
        activeSelf = active;
        Transform = new Transform(this);
        if (parent != null)
        {
            Attach(parent, parent.ChildList.Count);
            Life = parent.Life;
        }
        else if (Templates.Holder is { } holder)
        {
            Attach(holder, holder.ChildList.Count);
        }
        else
        {
            scene = Scenes.Target;
            scene.RootList.Add(this);
        }
        IsActive = activeSelf && (Parent?.IsActive ?? scene!.IsLive);
    }

    internal SceneObject(string name, Scene home)
    {
        Name = name;
        Transform = new Transform(this);
        EnterScene(home);
        IsActive = home.IsLive;
    }

    /// <summary>Unique while the program runs, never 0.</summary>
    public int Id { get; } = Ids.Next();

    public string Name { get; set; }

    /// <summary>0 to 31; decides what draws, hits and is hit.</summary>
    public int Layer
    {
        get;
        set
        {
            if (field != value)
                LayerChanges++;
            field = value;
        }
    }

    /// <summary>Lets whoever keeps things by layer see that he must sort them again.</summary>
    internal static int LayerChanges { get; private set; }

    /// <summary>Promises never to move, so that its meshes may be merged and its light baked.</summary>
    public bool IsStatic { get; set; }

    public Transform Transform { get; }

    /// <summary>Null at the top of a scene.</summary>
    public SceneObject? Parent { get; private set; }

    /// <summary>In order, without those that were destroyed.</summary>
    public IReadOnlyList<SceneObject> Children => ChildList;

    /// <summary>In the order of adding; destroyed ones stay until the end of the frame.</summary>
    public IReadOnlyList<Component> Components => ComponentList;

    /// <summary>The scene of the topmost object above; none for a template.</summary>
    public Scene? Scene => Root.scene;

    /// <summary>The topmost object above it, or itself.</summary>
    public SceneObject Root
    {
        get
        {
            var root = this;
            while (root.Parent is { } parent)
                root = parent;
            return root;
        }
    }

    /// <summary>Its own switch, whatever those above it say.</summary>
    public bool ActiveSelf => activeSelf;

    /// <summary>Whether it and everything above it is switched on, in a live scene.</summary>
    public bool IsActive { get; private set; }

    internal LifeState Life { get; set; }

    /// <summary>The names from the topmost object down, for log lines.</summary>
    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";

    /// <summary>Place among the parent's children or the scene's top-level objects.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            if (!siblings.Remove(this))
                return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Transform.Rectangle?.OnSiblingsChanged();
        }
    }

    List<SceneObject> Siblings => Parent?.ChildList ?? scene?.RootList ?? [];

    /// <summary>Switches it with everything below it; the hooks run before this returns.</summary>
    public void SetActive(bool active)
    {
        if (activeSelf == active)
            return;
        activeSelf = active;
        Lifecycle.ActivityChanged(this);
    }

    /// <summary>
    /// Moves it under another parent, or to the top of its scene. By default its place in the world stays. What was destroyed stays
    /// where it is.
    /// </summary>
    public void SetParent(SceneObject? parent, bool keepWorldPose = true)
    {
        if (Parent == parent || Life != LifeState.Alive)
            return;
        if (parent != null && (parent == this || parent.IsBelow(this)))
            throw new InvalidOperationException($"{Path} can't become a child of its own descendant {parent.Path}.");
        var home = Scene ?? Scenes.Target;
        var position = Transform.Position;
        var rotation = Transform.Rotation;
        var scale = Transform.WorldScale;
        Detach();
        if (parent != null)
            Attach(parent, parent.ChildList.Count);
        else
            EnterScene(home);
        if (keepWorldPose)
        {
            Transform.SetPose(position, rotation);
            var above = parent?.Transform.WorldScale ?? Vector3.One;
            Transform.LocalScale = new Vector3(Ratio(scale.X, above.X), Ratio(scale.Y, above.Y), Ratio(scale.Z, above.Z));
        }
        else
        {
            Transform.Invalidate();
        }
        Lifecycle.ParentChanged(this);

        static float Ratio(float wanted, float above) => above != 0 ? wanted / above : 1;
    }

    /// <summary>Adds a component, its missing companions first. On an active object its first hooks run before this returns.</summary>
    public T AddComponent<T>(Action<T>? configure = null) where T : Component, new()
    {
        var component = new T();
        configure?.Invoke(component);
        Add(component);
        return component;
    }

    /// <summary>On an active object its first hooks have run when the call returns.</summary>
    public Component AddComponent(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        Add(component);
        return component;
    }

    void Add(Component component)
    {
        foreach (var companion in ComponentType.Of(component.GetType()).Companions)
            if (GetComponent(companion) == null)
                AddComponent(companion);
        component.Owner = this;
        component.Life = Life;
        ComponentList.Add(component);
        Lifecycle.Added(component);
    }

    /// <summary>The first component of the type (or interface) on this object.</summary>
    public T? GetComponent<T>() where T : class
    {
        foreach (var component in CollectionsMarshal.AsSpan(ComponentList))
            if (component is T found && component.Life is LifeState.Alive or LifeState.Dying)
                return found;
        return null;
    }

    /// <summary>The first on this object, or null.</summary>
    public Component? GetComponent(Type type)
    {
        foreach (var component in CollectionsMarshal.AsSpan(ComponentList))
            if (type.IsInstanceOfType(component) && component.IsAlive())
                return component;
        return null;
    }

    /// <summary>The first on this object or, depth first in child order, below it.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive)
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        foreach (var child in CollectionsMarshal.AsSpan(ChildList))
            if (child.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>The first on this object or above it.</summary>
    public T? GetComponentInParent<T>(bool includeInactive = false) where T : class
    {
        for (var at = this; at != null; at = at.Parent)
            if ((includeInactive || at.IsActive) && at.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Adds all components of the type on this object to the list.</summary>
    public void GetComponents<T>(List<T> results) where T : class
    {
        foreach (var component in CollectionsMarshal.AsSpan(ComponentList))
            if (component is T found && component.IsAlive())
                results.Add(found);
    }

    /// <summary>Adds all of the type on and below this object to the list: self, then depth first in child order.</summary>
    public void GetComponentsInChildren<T>(List<T> results, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive)
            return;
        GetComponents(results);
        foreach (var child in CollectionsMarshal.AsSpan(ChildList))
            child.GetComponentsInChildren(results, includeInactive);
    }

    /// <summary>All of the type on and below this object, in a new list.</summary>
    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        var results = new List<T>();
        GetComponentsInChildren(results, includeInactive);
        return results;
    }

    /// <summary>The object at a path of names below this one, such as "Body/Seat".</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            at = at.ChildList.Find(child => child.Name == name && child.IsAlive());
            if (at == null)
                return null;
        }
        return at;
    }

    /// <summary>Destroys it and everything below it at the end of the frame; from now on it counts as missing. Twice is harmless.</summary>
    public void Destroy() => Lifecycle.Doom(this);

    public override string ToString() => Path;

    internal bool IsBelow(SceneObject other)
    {
        for (var at = Parent; at != null; at = at.Parent)
            if (at == other)
                return true;
        return false;
    }

    /// <summary>Brings the activity flags of the subtree up to date; true when this object's own changed.</summary>
    internal bool RefreshActivity()
    {
        var active = activeSelf && (Parent?.IsActive ?? scene is { IsLive: true });
        if (active == IsActive)
            return false;
        IsActive = active;
        foreach (var child in CollectionsMarshal.AsSpan(ChildList))
            child.RefreshActivity();
        return true;
    }

    internal void EnterScene(Scene target)
    {
        scene = target;
        target.RootList.Add(this);
        Transform.Rectangle?.OnParentSet();
    }

    /// <summary>Leaves the list of its siblings; the parent stays known until the object has gone.</summary>
    internal void LeaveSiblings()
    {
        Siblings.Remove(this);
        Transform.Rectangle?.OnSiblingsChanged();
    }

    internal void Detach()
    {
        LeaveSiblings();
        Parent = null;
        scene = null;
    }

    void Attach(SceneObject parent, int index)
    {
        Parent = parent;
        scene = null;
        parent.ChildList.Insert(index, this);
        Transform.Rectangle?.OnParentSet();
    }
}
