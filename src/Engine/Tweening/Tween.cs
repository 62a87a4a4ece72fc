namespace Dova.Engine.Tweening;

/// <summary>
/// A change over time: <c>door.TweenLocalRotation(open, 0.4f).SetEase(Ease.OutBack).OnComplete(Creak)</c>. It follows game
/// time unless told otherwise, and ends with its target.
/// </summary>
public sealed class Tween
{
    static readonly List<Tween> Running = [];

    readonly float seconds;
    readonly Action begin;
    readonly Action<float> step;
    object? target;
    Ease ease = Ease.OutQuad;
    float delay;
    int rounds = 1;
    bool isBackAndForth;
    bool isUnscaled;
    Action? completed;

    float time;
    bool hasBegun;
    bool isListed;
    bool isReversed;

    static Tween()
    {
        Attach();
        App.Resetting += () =>
        {
            Running.Clear();
            Attach();
        };

        // Before the animators: what a clip moves, it has the last word on.
        static void Attach() => FrameLoop.Add(FramePhase.Animation, Advance, order: -100);
    }

    /// <param name="begin">Runs when the delay is over: the place to read the value to start from.</param>
    /// <param name="step">Gets the eased progress; 0 is the start, 1 the end.</param>
    public Tween(float seconds, Action begin, Action<float> step)
    {
        (this.seconds, this.begin, this.step) = (seconds, begin, step);
        Play();
    }

    /// <summary>Neither paused, killed nor at its end.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Seconds with the delay and all rounds.</summary>
    internal float Length => rounds < 0 ? float.PositiveInfinity : delay + seconds * rounds;

    /// <summary>Moves a value from where it is when the delay is over to an end.</summary>
    public static Tween To(Func<float> getter, Action<float> setter, float end, float seconds)
    {
        var start = 0f;
        return new Tween(seconds, () => start = getter(), part => setter(start + (end - start) * part));
    }

    /// <inheritdoc cref="To(Func{float}, Action{float}, float, float)"/>
    public static Tween To(Func<Vector2> getter, Action<Vector2> setter, Vector2 end, float seconds)
    {
        var start = default(Vector2);
        return new Tween(seconds, () => start = getter(), part => setter(start + (end - start) * part));
    }

    /// <inheritdoc cref="To(Func{float}, Action{float}, float, float)"/>
    public static Tween To(Func<Vector3> getter, Action<Vector3> setter, Vector3 end, float seconds)
    {
        var start = default(Vector3);
        return new Tween(seconds, () => start = getter(), part => setter(start + (end - start) * part));
    }

    /// <inheritdoc cref="To(Func{float}, Action{float}, float, float)"/>
    public static Tween To(Func<Color> getter, Action<Color> setter, Color end, float seconds)
    {
        var start = default(Color);
        return new Tween(seconds, () => start = getter(), part => setter(Color.Lerp(start, end, part)));
    }

    /// <summary>Turns the shorter way round.</summary>
    public static Tween To(Func<Quaternion> getter, Action<Quaternion> setter, Quaternion end, float seconds)
    {
        var start = Quaternion.Identity;
        return new Tween(seconds, () => start = getter(), part => setter(Quaternion.Slerp(start, end, part)));
    }

    /// <summary>Ends all tweens of a target, where they stand or at their goal; gives their number.</summary>
    public static int Kill(object target, bool completes = false)
    {
        var count = 0;
        for (var i = Running.Count - 1; i >= 0; i--)
            if (Running[i] is { IsPlaying: true } tween && Equals(tween.target, target))
            {
                tween.Kill(completes);
                count++;
            }
        return count;
    }

    /// <summary>Slows down towards the end unless this is called.</summary>
    public Tween SetEase(Ease newEase)
    {
        ease = newEase;
        return this;
    }

    /// <summary>Seconds before it begins.</summary>
    public Tween SetDelay(float newDelay)
    {
        delay = newDelay;
        return this;
    }

    /// <summary>Negative numbers go on for ever. Back and forth, every second round leads back.</summary>
    public Tween SetLoops(int newRounds, bool backAndForth = false)
    {
        (rounds, isBackAndForth) = (newRounds, backAndForth);
        return this;
    }

    /// <summary>Neither slow motion nor a standing game holds it up.</summary>
    public Tween SetUnscaled()
    {
        isUnscaled = true;
        return this;
    }

    /// <summary>What it belongs to: the tween ends when that is destroyed, and can be found by it.</summary>
    public Tween SetTarget(object? newTarget)
    {
        target = newTarget;
        return this;
    }

    /// <summary>After the last round, not when it is killed.</summary>
    public Tween OnComplete(Action call)
    {
        completed += call;
        return this;
    }

    /// <summary>Goes on after a pause.</summary>
    public Tween Play()
    {
        (IsPlaying, isReversed) = (true, false);
        if (!isListed)
            Running.Add(this);
        isListed = true;
        return this;
    }

    /// <summary>Runs from where it is back to its beginning, and waits there.</summary>
    public Tween PlayBackwards()
    {
        Play().isReversed = true;
        return this;
    }

    /// <summary>Waits where it is.</summary>
    public Tween Pause()
    {
        IsPlaying = false;
        return this;
    }

    /// <summary>Puts the value back to where it began, and waits there.</summary>
    public Tween Rewind()
    {
        if (hasBegun)
            step(0);
        time = 0;
        return Pause();
    }

    /// <summary>Plays it anew from where it first began.</summary>
    public Tween Restart() => Rewind().Play();

    /// <summary>Ends it where it stands, or at its goal.</summary>
    public void Kill(bool completes = false)
    {
        var wasPlaying = IsPlaying;
        IsPlaying = false;
        if (completes && wasPlaying)
            Complete();
    }

    /// <summary>Shows a moment, counted from before the delay.</summary>
    internal void Seek(float newTime)
    {
        time = newTime;
        if (time < delay || target is not null && !target.IsAlive())
            return;
        Begin();
        if (time >= Length)
        {
            IsPlaying = false;
            Complete();
            return;
        }
        Show(seconds > 0 ? (time - delay) / seconds : 0);
    }

    static void Advance()
    {
        // A tween that is started meanwhile begins with the next frame.
        for (int i = 0, count = Running.Count; i < count; i++)
            if (Running[i].IsPlaying)
                Running[i].Advance(Running[i].isUnscaled ? Time.UnscaledDeltaTime : Time.DeltaTime);
        var kept = 0;
        for (var i = 0; i < Running.Count; i++)
            if (Running[i].IsPlaying)
                Running[kept++] = Running[i];
            else
                Running[i].isListed = false;
        Running.RemoveRange(kept, Running.Count - kept);
    }

    void Advance(float passed)
    {
        if (target is not null && !target.IsAlive())
        {
            IsPlaying = false;
            return;
        }
        try
        {
            if (isReversed && time - passed <= delay)
                Rewind();
            else
                Seek(isReversed ? Math.Min(time, Length) - passed : time + passed);
        }
        catch (Exception e)
        {
            IsPlaying = false;
            Log.Exception(e, target);
        }
    }

    void Begin()
    {
        if (hasBegun)
            return;
        hasBegun = true;
        begin();
    }

    void Complete()
    {
        Begin();
        step(isBackAndForth && rounds % 2 == 0 ? 0 : 1);
        completed?.Invoke();
    }

    void Show(float round)
    {
        var part = round - MathF.Floor(round);
        var isReturning = isBackAndForth && (int)round % 2 == 1;
        step(Easing.At(ease, isReturning ? 1 - part : part));
    }
}
