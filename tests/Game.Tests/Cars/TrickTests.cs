/*
 * Plays trial rides over ramps and checks when a wish, a flick, an automatic setting or a rival's
 * plan turns into a trick. The constructor subscribes to the player's trick events and writes them
 * as words into one list, whose order is what most tests compare. A ride is placed shortly before
 * a ramp, input is pressed at a chosen place, and the ride goes on long enough for the trick to
 * end.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Input;
using Dova.Inputs;

namespace Dova.Game.Tests;

public sealed class TrickTests : IDisposable
{
    /// <summary>
    /// Places along the track: where the run-up starts, where the first ramp ends, and where tests
    /// set down a ramp of their own.
    /// </summary>
    const float RunUp = 262, Lip = 308, OnRoad = 1290;

    readonly TestGame game = new(save: TestGame.After(10));
    readonly List<string> events = [];

    public TrickTests()
    {
        var tricks = game.Resolve<PlayerTricksProvider>();
        tricks.TrickRampTriggered += () => events.Add("ramp");
        tricks.TrickStarted += () => events.Add("trick");
        tricks.TrickFinished += isComplete => events.Add(isComplete ? "done" : "failed");
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(0.5f, "ramp trick done")]
    [InlineData(1.1f, "ramp")]
    public void A_wish_on_the_ramp_is_kept_for_a_moment(float secondsBefore, string expected)
    {
        var ride = new TrialRide(game).From(0, RunUp);
        // Turns time into distance at a speed of 28. Half a second before the lip is 308 - 14 =
        // 294, and 1.1 s is 277.2, which still lies behind the start at 262.
        ride.To(Lip - 28 * secondsBefore);
        TestGame.Press(Key.Up);
        ride.To(Lip + 80);
        Assert.Equal(expected, string.Join(" ", events));
    }

    /// <summary>The road climbs all the way to the first ramp.</summary>
    [Theory]
    [InlineData(Lip - 30, false)]
    [InlineData(Lip - 10, true)]
    [InlineData(OnRoad - 14, false)]
    [InlineData(OnRoad - 6, true)]
    public void A_flick_to_the_side_is_a_trick_on_a_ramp_and_a_change_of_lanes_before_it(float at, bool isTrick)
    {
        // Remembered for long, so that only its place decides.
        Assets.Require<InputsControllerConfig>("configs/cars/InputsControllerConfig").InputBufferDuration = 2;
        var ride = new TrialRide(game, plan =>
        {
            (plan.Track[3].Rise, plan.Track[3].Slope, plan.Track[4].Rise, plan.Track[4].Slope) = (1.6f, 6, 2.5f, 6);
            // Replaces the planned objects, so that this ramp is the only one placed on the road.
            plan.Objects = [TrialRide.Thing("Track/TrickRamp", 0, OnRoad)];
        }).From(0, at - 25);
        // Stops a little early, because the flick itself takes frames in which the ride moves on.
        ride.To(at - 2);
        // The flick is spread over frames, so that the input sees the press at the centre first
        // and the shifted pointer next. The distance is a quarter of the screen's height, which
        // makes it independent of the aspect ratio.
        Devices.MoveMouse(new Vector2(Screen.Width, Screen.Height) / 2);
        Devices.Press(MouseButton.Left);
        ride.For(TestGame.Frame);
        Devices.MoveMouse(Mouse.Position + Vector2.UnitX * Screen.Height * 0.25f);
        ride.For(TestGame.Frame);
        Devices.Release(MouseButton.Left);
        ride.To(at + 60);
        Assert.Equal(isTrick, events.Contains("trick"));
    }

    [Fact]
    public void A_ramp_keeps_out_who_steers_at_its_side_all_the_way()
    {
        const float Edge = TrackObjectRules.RampWidth / 2;
        var ride = new TrialRide(game, plan => plan.Objects = [TrialRide.Thing("Track/TrickRamp", 0, OnRoad)]).From(-4, OnRoad - 50);
        ride.Line = null;
        // Starts 0.3 outside the ramp's edge and 9 before its place, so that steering towards it
        // would carry the player in.
        ride.Put(ride.Player, -Edge - 0.3f, OnRoad - 9, 29);
        TestGame.Steer(1, 1);
        ride.To(OnRoad);
        // The range begins 0.4 outside the edge, further out than the start. The player has
        // therefore been pushed away against the steering and not merely stopped.
        Assert.InRange(ride.Player.Car.TrackPosition.X, -Edge - 1, -Edge - 0.4f);
    }

    [Fact]
    public void A_trick_is_heard_and_a_wreck_in_mid_spin_fails_it()
    {
        var ride = new TrialRide(game).From(0, RunUp);
        ride.To(Lip + 5);
        TestGame.Press(Key.Q);
        Assert.True(Assets.Require<SoundEvent>("audio/effects/trick-started").IsPlaying);
        ride.Player.CarHealth.Explode(null);
        // Pressed after the wreck, this has to start nothing: the list below holds just one trick.
        TestGame.Press(Key.E);
        Assert.Equal(["ramp", "trick", "failed"], events);
    }

    [Fact]
    public void Automatic_tricks_need_no_wish()
    {
        // Set before the ride is made. One binding is left for two automatic tricks, so the same
        // binding has to serve twice.
        var config = game.Resolve<PlayerTricksConfig>();
        (config.UseAutoTricks, config.AutoTrickCount, config.Bindings) = (true, 2, config.Bindings[..1]);
        new TrialRide(game).From(0, RunUp).To(Lip + 80);
        Assert.Equal("ramp trick done trick done", string.Join(" ", events));
    }

    [Fact]
    public void A_rival_does_all_three_tricks_that_he_has_planned()
    {
        var ride = new TrialRide(game, rivals: 1).From(0, 100);
        var (rival, flip) = (ride.Cars[1], Assets.Require<TrickConfig>("configs/cars/tricks/BackFlip"));
        var dispatcher = (BotDispatchTricksController)rival.DispatchTricksController!;
        // Every swipe direction leads to the same flip and three tricks are certain, so chance has
        // no say in the outcome.
        dispatcher.OverrideTricksConfig(new BotTricksConfig
        {
            ThreeTrickProbability = 1,
            Bindings = [.. Enum.GetValues<SwipeDirection>().Select(direction => new TrickDirectionBinding { Direction = direction, Tricks = [flip] })],
        });
        List<TrickData> tricks = [];
        // The tricks are collected as they start, and whether they were completed is read only
        // after the ride.
        dispatcher.TrickStarted += (_, trick) => tricks.Add(trick);
        ride.Put(rival, 4, 60, 20);
        ride.For(0.3f);
        // The upward push takes the place of a ramp and gives the rival the time in the air that
        // three flips need. The 0.3 s before it let him ride on the road first.
        rival.CarController.RigidBody.Velocity += Vector3.UnitY * 32;
        ride.For(3);
        Assert.Equal([true, true, true], tricks.Select(trick => trick.IsComplete));
    }
}
