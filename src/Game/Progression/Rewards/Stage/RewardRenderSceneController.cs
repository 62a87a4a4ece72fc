using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Subscenes;
using Panto;

namespace Dova.UI.RewardRenderScene;

/// <summary>Switches the stage for rewards on while the window in front shows its picture.</summary>
public sealed class RewardRenderSceneController(UIFrame uiFrame, SceneConfig sceneConfig)
    : AdditiveSceneController<RewardRenderScene>(sceneConfig), IInitializable, IDisposable
{
    public void Initialize() => uiFrame.CurrentWindowChanged += OnWindowChanged;

    public void Dispose() => uiFrame.CurrentWindowChanged -= OnWindowChanged;

    /// <summary>For a sample, which is shown without the frame.</summary>
    public void ShowFor(IView view)
    {
        SetActive(true);
        view.ViewDestroyed += _ => SetActive(false);
    }

    void OnWindowChanged(IWindow? oldWindow, IWindow? newWindow, bool fromBack) =>
        SetActive((newWindow as Component)?.GetComponent<ShowsRewardStage>() != null);
}

/// <summary>Marks a window that needs the stage. It comes at once: fading in it would show the dark behind it, where the level was.</summary>
public sealed class ShowsRewardStage : Component
{
    protected override void OnCreate() => GetComponent<Widget>()!.ShowTransition = null;
}
