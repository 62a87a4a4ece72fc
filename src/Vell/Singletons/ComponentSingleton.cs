using Dova.Engine;

namespace Vell.Utils.Singleton;

/// <summary>A component of which there is one: found in the loaded scenes or made on a new object on first use.</summary>
public abstract class ComponentSingleton<T> : Component, ISingleton where T : ComponentSingleton<T>, new()
{
    static T? instance;
    SingletonInitializationStatus initializationStatus;

    static ComponentSingleton() => App.Resetting += () => instance = null;

    /// <summary>Found or made anew when the last one was destroyed.</summary>
    public static T Instance
    {
        get
        {
            if (instance.IsAlive())
                return instance;
            instance = Scenes.FindComponent<T>();
            if (instance != null)
                return instance;
            instance = new SceneObject(typeof(T).Name).AddComponent<T>();
            instance.OnComponentSingletonCreated();
            return instance;
        }
    }

    /// <summary>Whether the first hook has run to its end.</summary>
    public virtual bool IsInitialized => initializationStatus == SingletonInitializationStatus.Initialized;

    /// <summary>Clears and forgets the component, which stays on its object.</summary>
    public static void DestroyInstance()
    {
        if (instance.IsAlive())
            instance.ClearSingleton();
        instance = null;
    }

    /// <summary>Forgets the component and finds or makes one anew.</summary>
    public static void CreateInstance()
    {
        DestroyInstance();
        _ = Instance;
    }

    /// <summary>Only the first call does anything.</summary>
    public virtual void InitializeSingleton() => initializationStatus.RunOnce(OnInitializing, OnInitialized);

    public virtual void ClearSingleton() { }

    protected override void OnCreate()
    {
        if (!instance.IsAlive())
            instance = (T)this;
        // A search may have found this component before it came alive: then it is no duplicate.
        if (instance == this)
            InitializeSingleton();
        else
            Owner.Destroy();
    }

    /// <summary>Only for a component that <see cref="Instance"/> made itself.</summary>
    protected virtual void OnComponentSingletonCreated() { }

    protected virtual void OnInitializing() { }

    protected virtual void OnInitialized() { }
}

/// <summary>A component singleton whose object outlives its scene.</summary>
public abstract class PersistentComponentSingleton<T> : ComponentSingleton<T> where T : ComponentSingleton<T>, new()
{
    protected override void OnInitializing()
    {
        base.OnInitializing();
        if (App.IsPlaying)
            Scenes.Persist(Owner);
    }
}
