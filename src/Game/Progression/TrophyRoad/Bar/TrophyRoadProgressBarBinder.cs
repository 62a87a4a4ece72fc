/*
 * Connects a TrophyRoadRatingProgressBar to bound variables and commands. Ratings flow in: each
 * change of a variable calls the matching method of the bar, and the two animated ones are started
 * without being waited for. The end of the progress animation and the distance of the focus target
 * flow out as commands, raised by the bar's events.
 */
using Dova.Engine;
using Dova.Engine.Tasks;
using Vell;

namespace Dova.TrophyRoad;

[Companion(typeof(TrophyRoadRatingProgressBar))]
public sealed class TrophyRoadProgressBarBinder : ComponentBinder
{
    public BindingInfo rating = BindingInfo.Variable<int>();
    public BindingInfo maxReachedRating = BindingInfo.Variable<int>();
    public BindingInfo maxRating = BindingInfo.Variable<int>();
    public BindingInfo focusRating = BindingInfo.Variable<int>();
    public BindingInfo animateToRating = BindingInfo.Variable<int>();
    public BindingInfo animateToRatingCompleted = BindingInfo.Command();
    public BindingInfo visibilityDistanceUpdated = BindingInfo.Command<float>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var bar = GetComponent<TrophyRoadRatingProgressBar>()!;
        RegisterVariable<int>(rating).OnChanged(bar.SetRating);
        RegisterVariable<int>(maxReachedRating).OnChanged(bar.SetMaxReachedRating);
        RegisterVariable<int>(maxRating).OnChanged(bar.SetMaxRating);
        // Changing the value again during a scroll is fine, as the bar lets the newest FocusAsync
        // take over.
        RegisterVariable<int>(focusRating).OnChanged(value => bar.FocusAsync(value).Forget(this));
        RegisterVariable<int>(animateToRating).OnChanged(value => bar.PlayProgressAnimationAsync(value).Forget(this));
        RegisterCommand(animateToRatingCompleted).AddExecuteTrigger(execute => bar.ProgressAnimationCompleted += execute);
        RegisterCommand<float>(visibilityDistanceUpdated).AddExecuteTrigger(execute => bar.VisibilityDistanceUpdated += execute);
    }
}
