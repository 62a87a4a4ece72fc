namespace Vell.Utils.Singleton;

/// <summary>How far a singleton has come with the hooks of its first use. It never goes back.</summary>
public enum SingletonInitializationStatus { None, Initializing, Initialized }

static class SingletonInitialization
{
    /// <summary>A first hook that fails leaves the singleton initializing for good.</summary>
    public static void RunOnce(this ref SingletonInitializationStatus status, Action onInitializing, Action onInitialized)
    {
        if (status != SingletonInitializationStatus.None)
            return;
        status = SingletonInitializationStatus.Initializing;
        onInitializing();
        status = SingletonInitializationStatus.Initialized;
        onInitialized();
    }
}
