/*
 * Passes a bound skin to the VehiclePreviewer on the same object, together with the slide
 * direction it remembers.
 */
using Dova.Vehicles;
using Vell;

namespace Dova.Garage;

/// <summary>Has the previewer beside it show a skin, sliding the way that was named last.</summary>
public sealed class VehiclePreviewerBinder : ComponentBinder
{
    public BindingInfo skin = BindingInfo.Variable<VehicleSkinData>();
    public BindingInfo previewTween = BindingInfo.Variable<VehiclePreviewer.TweenType>();

    VehiclePreviewer.TweenType tweenType;

    protected override void OnCreate()
    {
        base.OnCreate();
        var previewer = GetComponent<VehiclePreviewer>()!;
        RegisterVariable<VehicleSkinData>(skin)
            .OnChanged(shown => previewer.Preview(shown, tweenType))
            .OnCleared(() => tweenType = VehiclePreviewer.TweenType.None);
        // Only remembered, not acted on: the direction has to be set before the skin that should
        // slide by it.
        RegisterVariable<VehiclePreviewer.TweenType>(previewTween).OnChanged(tween => tweenType = tween);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // The first skin after a pause appears without a slide, unless a direction is named anew.
        tweenType = VehiclePreviewer.TweenType.None;
    }
}
