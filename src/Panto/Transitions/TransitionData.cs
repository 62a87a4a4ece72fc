namespace Panto;

/// <summary>What a view's transition is chosen by.</summary>
public class TransitionData;

/// <summary>The window on the other side of a change of windows: the next one for a hide, the last one for a show.</summary>
public sealed class WindowTransitionData(IWindow? targetWindow) : TransitionData
{
    /// <summary>Null when there is none.</summary>
    public IWindow? TargetWindow => targetWindow;
}
