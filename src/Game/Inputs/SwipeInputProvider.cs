/*
 * Turns the movement of the primary touch into one of four swipe directions. Tick, called
 * regularly while IsActive is set, collects positions with their times from touch to release;
 * Recognise then compares the release point with a recent position and raises SwipePerformed if
 * the stroke was long enough. The history is emptied at each start, at each end and while
 * inactive, so no stroke is mixed with another.
 */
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

    readonly List<(Vector2 Position, double Time)> history = [];
    readonly float minSwipeDistancePixels;
    readonly float swipeRecognitionTime;

    public SwipeInputProvider(InputsControllerConfig config)
    {
        swipeRecognitionTime = config.SwipeRecognitionTime;
        // The configured distance is in inches: 0.5 at 96 dots per inch gives 48 pixels. A screen
        // that reports no density counts as 96.
        minSwipeDistancePixels = (Screen.Dpi > 0 ? Screen.Dpi : UsualDpi) * config.MinSwipeDistance;
    }

    public event Action<SwipeDirection>? SwipePerformed;

    public bool HasListeners => SwipePerformed != null;

    public bool IsActive { get; set; }

    public void Tick()
    {
        if (!IsActive)
        {
            history.Clear();
            return;
        }
        var touch = TouchScreen.Primary;
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                history.Clear();
                history.Add((touch.Position, Time.Now));
                break;
            case TouchPhase.Moved or TouchPhase.Stationary:
                // A resting finger is recorded too, so that a pause before release leaves recent
                // positions and the earlier drag doesn't count.
                history.Add((touch.Position, Time.Now));
                break;
            case TouchPhase.Ended or TouchPhase.Canceled:
                Recognise(touch.Position);
                history.Clear();
                break;
        }
    }

    /// <summary>Measures from where the finger was a moment ago: a long drag may end in a swipe.</summary>
    void Recognise(Vector2 end)
    {
        if (history.Count == 0)
            return;
        var start = history[0].Position;
        // Positions are in order of time, so the first match is the oldest within the window. With
        // 0.2 seconds and a release at 5.0, that is the first one from 4.8 on.
        foreach (var (position, time) in history)
            if (time >= Time.Now - swipeRecognitionTime)
            {
                start = position;
                break;
            }
        var way = end - start;
        if (way.Length() < minSwipeDistancePixels)
            return;
        // The longer axis decides, and an exact diagonal counts as vertical. A way of (30, -80) is
        // Down.
        SwipePerformed?.Invoke(MathF.Abs(way.X) > MathF.Abs(way.Y)
            ? way.X > 0 ? SwipeDirection.Right : SwipeDirection.Left
            : way.Y > 0 ? SwipeDirection.Up : SwipeDirection.Down);
    }
}
