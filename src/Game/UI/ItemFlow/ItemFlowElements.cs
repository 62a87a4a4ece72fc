using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Interface;
using Dova.Inventory;
using Vell;

namespace Dova.UI.ItemFlow;

public static class ItemFlowElements
{
    const float FlowDelay = 0.15f, StartFlowDuration = 0.3f, FlowDuration = 0.65f;

    /// <summary>From the start until the last icon has landed: quick, since a screen waits for it.</summary>
    public const float Seconds = FlowDelay + StartFlowDuration + FlowDuration;

    /// <summary>The flow's icons spring up on this element and fly to their counter.</summary>
    public static Element Flies(this Element element, Model<ItemFlowAnimationViewModel> flow) => element
        .With<ItemFlowAnimation>(flight =>
        {
            (flight.itemTemplate, flight.playSound) = (FlowItem.Template, Assets.Require<SoundEvent>("audio/effects/collectible"));
            (flight.flowDelay, flight.startFlowDuration, flight.flowDuration) = (FlowDelay, StartFlowDuration, FlowDuration);
            (flight.appearDuration, flight.flowOvershoot) = (0.15f, 1.2f);
        })
        .Sets(flow.Get(m => m.Type), (ItemFlowAnimation flight, ItemType item) => flight.flowTargetElementId = FlowTarget.IdOf(item))
        .With<ItemFlowAnimationBinder>(binder =>
        {
            flow.Bind(binder.animationData, m => m.AnimationData);
            flow.Bind(binder.playAnimation, m => m.Play);
            flow.Bind(binder.onProgressChanged, m => m.OnProgressChanged);
        });

    /// <summary>A patch in the middle of its parent from which they fly.</summary>
    public static Element Flight(Model<ItemFlowAnimationViewModel> flow) => new Element("Flight").Size(180, 180).Free().Flies(flow);
}
