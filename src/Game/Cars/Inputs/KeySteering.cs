using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Input;

namespace Dova.Inputs;

/// <summary>
/// Turns keys into a stick: a key is either up or down, and full steering at once would make every tap a lane change. The result is
/// the control "keys/steering".
/// </summary>
public sealed class KeySteering(InputActions actions, InputsControllerConfig config) : ITickable
{
    readonly InputAction? keys = actions.Find("SteeringKeys");
    readonly Control stick = Control.Find("keys/steering");
    float value;

    public void Tick()
    {
        if (keys == null)
            return;
        keys.Enable();
        var wanted = keys.Value;
        // The other way starts from the middle, not from the far side.
        if (wanted * value < 0)
            value = 0;
        value = Numbers.MoveTowards(value, wanted, Time.DeltaTime / (wanted == 0 ? config.KeyReleaseTime : config.KeyPressTime));
        stick.Set(new Vector2(value, 0));
    }
}
