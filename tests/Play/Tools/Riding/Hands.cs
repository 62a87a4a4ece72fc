/*
 * Turns a steering wish into simulated input for one kind of device and steps the game by a frame.
 * Accelerate comes first, because the touch it begins is the one that Steer moves afterwards. Each
 * Steer then updates Steering, hands it to the device and runs the frame, so a caller reads back
 * what the hands really did, not what it wished.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;

namespace Dova.Play.Riding;

enum SteeringDevice { Keys, Mouse, Touch, Gamepad }

/// <summary>A player's hands on one kind of device, a frame at a time.</summary>
sealed class Hands(SteeringDevice device)
{
    public const float Frame = 1 / 60f;

    /// <summary>Seconds from rest to full steering.</summary>
    const float HandTime = 0.12f;

    readonly float dragSpeed = Assets.Load<InputsControllerConfig>("configs/cars/InputsControllerConfig")!.DragLength;
    Vector2 point = new(Screen.Width * 0.5f, Screen.Height * 0.5f);
    Key held;

    /// <summary>What the hands do just now: -1 to 1.</summary>
    public float Steering { get; private set; }

    public override string ToString() => device.ToString().ToLowerInvariant();

    public void Accelerate()
    {
        switch (device)
        {
            case SteeringDevice.Keys:
                Devices.Press(Key.W);
                break;
            case SteeringDevice.Mouse:
                Devices.MoveMouse(point);
                Devices.Press(MouseButton.Left);
                break;
            case SteeringDevice.Touch:
                Devices.Touch(0, TouchPhase.Began, point);
                break;
            case SteeringDevice.Gamepad:
                Devices.Move(GamepadAxis.RightTrigger, Vector2.UnitX);
                break;
        }
    }

    /// <summary>Does what comes nearest to the wish, and lets a frame pass.</summary>
    public void Steer(float wish)
    {
        // Keys know only -1, 0 and 1, so a wish of 0.5 or less rounds to no key. The others move
        // by at most (1/60) / 0.12, about 0.14 a frame, and need 8 frames from rest to full.
        Steering = device == SteeringDevice.Keys ? MathF.Round(wish) : Numbers.MoveTowards(Steering, wish, Frame / HandTime);
        // Steering is a speed for the pointer: at 0 it stays where it is and doesn't return to the
        // middle.
        point.X += Steering * dragSpeed * Frame;
        switch (device)
        {
            case SteeringDevice.Keys:
                Hold(Steering == 0 ? Key.None : Steering > 0 ? Key.D : Key.A);
                break;
            case SteeringDevice.Mouse:
                Devices.MoveMouse(point);
                break;
            case SteeringDevice.Touch:
                Devices.Touch(0, TouchPhase.Moved, point);
                break;
            case SteeringDevice.Gamepad:
                Devices.Move(GamepadAxis.LeftStick, new Vector2(Steering, 0));
                break;
        }
        FrameLoop.RunFrames(1, Frame);
    }

    /// <summary>
    /// Passes on changes only, and lets go of the old key before the new one goes down, so that
    /// left and right are never held together.
    /// </summary>
    void Hold(Key key)
    {
        if (key == held)
            return;
        if (held != Key.None)
            Devices.Release(held);
        if (key != Key.None)
            Devices.Press(key);
        held = key;
    }
}
