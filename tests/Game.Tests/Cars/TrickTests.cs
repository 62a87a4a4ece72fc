using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Input;
using Dova.Inputs;

namespace Dova.Game.Tests;

public sealed class TrickTests : IDisposable
{
    const float RunUp = 262, Lip = 308;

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
        ride.To(Lip - 28 * secondsBefore);
        TestGame.Press(Key.Up);
        ride.To(Lip + 80);
        Assert.Equal(expected, string.Join(" ", events));
    }

    [Fact]
    public void A_trick_is_heard_and_a_wreck_in_mid_spin_fails_it()
    {
        var ride = new TrialRide(game).From(0, RunUp);
        ride.To(Lip + 5);
        TestGame.Press(Key.Q);
        Assert.True(Assets.Require<SoundEvent>("audio/effects/trick-started").IsPlaying);
        ride.Player.CarHealth.Explode(null);
        TestGame.Press(Key.E);
        Assert.Equal(["ramp", "trick", "failed"], events);
    }

    [Fact]
    public void Automatic_tricks_need_no_wish()
    {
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
        dispatcher.OverrideTricksConfig(new BotTricksConfig
        {
            ThreeTrickProbability = 1,
            Bindings = [.. Enum.GetValues<SwipeDirection>().Select(direction => new TrickDirectionBinding { Direction = direction, Tricks = [flip] })],
        });
        List<TrickData> tricks = [];
        dispatcher.TrickStarted += (_, trick) => tricks.Add(trick);
        ride.Put(rival, 4, 60, 20);
        ride.For(0.3f);
        rival.CarController.RigidBody.Velocity += Vector3.UnitY * 32;
        ride.For(3);
        Assert.Equal([true, true, true], tricks.Select(trick => trick.IsComplete));
    }
}
