/*
 * Shows a rating as a fill, a label and a scroll position, taking heights from the marks layout
 * group. Show stores the rating and sets the labels, SetRating also sets the fill, and
 * PlayProgressAnimationAsync moves both over time in up to two stages. FocusAsync scrolls on its
 * own and leaves the rating alone. As heights are only valid for the last measurement,
 * LayoutChanged makes the bar apply its stored ratings again and jump to the current one.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tasks;
using Dova.Localization;

namespace Dova.TrophyRoad;

/// <summary>Fills the road up to a rating and scrolls to it. At the road's end the fill stays and only the number counts on.</summary>
public sealed class TrophyRoadRatingProgressBar : Component
{
    public TrophyRoadProgressMarksLayoutGroup progressLayout = null!;
    public RichText progressLabel = null!;
    public RichText? progressOverflowLabel;
    public SceneObject? progressOverflowDisableRoot;
    public SceneObject? progressOverflowEnableRoot;
    public RectTransform fillArea = null!;
    public RectTransform currentProgressTransform = null!;
    public RectTransform maxProgressTransform = null!;
    public RectTransform viewport = null!;

    /// <summary>Its content hangs on the viewport's lower edge.</summary>
    public ScrollRect trophyRoadScrollRect = null!;
    public RectTransform focusTarget = null!;
    public float focusDuration = 2.5f;
    public float animationDuration = 1.1f;
    public float minScrollDelta = 0.05f;

    int rating;
    int maxReachedRating;
    /// <summary>
    /// Until SetMaxRating is called, no lower rating counts as overflowed.
    /// </summary>
    int maxRating = int.MaxValue;
    /// <summary>
    /// Number of the newest scroll. A FocusAsync whose own number differs stops at its next frame.
    /// </summary>
    int focusRun;

    /// <summary>How far the focus target lies above the view, or below it when negative.</summary>
    public event Action<float>? VisibilityDistanceUpdated;
    public event Action? ProgressAnimationCompleted;

    bool IsRatingOverflowed => rating >= maxRating;

    RectTransform Content => trophyRoadScrollRect.Content!;

    public void SetRating(int value)
    {
        Fill(currentProgressTransform, HeightOf(value));
        Show(value);
    }

    public void SetMaxReachedRating(int value)
    {
        maxReachedRating = value;
        Fill(maxProgressTransform, HeightOf(value));
    }

    public void SetMaxRating(int value)
    {
        maxRating = value;
        Show(rating);
    }

    /// <summary>A later call takes over.</summary>
    public async Task FocusAsync(int target)
    {
        var run = ++focusRun;
        var goal = ScrollPositionOf(target);
        trophyRoadScrollRect.StopMovement();
        // Dragging is off during the scroll. A run that is overtaken doesn't turn it on again,
        // since that is left to the newer run or to OnDisable.
        trophyRoadScrollRect.Vertical = false;
        for (var progress = 0f; run == focusRun; await Wait.NextFrame(DestroyToken))
        {
            progress += Time.DeltaTime / focusDuration;
            var previous = Content.AnchoredPosition;
            // Starts from the current position and not from the first one, so each frame covers a
            // growing share of what is left: a tenth of it at progress 0.1, half at 0.5.
            Content.AnchoredPosition = Vector2.Lerp(previous, goal, Math.Clamp(progress, 0, 1));
            // By what is left, not by the last move: the first moves of a fast machine are tiny too.
            if (progress >= 1 || Vector2.Distance(Content.AnchoredPosition, goal) * progress < minScrollDelta)
            {
                Content.AnchoredPosition = goal;
                trophyRoadScrollRect.Vertical = true;
                return;
            }
        }
    }

    public async Task PlayProgressAnimationAsync(int toRating)
    {
        // With a maximum of 1000, going from 1200 to 900 first steps back to 999. The bar then no
        // longer counts as overflowed, and the fill can glide down.
        if (IsRatingOverflowed && toRating < maxRating)
            SetRating(maxRating - 1);
        if (!IsRatingOverflowed)
        {
            // Going from 950 to 1100 with a maximum of 1000, this stage ends at 1000 and the next
            // one counts the label on to 1100 with the fill full.
            var end = Math.Min(maxRating, toRating);
            var (from, to) = (HeightOf(rating), HeightOf(end));
            // The height is interpolated and the number read back from it, so the label keeps in
            // step with the fill even where marks are unevenly spaced.
            await AnimateAsync(part => ShowHeight(float.Lerp(from, to, part)));
            SetRating(end);
        }
        if (rating != toRating)
        {
            var from = rating;
            Fill(currentProgressTransform, fillArea.Size.Y);
            await AnimateAsync(part => Show((int)MathF.Round(float.Lerp(from, toRating, part))));
        }
        SetRating(toRating);
        ProgressAnimationCompleted?.Invoke();
    }

    protected override void OnEnable()
    {
        progressLayout.LayoutChanged += OnLayoutChanged;
        trophyRoadScrollRect.OnValueChanged.Raised += ReportDistance;
    }

    protected override void OnDisable()
    {
        progressLayout.LayoutChanged -= OnLayoutChanged;
        trophyRoadScrollRect.OnValueChanged.Raised -= ReportDistance;
        // Stops a running scroll, which would leave without restoring Vertical; the next line does
        // that.
        focusRun++;
        trophyRoadScrollRect.Vertical = true;
    }

    async Task AnimateAsync(Action<float> show)
    {
        // Ends before the share reaches 1, so callers set the final value themselves. With a
        // duration of 0 nothing is shown in between.
        for (var time = Time.DeltaTime; time < animationDuration; time += Time.DeltaTime)
        {
            show(time / animationDuration);
            await Wait.NextFrame(DestroyToken);
        }
    }

    float HeightOf(int value) => progressLayout.CalculateRatingProgressPosition(value);

    /// <summary>
    /// The height becomes a share of the fill area, set as the upper anchor: 300 of 1200 gives
    /// 0.25. The lower bound of 1 avoids a division by zero while the area has no size.
    /// </summary>
    void Fill(RectTransform fill, float height)
    {
        (fill.AnchorMin, fill.AnchorMax) = (Vector2.Zero, new Vector2(1, height / Math.Max(1, fillArea.Size.Y)));
        fill.OffsetMin = fill.OffsetMax = Vector2.Zero;
    }

    void ShowHeight(float height)
    {
        Fill(currentProgressTransform, height);
        Show(progressLayout.CalculateProgressRating(height));
    }

    void Show(int value)
    {
        // Stored first, because IsRatingOverflowed below reads it.
        rating = value;
        progressLabel.Text = Strings.Selected.Group(value);
        progressOverflowLabel?.Text = progressLabel.Text;
        progressOverflowDisableRoot?.SetActive(!IsRatingOverflowed);
        progressOverflowEnableRoot?.SetActive(IsRatingOverflowed);
    }

    Vector2 ScrollPositionOf(int value)
    {
        var offCentre = viewport.Transform.InverseTransformPoint(progressLayout.TransformPosition(HeightOf(value))).Y;
        // Moves the content by the point's distance from the viewport's pivot, within its limits:
        // a view of 1000 and content of 5000 allow -4000 to 0. The cap at 0 comes last, so content
        // shorter than the view rests at 0.
        var y = Math.Max(Content.AnchoredPosition.Y - offCentre, viewport.Size.Y - Content.Size.Y);
        return Content.AnchoredPosition with { Y = Math.Min(y, 0) };
    }

    void OnLayoutChanged()
    {
        SetRating(rating);
        SetMaxReachedRating(maxReachedRating);
        trophyRoadScrollRect.StopMovement();
        Content.AnchoredPosition = ScrollPositionOf(rating);
        trophyRoadScrollRect.ShowSelection();
        ReportDistance(default);
    }

    void ReportDistance(Vector2 _)
    {
        var (target, view) = (focusTarget.WorldRect, viewport.Rect);
        var (bottom, top) = (viewport.ScreenToLocal(target.Min).Y, viewport.ScreenToLocal(target.Max).Y);
        // In a view from -500 to 500, a target from 620 to 700 gives 120 and one from -700 to -620
        // gives -120. One that is partly in view gives 0.
        VisibilityDistanceUpdated?.Invoke(top < view.Y ? top - view.Y : bottom > view.YMax ? bottom - view.YMax : 0);
    }
}
