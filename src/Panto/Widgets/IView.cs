using Vell;

namespace Panto;

/// <summary>Hears from a view.</summary>
public delegate void ViewEventHandler(IView controller);

/// <summary>A window or panel that the <see cref="UIFrame"/> manages.</summary>
public interface IView : ITransitionable
{
    /// <summary>It asks its layer to close it.</summary>
    event ViewEventHandler? CloseRequested;

    /// <summary>Its object is being destroyed.</summary>
    event ViewEventHandler? ViewDestroyed;

    /// <summary>False keeps all input from it.</summary>
    bool IsInteractable { get; set; }

    /// <summary>One of the wrong type is logged and not taken.</summary>
    void SetViewModel(IViewModel? viewModel);

    /// <summary>Destroys the view's object.</summary>
    void Destroy();
}
