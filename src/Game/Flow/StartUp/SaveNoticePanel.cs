using Dova.Localization;
using Dova.Engine.Interface;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

public sealed class SaveNoticeViewModel : ViewModel
{
    public ObservableVariable<LocalizedString> Text { get; } = new();
}

/// <summary>A line over everything else that tells of trouble with the save. It takes no input and goes by itself.</summary>
public sealed class SaveNoticePanel : Panel<SaveNoticeViewModel>
{
    [ViewTemplate]
    static Element Build() => View<SaveNoticePanel, SaveNoticeViewModel>(out var notice)
        .With<SaveNoticePanel>(panel => panel.Priority = PanelPriority.Blocker)
        [
            Row(Gap.Normal, Anchor.Center, new Edges(50, 28)).On(PlateStyle.PopUp).At(Anchor.Top, 0, 190)
            [
                Icon("glyph-info", 64, Palette.Yellow),
                Paragraph(notice.Get(m => m.Text), Anchor.Left).Wants(900)
            ]
        ];

    [ViewSample]
    static void SetAside(SaveNoticeViewModel notice) => notice.Text.Value = "save.set-aside";
}
