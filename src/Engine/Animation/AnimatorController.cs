namespace Dova.Engine.Animation;

public enum ParameterKind
{
    Bool,
    Int,
    Float,

    /// <summary>True until a transition has used it.</summary>
    Trigger,
}

/// <summary>A value that code sets and transitions look at.</summary>
public sealed record AnimatorParameter(string Name, ParameterKind Kind, float Default = 0);

public enum Comparison { True, False, Greater, Less, Equal, NotEqual }

/// <summary>What must hold for a transition. Triggers count as true while they are set.</summary>
public sealed record Condition(string Parameter, Comparison Comparison = Comparison.True, float Value = 0);

/// <summary>The way to another state. Of several that are open the first is taken.</summary>
public sealed class StateTransition(string to, params Condition[] conditions)
{
    public string To = to;
    public Condition[] Conditions = conditions;

    /// <summary>Seconds in which one state blends into the other.</summary>
    public float Duration = 0.15f;

    /// <summary>Not before this part of the state has been played; negative for at any time.</summary>
    public float ExitTime = -1;
}

/// <summary>A clip at one value of the parameter that blends between clips.</summary>
public record struct BlendEntry(float Threshold, AnimationClip Clip);

/// <summary>What hears of a state of an animator. One object serves all animators, so it keeps nothing of them.</summary>
public abstract class StateBehaviour
{
    public virtual void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer) { }

    public virtual void OnStateUpdate(Animator animator, AnimatorStateInfo state, int layer) { }

    public virtual void OnStateExit(Animator animator, AnimatorStateInfo state, int layer) { }
}

/// <summary>What an animator does until a transition leads elsewhere. Without a clip its objects rest.</summary>
public sealed class AnimatorState(string name, AnimationClip? clip = null)
{
    public string Name = name;
    public AnimationClip? Clip = clip;

    /// <summary>In place of one clip: neighbours in order of threshold, mixed by the parameter.</summary>
    public BlendEntry[] Blend = [];
    public string BlendParameter = "";
    public float Speed = 1;

    /// <summary>A number that the speed is multiplied with.</summary>
    public string SpeedParameter = "";
    public StateTransition[] Transitions = [];
    public StateBehaviour[] Behaviours = [];
}

/// <summary>States of which one is played at a time. Layers lie over each other, by their weight.</summary>
public sealed class AnimatorLayer(string name, params AnimatorState[] states)
{
    public string Name = name;

    /// <summary>It begins with the first.</summary>
    public AnimatorState[] States = states;

    /// <summary>Open in every state.</summary>
    public StateTransition[] AnyState = [];
    public float Weight = 1;

    /// <summary>Adds its changes since the start of each clip to what lies below.</summary>
    public bool IsAdditive;
}

/// <summary>The states that an animator can be in and what leads from one to the next.</summary>
public sealed class AnimatorController : Asset
{
    public AnimatorParameter[] Parameters = [];
    public AnimatorLayer[] Layers = [];
}
