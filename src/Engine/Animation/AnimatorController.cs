namespace Dova.Engine.Animation;

/// <summary>What a parameter holds.</summary>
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

/// <summary>How a condition looks at its parameter.</summary>
public enum Comparison { True, False, Greater, Less, Equal, NotEqual }

/// <summary>What must hold for a transition. Triggers count as true while they are set.</summary>
public sealed record Condition(string Parameter, Comparison Comparison = Comparison.True, float Value = 0);

/// <summary>The way to another state. Of several that are open the first is taken.</summary>
public sealed class StateTransition(string to, params Condition[] conditions)
{
    /// <summary>The name of a state of the same layer.</summary>
    public string To = to;

    /// <summary>All must hold.</summary>
    public Condition[] Conditions = conditions;

    /// <summary>Seconds in which one state blends into the other.</summary>
    public float Duration = 0.15f;

    /// <summary>Not before this part of the state has been played; negative for at any time.</summary>
    public float ExitTime = -1;
}

/// <summary>A clip at one value of the parameter that blends between clips.</summary>
public record struct BlendEntry(float Threshold, AnimationClip Clip);

/// <summary>What hears of a state of an animator. Each animator has a shallow copy of its own.</summary>
public abstract class StateBehaviour
{
    /// <summary>The state begins, or begins to blend in.</summary>
    public virtual void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer) { }

    /// <summary>In every frame in which it is played.</summary>
    public virtual void OnStateUpdate(Animator animator, AnimatorStateInfo state, int layer) { }

    /// <summary>The state has ended, or has blended out.</summary>
    public virtual void OnStateExit(Animator animator, AnimatorStateInfo state, int layer) { }

    internal StateBehaviour Copy() => (StateBehaviour)MemberwiseClone();
}

/// <summary>What an animator does until a transition leads elsewhere. Without a clip its objects rest.</summary>
public sealed class AnimatorState(string name, AnimationClip? clip = null)
{
    /// <summary>By which it is found.</summary>
    public string Name = name;

    /// <summary>What it plays.</summary>
    public AnimationClip? Clip = clip;

    /// <summary>In place of one clip: neighbours in order of threshold, mixed by the parameter.</summary>
    public BlendEntry[] Blend = [];

    /// <summary>The number that mixes the clips.</summary>
    public string BlendParameter = "";

    /// <summary>1 plays the clip in its own length.</summary>
    public float Speed = 1;

    /// <summary>A number that the speed is multiplied with.</summary>
    public string SpeedParameter = "";

    /// <summary>A number that shifts a looping clip by that share of its length, so that a crowd doesn't move in step.</summary>
    public string OffsetParameter = "";

    /// <summary>The ways out.</summary>
    public StateTransition[] Transitions = [];

    /// <summary>Who hears of it.</summary>
    public StateBehaviour[] Behaviours = [];
}

/// <summary>States of which one is played at a time. Layers lie over each other, by their weight.</summary>
public sealed class AnimatorLayer(string name, params AnimatorState[] states)
{
    /// <summary>By which it is found.</summary>
    public string Name = name;

    /// <summary>It begins with the first.</summary>
    public AnimatorState[] States = states;

    /// <summary>Open in every state but the one that they lead to.</summary>
    public StateTransition[] AnyState = [];

    /// <summary>At the start, 0 to 1.</summary>
    public float Weight = 1;

    /// <summary>Adds its changes since the start of each clip to what lies below.</summary>
    public bool IsAdditive;
}

/// <summary>The states that an animator can be in and what leads from one to the next.</summary>
public sealed class AnimatorController : Asset
{
    /// <summary>All that can be set.</summary>
    public AnimatorParameter[] Parameters = [];

    /// <summary>The lowest first.</summary>
    public AnimatorLayer[] Layers = [];
}
