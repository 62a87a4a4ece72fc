namespace Dova.Analytics;

/// <summary>The steps between two races. Nothing is recorded while no transition is open.</summary>
public sealed class RaceTransitionTracker
{
    public void Enter(string step, string? detail = null) { }

    public void Mark(string step, string action, string? detail = null) { }

    public void Exit(string step, string? detail = null) { }
}
