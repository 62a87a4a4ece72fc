namespace Dova.Engine;

/// <summary>Doomed: asked to be destroyed, missing for everyone. Dying: in its last hooks, where it still counts as alive.</summary>
enum LifeState : byte { Alive, Doomed, Dying, Dead }

static class Ids
{
    static int last;

    public static int Next()
    {
        var id = Interlocked.Increment(ref last);
        return id != 0 ? id : Interlocked.Increment(ref last);
    }
}

/// <summary>The test for objects that may have been destroyed, also through an interface.</summary>
public static class Alive
{
    /// <summary>False for null and for a scene object, component or transform that was destroyed.</summary>
    public static bool IsAlive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this object? target) => target switch
    {
        null => false,
        Component component => component.Life is LifeState.Alive or LifeState.Dying,
        SceneObject sceneObject => sceneObject.Life is LifeState.Alive or LifeState.Dying,
        Transform transform => transform.Owner.Life is LifeState.Alive or LifeState.Dying,
        _ => true,
    };

    /// <summary>The target, or null when it was destroyed.</summary>
    public static T? OrNull<T>(this T? target) where T : class => target.IsAlive() ? target : null;
}
