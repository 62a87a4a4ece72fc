/*
 * Registers the UI's services in the scope. The view factory takes its resource path from uiConfig
 * and its transform from the frame's main canvas, so both must be set before AddViews runs.
 */
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.UI;

namespace Dova.EntryPoint;

public sealed partial class GameScope
{
    [FromContent("configs/flow/UIConfig")] public UIConfig uiConfig = null!;
    [FromContent("configs/flow/WidgetConfig")] public WidgetConfig widgetConfig = null!;

    void AddViews(ScopeBuilder builder)
    {
        builder.AddInstance(uiConfig);
        builder.Add<ResourceViewFactory>().AsInterfaces().With(uiConfig.ViewsResourcePath).With(uiFrame.MainCanvas!.Transform);
        builder.AddInstance(uiFrame);
        builder.Add<WidgetConfigProvider>().With(widgetConfig);
    }
}
