using Dova.AppUtils;
using Vell;

namespace Dova.UI;

public sealed class GameLoadScreenViewModel : ViewModel
{
    /// <summary>How far the start has come, 0 to 1.</summary>
    public ObservableVariable<float> Progress { get; } = new(0);

    public ObservableVariable<string> Version { get; } = new(AppVersionProvider.Version);

    protected override void OnEnable() => Progress.Changed += RefreshVersion;

    protected override void OnDisable() => Progress.Changed -= RefreshVersion;

    /// <summary>The publisher's SDK knows the version better, once it is up.</summary>
    void RefreshVersion(float progress) => Version.Value = AppVersionProvider.Version;
}
