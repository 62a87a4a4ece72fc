/*
 * Sets int and float parameters of an animator when bound events are raised. Each entry pairs an
 * event binding with a parameter and a value, and the binder registers one handler per entry when
 * it is created.
 */
using Dova.Engine;
using Dova.Engine.Animation;

namespace Vell;

public sealed class AnimatorIntParameterEventBindingInfo() : AnimatorParameterBindingInfo(BindingInfo.Event())
{
    public int Value;
}

public sealed class AnimatorFloatParameterEventBindingInfo() : AnimatorParameterBindingInfo(BindingInfo.Event())
{
    public float Value;
}

/// <summary>Sets parameters of the animator beside it to fixed values when events are raised.</summary>
[Companion(typeof(Animator))]
public sealed class AnimatorParameterEventBinder : ComponentBinder
{
    public AnimatorIntParameterEventBindingInfo[]? intEvents;
    public AnimatorFloatParameterEventBindingInfo[]? floatEvents;

    protected override void OnCreate()
    {
        base.OnCreate();
        var animator = GetComponent<Animator>()!;
        // A missing list counts as empty. The handler reads Id and Value when the event is raised,
        // not when it is registered.
        foreach (var entry in intEvents ?? [])
            RegisterEvent(entry.binding).OnRaised(() => animator.SetInt(entry.Id, entry.Value));
        foreach (var entry in floatEvents ?? [])
            RegisterEvent(entry.binding).OnRaised(() => animator.SetFloat(entry.Id, entry.Value));
    }
}
