using Dova.Engine.Input;

namespace Dova.Inputs;

/// <summary>Tells a control of its own whether the screen is being touched.</summary>
public sealed class TouchScreenControlMediator : OnScreenControl
{
    public void SendTouchValueToControl(bool hasTouch) => SendValueToControl(hasTouch ? 1 : 0);
}
