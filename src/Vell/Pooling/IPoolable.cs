namespace Vell.Pooling;

/// <summary>A component of a pooled object that hears when the object is handed out and given back.</summary>
public interface IPoolable
{
    /// <summary>After the object was placed and activated.</summary>
    void OnSpawn();

    /// <summary>Before the object is deactivated.</summary>
    void OnRecycle();
}
