using Dova.Engine;
using Dova.Engine.Splines;

namespace Dova.SplineExtensions;

/// <summary>Moves its object along the splines of a container: in a given time or at a given speed, once or for ever.</summary>
public sealed class SplineRouteAnimator : Component
{
    public bool PlayWhenCreated = true;
    public LoopMode Loop = LoopMode.Loop;
    public Method AnimationMethod = Method.Time;
    public EasingMode Easing;
    public AlignmentMode Alignment = AlignmentMode.SplineElement;
    public SceneEvent<(Vector3 Position, Quaternion Rotation)> onUpdated = new();

    [Authored] SplineContainer? container;
    [Authored] float duration = 1, maxSpeed = 10, startOffset, endOffset;
    [Authored] AlignAxis forwardAxis = AlignAxis.ZAxis, upAxis = AlignAxis.YAxis;
    SplinePath? path;
    float normalizedTime, elapsedTime;
    bool isEndReached;

    /// <summary>With the pose, after every placement.</summary>
    public event Action<Vector3, Quaternion>? Updated;

    /// <summary>After every run.</summary>
    public event Action? Completed;

    public bool IsPlaying { get; private set; }

    public SplineContainer? Container
    {
        get => container;
        set
        {
            if (IsActiveAndEnabled)
            {
                container?.Changed -= RecalculateAnimationParameters;
                value?.Changed += RecalculateAnimationParameters;
            }
            container = value;
            RecalculateAnimationParameters();
        }
    }

    /// <summary>Seconds of one run; can be set only when the method is by time.</summary>
    public float Duration
    {
        get => duration;
        set => SetPace(Method.Time, ref duration, value);
    }

    /// <summary>Metres a second; can be set only when the method is by speed.</summary>
    public float MaxSpeed
    {
        get => maxSpeed;
        set => SetPace(Method.Speed, ref maxSpeed, value);
    }

    /// <summary>The share of the path after which a run begins. It may go on over the path's end.</summary>
    public float StartOffset { get => startOffset; set => startOffset = Numbers.Clamp01(value); }

    /// <summary>The share of the path by which a run is shorter.</summary>
    public float EndOffset { get => endOffset; set => endOffset = Numbers.Clamp01(value); }

    /// <summary>The offsets as parameters of the path, which runs evenly by length.</summary>
    public float StartOffsetT => startOffset;

    public float EndOffsetT => endOffset;

    /// <summary>The object's axis that points along the path.</summary>
    public AlignAxis ObjectForwardAxis { get => forwardAxis; set => SetAxis(ref forwardAxis, ref upAxis, value); }

    public AlignAxis ObjectUpAxis { get => upAxis; set => SetAxis(ref upAxis, ref forwardAxis, value); }

    bool IsEasedIn => Easing is EasingMode.EaseIn or EasingMode.EaseInOut;

    /// <summary>How far the run has come, 0 to 1.</summary>
    public float NormalizedTime
    {
        get => normalizedTime;
        set
        {
            var isOnWayBack = Loop == LoopMode.PingPong && duration > 0 && (int)(elapsedTime / duration) % 2 == 1;
            (normalizedTime, elapsedTime) = (value, duration * value + (isOnWayBack ? duration : 0));
            Place();
        }
    }

    public float ElapsedTime
    {
        get => elapsedTime;
        set
        {
            elapsedTime = value;
            Advance(0);
            Place();
        }
    }

    public void Play() => IsPlaying = HasRoute();

    public void Pause() => IsPlaying = false;

    public void Restart(bool autoplay)
    {
        if (!HasRoute())
            return;
        (elapsedTime, normalizedTime, isEndReached, IsPlaying) = (0, 0, false, autoplay);
        RecalculateAnimationParameters();
        Place();
    }

    public void RecalculateAnimationParameters()
    {
        path = container == null ? null : new SplinePath(container.Splines);
        MatchPace();
    }

    /// <summary>Where on the path the object is, 0 to 1.</summary>
    public float GetLoopInterpolation() => Interpolate(normalizedTime);

    public float GetRawLoopInterpolation() => Wrap(normalizedTime);

    /// <summary>Where in the world the object will be.</summary>
    public Vector3 FindPlace(float secondsAhead) => container == null || path == null || !IsPlaying ? Transform.Position
        : container.Transform.TransformPoint(path.Evaluate(Interpolate(FindProgress(elapsedTime + secondsAhead))).Position);

    protected override void OnCreate() => Restart(PlayWhenCreated);

    protected override void OnEnable()
    {
        RecalculateAnimationParameters();
        container?.Changed += RecalculateAnimationParameters;
    }

    protected override void OnDisable() => container?.Changed -= RecalculateAnimationParameters;

    protected override void OnUpdate()
    {
        if (!IsPlaying || Loop == LoopMode.Once && normalizedTime >= 1)
            return;
        Advance(Time.DeltaTime);
        Place();
    }

    float Interpolate(float progress) => Wrap(StartOffsetT + progress * (1 - EndOffsetT));

    static float Wrap(float t) => t % 1 != 0 ? t % 1 : Numbers.Clamp01(t);

    static void SetAxis(ref AlignAxis axis, ref AlignAxis other, AlignAxis value)
    {
        if (value == other)
            (axis, other) = (other, axis);
        else if ((int)value % 3 != (int)other % 3)
            axis = value;
    }

    static Vector3 VectorOf(AlignAxis axis) => Vector3.Zero.WithElement((int)axis % 3, axis <= AlignAxis.ZAxis ? 1 : -1);

    bool HasRoute()
    {
        if (container is { Splines.Length: > 0 })
            return true;
        Log.Error("[SplineRouteAnimator] No valid spline container is set.", this);
        return false;
    }

    /// <summary>Files can hold numbers that no mode has. The run then stays at its start.</summary>
    float Refuse(Enum mode, string what)
    {
        Log.Error($"{mode} animation {what} is not supported!", this);
        return 0;
    }

    void SetPace(Method method, ref float setting, float value)
    {
        if (AnimationMethod != method)
            return;
        setting = Math.Max(0, value);
        MatchPace();
    }

    /// <summary>An eased run is twice as fast at its fastest.</summary>
    void MatchPace()
    {
        if (path == null)
            return;
        if (!Enum.IsDefined(Easing))
            Refuse(Easing, "easing mode");
        if (!Enum.IsDefined(AnimationMethod))
            Refuse(AnimationMethod, "method");
        var way = path.Length * (Easing == EasingMode.None ? 1 : 2) * (1 - endOffset);
        if (AnimationMethod == Method.Time)
            maxSpeed = duration > 0 ? way / duration : 0;
        else
            duration = maxSpeed > 0 ? way / maxSpeed : float.MaxValue;
    }

    void Advance(float frame)
    {
        var previous = elapsedTime;
        elapsedTime += frame;
        normalizedTime = FindProgress(elapsedTime);
        var run = LengthOfRun(elapsedTime);
        if (Loop != LoopMode.Once)
            isEndReached = run > 0 && MathF.Floor(previous / run) < MathF.Floor(elapsedTime / run);
        else if (normalizedTime >= 1)
            (isEndReached, IsPlaying) = (true, false);
    }

    float LengthOfRun(float elapsed) => Loop == LoopMode.LoopEaseInOnce && IsEasedIn && elapsed >= duration ? duration / 2 : duration;

    float FindProgress(float elapsed)
    {
        var run = LengthOfRun(elapsed);
        var round = elapsed % run / run;
        return run <= 0 ? 1 : Loop switch
        {
            LoopMode.Once => Ease(Math.Min(elapsed, run) / run),
            LoopMode.Loop => Ease(round),
            LoopMode.LoopEaseInOnce => IsEasedIn && elapsed < run ? round * round : round,
            LoopMode.PingPong => Ease(Numbers.PingPong(elapsed, run) / run),
            _ => Refuse(Loop, "loop mode"),
        };
    }

    float Ease(float a) => Easing switch
    {
        EasingMode.EaseIn => a * a,
        EasingMode.EaseOut => a * (2 - a),
        EasingMode.EaseInOut => a <= 0.5f ? 2 * a * a : 4 * a - 2 * a * a - 1,
        _ => a,
    };

    void Place()
    {
        if (container == null || path == null)
            return;
        var space = container.Transform;
        var (point, forward, up) = path.Evaluate(GetLoopInterpolation());
        var rotation = Alignment switch
        {
            AlignmentMode.SplineElement => space.Rotation * Rotations.Look(forward, up),
            AlignmentMode.SplineObject => space.Rotation,
            _ => Quaternion.Identity,
        };
        if (!Enum.IsDefined(Alignment))
            Refuse(Alignment, "alignment mode");
        rotation = Alignment == AlignmentMode.None ? Transform.Rotation
            : rotation * Quaternion.Inverse(Rotations.Look(VectorOf(forwardAxis), VectorOf(upAxis)));
        var position = space.TransformPoint(point);
        Transform.SetPose(position, rotation);
        onUpdated.Invoke((position, rotation));
        Updated?.Invoke(position, rotation);
        if (!isEndReached)
            return;
        isEndReached = false;
        Completed?.Invoke();
    }
}
