using Dova.Core.Levels;
using Dova.Engine.Interface;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>The tracks that a reward has added to the challenges.</summary>
public sealed class NewLevelsScreen : Window<NewLevelsScreenViewModel>
{
    const float RowWidth = 700;

    [ViewTemplate]
    static Element Build() => View<NewLevelsScreen, NewLevelsScreenViewModel>(out var pack)
    [
        PopUp(pack, "unlock.levels-title", width: 900)
        [
            Paragraph(pack.Say("unlock.levels-text", m => m.LevelsCount), Anchor.Top),
            Column(Gap.Small).Named("Levels").Lists(pack, m => m.Levels, Level),
            Button("common.continue", ButtonColors.Primary, 440).Clicks(pack, m => m.Continue).IsMain().IsWayOut()
        ]
    ];

    static Element Level(Model<NewLevelItemViewModel> level) => Row(Gap.Normal, Anchor.Left, new Edges(36, 0)).Wants(RowWidth, 100)
        .On(PlateStyle.Panel with { Accent = Palette.Cyan })
    [
        Icon(level.Get(m => m.Icon), 80),
        Text(level.Get(m => m.SettingName), Letters.Value, Anchor.Left).Grows(),
        Tag("common.new")
    ];

    [ViewSample]
    static void AllTracks(NewLevelsScreenViewModel pack, LevelsDataManager levels) =>
        pack.SetReward([.. levels.LevelsConfigProvider.Configs.Take(4)]);
}
