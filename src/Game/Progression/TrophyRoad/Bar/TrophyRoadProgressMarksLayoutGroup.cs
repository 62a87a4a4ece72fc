/*
 * Measures the height of each TrophyRoadProgressMark below it and interpolates between them, so
 * that a rating can be turned into a height and a height into a rating. Enabling it, a change of
 * its size or a change of the screen asks for a measurement, which runs later and ends with
 * LayoutChanged. Heights read before that event are those of the previous measurement, or 0 if
 * there are no marks yet.
 */
using Dova.Common;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tasks;

namespace Dova.TrophyRoad;

/// <summary>Turns ratings into heights and back, by the marks below it. They must stand in rising order in the tree.</summary>
public sealed class TrophyRoadProgressMarksLayoutGroup : Component
{
    /// <summary>Heights are measured from its pivot.</summary>
    public RectTransform progressTransform = null!;

    readonly List<TrophyRoadProgressMark> marks = [];
    CancellationTokenSource? cts;
    bool isDirty;

    public event Action? LayoutChanged;

    public float CalculateRatingProgressPosition(int rating) => Map(rating, mark => mark.Rating, mark => mark.ProgressPosition);

    public int CalculateProgressRating(float progress) => (int)MathF.Round(Map(progress, mark => mark.ProgressPosition, mark => mark.Rating));

    public Vector3 TransformPosition(float position) => progressTransform.Transform.TransformPoint(new Vector3(0, position, 0));

    protected override void OnEnable()
    {
        cts = new CancellationTokenSource();
        // A measurement cancelled by OnDisable leaves the flag set, and SetDirty would then never
        // start another.
        isDirty = false;
        Transform.Rectangle!.SizeChanged += SetDirty;
        Screen.Changed += SetDirty;
        SetDirty();
    }

    protected override void OnDisable()
    {
        Transform.Rectangle!.SizeChanged -= SetDirty;
        Screen.Changed -= SetDirty;
        cts.SafeCancelAndDispose();
        cts = null;
    }

    /// <summary>Straight between two marks; what lies beyond the first or the last stays there.</summary>
    float Map(float value, Func<TrophyRoadProgressMark, float> from, Func<TrophyRoadProgressMark, float> to)
    {
        if (marks.Count == 0)
            return 0;
        if (value < from(marks[0]))
            return to(marks[0]);
        // With marks at ratings 100 and 200 and heights 300 and 700, rating 150 gives 500. The
        // earlier tests ensure that value is not below the previous mark, so two marks with equal
        // values never lead to a division by zero.
        for (var i = 1; i < marks.Count; i++)
            if (value < from(marks[i]))
                return float.Lerp(to(marks[i - 1]), to(marks[i]), (value - from(marks[i - 1])) / (from(marks[i]) - from(marks[i - 1])));
        return to(marks[^1]);
    }

    void SetDirty()
    {
        // Several changes before the measurement share the one that is already waiting.
        if (!isDirty)
            MeasureAsync(cts!.Token).Forget(this);
    }

    async Task MeasureAsync(CancellationToken cancellation)
    {
        isDirty = true;
        await Wait.EndOfWork(cancellation);
        marks.Clear();
        Owner.GetComponentsInChildren(marks);
        foreach (var mark in marks)
            mark.ProgressPosition = progressTransform.Transform.InverseTransformPoint(mark.WorldPosition).Y;
        // Cleared before the event, so that a handler which changes the size can ask for a new
        // measurement.
        isDirty = false;
        LayoutChanged?.Invoke();
    }
}
