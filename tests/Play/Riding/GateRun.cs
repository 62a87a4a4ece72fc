using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Inputs;
using Dova.Riding;

namespace Dova.Play.Riding;

enum SteeringDevice { Keys, Mouse, Touch }

/// <summary>Somebody who sees everything a quarter of a second late rides through gates to the left and right.</summary>
sealed class GateRun
{
    public const int Gates = 20;
    const float Spacing = 45, Aside = 3, HalfWidth = 1.5f, First = 150;
    const float Frame = 1 / 60f;
    const int DelayFrames = 15;

    /// <summary>From so far off he steers as hard as he can.</summary>
    const float FullSteerDistance = 1.6f;

    /// <summary>Seconds from the middle to full steering.</summary>
    const float HandTime = 0.12f;

    /// <summary>He thinks the bike goes a little less far to the side than it does, and that it comes to rest in a fifth of a second.</summary>
    const float Misjudgement = 0.85f;
    const int GlideFrames = 12;

    readonly Queue<float> seen = new(), steered = new();
    readonly SteeringDevice device;
    readonly CarTrackController bike;
    readonly Vector2 middle = new(Screen.Width * 0.5f, Screen.Height * 0.3f);
    readonly float reach, feel;
    float finger;
    Key held;

    GateRun(SteeringDevice device, CarTrackController bike, InputsControllerConfig inputs, CarTrackPhysicsConfig track)
    {
        this.device = device;
        this.bike = bike;
        reach = inputs.StickRadius * Screen.Dpi;
        feel = track.ControlGain * Misjudgement;
    }

    /// <summary>Gives how many gates were passed.</summary>
    public static int Ride(SteeringDevice device)
    {
        var ride = TestBike.Build([new() { Length = First + Gates * Spacing + 300, Width = 21 }]);
        var inputs = ride.Resolve<InputsControllerConfig>();
        SteeringPad.Create(inputs);
        ride.Resolve<CarInputsProvider>().IsActive = true;
        var car = ride.Add(ride.Resolve<InputController>(), 0, 30, 30);
        return new GateRun(device, car.Resolve<CarTrackController>(), inputs, ride.Resolve<CarTrackPhysicsConfig>()).Ride();
    }

    int Ride()
    {
        TakeHold();
        var passed = 0;
        for (var gate = 0; gate < Gates; gate++)
        {
            var across = gate % 2 == 0 ? Aside : -Aside;
            while (bike.TrackPosition.Z < First + gate * Spacing)
            {
                Look(across);
                FrameLoop.RunFrames(1, Frame);
            }
            if (MathF.Abs(bike.TrackPosition.X - across) < HalfWidth)
                passed++;
        }
        return passed;
    }

    /// <summary>What he sees is old, but he knows what his hands have done since.</summary>
    void Look(float gate)
    {
        seen.Enqueue(bike.TrackPosition.X);
        if (seen.Count <= DelayFrames)
            return;
        var expected = seen.Dequeue() + steered.Sum() * Frame * feel;
        Steer(Math.Clamp((gate - expected) / FullSteerDistance, -1, 1));
        steered.Enqueue(device != SteeringDevice.Keys ? finger : held == Key.D ? 1 : held == Key.A ? -1 : 0);
        if (steered.Count > DelayFrames + GlideFrames)
            steered.Dequeue();
    }

    void TakeHold()
    {
        switch (device)
        {
            case SteeringDevice.Keys:
                Devices.Press(Key.W);
                break;
            case SteeringDevice.Mouse:
                Devices.MoveMouse(middle);
                Devices.Press(MouseButton.Left);
                break;
            case SteeringDevice.Touch:
                Devices.Touch(0, TouchPhase.Began, middle);
                break;
        }
    }

    void Steer(float wish)
    {
        if (device == SteeringDevice.Keys)
        {
            Hold(MathF.Abs(wish) < 0.5f ? Key.None : wish > 0 ? Key.D : Key.A);
            return;
        }
        finger = Numbers.MoveTowards(finger, wish, Frame / HandTime);
        var point = middle + new Vector2(finger * reach, 0);
        if (device == SteeringDevice.Touch)
            Devices.Touch(0, TouchPhase.Moved, point);
        else
            Devices.MoveMouse(point);
    }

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
