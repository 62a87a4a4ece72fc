using Dova.Engine;
using Vell.Utils.Singleton;

namespace Panto.Tweening;

/// <summary>Runs the tweens of the framework's transitions, once a frame.</summary>
public sealed class Tween : PersistentComponentSingleton<Tween>
{
    readonly List<Tweener> aliveTweeners = [];
    readonly HashSet<Tweener> tweenersToRemove = [];
    readonly Dictionary<object, HashSet<Tweener>> tweenersById = [];

    /// <summary>Starts to move a value from where it is now to the final one.</summary>
    public static Tweener<float> To(Tweener<float>.Getter getter, Tweener<float>.Setter setter, float finalValue, float duration) =>
        Start(new FloatTweener(getter, setter, finalValue, duration));

    /// <summary>Starts to move a value from where it is now to the final one.</summary>
    public static Tweener<Vector2> To(Tweener<Vector2>.Getter getter, Tweener<Vector2>.Setter setter, Vector2 finalValue, float duration) =>
        Start(new Vector2Tweener(getter, setter, finalValue, duration));

    /// <summary>Starts to move a value from where it is now to the final one.</summary>
    public static Tweener<Vector3> To(Tweener<Vector3>.Getter getter, Tweener<Vector3>.Setter setter, Vector3 finalValue, float duration) =>
        Start(new Vector3Tweener(getter, setter, finalValue, duration));

    /// <summary>Starts to move a value from where it is now to the final one.</summary>
    public static Tweener<Color> To(Tweener<Color>.Getter getter, Tweener<Color>.Setter setter, Color finalValue, float duration) =>
        Start(new ColorTweener(getter, setter, finalValue, duration));

    /// <summary>Ends all tweens with the id where they stand; gives their number.</summary>
    public static int Kill(object tweenId)
    {
        if (!Instance.tweenersById.TryGetValue(tweenId, out var tweeners))
            return 0;
        Tweener[] killed = [.. tweeners];
        foreach (var tweener in killed)
            tweener.Kill();
        return killed.Length;
    }

    protected override void OnUpdate()
    {
        foreach (var tweener in tweenersToRemove)
            Unregister(tweener);
        tweenersToRemove.Clear();

        // A tween that a handler starts meanwhile has its first step with the next frame.
        for (int i = 0, count = aliveTweeners.Count; i < count; i++)
            Step(aliveTweeners[i]);
    }

    static void Step(Tweener tweener)
    {
        if (!tweener.Id.IsAlive())
        {
            tweener.Kill();
            return;
        }
        try
        {
            tweener.Step();
        }
        catch (Exception e)
        {
            Log.Exception(e, tweener.Id);
            tweener.Kill();
        }
    }

    static Tweener<T> Start<T>(Tweener<T> tweener)
    {
        var runner = Instance;
        tweener.Play();
        runner.aliveTweeners.Add(tweener);
        runner.AddId(tweener, tweener.Id);
        tweener.IdChanged += runner.OnIdChanged;
        tweener.Completed += runner.OnEnded;
        tweener.Killed += runner.OnEnded;
        return tweener;
    }

    void Unregister(Tweener tweener)
    {
        aliveTweeners.Remove(tweener);
        RemoveId(tweener, tweener.Id);
        tweener.IdChanged -= OnIdChanged;
        tweener.Completed -= OnEnded;
        tweener.Killed -= OnEnded;
    }

    void OnEnded(Tweener tweener) => tweenersToRemove.Add(tweener);

    void OnIdChanged(Tweener tweener, object lastId, object newId)
    {
        RemoveId(tweener, lastId);
        AddId(tweener, newId);
    }

    void AddId(Tweener tweener, object id)
    {
        if (!tweenersById.TryGetValue(id, out var tweeners))
            tweenersById.Add(id, tweeners = []);
        tweeners.Add(tweener);
    }

    void RemoveId(Tweener tweener, object id)
    {
        if (tweenersById.TryGetValue(id, out var tweeners) && tweeners.Remove(tweener) && tweeners.Count == 0)
            tweenersById.Remove(id);
    }
}
