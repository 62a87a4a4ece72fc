using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Input;

namespace Dova.Inputs;

public enum SwipeDirection
{
    Up = 0,
    Down = 1,
    Left = 2,
    Right = 3,
}

/// <summary>Recognises swipes: quick strokes of the first finger, told when it lets go.</summary>
public sealed class SwipeInputProvider : ITickable
{
    const float UsualDpi = 96;

    /// <summary>Only the last moment of the touch: it may last a whole race.</summary>
    readonly Queue<(Vector2 Position, double Time)> history = new(capacity: 128);
    readonly float minSwipeDistancePixels;
    readonly float swipeRecognitionTime;
    Vector2? firstPosition;

    public SwipeInputProvider(InputsControllerConfig config)
    {
        swipeRecognitionTime = config.SwipeRecognitionTime;
        minSwipeDistancePixels = (Screen.Dpi > 0 ? Screen.Dpi : UsualDpi) * config.MinSwipeDistance;
    }

    public event Action<SwipeDirection>? SwipePerformed;

    public bool HasListeners => SwipePerformed != null;

    public bool IsActive { get; set; }

    public static SwipeDirection DirectionOf(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y)
        ? way.X > 0 ? SwipeDirection.Right : SwipeDirection.Left
        : way.Y > 0 ? SwipeDirection.Up : SwipeDirection.Down;

    public void Tick()
    {
        if (!IsActive)
        {
            Forget();
            return;
        }
        var touch = TouchScreen.Primary;
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                Forget();
                Remember(touch.Position);
                break;
            case TouchPhase.Moved or TouchPhase.Stationary:
                Remember(touch.Position);
                break;
            case TouchPhase.Ended or TouchPhase.Canceled:
                Recognise(touch.Position);
                Forget();
                break;
        }
    }

    void Forget()
    {
        history.Clear();
        firstPosition = null;
    }

    void Remember(Vector2 position)
    {
        firstPosition ??= position;
        DropOld();
        history.Enqueue((position, Time.Now));
    }

    void DropOld()
    {
        while (history.TryPeek(out var oldest) && oldest.Time < Time.Now - swipeRecognitionTime)
            history.Dequeue();
    }

    /// <summary>Measures from where the finger was a moment ago: a long drag may end in a swipe.</summary>
    void Recognise(Vector2 end)
    {
        if (firstPosition is not { } first)
            return;
        DropOld();
        var way = end - (history.TryPeek(out var recent) ? recent.Position : first);
        if (way.Length() < minSwipeDistancePixels)
            return;
        SwipePerformed?.Invoke(DirectionOf(way));
    }
}
