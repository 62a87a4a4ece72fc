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
    readonly InputAction? across = actions.Find("SteeringKeys"), upward = actions.Find("ClimbingKeys");
    readonly Control stick = Control.Find("keys/steering");
    Vector2 value;

    public void Tick() => stick.Set(value = new Vector2(Follow(across, value.X), Follow(upward, value.Y)));

    float Follow(InputAction? keys, float axis)
    {
        keys?.Enable();
        var wanted = keys?.Value ?? 0;
        // The other way starts from the middle, not from the far side.
        if (wanted * axis < 0)
            axis = 0;
        return Numbers.MoveTowards(axis, wanted, Time.DeltaTime / (wanted == 0 ? config.KeyReleaseTime : config.KeyPressTime));
    }
}
