using Dova.Engine.Interface;
using Dova.UI.Motion;
using Dova.UI.Style;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.UI.Rewards;

/// <summary>How an unlock is announced: its picture, what it is good for, and what comes with it.</summary>
public static class UnlockPopUp
{
    public static Element Build<T, TContent>(Model<T> unlock, Words title, Words text, Symbol icon, Tone tone)
        where T : UnlockScreenViewModel<TContent>, new() => PopUp(unlock, title, width: 900)
    [
        Panel(PlateStyle.Card(tone)).Wants(460, 280)[Icon(icon, 240).At(Anchor.Center).Breathes()],
        Paragraph(text, Anchor.Top),
        RewardCards.RewardList(unlock, m => m.Rewards, 170).When(unlock, m => m.HasExtraRewards),
        Button("common.continue", ButtonColors.Primary, 440).Clicks(unlock, m => m.Continue).IsMain().IsWayOut()
    ];
}
