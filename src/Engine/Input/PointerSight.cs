using static SDL.SDL3;

namespace Dova.Engine.Input;

/// <summary>
/// Takes the mouse's arrow out of the picture when it has rested for a while, and as soon as the player turns to keys or a gamepad. It is
/// back with the first move.
/// </summary>
sealed class PointerSight
{
    const double RestSeconds = 2;

    Vector2 place;
    double lastMove;
    int pressesBefore;

    public bool IsShown { get; private set; } = true;

    /// <summary>Once a frame.</summary>
    public void Follow()
    {
        if (place != Mouse.Position || Devices.InUse == InputDevice.Pointer && Devices.Presses != pressesBefore)
            (place, lastMove, pressesBefore) = (Mouse.Position, Time.UnscaledNow, Devices.Presses);
        var isShown = Devices.Presses == pressesBefore && Time.UnscaledNow - lastMove < RestSeconds;
        if (isShown == IsShown)
            return;
        IsShown = isShown;
        _ = isShown ? SDL_ShowCursor() : SDL_HideCursor();
    }
}
