/*
 * Carries the icon and name of a reward pop-up and hides its window when Close is executed. The
 * type parameter says which window that is, so each screen has a subclass of its own.
 */
using Dova.Engine.Canvas2D;
using Dova.Engine.Injection;
using Dova.Localization;
using Panto;
using Vell;

namespace Dova.UI.Rewards;

/// <summary>A closer look at a reward of the trophy road.</summary>
public abstract class RewardInfoScreenViewModel<TScreen> : ViewModel where TScreen : IWindow
{
    [Inject] readonly UIFrame uiFrame = null!;

    public ObservableVariable<Sprite?> Icon { get; } = new();

    public ObservableVariable<LocalizedString> Name { get; } = new();

    public ObservableCommand Close { get; } = new();

    /// <summary>
    /// Paired with OnDisable; a handler left behind would run twice after the next enable.
    /// </summary>
    protected override void OnEnable() => Close.ExecuteRequested += Hide;

    protected override void OnDisable() => Close.ExecuteRequested -= Hide;

    void Hide() => uiFrame.HideWindow<TScreen>().Execute();
}

public sealed class AvatarRewardInfoScreenViewModel : RewardInfoScreenViewModel<AvatarRewardInfoScreen>
{
    public ObservableVariable<bool> IsOwned { get; } = new(false);
}

public sealed class PaintRewardInfoScreenViewModel : RewardInfoScreenViewModel<PaintRewardInfoScreen>;
