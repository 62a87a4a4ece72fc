using Dova.Engine;
using Vell;

namespace Dova.TrophyRoad;

/// <summary>Where on the road a step's rating lies.</summary>
public sealed class TrophyRoadProgressMark : Component
{
    public Transform markTransform = null!;

    public int Rating { get; set; }

    /// <summary>Its height on the bar, as last measured.</summary>
    public float ProgressPosition { get; set; }

    public Vector3 WorldPosition => markTransform.Position;
}

[Companion(typeof(TrophyRoadProgressMark))]
public sealed class TrophyRoadProgressMarkBinder : ComponentBinder
{
    public BindingInfo rating = BindingInfo.Variable<int>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var progressMark = GetComponent<TrophyRoadProgressMark>()!;
        RegisterVariable<int>(rating).OnChanged(value => progressMark.Rating = value);
    }
}
