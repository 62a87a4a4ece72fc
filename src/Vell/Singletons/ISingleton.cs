namespace Vell.Utils.Singleton;

/// <summary>The one object of its type.</summary>
public interface ISingleton
{
    /// <summary>Runs the hooks of the first use, once.</summary>
    void InitializeSingleton();

    /// <summary>Releases what the singleton holds.</summary>
    void ClearSingleton();
}
