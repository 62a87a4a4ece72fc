using Dova.AppUtils;
using Dova.Debugging;
using Dova.Engine.Injection;
using Vell;

namespace Dova.UI;

public sealed class GameLoadScreenViewModel : ViewModel
{
    [Inject] readonly DebugModeInitializer debugModeInitializer = null!;

    /// <summary>How far the start has come, 0 to 1.</summary>
    public ObservableVariable<float> Progress { get; } = new(0);

    public ObservableVariable<string> Version { get; } = new(AppVersionProvider.Version);

    /// <summary>One step of the gesture that opens the developers' panel.</summary>
    public ObservableCommand ActivateDeveloperMode { get; } = new();

    protected override void OnEnable()
    {
        Progress.Changed += RefreshVersion;
        ActivateDeveloperMode.ExecuteRequested += debugModeInitializer.Activate;
    }

    protected override void OnDisable()
    {
        Progress.Changed -= RefreshVersion;
        ActivateDeveloperMode.ExecuteRequested -= debugModeInitializer.Activate;
    }

    /// <summary>The publisher's SDK knows the version better, once it is up.</summary>
    void RefreshVersion(float progress) => Version.Value = AppVersionProvider.Version;
}
