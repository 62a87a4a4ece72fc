namespace Dova.Debugging;

/// <summary>The way into the developers' panel, which the game doesn't have yet.</summary>
public sealed class DebugModeInitializer
{
    /// <summary>One step of the gesture that opens it.</summary>
    public void Activate() { }
}
