/*
 * Feeds touches and keys to the simulated devices, runs frames, and checks what reaches the
 * steering and acceleration inputs or the bike itself. Tests share one ride and its input
 * provider, which the constructor makes active. A device event shows up in the inputs only after
 * frames have run, so each check follows a Wait, a Touch or a direct run of the frame loop. The
 * swipe tests build their own provider and have to tick it by hand.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Inputs;
using Dova.Riding;
using Panto;
using Vell;

namespace Dova.Game.Tests;

public sealed class PlayerInputTests
{
    const float Frame = TestBike.Step;
    static readonly Vector2 middle = new(900, 300);

    readonly FreeRide ride = TestBike.Build(Course.Straight.Track);
    readonly CarInputsProvider inputs;

    public PlayerInputTests()
    {
        inputs = ride.Resolve<CarInputsProvider>();
        inputs.IsActive = true;
    }

    static void Wait(float seconds) => FrameLoop.RunFrames((int)MathF.Round(seconds / Frame), Frame);

    /// <summary>
    /// Runs one frame after the event, so that two phases of the same finger never fall into one
    /// frame.
    /// </summary>
    static void Touch(TouchPhase phase, Vector2 position)
    {
        Devices.Touch(0, phase, position);
        Wait(Frame);
    }

    /// <summary>
    /// The bike goes on for 1 second after a press of 1.5 and for 2 after one of 6. The checks
    /// stand 0.1 seconds before and after that moment.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 1)]
    [InlineData(6, 2)]
    public void The_bike_accelerates_on_after_a_long_press(float held, float goesOn)
    {
        var car = ride.Add(ride.Resolve<InputController>(), 0, 30).Resolve<CarController>();
        inputs.HoldAcceleration(this);
        Wait(held);
        inputs.ReleaseAcceleration(this);

        Wait(goesOn - 0.1f);
        Assert.Equal(1, car.AccelerationInput);
        Wait(0.2f);
        Assert.Equal(0, car.AccelerationInput);
    }

    /// <summary>
    /// The radius is 50, so 80 gives 80 / 50 = 1.6 in the locked mode and 70 / 50 = 1.4 after going
    /// back. The other two modes stop at 1. In the fixed one, going back by 10 lowers the value at
    /// once by 10 / 50 to 0.8; in the last one 70 is still beyond the radius, so it stays 1.
    /// </summary>
    [Theory]
    [InlineData(DynamicScreenStick.Mode.Locked, 80, 1.6f, 1.4f)]
    [InlineData(DynamicScreenStick.Mode.UnlockedFixed, 80, 1, 0.8f)]
    [InlineData(DynamicScreenStick.Mode.UnlockedDynamicStartPos, 80, 1, 1)]
    public void The_stick_gives_how_far_the_finger_went(DynamicScreenStick.Mode mode, float way, float value, float afterTenBack)
    {
        var stick = SteeringPad.Create(ride.Resolve<InputsControllerConfig>());
        // The drag steering sits on the same object and is switched off, so that the values come
        // from the stick alone.
        stick.GetComponent<DragSteering>()!.Enabled = false;
        (stick.path, stick.mode, stick.DragDeltaRadius) = ("screen/steering", mode, 50);
        Touch(TouchPhase.Began, middle);
        Touch(TouchPhase.Moved, middle + new Vector2(way, 0));
        Wait(Frame);
        Assert.Equal((value, 1), (inputs.SteeringAxis.X, inputs.AccelerationAxis));

        Touch(TouchPhase.Moved, middle + new Vector2(way - 10, 0));
        Wait(Frame);
        Assert.Equal(afterTenBack, inputs.SteeringAxis.X, 0.001f);

        Touch(TouchPhase.Ended, middle);
        Wait(Frame);
        Assert.Equal((0, 0), (inputs.SteeringAxis.X, inputs.AccelerationAxis));
    }

    [Theory]
    [InlineData(30, 1f)]
    [InlineData(60, 0.05f)]
    [InlineData(144, 0.5f)]
    public void The_bike_goes_as_far_as_the_finger_went_however_fast(int frameRate, float seconds)
    {
        var config = ride.Resolve<InputsControllerConfig>();
        SteeringPad.Create(config);
        var bike = ride.Add(ride.Resolve<InputController>(), 0, 30, 30).Resolve<CarTrackController>();
        // Solved backwards from the goal: a drag of DragLength moves the bike sideways by
        // ControlGain, so this way should move it by 4.
        var way = 4 / ride.Resolve<CarTrackPhysicsConfig>().ControlGain * config.DragLength;
        Touch(TouchPhase.Began, middle);
        Wait(0.2f);

        for (var frame = 1; frame < 3 * frameRate; frame++)
        {
            // The finger moves evenly for the given time and then rests until three seconds are
            // over. At 60 frames and 0.05 seconds it arrives in frame 3, and Math.Min holds it
            // there.
            Devices.Touch(0, TouchPhase.Moved, middle + new Vector2(way * Math.Min(frame / (frameRate * seconds), 1), 0));
            FrameLoop.RunFrames(1, 1f / frameRate);
        }

        Assert.Equal(4, bike.TrackPosition.X, 0.3f);
        // A resting finger must leave no steering behind, or the bike would drift on.
        Assert.Equal(Vector2.Zero, inputs.SteeringAxis);
    }

    [Fact]
    public void A_stick_that_is_switched_on_waits_for_a_new_touch()
    {
        var stick = SteeringPad.Create(ride.Resolve<InputsControllerConfig>());
        Wait(Frame);
        stick.SetActive(false);
        // The touch begins while the stick is off, so the later move belongs to a finger that the
        // stick has never seen go down.
        Touch(TouchPhase.Began, middle);
        stick.SetActive(true);
        Touch(TouchPhase.Moved, middle + new Vector2(40, 0));
        Wait(Frame);
        Assert.Equal(0, inputs.AccelerationAxis);

        Touch(TouchPhase.Ended, middle);
        Wait(Frame);
        Touch(TouchPhase.Began, middle);
        Wait(Frame);

        Assert.Equal(1, inputs.AccelerationAxis);
    }

    /// <summary>
    /// The stroke of 48 counts, while 30 by 30, about 42 long, does not. A tie between the axes
    /// goes to the vertical one, as 50 by 50 shows.
    /// </summary>
    [Theory]
    [InlineData(60, 10, SwipeDirection.Right)]
    [InlineData(-60, 10, SwipeDirection.Left)]
    [InlineData(50, 50, SwipeDirection.Up)]
    [InlineData(0, -48, SwipeDirection.Down)]
    [InlineData(30, 30, null)]
    public void A_stroke_of_half_an_inch_is_a_swipe(float x, float y, SwipeDirection? expected)
    {
        var swipes = new SwipeInputProvider(new InputsControllerConfig()) { IsActive = true };
        SwipeDirection? seen = null;
        swipes.SwipePerformed += direction => seen = direction;

        foreach (var (phase, share) in new[] { (TouchPhase.Began, 0f), (TouchPhase.Moved, 0.5f), (TouchPhase.Ended, 1f) })
        {
            Touch(phase, middle + new Vector2(x, y) * share);
            swipes.Tick();
        }

        Assert.Equal(expected, seen);
    }

    [Fact]
    public void A_long_drag_is_a_swipe_only_by_its_last_moment()
    {
        var swipes = new SwipeInputProvider(new InputsControllerConfig()) { IsActive = true };
        var seen = new List<SwipeDirection>();
        swipes.SwipePerformed += seen.Add;

        foreach (var flick in new[] { 0, 80 })
        {
            for (var i = 0; i < 100; i++)
            {
                // Each move is only 2 long, so the finger gets far without ever being fast.
                Touch(i == 0 ? TouchPhase.Began : TouchPhase.Moved, middle + new Vector2(i * 2, 0));
                swipes.Tick();
            }
            // The first drag ends with a step of 2 to the side and gives nothing. The second jumps
            // up by 80 and gives Up, although the whole drag went 200 to the right.
            Touch(TouchPhase.Ended, middle + new Vector2(200, flick));
            swipes.Tick();
        }

        Assert.Equal([SwipeDirection.Up], seen);
    }

    [Fact]
    public void A_tapped_key_steers_less_than_a_held_one()
    {
        Devices.Press(Key.D);
        Wait(0.06f);
        Assert.InRange(inputs.SteeringAxis.X, 0.1f, 0.6f);

        Wait(0.3f);
        Assert.Equal(1, inputs.SteeringAxis.X);

        Devices.Release(Key.D);
        Devices.Press(Key.A);
        Wait(0.06f);
        // The value is already negative after 0.06 seconds. A ramp that came down from 1 at the
        // pace seen above would still be positive, so the opposite key drops the old steering at
        // once.
        Assert.InRange(inputs.SteeringAxis.X, -0.6f, -0.1f);
    }

    [Fact]
    public void The_player_steers_only_while_he_sees_the_race()
    {
        var frame = UIFrameUtility.CreateDefaultUIFrame();
        foreach (IView window in new IView[] { new SceneObject("Race").AddComponent<Race>(), new SceneObject("Shop").AddComponent<Shop>() })
            frame.RegisterView(window);
        using var controller = new RaceInputsController(frame, inputs);
        controller.Initialize();
        // The constructor had made the inputs active, so it is Initialize that turns them off
        // while no window is shown.
        Assert.False(inputs.IsActive);

        frame.ShowWindow<Race>().Execute();
        Assert.True(inputs.IsActive);
        // Both conditions are needed: a riding window in front and an active level scene. Each is
        // taken away once while the other holds.
        controller.SetLevelSceneActive(false);
        Assert.False(inputs.IsActive);
        controller.SetLevelSceneActive(true);
        frame.ShowWindow<Shop>().Execute();
        Assert.False(inputs.IsActive);
    }

    sealed class Model : ViewModel;

    /// <summary>
    /// IRidingWindow is what sets this window apart from Shop and lets the player steer.
    /// </summary>
    sealed class Race : Window<Model>, IRidingWindow;

    sealed class Shop : Window<Model>;
}
