using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.UI.Toasts;
using Panto;

namespace Dova.UI;

/// <summary>
/// Keeps the signs of rivals over their heads and side by side: those who ride in a bunch would cover each other's. They belong to the
/// interface, so that they stay sharp however coarsely the world is drawn.
/// </summary>
public sealed class RivalSigns : Component
{
    /// <summary>Units between two signs. Closer together, 2 and 4 would read as 24.</summary>
    const float Gap = 24;

    /// <summary>Units by which a rival must have passed another before their signs change places.</summary>
    const float Crossing = 24;

    /// <summary>Seconds in which all signs make way for a toast.</summary>
    const float SmoothTime = 0.05f;

    /// <summary>When the camera has moved.</summary>
    const int FollowOrder = 500;

    /// <summary>From left to right.</summary>
    readonly List<RivalSign> shown = [];

    /// <summary>Where each would stand if signs had no width. These places may meet, but never change their order.</summary>
    readonly List<float> places = [];

    RectTransform? toasts;

    /// <summary>Where the toasts end, from the middle of the screen.</summary>
    float ceiling, ceilingSpeed;

    protected override void OnEnable()
    {
        toasts = Owner.GetComponentInParent<UIFrame>() is { } frame && frame.TryFindRegisteredView<ToastPanel>(out var panel) ? panel.toasts : null;
        ceiling = float.PositiveInfinity;
        FrameLoop.Add(FramePhase.Cameras, Follow, FollowOrder);
    }

    protected override void OnDisable()
    {
        FrameLoop.Remove(FramePhase.Cameras, Follow);
        shown.Clear();
    }

    void Follow()
    {
        if (CameraComponent.Main is not { } camera)
            return;
        FollowToasts();
        var signs = Owner.Children;
        RivalSign? next = null;
        for (var i = 0; i < signs.Count; i++)
        {
            if (signs[i].GetComponent<RivalSign>() is not { } sign)
                continue;
            sign.Look(camera, Transform.Rectangle!, ceiling);
            if (!sign.IsShown)
                shown.Remove(sign);
            else if (!shown.Contains(sign))
                shown.Add(sign);
            if (sign.IsShown && (next == null || sign.Place > next.Place))
                next = sign;
        }
        Line(next);
        for (var i = 0; i < signs.Count; i++)
            signs[i].GetComponent<RivalSign>()?.Move();
    }

    void FollowToasts()
    {
        if (toasts is not { Owner.IsActive: true })
            return;
        var (screen, canvas) = (Transform.Rectangle!.WorldRect, Transform.Rectangle.Size);
        var end = ((toasts.WorldRect.Y - screen.Y) / screen.Height - 0.5f) * canvas.Y;
        ceiling = float.IsFinite(ceiling) ? Smooth.Damp(ceiling, end, ref ceilingSpeed, SmoothTime, Time.DeltaTime) : end;
    }

    void Line(RivalSign? next)
    {
        for (var i = 1; i < shown.Count; i++)
            for (var j = i; j > 0 && shown[j].WishAside < shown[j - 1].WishAside - Crossing; j--)
                (shown[j - 1], shown[j]) = (shown[j], shown[j - 1]);

        places.Clear();
        var taken = 0f;
        foreach (var sign in shown)
        {
            sign.HasName = sign == next;
            places.Add(sign.WishAside - taken - sign.Width / 2);
            taken += sign.Width + Gap;
        }
        taken = 0;
        for (var i = 0; i < shown.Count; i++)
        {
            shown[i].Room = PlaceOf(i) + taken + shown[i].Width / 2;
            taken += shown[i].Width + Gap;
        }
    }

    /// <summary>The nearest to its wish that keeps the order. Those who would change it meet in the middle.</summary>
    float PlaceOf(int index)
    {
        var best = float.NegativeInfinity;
        var before = 0f;
        for (var first = index; first >= 0; first--)
        {
            before += places[first];
            var (sum, least) = (before, before / (index - first + 1));
            for (var last = index + 1; last < places.Count; last++)
                least = Math.Min(least, (sum += places[last]) / (last - first + 1));
            best = Math.Max(best, least);
        }
        return best;
    }
}
