using Dova.Engine.Injection;
using Panto;

namespace Dova.Subscenes;

/// <summary>Shows a location behind one window, and behind the pop-ups that stand over it.</summary>
public abstract class WindowSceneController<TScene, TWindow>(UIFrame uiFrame, SceneConfig sceneConfig)
    : AdditiveSceneController<TScene>(sceneConfig), IInitializable, IDisposable
    where TScene : class
    where TWindow : IWindow
{
    public void Initialize() => uiFrame.CurrentWindowChanged += OnWindowChanged;

    public void Dispose() => uiFrame.CurrentWindowChanged -= OnWindowChanged;

    // Whatever the old window was: a pop-up can lead away from here too.
    void OnWindowChanged(IWindow? oldWindow, IWindow? newWindow, bool fromBack)
    {
        if (newWindow is not { IsPopup: true })
            SetActive(newWindow is TWindow);
    }
}
