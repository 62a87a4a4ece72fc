using Dova.Engine;

namespace Dova.UI.Motion;

/// <summary>
/// Lays rows below each other. A row that gets another place slides there, and one that fades leaves its room to the others.
/// Each row stands a little farther left than the one above it, along the slant of the plates.
/// </summary>
[ExecutionOrder(UpdateOrder.Arranging)]
public sealed class SlidingRows : Component
{
    /// <summary>Seconds in which rows take their places at once: the first standings come when the list shows already.</summary>
    const float SettlingTime = 0.1f;

    public float gap = 10;
    public float lean;

    /// <summary>Lies between the first row and the others.</summary>
    public SlidingRow? divider;

    double settledFrom;

    protected override void OnEnable() => settledFrom = Time.UnscaledNow + SettlingTime;

    protected override void OnLateUpdate()
    {
        var isSettling = Time.UnscaledNow < settledFrom;
        var top = 0f;
        var rows = Owner.Children;
        for (var i = 0; i < rows.Count; i++)
        {
            if (rows[i] is not { IsActive: true } child || child.GetComponent<SlidingRow>() is not { } row)
                continue;
            top += row.Follow(new Vector2(-top * lean, -top), gap, isSettling);
            if (i == 0 && divider != null)
                top += divider.Follow(new Vector2(-top * lean, -top), gap, isSettling);
        }
    }
}

/// <summary>A row of <see cref="SlidingRows"/>.</summary>
[Companion(typeof(FadeBinder))]
public sealed class SlidingRow : Component
{
    const float SmoothTime = 0.12f;

    FadeBinder fade = null!;
    Vector2 speed;
    bool hasPlace;

    /// <summary>Moves on its way to a place; gives the height that it takes up with the gap below it.</summary>
    internal float Follow(Vector2 place, float gap, bool isSettling)
    {
        var rectangle = Transform.Rectangle!;
        if (isSettling)
        {
            (hasPlace, speed) = (false, default);
            fade.SkipNext();
        }
        rectangle.AnchoredPosition =
            hasPlace ? Smooth.Damp(rectangle.AnchoredPosition, place, ref speed, SmoothTime, Time.UnscaledDeltaTime) : place;
        hasPlace = true;
        return (rectangle.Size.Y + gap) * fade.Presence;
    }

    protected override void OnCreate() => fade = GetComponent<FadeBinder>()!;

    protected override void OnEnable() => (hasPlace, speed) = (false, default);
}
