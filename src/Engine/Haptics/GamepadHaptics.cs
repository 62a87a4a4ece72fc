using SDL;
using static SDL.SDL3;

namespace Dova.Engine;

/// <summary>The motors of every open gamepad that has some.</summary>
sealed unsafe class GamepadHaptics : IHapticDevice
{
    /// <summary>Each order ends by itself after this, so that a game that hangs doesn't leave a pad shaking.</summary>
    const uint Milliseconds = 2000;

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
        int count;
        var ids = SDL_GetGamepads(&count);
        for (var i = 0; ids != null && i < count; i++)
            if (SDL_GetGamepadFromID(ids[i]) is var pad && HasMotors(pad))
                SDL_RumbleGamepad(pad, (ushort)(deep * ushort.MaxValue), (ushort)(sharp * ushort.MaxValue), Milliseconds);
        SDL_free(ids);
    }

    static bool HasMotors(SDL_Gamepad* pad)
    {
        fixed (byte* rumbles = SDL_PROP_GAMEPAD_CAP_RUMBLE_BOOLEAN)
            return pad != null && SDL_GetBooleanProperty(SDL_GetGamepadProperties(pad), rumbles, false);
    }
}
