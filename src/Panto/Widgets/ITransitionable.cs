namespace Panto;

/// <summary>Hears that something begins or ends to come or go.</summary>
public delegate void TransitionableEventHandler(ITransitionable transitionable);

/// <summary>Something that comes and goes by transitions.</summary>
public interface ITransitionable
{
    /// <summary>Raised before <see cref="IsVisible"/> becomes true.</summary>
    event TransitionableEventHandler? Showing;
    event TransitionableEventHandler? Shown;

    /// <summary>Raised before <see cref="IsVisible"/> becomes false.</summary>
    event TransitionableEventHandler? Hiding;
    event TransitionableEventHandler? Hidden;

    /// <summary>Whether it is there or on its way in.</summary>
    bool IsVisible { get; }

    /// <summary>The transition that it would play for this change; none when it comes at once.</summary>
    ITransition? GetShowTransition(TransitionData? transitionData);

    ITransition? GetHideTransition(TransitionData? transitionData);

    Task Show(ITransition? overrideTransition = null);

    Task Hide(ITransition? overrideTransition = null);
}
