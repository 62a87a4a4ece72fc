/*
 * Checks what comes before a race, what starts it and what makes it wait: offers that are due, the
 * throttle of each device, a lost focus and a lost gamepad. Each case has its own game from a save
 * of fifty races. RideOn makes waiting measurable: it lets one second pass and returns how far the
 * race clock went, 1 if the race rides and 0 if it waits.
 */
using Dova.CombatPower;
using Dova.Commands;
using Dova.Core.Cars;
using Dova.Core.Commands;
using Dova.Core.Difficulty;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Inventory;
using Dova.Offers;
using Dova.Tutorial;
using Dova.UI;
using Dova.VipOffer;

namespace Dova.Game.Tests;

/// <summary>Players press the throttle long before they see the grid.</summary>
public sealed class RaceStartTests : IDisposable
{
    readonly TestGame game = new(save: TestGame.After(50));

    public void Dispose() => game.Dispose();

    /// <summary>An unlearnt lesson that waits for the race keeps no offer away.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_due_comes_before_the_race_and_a_held_throttle_starts_it_at_once_after_that(bool hasLesson)
    {
        game.GoOn(until: () => game.IsAtStart);
        // Turning the calendar on by 21 minutes makes an offer due.
        game.TurnCalendar(TimeSpan.FromMinutes(21));
        if (hasLesson)
            game.Resolve<TutorialController>().Reset();
        // Pressed before the level loads and not released, so the throttle is already held when
        // the new grid appears.
        Devices.Press(Key.W);
        game.Resolve<CommandsFactory>().Create<LoadNextLevelCommand>().Execute();

        game.Expect(() => game.Window is BundleOfferScreen, 10, "offer");
        // Two more seconds show that the held throttle neither closes the offer nor starts the
        // race behind it.
        TestGame.Run(2);
        Assert.IsAssignableFrom<BundleOfferScreen>(game.Window);
        Assert.False(game.Race.Resolve<RaceSystem>().IsRaceActive);

        TestGame.Press(Key.Escape);
        game.Expect(() => game.Race.Resolve<RaceSystem>().IsRaceActive, 1, "start");
        TestGame.Run(1);
        Assert.IsType<RaceScreen>(game.Window);
    }

    [Fact]
    public void Rivals_are_about_as_strong_as_the_level_asks_and_a_weak_player_is_warned()
    {
        var asked = game.Resolve<CombatPowerDataManager>().LevelCombatPowerReq.Value;
        Assert.True(game.Resolve<DifficultyManager>().DifficultyLevel.Value!.ShowHighDifficultyWarningNotification);
        // The player is car 0 and left out. If the level asks for 100, rivals may have 96 to 108.
        Assert.All(game.Cars[1..], car => Assert.InRange(car.Resolve<CarCombatPowerData>().CombatPower.Value, asked - 4, asked + 8));
    }

    [Fact]
    public void Nitro_waits_for_its_unlock_and_charges_faster_for_a_VIP()
    {
        var isUnlocked = game.Resolve<NitroDataManager>().IsAvailable;
        isUnlocked.Value = false;
        Assert.Equal((false, 1), Nitro());
        isUnlocked.Value = true;
        game.Resolve<VipOfferDataManager>().ExtendDuration(TimeSpan.FromDays(1));
        // Loads the same level again, so that the second reading comes from a car at a new start
        // and not from the one already racing.
        game.Load(game.Level);
        Assert.Equal((true, 1.25f), Nitro());

        (bool, float) Nitro()
        {
            game.GoOn(until: () => game.IsAtStart);
            game.Race.Resolve<RaceSystem>().StartRace();
            var nitro = game.Player.Resolve<CarNitroSystem>();
            return (nitro.Enabled.Value, nitro.ChargePerSecondMultiplier);
        }
    }

    [Theory]
    [InlineData(InputDevice.Keys)]
    [InlineData(InputDevice.Pointer)]
    [InlineData(InputDevice.Gamepad)]
    public void A_race_waits_for_a_player_who_has_clicked_another_window_and_then_for_his_throttle(InputDevice device)
    {
        game.GoOn(until: () => game.IsAtStart);
        var race = game.Race.Resolve<RaceSystem>();
        Accelerate();
        game.Expect(() => race.IsRaceActive, 5, "start");
        Assert.Equal(1, RideForASecond());
        App.SetFocus(false);
        Assert.Equal(0, RideForASecond());
        App.SetFocus(true);
        // The focus alone doesn't resume the race; the throttle has to be given anew.
        Assert.Equal(0, RideForASecond());
        Accelerate();
        Assert.Equal(1, RideForASecond());

        void Accelerate()
        {
            // For the pointer, the left button pressed in the middle of the screen is the
            // throttle.
            Devices.MoveMouse(new Vector2(Screen.Width, Screen.Height) / 2);
            if (device == InputDevice.Keys)
                Devices.Press(Key.W);
            else if (device == InputDevice.Pointer)
                Devices.Press(MouseButton.Left);
            else
                Devices.Move(GamepadAxis.RightTrigger, Vector2.UnitX);
        }

        int RideForASecond() => RideOn(race);
    }

    [Theory]
    [InlineData("the one in use", 0)]
    [InlineData("the one in use, beside another", 0)]
    [InlineData("another one", 1)]
    [InlineData("one that he has laid aside for the keys", 1)]
    public void A_race_waits_for_a_player_whose_gamepad_has_gone_silent(string lost, int secondsRidden)
    {
        const uint Held = 1, Other = 2;

        var pads = new Gamepads();
        pads.Add(Held, ButtonSigns.Shapes);
        // The wording of the case steers the test: "another" adds a second gamepad, and "keys"
        // makes the player change to W once the race runs.
        if (lost.Contains("another"))
            pads.Add(Other, ButtonSigns.Shapes);
        game.GoOn(until: () => game.IsAtStart);
        var race = game.Race.Resolve<RaceSystem>();
        pads.Move(Held, GamepadAxis.RightTrigger, Vector2.UnitX);
        game.Expect(() => race.IsRaceActive, 5, "start");
        if (lost.Contains("keys"))
            Devices.Press(Key.W);
        TestGame.Run(0.1f);

        // Only "another one" loses the spare gamepad, all other cases the one that started the
        // race.
        pads.Remove(lost == "another one" ? Other : Held);
        Assert.Equal(secondsRidden, RideOn(race));
        if (secondsRidden > 0)
            return;
        // Now no gamepad is left, so the prompt must name the keys. In the first case this one was
        // never added, so Remove has to accept that.
        pads.Remove(Other);
        TestGame.Run(0.1f);
        Assert.Contains("HOLD W OR SPACE TO RACE", TestGame.Texts());
        pads.Add(Held, ButtonSigns.Shapes);
        // A gamepad that comes back changes the prompt but doesn't resume the race until its
        // trigger is pulled.
        Assert.Equal(0, RideOn(race));
        Assert.Contains("HOLD THE RIGHT TRIGGER TO RACE", TestGame.Texts());
        pads.Move(Held, GamepadAxis.RightTrigger, Vector2.UnitX);
        Assert.Equal(1, RideOn(race));
    }

    static int RideOn(RaceSystem race)
    {
        var before = race.Cars[0].Time;
        TestGame.Run(1);
        // Rounded, so that a frame more or less doesn't matter: 0.98 seconds count as 1.
        return (int)MathF.Round(race.Cars[0].Time - before);
    }

    [Fact]
    public void A_race_that_waits_takes_nothing_but_the_throttle()
    {
        game.GoOn(until: () => game.IsAtStart);
        var (inventory, cost) = (game.Resolve<InventoryStorage>(), game.Resolve<NitroDataManager>().Config.EarlyNitroActivationCost);
        inventory.Set(cost.Item, 5, null);
        Devices.Press(Key.W);
        game.Expect(() => game.Window is RaceScreen, 5, "start");
        TestGame.Run(1);
        // Losing and regaining the focus leaves the race waiting for the throttle.
        App.SetFocus(false);
        App.SetFocus(true);

        TestGame.Press(Key.N);
        game.Click("Nitro");
        // Neither the key nor the button may start the boost or take its cost from the five while
        // the race waits.
        Assert.Equal((false, 5), (Nitro().IsBoosting.Value, inventory.QuantityOf(cost.Item)));
        Assert.True(App.IsPaused);

        Devices.Press(Key.W);
        // Gives the race time to resume before N is pressed, as the same key must work now and be
        // paid for.
        TestGame.Run(0.1f);
        TestGame.Press(Key.N);
        Assert.Equal((true, 5 - cost.Value), (Nitro().IsBoosting.Value, inventory.QuantityOf(cost.Item)));

        CarNitroSystem Nitro() => game.Player.Resolve<CarNitroSystem>();
    }
}
