/*
 * Keeps one rider's progress, limited to 0 to 1, and moves its rectangle along X to the goal that
 * RidersOnTheWay works out from it in each late update.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Vell;

namespace Dova.UI.Motion;

/// <summary>One of <see cref="RidersOnTheWay"/>.</summary>
[Companion(typeof(RectTransform))]
public sealed class WayBinder : ComponentBinder
{
    public BindingInfo progress = BindingInfo.Variable<float>();
    float speed;
    bool hasPlace;

    internal float Progress { get; private set; }

    /// <summary>The goal is units from the start of the way.</summary>
    internal void Move(float goal, float smoothTime)
    {
        var rectangle = Transform.Rectangle!;
        var place = rectangle.AnchoredPosition.X;
        // The first move after enabling lands on the goal at once; later ones are damped, and the
        // speed has to live on between calls for that.
        rectangle.AnchoredPosition = new Vector2(hasPlace ? Smooth.Damp(place, goal, ref speed, smoothTime, Time.UnscaledDeltaTime) : goal, 0);
        hasPlace = true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<float>(progress).OnChanged(value => Progress = Numbers.Clamp01(value));
    }

    protected override void OnEnable()
    {
        hasPlace = false;
        base.OnEnable();
    }
}
