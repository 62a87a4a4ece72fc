/*
 * Rides a bike on a test track and checks the nitro meter: what fills it, how a boost burns it,
 * and what ends a boost. The constructor resolves the nitro system and its configuration from the
 * bike's own scope, switches the system on and rides a moment before the test acts. Tests then
 * change the system directly and let time pass only through Ride, so each meter value belongs to a
 * known number of steps.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Riding;

namespace Dova.Game.Tests;

public sealed class NitroTests : IDisposable
{
    readonly TestBike bike = TestBike.Add(TestBike.Build([new StretchPlan { Length = 900, Width = 21 }]), 0, 30, 29);
    readonly CarNitroSystem nitro;
    readonly NitroConfig config;

    public NitroTests()
    {
        (nitro, config) = (bike.Scope.Resolve<CarNitroSystem>(), bike.Scope.Resolve<NitroDataManager>().Config);
        nitro.Enabled.Value = true;
        Ride(0.2f);
    }

    public void Dispose() => App.Reset();

    /// <summary>
    /// The trick case starts at 90 and ends at 100 because the meter is capped there. Drift and
    /// Jump add nothing.
    /// </summary>
    [Theory]
    [InlineData(ChargeHolderType.Pad, 0, 10)]
    [InlineData(ChargeHolderType.Collectible, 0, 6)]
    [InlineData(ChargeHolderType.Trick, 90, 100)]
    [InlineData(ChargeHolderType.Drift, 0, 0)]
    [InlineData(ChargeHolderType.Jump, 0, 0)]
    public void A_charge_is_worth_what_its_kind_is_up_to_a_full_meter(ChargeHolderType kind, float before, float after)
    {
        nitro.AddCharge(ChargeData.Of(before));
        nitro.AddCharge(new ChargeData(kind));
        Assert.Equal(after, nitro.Charge);
    }

    [Fact]
    public void A_car_that_has_finished_loses_its_boost_for_good_without_the_switch_that_cuts_the_camera()
    {
        nitro.StartWithParams(1, recoverCharge: false);
        nitro.Retire();
        nitro.AddCharge(new ChargeData(ChargeHolderType.Pad));
        // Enabled is still true here, so the empty meter and the refused start come from Retire
        // and not from that switch.
        Assert.Equal((false, false, 0, true), (nitro.IsBoosting.Value, nitro.CanStart, nitro.Charge, nitro.Enabled.Value));
    }

    [Fact]
    public void A_boost_burns_the_meter_and_the_meter_rests_before_it_fills_again()
    {
        nitro.IsChargePaused = false;
        nitro.StartWithParams(1, recoverCharge: false);
        Ride(2.9f);
        Assert.InRange(bike.Body.Speed, 42, 45);
        Ride(1);
        Assert.Equal((false, 0), (nitro.IsBoosting.Value, nitro.Charge));
        Assert.Equal(0, bike.Body.MaxSpeedBoost, 0.01f);
        // This ends about 6.04 seconds after the start, yet only two seconds' worth has come back,
        // so filling began at about 4.04.
        Ride(2.14f);
        Assert.Equal(2 * config.ChargePerSecond, nitro.Charge, 0.1f);
    }

    [Theory]
    [InlineData(true, 155)]
    [InlineData(false, 150)]
    public void What_is_earned_during_a_boost_counts_by_the_configuration(bool isCharging, float charge)
    {
        config.ChargeWhenBoosting = isCharging;
        // The strength is a share of a full meter, so 1.5 gives 150, which is above the cap for
        // collected charge.
        nitro.StartEarly(1.5f, recoverCharge: false);
        nitro.AddCharge(new ChargeData(ChargeHolderType.Pad));
        Assert.Equal(150, nitro.Charge);
        Ride(2);
        nitro.AddCharge(new ChargeData(ChargeHolderType.Pad));
        // With the option on, the meter ends 5 higher than without it, although a pad is worth 10
        // at rest.
        Assert.Equal(charge - 2 * config.ChargeDrainRate, nitro.Charge, 0.1f);
    }

    [Theory]
    [InlineData(false, 30)]
    [InlineData(true, 0)]
    public void The_charge_from_before_an_early_boost_comes_back_only_at_that_boosts_end(bool isInterrupted, float left)
    {
        nitro.AddCharge(ChargeData.Of(30));
        nitro.StartEarly(1, recoverCharge: true);
        if (isInterrupted)
        {
            // Stopping without a purge leaves charge for Start, but this second boost no longer
            // owes the 30 from before, so the meter ends at 0.
            nitro.Stop(isPurge: false);
            nitro.Start();
        }
        Ride(3.2f);
        Assert.Equal(left, nitro.Charge);
    }

    [Fact]
    public void A_wreck_ends_the_boost_and_none_starts_in_it()
    {
        nitro.StartWithParams(0.5f, recoverCharge: false);
        bike.Scope.Resolve<CarHealth>().Explode(null);
        nitro.StartEarly(1, recoverCharge: true);
        Assert.Equal((false, false, true, 50), (nitro.IsBoosting.Value, nitro.CanStart, nitro.IsChargePaused, nitro.Charge));
    }

    void Ride(float seconds)
    {
        // Rounding keeps a quotient that falls just under a whole number from losing a step.
        for (var i = 0; i < MathF.Round(seconds / TestBike.Step); i++)
            bike.Ride(0);
    }
}
