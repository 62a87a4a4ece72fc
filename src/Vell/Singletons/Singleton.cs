using Dova.Engine;

namespace Vell.Utils.Singleton;

/// <summary>A plain object of which there is one, created on first use. Any thread may ask for it.</summary>
public abstract class Singleton<T> : ISingleton where T : Singleton<T>, new()
{
    static readonly Lock Creation = new();
    static volatile T? instance;
    SingletonInitializationStatus initializationStatus;

    static Singleton() => App.Resetting += () => instance = null;

    /// <summary>Created and initialized by the first who asks.</summary>
    public static T Instance
    {
        get
        {
            if (instance is { } ready)
                return ready;
            lock (Creation)
            {
                if (instance is { } other)
                    return other;
                // Stored first, so that its own hooks find it.
                var created = new T();
                instance = created;
                created.InitializeSingleton();
                return created;
            }
        }
    }

    /// <summary>Whether the first hook has run to its end.</summary>
    public virtual bool IsInitialized => initializationStatus == SingletonInitializationStatus.Initialized;

    /// <summary>Clears and forgets the instance; the next use creates a new one.</summary>
    public static void DestroyInstance()
    {
        instance?.ClearSingleton();
        instance = null;
    }

    /// <summary>Replaces the instance by a new one.</summary>
    public static void CreateInstance()
    {
        DestroyInstance();
        _ = Instance;
    }

    /// <summary>Only the first call does anything.</summary>
    public virtual void InitializeSingleton() => initializationStatus.RunOnce(OnInitializing, OnInitialized);

    public virtual void ClearSingleton() { }

    protected virtual void OnInitializing() { }

    protected virtual void OnInitialized() { }
}
