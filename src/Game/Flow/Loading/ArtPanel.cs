/*
 * Shows a blocking panel with a title, a text and a bar while missing art is made. ArtSupply
 * creates it, moves its progress each frame and destroys it when the work is done.
 */
using Dova.Engine.Interface;
using Dova.Localization;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

public sealed class ArtPanelViewModel : ViewModel
{
    /// <summary>
    /// ArtSupply swaps this key for another when the art can't be kept.
    /// </summary>
    public ObservableVariable<LocalizedString> Text { get; } = new("loading.art.text");
    /// <summary>
    /// Runs from 0 to 1, and ArtSupply never lets it fall.
    /// </summary>
    public ObservableVariable<float> Progress { get; } = new(0);
}

/// <summary>Says why this one load takes long.</summary>
public sealed class ArtPanel : Panel<ArtPanelViewModel>
{
    /// <summary>
    /// Text and bar are bound to the view model and follow its changes while the panel is open; the
    /// title is fixed.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<ArtPanel, ArtPanelViewModel>(out var art)
        .With<ArtPanel>(panel => panel.Priority = PanelPriority.Blocker)
        [
            Curtain(),
            Column(Gap.Wide, Anchor.Center, new Edges(80, 56)).On(PlateStyle.PopUp).At(Anchor.Center)
            [
                Icon("dova", 200),
                Text("loading.art.title", Letters.Title),
                Text(art.Get(m => m.Text), Letters.Reading),
                Bar(art.Get(m => m.Progress), 860, 44, Style.Bar.Gold)
            ]
        ];

    [ViewSample]
    static void HalfWay(ArtPanelViewModel art) => art.Progress.Value = 0.5f;
}
