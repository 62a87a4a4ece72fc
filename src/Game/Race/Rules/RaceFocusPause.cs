using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inputs;
using Dova.UI;

namespace Dova.Core.Levels;

/// <summary>
/// A race waits for a player who has clicked another window, or whose gamepad has gone silent. When he is back his throttle brings it on, as it
/// brought the start.
/// </summary>
public sealed class RaceFocusPause(CarInputsProvider carInputs) : IRaceStartSubSystem, IRaceFinishSubSystem, IDisposable
{
    SceneObject? call;
    InputDevice called;

    /// <summary>A lesson may take the throttle away for a while, and nobody could go on then.</summary>
    bool HasThrottle => carInputs is { IsActive: true, IsAccelerationActive: true };

    public void OnRaceStarted()
    {
        App.FocusChanged += OnFocusChanged;
        Devices.GamepadLost += Pause;
    }

    public void OnRaceFinished(CarRaceData[] carRaceDatas) => Dispose();

    public void Dispose()
    {
        App.FocusChanged -= OnFocusChanged;
        Devices.GamepadLost -= Pause;
        GoOn();
    }

    void OnFocusChanged(bool hasFocus)
    {
        // Closing the window takes the focus too, and that is no pause.
        if (!hasFocus && !App.HasQuit)
            Pause();
    }

    void Pause()
    {
        if (call != null)
            return;
        call = Templates.Make(ThrottleCall.Build);
        call.SetActive(HasThrottle);
        called = Devices.InUse;
        FrameLoop.Add(FramePhase.Events, AwaitThrottle);
        App.SetPaused(true, this);
    }

    /// <summary>Called in each frame of the pause, in which nothing else follows the player's hands.</summary>
    void AwaitThrottle()
    {
        // It names the controls of the device at hand, which may be plugged in only now.
        if (called != Devices.InUse)
        {
            called = Devices.InUse;
            call!.SetActive(false);
            call.SetActive(HasThrottle);
        }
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
