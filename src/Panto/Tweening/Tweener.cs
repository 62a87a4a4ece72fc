using Dova.Engine.Tasks;

namespace Panto.Tweening;

/// <summary>Hears that a tween has ended.</summary>
public delegate void TweenerLifecycleEventHandler(Tweener tweener);

/// <summary>Hears that a tween belongs to something else now.</summary>
public delegate void TweenerIdChangedHandler(Tweener tweener, object lastId, object newId);

/// <summary>A value on its way from one state to another.</summary>
public interface ITweener
{
    /// <summary>Only for an id that differs from the last.</summary>
    event TweenerIdChangedHandler? IdChanged;

    /// <summary>It has reached its end.</summary>
    event TweenerLifecycleEventHandler? Completed;

    /// <summary>It was ended where it stood.</summary>
    event TweenerLifecycleEventHandler? Killed;

    /// <summary>Tells the tweens of one thing from those of others; normally the animated object.</summary>
    object Id { get; set; }

    /// <summary>False while it rests and after its end.</summary>
    bool IsPlaying { get; }
}

/// <summary>Base of the tweens that <see cref="Tween"/> runs.</summary>
public abstract class Tweener : ITweener
{
    object id;

    protected Tweener() => id = this;

    public event TweenerIdChangedHandler? IdChanged;
    public event TweenerLifecycleEventHandler? Completed;
    public event TweenerLifecycleEventHandler? Killed;

    public bool IsPlaying { get; protected set; }

    /// <summary>The tween itself unless it is set.</summary>
    public object Id
    {
        get => id;
        set
        {
            var last = id;
            id = value ?? this;
            if (!id.Equals(last))
                OnIdChanged(last, id);
        }
    }

    /// <summary>Sets the id; null makes the tween its own.</summary>
    public Tweener SetId(object? newId)
    {
        Id = newId!;
        return this;
    }

    /// <summary>Starts from the value of this moment.</summary>
    public abstract void Play();

    /// <summary>Rests without ending.</summary>
    public abstract void Stop();

    /// <summary>Ends the tween where it stands.</summary>
    public void Kill()
    {
        Stop();
        OnKill();
    }

    /// <summary>Ends with the tween: completed, or killed by a newer one or because its target has gone.</summary>
    public async Task WaitForEnd()
    {
        var hasEnded = false;
        Completed += End;
        Killed += End;
        await Wait.Until(() => hasEnded);

        void End(Tweener ended) => hasEnded = true;
    }

    internal abstract void Step();

    protected virtual void OnIdChanged(object lastId, object newId) => IdChanged?.Invoke(this, lastId, newId);

    protected virtual void OnComplete() => Completed?.Invoke(this);

    protected virtual void OnKill() => Killed?.Invoke(this);
}
