using Dova.Engine;
using Dova.Engine.Flows;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Tutorial.UI;
using Dova.UI;
using Panto;
using Vell;

namespace Dova.Tutorial.Actions;

/// <summary>Shows or hides one of the tutorials' panels.</summary>
public abstract class PanelAction<TPanel>(Parameter<bool> waitForTransition) : ActionTask where TPanel : Component, IPanel
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;

    Task transition = Task.CompletedTask;

    protected abstract Task Begin();

    public void MakeReady() => uiFrame.EnsureRegistered<TPanel>(viewFactory);

    protected Task Show(IViewModel? viewModel = null)
    {
        MakeReady();
        return uiFrame.ShowPanel<TPanel>().WithViewModel(viewModel).ExecuteAsync();
    }

    protected Task Hide() => uiFrame.IsViewRegistered<TPanel>() ? uiFrame.HidePanel<TPanel>().ExecuteAsync() : Task.CompletedTask;

    protected sealed override void OnExecute()
    {
        transition = Begin();
        transition.Forget(this);
        OnUpdate();
    }

    protected sealed override void OnUpdate()
    {
        if (transition.IsCompleted || !Read(waitForTransition))
            EndAction();
    }
}

public abstract class ShowPanelAction<TPanel>(Parameter<bool> waitForTransition = default)
    : PanelAction<TPanel>(waitForTransition), IUndoneOnFailure, IMadeReady where TPanel : Component, IPanel
{
    public void Undo() => Hide().Forget(this);
}

public abstract class HidePanelAction<TPanel>(Parameter<bool> waitForTransition = default)
    : PanelAction<TPanel>(waitForTransition) where TPanel : Component, IPanel
{
    protected override Task Begin() => Hide();
}

public sealed class ShowFadeScreen(Parameter<bool> waitForTransition = default) : ShowPanelAction<TutorialFadeScreen>(waitForTransition)
{
    public override string Info => "Show fade screen";

    protected override Task Begin() => Show();
}

public sealed class HideFadeScreen(Parameter<bool> waitForTransition = default) : HidePanelAction<TutorialFadeScreen>(waitForTransition);

public sealed class ShowNitroTutorialScreen(Parameter<bool> showTextHint, Parameter<bool> showFade) : ShowPanelAction<NitroTutorialScreen>
{
    public override string Info => "Show nitro tutorial screen";

    protected override Task Begin() =>
        Show(new NitroTutorialScreenViewModel { ShowTextHint = { Value = Read(showTextHint) }, ShowFade = { Value = Read(showFade) } });
}

public sealed class HideNitroTutorialScreen : HidePanelAction<NitroTutorialScreen>
{
    public override string Info => "Hide nitro tutorial screen";
}

public sealed class ShowTrickTutorialScreen(Parameter<bool> showVerticalSwipe, Parameter<bool> showHorizontalSwipe)
    : ShowPanelAction<TrickTutorialScreen>
{
    public override string Info => "Show trick tutorial screen";

    protected override Task Begin() => Show(new TrickTutorialScreenViewModel
    {
        ShowVerticalSwipe = { Value = Read(showVerticalSwipe) },
        ShowHorizontalSwipe = { Value = Read(showHorizontalSwipe) },
    });
}

public sealed class HideTrickTutorialScreen : HidePanelAction<TrickTutorialScreen>
{
    public override string Info => "Hide trick tutorial screen";
}
