/*
 * Carries three widget flags between the remote configuration and the shared WidgetConfig, which
 * the loader overwrites in place. A new flag needs a line in the data class and in both methods.
 */
using Brimlo;
using Dova.Remote;

namespace Dova.UI;

/// <summary>The section "Widgets" of the remote configuration. A flag that it leaves out is off.</summary>
public sealed class RemoteWidgetConfigData
{
    public bool IsNewCarPlaceIndicator;
    public bool IsShowLeaderBoard;
    public bool IsDynamicFinishLeaderboard;
}

public sealed class RemoteWidgetConfigLoader(WidgetConfig config) : RemoteConfigLoader<RemoteWidgetConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.Widgets;

    /// <summary>
    /// Takes the flags as they stand in config at the time of the call, so loading this result
    /// straight back would change nothing.
    /// </summary>
    protected override RemoteWidgetConfigData GetDefaultConfig() => new()
    {
        IsNewCarPlaceIndicator = config.IsNewCarPlaceIndicator,
        IsShowLeaderBoard = config.IsShowLeaderBoard,
        IsDynamicFinishLeaderboard = config.IsDynamicFinishLeaderboard,
    };

    protected override void LoadRemoteData(RemoteWidgetConfigData remoteData)
    {
        config.IsNewCarPlaceIndicator = remoteData.IsNewCarPlaceIndicator;
        config.IsShowLeaderBoard = remoteData.IsShowLeaderBoard;
        config.IsDynamicFinishLeaderboard = remoteData.IsDynamicFinishLeaderboard;
    }
}
