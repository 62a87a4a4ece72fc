using System.Numerics;
using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.UI.Motion;

/// <summary>
/// Lays rows below each other. A row that gets another place slides there, and one that is folded leaves its room to the others.
/// Each row stands a little farther left than the one above it, along the slant of the plates.
/// </summary>
[ExecutionOrder(100)]
public sealed class SlidingRows : Component
{
    const float SmoothTime = 0.12f;

    public float gap = 10;
    public float lean;

    /// <summary>Lies between the first row and the others while it is active.</summary>
    public RectTransform? divider;

    protected override void OnLateUpdate()
    {
        var top = 0f;
        var rows = Owner.Children;
        for (var i = 0; i < rows.Count; i++)
        {
            if (rows[i] is not { IsActive: true } row || row.GetComponent<SlidingRow>() is not { } place)
                continue;
            top += place.Follow(top, -top * lean, SmoothTime) + gap * place.Openness;
            if (i > 0 || divider is not { Owner.IsActive: true })
                continue;
            divider.AnchoredPosition = new Vector2(-top * lean, -top);
            top += divider.Size.Y + gap;
        }
    }
}

/// <summary>A row of <see cref="SlidingRows"/>.</summary>
[Companion(typeof(CanvasGroup))]
public sealed class SlidingRow : Component
{
    public bool isFolded;
    CanvasGroup group = null!;
    Vector2 speed;
    float foldSpeed;
    bool hasPlace;

    /// <summary>1 for a row in full height.</summary>
    public float Openness { get; private set; } = 1;

    /// <summary>Moves on its way to a place; gives the height that it takes up.</summary>
    internal float Follow(float top, float left, float smoothTime)
    {
        var rectangle = Transform.Rectangle!;
        var target = new Vector2(left, -top);
        if (!hasPlace)
            (rectangle.AnchoredPosition, Openness, hasPlace) = (target, isFolded ? 0 : 1, true);
        rectangle.AnchoredPosition = Smooth.Damp(rectangle.AnchoredPosition, target, ref speed, smoothTime, Time.UnscaledDeltaTime);
        Openness = Smooth.Damp(Openness, isFolded ? 0 : 1, ref foldSpeed, smoothTime, Time.UnscaledDeltaTime);
        group.Alpha = Openness;
        return rectangle.Size.Y * Openness;
    }

    protected override void OnCreate() => group = GetComponent<CanvasGroup>()!;

    protected override void OnEnable() => hasPlace = false;
}
