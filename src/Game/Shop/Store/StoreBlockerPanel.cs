using Dova.Engine.Interface;
using Panto;
using Vell;

namespace Dova.UI;

public sealed class StoreBlockerPanelViewModel : ViewModel;

/// <summary>Catches every touch. It has no transition, for a purchase with coins shows and hides it within one frame.</summary>
public sealed class StoreBlockerPanel : Panel<StoreBlockerPanelViewModel>
{
    [ViewTemplate]
    static Element Build() => ViewElements.View<StoreBlockerPanel>(out _, fadeSeconds: 0)
        .With<StoreBlockerPanel>(panel => panel.Priority = PanelPriority.Blocker).With<TouchArea>();
}
