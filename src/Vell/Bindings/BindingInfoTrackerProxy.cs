namespace Vell;

/// <summary>Where authoring tools hear that a component has changed what one of its slots expects.</summary>
public static class BindingInfoTrackerProxy
{
    /// <summary>What a tool has listed of the bindings is out of date.</summary>
    public static event Action? RefreshBindingInfoRequested;

    /// <summary>Tells the tools that listen.</summary>
    public static void RefreshBindingInfo() => RefreshBindingInfoRequested?.Invoke();
}
