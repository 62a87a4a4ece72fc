using Dova.Engine;

namespace Panto;

/// <summary>How a view comes or goes: prepared, animated, cleaned up.</summary>
public interface ITransition
{
    /// <summary>Puts the target into the state in which the animation starts.</summary>
    void Prepare(Transform target);

    /// <summary>Ends when the animation has.</summary>
    Task Animate(Transform target);

    /// <summary>After the animation has ended.</summary>
    void Cleanup(Transform target);
}

/// <summary>Comes or goes at once.</summary>
public sealed class EmptyTransition : ITransition
{
    /// <summary>One serves for all.</summary>
    public static readonly ITransition Transition = new EmptyTransition();

    public void Prepare(Transform target) { }

    public Task Animate(Transform target) => Task.CompletedTask;

    public void Cleanup(Transform target) { }
}

/// <summary>Transitions that need no template.</summary>
public static class Transition
{
    /// <summary>Overrides a view's own transition, so that it comes or goes at once.</summary>
    public static readonly ITransition Null = EmptyTransition.Transition;
}
