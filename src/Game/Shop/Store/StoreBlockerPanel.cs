using Dova.Engine.Interface;
using Dova.UI.Motion;
using Panto;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

public sealed class StoreBlockerPanelViewModel : ViewModel;

/// <summary>Catches every touch. It has no transition, for a purchase with coins shows and hides it within one frame.</summary>
public sealed class StoreBlockerPanel : Panel<StoreBlockerPanelViewModel>
{
    [ViewTemplate]
    static Element Build() => View<StoreBlockerPanel, StoreBlockerPanelViewModel>(out _, fadeSeconds: 0)
        .With<StoreBlockerPanel>(panel => panel.Priority = PanelPriority.Blocker).With<TouchArea>()
        [Spinner().At(Anchor.Center).PopsUp(from: 0, delay: 0.3f)];

    [ViewSample]
    static void AsItOpens(StoreBlockerPanelViewModel blocker) { }
}
