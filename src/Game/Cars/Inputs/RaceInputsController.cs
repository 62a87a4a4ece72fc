using Dova.Engine.Injection;
using Panto;

namespace Dova.Inputs;

/// <summary>A window behind which the player rides: the race start screen, the race screen.</summary>
public interface IRidingWindow : IWindow;

/// <summary>Lets the player steer only while he sees the race.</summary>
public sealed class RaceInputsController(UIFrame uiFrame, CarInputsProvider carInputsProvider, DynamicScreenStick? dynamicScreenStick = null)
    : IInitializable, IDisposable
{
    bool isLevelSceneActive = true;
    IWindow? currentWindow;

    public void Initialize()
    {
        uiFrame.CurrentWindowChanged += OnWindowChanged;
        Switch(false);
    }

    public void Dispose()
    {
        uiFrame.CurrentWindowChanged -= OnWindowChanged;
        currentWindow = null;
        Switch(false);
    }

    /// <summary>False while another scene, such as the garage, stands in for the level.</summary>
    public void SetLevelSceneActive(bool active)
    {
        if (isLevelSceneActive == active)
            return;
        isLevelSceneActive = active;
        UpdateState();
    }

    void OnWindowChanged(IWindow? oldWindow, IWindow? newWindow, bool fromBack)
    {
        currentWindow = newWindow;
        UpdateState();
    }

    void UpdateState() => Switch(isLevelSceneActive && currentWindow is IRidingWindow);

    void Switch(bool isOn)
    {
        dynamicScreenStick?.SetActive(isOn);
        carInputsProvider.IsActive = isOn;
    }
}
