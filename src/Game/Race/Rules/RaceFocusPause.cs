using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>A race waits for a player who has clicked another window.</summary>
public sealed class RaceFocusPause : IRaceStartSubSystem, IRaceFinishSubSystem, IDisposable
{
    public void OnRaceStarted() => App.FocusChanged += OnFocusChanged;

    public void OnRaceFinished(CarRaceData[] carRaceDatas) => Dispose();

    public void Dispose()
    {
        App.FocusChanged -= OnFocusChanged;
        App.SetPaused(false, this);
    }

    // Closing the window takes the focus too, and that is no pause.
    void OnFocusChanged(bool hasFocus) => App.SetPaused(!hasFocus && !App.HasQuit, this);
}
