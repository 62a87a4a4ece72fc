using Dova.Engine;
using Vell;

namespace Dova.Common.Components;

/// <summary>Tells the rotator beside it what to turn, and when to put it straight.</summary>
[Companion(typeof(RotatorDragInputProvider))]
public sealed class RotatorDragInputProviderBinder : ComponentBinder
{
    public BindingInfo rotator = BindingInfo.Variable<Transform>();
    public BindingInfo resetRotation = BindingInfo.Event();

    protected override void OnCreate()
    {
        base.OnCreate();
        var dragInput = GetComponent<RotatorDragInputProvider>()!;
        RegisterVariable<Transform>(rotator).OnChanged(dragInput.SetRotator);
        RegisterEvent(resetRotation).OnRaised(dragInput.ResetRotation);
    }
}
