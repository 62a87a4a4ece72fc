using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Style;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>Tells over a race that stands still how it goes on.</summary>
static class ThrottleCall
{
    /// <summary>Above all windows, and below the developers' panel.</summary>
    const int Order = 8000;

    public static SceneObject Build() => Root("Throttle call", Order)
    [
        Block(Palette.Well.WithAlpha(0.5f)),
        DeviceText("start.prompt", Letters.Title.Outlined(7, 6)).At(Anchor.Center)
    ];
}
