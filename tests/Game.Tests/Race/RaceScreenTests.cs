/*
 * Plays the whole game up to and through a race and checks what its screens show. The constructor
 * lets the game run for a second, after which the start screen is expected to be open, and keeps
 * the window frame and the player's scope. Tests then act through mouse, keys or commands, run
 * frames and read the current window or its view model. Start leads on to the race screen, while
 * LoadLevel only asks for a level and leaves the waiting to the caller.
 */
using Dova.CarPhysics;
using Dova.Commands;
using Dova.Core.Cars;
using Dova.Core.Commands;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inputs;
using Dova.Inventory;
using Dova.Restrictions;
using Dova.UI;
using Panto;

namespace Dova.Game.Tests;

/// <summary>The screens of a race in the whole game.</summary>
public sealed class RaceScreenTests : IDisposable
{
    readonly TestGame game = new();
    readonly UIFrame frame;
    readonly CarScope player;

    public RaceScreenTests()
    {
        TestGame.Run(1);
        frame = game.Resolve<UIFrame>();
        player = game.Player;
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_press_on_the_start_screens_own_words_starts_the_race_and_steers_on_through_the_change_of_screens()
    {
        var start = Assert.IsType<RaceStartScreen>(frame.CurrentWindow);
        // A corner of the text's own rectangle is pressed, so the words lie under the pointer and
        // must not swallow the press.
        var words = start.Owner.GetComponentsInChildren<RichText>().First(text => text.Text.StartsWith("HOLD")).Transform.Rectangle!.WorldRect.Min;
        Devices.MoveMouse(words);
        Devices.Press(MouseButton.Left);
        FrameLoop.RunFrames(30);
        // The button is still down from the start screen. Moving 200 to the right without a new
        // press shows that the race screen goes on with the same hold.
        Devices.MoveMouse(words + new Vector2(200, 0));
        FrameLoop.RunFrames(3);

        Assert.IsType<RaceScreen>(frame.CurrentWindow);
        var inputs = game.Resolve<CarInputsProvider>();
        Assert.Equal(1, inputs.AccelerationAxis);
        Assert.True(inputs.SteeringAxis.X > 0);
    }

    [Fact]
    public void Of_two_levels_that_are_asked_for_at_once_only_the_last_opens_the_start_screen()
    {
        // No frame runs between the two requests, so the second arrives before the first can have
        // opened a screen.
        LoadLevel();
        LoadLevel();
        FrameLoop.RunFrames(200);
        // Single also rules out a second start screen left in the window path by the first
        // request.
        Assert.IsType<RaceStartScreen>(Assert.Single(frame.CurrentWindowPath));
    }

    [Fact]
    public void The_load_screen_stays_until_the_last_level_that_was_asked_for_is_there()
    {
        Assert.True(frame.TryFindRegisteredView<LevelLoadScreen>(out var loadScreen));
        var loader = game.Resolve<LevelLoader>();
        LoadLevel();
        // The second request must come while the first level is loading; otherwise the two loads
        // would just follow one another.
        Assert.True(TestGame.RunUntil(() => loader.IsLoading, 5));
        LoadLevel();
        Assert.True(TestGame.RunUntil(() => !loadScreen.IsVisible, 10));
        // Had the end of the first load hidden the screen, the loader would still be busy at this
        // moment.
        Assert.False(loader.IsLoading);
    }

    [Fact]
    public void Speed_is_shown_in_whole_numbers_and_a_wreck_has_none()
    {
        var race = Start();
        Assert.Equal(MathF.Round(race.Speed.Value), race.Speed.Value);
        // Rounding moves the shown value by half a unit at most; the range of 1 leaves room for a
        // change of speed within the frame.
        Assert.InRange(race.Speed.Value - player.Resolve<CarController>().Speed, -1, 1);
        Assert.InRange(race.NormalizedSpeed.Value, 0.2f, 1);
        // The gauge has a value of its own, here at least 0.05 below the normalized speed, so the
        // two must not be taken for one another.
        Assert.InRange(race.SpeedOnGauge.Value, 0.1f, race.NormalizedSpeed.Value - 0.05f);

        player.Resolve<CarHealth>().Explode(null);
        // One frame is enough: the display drops to zero at once and does not count down.
        FrameLoop.RunFrames(1);
        Assert.Equal((0, 0), (race.Speed.Value, race.NormalizedSpeed.Value));
    }

    [Fact]
    public void Who_only_tapped_the_throttle_is_told_to_hold_it_until_he_rides()
    {
        var race = Start();
        Assert.False(race.ShowThrottleHint.Value);
        // Start leaves the key held, so it has to be let go before the rider counts as one who
        // only tapped.
        Devices.ReleaseAll();
        Assert.True(TestGame.RunUntil(() => race.ShowThrottleHint.Value, 15));

        TestGame.Steer(0, 1);
        Assert.True(TestGame.RunUntil(() => !race.ShowThrottleHint.Value, 1));
    }

    [Theory]
    [InlineData("Beach")]
    [InlineData("Rush")]
    public void Signs_over_rivals_never_hide_each_other_for_long_and_only_the_next_one_has_a_name(string level)
    {
        const float LongestOverlap = 0.2f;
        game.Load(level);
        // The fixed seed lets the rider draw the same numbers in each run.
        var rider = new ScriptedRider(RiderSkill.Average, game.Cars, new RandomSource(1));
        var (covered, longest, mostSigns) = (0, 0, 0);
        for (var i = 0; i < 20 / TestGame.Frame; i++)
        {
            rider.Ride(TestGame.Frame);
            FrameLoop.RunFrames(1, TestGame.Frame);
            var signs = Scenes.FindComponents<RivalSign>().Where(sign => sign.IsShown).ToArray();
            // A name that is faded out fully does not count, so names may take turns but never
            // show two at a time.
            Assert.True(signs.Count(sign => sign.name.RenderedAlpha > 0) <= 1);
            // Only texts that can be seen are compared, numbers and names alike, since a
            // transparent one hides nothing.
            var words = signs.SelectMany(sign => new[] { sign.number, sign.name })
                .Where(text => text.RenderedAlpha > 0).Select(text => text.Transform.Rectangle!.WorldRect).ToArray();
            // Counts frames in a row with some overlap and falls back to 0 at the first clear one.
            // Each text is compared only with those before it, so no pair is tested twice and none
            // with itself.
            covered = words.Index().Any(one => words[..one.Index].Any(other => IsOver(one.Item, other))) ? covered + 1 : 0;
            (longest, mostSigns) = (Math.Max(longest, covered), Math.Max(mostSigns, signs.Length));
        }
        // With few signs there would be little to overlap, so the ride must have shown at least
        // three at once.
        Assert.True(mostSigns > 2);
        // The count is turned into seconds, and half a frame is added so that rounding cannot fail
        // a run of exactly the allowed length.
        Assert.InRange(longest * TestGame.Frame, 0, LongestOverlap + TestGame.Frame / 2);

        // A name begins where its number ends, and their boxes have room to spare above and below.
        static bool IsOver(Rect a, Rect b) =>
            Math.Min(a.XMax, b.XMax) - Math.Max(a.X, b.X) > 4 && Math.Min(a.YMax, b.YMax) - Math.Max(a.Y, b.Y) > a.Height / 2;
    }

    [Fact]
    public void Only_collected_nitro_plays_the_pick_up_effect()
    {
        var (race, effects) = (Start(), 0);
        race.PlayNitroPickUpEffect.Raised += () => effects++;
        var nitro = player.Resolve<CarNitroSystem>();
        nitro.Enabled.Value = true;
        // Each type adds a charge of 1 and just one of them may raise the effect; a new type that
        // raises it too would fail the count.
        foreach (var type in Enum.GetValues<ChargeHolderType>())
            nitro.AddCharge(new ChargeData(type, IsOverrideDefault: true, 1));
        Assert.Equal(1, effects);
    }

    [Theory]
    [InlineData(true, 3, 0, false, 1)]
    [InlineData(false, 3, 0, false, 3)]
    [InlineData(true, 1, 0, false, 1)]
    [InlineData(true, 3, 100, false, 3)]
    [InlineData(true, 3, 0, true, 3)]
    public void Nitro_costs_only_when_it_is_fired_early(bool isOffered, int tokens, float charge, bool isBoosting, int tokensLeft)
    {
        var (manager, inventory) = (game.Resolve<NitroDataManager>(), game.Resolve<InventoryStorage>());
        // This one restriction decides alone whether early use is offered.
        manager.Config.EarlyNitroUseRestrictions = [new BoolRestriction { Pass = isOffered }];
        // At a cost of 2, three tokens leave one and a single token buys nothing. A full meter or
        // a running boost leaves the tokens untouched, whatever is offered.
        manager.Config.EarlyNitroActivationCost = new ItemValue(ItemType.NitroToken, 2);
        inventory.Set(ItemType.NitroToken, tokens, null);
        var nitro = player.Resolve<CarNitroSystem>();
        (nitro.Enabled.Value, nitro.IsBoosting.Value) = (true, isBoosting);
        nitro.AddCharge(ChargeData.Of(charge));
        var button = new NitroViewModel(manager, inventory, game.Resolve<RestrictionsProcessor>());
        button.SetModel(nitro);
        button.Enable();
        button.Tick();

        button.Click.Execute();

        // No tick follows the click, so the flag has to follow the inventory by itself: when 3
        // tokens fall to 1 it must already be false.
        Assert.Equal((tokensLeft, tokensLeft >= 2),
            (inventory.QuantityOf(ItemType.NitroToken), button.HasEnoughResourcesForEarlyNitroUse.Value));
    }

    /// <summary>
    /// Makes a new command for each call and returns without running a frame, so callers can place
    /// a second request exactly where they need it.
    /// </summary>
    void LoadLevel()
    {
        var command = game.Resolve<CommandsFactory>().Create<LoadLevelCommand>();
        command.LevelConfig = game.Resolve<ILevelProvider>().ResolveLevelConfig();
        command.Execute();
    }

    RaceScreenViewModel Start()
    {
        // The key stays down after the method returns, so the rider is still on the throttle when
        // the test goes on.
        Devices.Press(Key.W);
        FrameLoop.RunFrames(60);
        return Assert.IsType<RaceScreen>(frame.CurrentWindow).ViewModel!;
    }
}
