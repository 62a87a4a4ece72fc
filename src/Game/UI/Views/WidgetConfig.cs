/*
 * Keeps three display switches in an asset and hands them on read-only: the provider reads the
 * asset at each call, so a later change to the asset shows through.
 */
using Dova.Engine;

namespace Dova.UI;

/// <summary>Which parts of the race's interface are shown.</summary>
public sealed class WidgetConfig : Asset
{
    public bool IsNewCarPlaceIndicator;
    public bool IsShowLeaderBoard;
    public bool IsDynamicFinishLeaderboard;
}

public sealed class WidgetConfigProvider(WidgetConfig config)
{
    public bool IsNewCarPlaceIndicator => config.IsNewCarPlaceIndicator;

    public bool IsShowLeaderBoard => config.IsShowLeaderBoard;

    public bool IsDynamicFinishLeaderboard => config.IsDynamicFinishLeaderboard;
}
