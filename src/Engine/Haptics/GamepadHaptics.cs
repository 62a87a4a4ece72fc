using Dova.Engine.Input;
using SDL;
using static SDL.SDL3;

namespace Dova.Engine;

/// <summary>The motors of the gamepad in the player's hands. Others lie on the table, as all do while he plays with keys.</summary>
sealed unsafe class GamepadHaptics : IHapticDevice
{
    /// <summary>Each order ends by itself after this, so that a game that hangs doesn't leave a pad shaking.</summary>
    const uint Milliseconds = 2000;

    uint shaken;

    public bool IsSupported
    {
        get
        {
            int count;
            var ids = SDL_GetGamepads(&count);
            var found = false;
            for (var i = 0; ids != null && i < count; i++)
                found |= HasMotors(SDL_GetGamepadFromID(ids[i]));
            SDL_free(ids);
            return found;
        }
    }

    public void Shake(float deep, float sharp)
    {
        var held = Devices.InUse == InputDevice.Gamepad ? Gamepad.Leading : 0;
        if (held != shaken)
            Order(shaken, 0, 0);
        shaken = held;
        Order(held, deep, sharp);
    }

    static void Order(uint id, float deep, float sharp)
    {
        if (SDL_GetGamepadFromID((SDL_JoystickID)id) is var pad && HasMotors(pad))
            SDL_RumbleGamepad(pad, (ushort)(deep * ushort.MaxValue), (ushort)(sharp * ushort.MaxValue), Milliseconds);
    }

    static bool HasMotors(SDL_Gamepad* pad)
    {
        fixed (byte* rumbles = SDL_PROP_GAMEPAD_CAP_RUMBLE_BOOLEAN)
            return pad != null && SDL_GetBooleanProperty(SDL_GetGamepadProperties(pad), rumbles, false);
    }
}
