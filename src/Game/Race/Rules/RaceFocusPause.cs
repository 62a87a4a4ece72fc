using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inputs;
using Dova.UI;

namespace Dova.Core.Levels;

/// <summary>A race waits for a player who has clicked another window. When he is back his throttle brings it on, as it brought the start.</summary>
public sealed class RaceFocusPause(CarInputsProvider carInputs) : IRaceStartSubSystem, IRaceFinishSubSystem, IDisposable
{
    SceneObject? call;

    /// <summary>A lesson may take the throttle away for a while, and nobody could go on then.</summary>
    bool HasThrottle => carInputs is { IsActive: true, IsAccelerationActive: true };

    public void OnRaceStarted() => App.FocusChanged += OnFocusChanged;

    public void OnRaceFinished(CarRaceData[] carRaceDatas) => Dispose();

    public void Dispose()
    {
        App.FocusChanged -= OnFocusChanged;
        GoOn();
    }

    void OnFocusChanged(bool hasFocus)
    {
        // Closing the window takes the focus too, and that is no pause.
        if (hasFocus || App.HasQuit || call != null)
            return;
        call = Templates.Make(ThrottleCall.Build);
        call.SetActive(HasThrottle);
        FrameLoop.Add(FramePhase.Events, AwaitThrottle);
        App.SetPaused(true, this);
    }

    /// <summary>Called in each frame of the pause, in which nothing else follows the player's hands.</summary>
    void AwaitThrottle()
    {
        Layout.Update();
        carInputs.Tick();
        if (App.IsFocused && (!HasThrottle || carInputs.AccelerationAxis > 0 || IsRoadTouched()))
            GoOn();
    }

    static bool IsRoadTouched() => TouchScreen.Primary is { IsPressed: true } touch && !EventSystem.IsOverInterface(touch.Position);

    void GoOn()
    {
        if (call == null)
            return;
        FrameLoop.Remove(FramePhase.Events, AwaitThrottle);
        call.SetActive(false);
        call.Destroy();
        call = null;
        App.SetPaused(false, this);
    }
}
