using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Debugging;

/// <summary>The way into the developers' panel: open in a development build, behind a gesture and a code in any other.</summary>
public sealed class DebugModeInitializer(IResolver resolver) : IInitializable, IDisposable
{
    readonly RecentLog log = new();
    int attemptsToActivate = 20;

    /// <summary>Nothing of the panel is made before.</summary>
    public bool IsTriggerEnabled { get; private set; }

    public void Initialize()
    {
        if (App.IsDevelopmentBuild)
            EnableTrigger();
        else
            DebugPanel.EntryCode = () => EntryCodeOf(Time.LocalNow.Hour, App.Version);
    }

    public void Dispose() => log.Dispose();

    /// <summary>One step of the gesture.</summary>
    public void Activate()
    {
        if (IsTriggerEnabled)
            Log.Error("Developer mode activated");
        else if (--attemptsToActivate < 1)
            EnableTrigger();
    }

    /// <summary>The last digits of the hour and of the version's first three numbers; 0 for what is missing or no number.</summary>
    internal static string EntryCodeOf(int hour, string version) => string.Concat(version.Split('.').Concat(["", ""]).Take(3)
        .Select(part => uint.TryParse(part, out var number) ? number % 10 : 0)
        .Prepend((uint)hour % 10));

    void EnableTrigger()
    {
        IsTriggerEnabled = true;
        DebugPanelView.Create(resolver, log);
    }
}
