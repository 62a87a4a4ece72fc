/*
 * Lays out a curtain with a title and, at the bottom, a plate bound to the view model's Tip. When
 * a view model arrives, the screen hands it the tip keys; the model shuffles them and picks one
 * whenever it is enabled. The level commands show this panel before a load and hide it when no
 * other load is waiting.
 */
using Dova.Engine.Interface;
using Dova.Localization;
using Dova.UI.Style;
using Panto;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>Covers the change of levels and has a word of advice.</summary>
public sealed class LevelLoadScreen : Panel<LevelLoadScreenViewModel>
{
    public LocalizedString[] tips = ["tip.arrows", "tip.steering", "tip.ramps", "tip.crashes", "tip.rivals", "tip.faces", "tip.screen"];

    protected override void OnViewModelChanged(LevelLoadScreenViewModel? lastViewModel, LevelLoadScreenViewModel? newViewModel)
    {
        // The tips go in before the base call, so they are there should that call enable the
        // model. With null there is nothing to fill.
        newViewModel?.InitializeTips(tips);
        base.OnViewModelChanged(lastViewModel, newViewModel);
    }

    [ViewTemplate]
    static Element Build() => View<LevelLoadScreen, LevelLoadScreenViewModel>(out var loading)
        .With<LevelLoadScreen>(screen => screen.Priority = PanelPriority.Blocker)
        [
            Curtain(),
            Column(Gap.Small).At(Anchor.Center, 0, 150)
            [
                Row(Gap.Normal, Anchor.Center)[Text("loading.level", Letters.Hero.Outlined(11, 11)), Icon("race", 230)],
                Chequers().Grows(height: 56)
            ],
            Row(Gap.Normal, Anchor.Center, new Edges(50, 16)).Named("Tip").At(Anchor.Bottom, 0, 110).On(PlateStyle.Glass)
                [Spinner(72), Text(loading.Get(m => m.Tip), Letters.Reading)]
        ];

    [ViewSample]
    static void LongestTip(LevelLoadScreenViewModel loading) => loading.Tip.Value = "tip.crashes";
}
