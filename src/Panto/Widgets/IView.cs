using Vell;

namespace Panto;

/// <summary>Hears from a view.</summary>
public delegate void ViewEventHandler(IView controller);

/// <summary>A window or panel that the <see cref="UIFrame"/> manages.</summary>
public interface IView : ITransitionable
{
    event ViewEventHandler? CloseRequested;
    event ViewEventHandler? ViewDestroyed;

    bool IsInteractable { get; set; }

    void SetViewModel(IViewModel? viewModel);

    /// <summary>Destroys the view's object.</summary>
    void Destroy();
}
