namespace Vell.Pooling;

/// <summary>A component of a pooled object that hears when the object is handed out and given back.</summary>
public interface IPoolable
{
    void OnSpawn();

    void OnRecycle();
}
