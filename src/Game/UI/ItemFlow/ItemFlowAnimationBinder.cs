/*
 * Connects an ItemFlowAnimation on the same object to three bindings: data and the play event go
 * in, progress comes out as a command.
 */
using Dova.Engine;
using Vell;

namespace Dova.UI.ItemFlow;

/// <summary>Drives the flight on its object from an <see cref="ItemFlowAnimationViewModel"/>.</summary>
[Companion(typeof(ItemFlowAnimation))]
public sealed class ItemFlowAnimationBinder : ComponentBinder
{
    public BindingInfo animationData = BindingInfo.Variable<FlowAnimationData>();
    public BindingInfo playAnimation = BindingInfo.Event();
    public BindingInfo onProgressChanged = BindingInfo.Command<float>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var animation = GetComponent<ItemFlowAnimation>()!;
        // Only stores the data; icons start with the play event, so new data has to arrive before
        // it.
        RegisterVariable<FlowAnimationData>(animationData).OnChanged(data => animation.AnimationData = data);
        RegisterEvent(playAnimation).OnRaised(animation.Play);
        var report = RegisterCommand<float>(onProgressChanged).GetBinding();
        animation.AnimationProgressChanged += progress =>
        {
            // Icons can land after this binder is switched off; their progress is then dropped.
            if (IsActiveAndEnabled)
                report.Property.Execute(progress);
        };
    }
}
