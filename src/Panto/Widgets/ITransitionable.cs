namespace Panto;

/// <summary>Hears that something begins or ends to come or go.</summary>
public delegate void TransitionableEventHandler(ITransitionable transitionable);

/// <summary>Something that comes and goes by transitions.</summary>
public interface ITransitionable
{
    /// <summary>Raised before <see cref="IsVisible"/> becomes true.</summary>
    event TransitionableEventHandler? Showing;

    /// <summary>Raised when the way in is over.</summary>
    event TransitionableEventHandler? Shown;

    /// <summary>Raised before <see cref="IsVisible"/> becomes false.</summary>
    event TransitionableEventHandler? Hiding;

    /// <summary>Raised when the way out is over.</summary>
    event TransitionableEventHandler? Hidden;

    /// <summary>Whether it is there or on its way in.</summary>
    bool IsVisible { get; }

    /// <summary>The transition that it would play for this change; none when it comes at once.</summary>
    ITransition? GetShowTransition(TransitionData? transitionData);

    /// <summary>The transition that it would play for this change; none when it goes at once.</summary>
    ITransition? GetHideTransition(TransitionData? transitionData);

    /// <summary>Ends with the transition, which is its own unless one is given. Does nothing when it is visible.</summary>
    Task Show(ITransition? overrideTransition = null);

    /// <summary>Ends with the transition, which is its own unless one is given.</summary>
    Task Hide(ITransition? overrideTransition = null);
}
