/*
 * Checks how timed boosts and slowdowns combine into the extra top speed of a bike on a straight
 * course. The constructor removes the cooldown and sets wide acceleration limits, and a test then
 * tightens only the setting it is about. Tests start or stop modifiers under a tag and call Wait,
 * since the sum and the remaining time move on only with the frames.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Riding;

namespace Dova.Game.Tests;

public sealed class SpeedModifierTests
{
    readonly TestBike bike = TestBike.On(Course.Straight);
    readonly CarSpeedModifySystem modifiers;
    readonly CarSpeedBoostConfig config;

    public SpeedModifierTests()
    {
        modifiers = bike.Scope.Resolve<CarSpeedModifySystem>();
        config = modifiers.Config;
        (config.Cooldown, config.MaxTotalBoost, config.MaxTotalSlowdown) = (0, 20, 15);
        (config.MaxAccelerationLimit, config.MaxDeaccelerationLimit) = (1000, 1000);
        // The bike rides for a second before any modifier starts.
        Wait(1);
    }

    /// <summary>
    /// The charge is the boost's time in seconds: with 1, it is still whole after 0.5 and gone
    /// after 1.1.
    /// </summary>
    static SpeedModifierConfig Pad(float change, float charge = 1, SpeedModifyMode mode = SpeedModifyMode.Accelerate) =>
        new() { SpeedChange = change, Charge = charge, Acceleration = 500, Mode = mode };

    /// <summary>
    /// Rounds to whole frames, since a plain cast could lose one when the division comes out just
    /// below a whole number.
    /// </summary>
    static void Wait(float seconds) => FrameLoop.RunFrames((int)MathF.Round(seconds / TestBike.Step), TestBike.Step);

    [Fact]
    public void A_boost_lasts_its_time_and_leaves_nothing()
    {
        modifiers.Start(Pad(12), "pad");
        Wait(0.5f);
        Assert.Equal(12, bike.Body.MaxSpeedBoost, 0.01f);

        Wait(0.6f);

        Assert.Equal(0, bike.Body.MaxSpeedBoost, 0.01f);
        Assert.False(modifiers.IsBoosting.Value);
    }

    [Fact]
    public void Boosts_add_up_to_the_limit_and_slowdowns_count_against_them()
    {
        modifiers.Start(Pad(12), "a");
        modifiers.Start(Pad(12), "b");
        modifiers.Start(Pad(5, mode: SpeedModifyMode.Slowdown), "mud");
        Wait(0.2f);
        // The boosts are capped before the slowdown is taken off: 12 + 12 is cut to 20, and 20 - 5
        // gives 15. Capping the final sum would give 19.
        Assert.Equal(15, bike.Body.MaxSpeedBoost, 0.01f);

        modifiers.Stop("b");
        Wait(0.1f);
        Assert.Equal(7, bike.Body.MaxSpeedBoost, 0.01f);
    }

    /// <summary>Only the last one that ends goes as softly as it came.</summary>
    [Fact]
    public void A_boost_that_ends_during_others_takes_at_once_what_it_gave_below_the_limit()
    {
        foreach (var pad in (string[])["a", "b", "c"])
            modifiers.Start(Pad(12), pad);
        Wait(0.2f);
        // Tightened only after the boosts have built up, so that it governs nothing but their
        // ends.
        config.MaxAccelerationLimit = 40;

        modifiers.Stop("a");
        Wait(TestBike.Step);
        // Two boosts still add up to 24, so the capped sum stays at 20. Stopping the next one
        // drops it to 12 within a single step, far faster than 40 a second would allow.
        Assert.Equal(20, bike.Body.MaxSpeedBoost, 0.01f);
        modifiers.Stop("b");
        Wait(TestBike.Step);
        Assert.Equal(12, bike.Body.MaxSpeedBoost, 0.01f);
        modifiers.Stop("c");
        Wait(0.1f);
        // The last boost does obey the limit: 40 a second for 0.1 s takes 4 from 12.
        Assert.Equal(8, bike.Body.MaxSpeedBoost, 0.01f);
    }

    [Theory]
    [InlineData(SpeedBoostChargeStackType.UpdateAll, 1.2f)]
    [InlineData(SpeedBoostChargeStackType.Individual, 1)]
    [InlineData(SpeedBoostChargeStackType.Continious, 1.6f)]
    public void A_second_boost_stretches_the_time_as_configured(SpeedBoostChargeStackType stacking, float lasts)
    {
        config.ChargeStacking = stacking;
        modifiers.Start(Pad(5), "first");
        Wait(0.6f);
        // The second boost comes at 0.6 s. UpdateAll ends both at 0.6 + 0.6 = 1.2, and Continious
        // adds the charges to 1 + 0.6 = 1.6. For Individual the second is cut to 0.3, so it ends
        // at 0.9 and the first decides with its own 1.
        modifiers.Start(Pad(5, charge: stacking == SpeedBoostChargeStackType.Individual ? 0.3f : 0.6f), "second");

        // Looks 0.06 s before the expected end and then 0.04 s after it.
        Wait(lasts - 0.6f - 0.06f);
        Assert.True(modifiers.IsBoosting.Value);
        Wait(0.1f);
        Assert.False(modifiers.IsBoosting.Value);
    }

    [Fact]
    public void The_same_kind_cant_start_again_until_it_has_cooled_down()
    {
        config.Cooldown = 0.3f;
        modifiers.Start(Pad(5, charge: 0.5f), "first");
        modifiers.Start(null, "second");
        // The cooldown runs from the end of the boost: 0.5 s of charge and 0.3 s of rest last
        // until 0.8. The start at 0.7 is refused and leaves the tag alone, while the one at 0.9 is
        // taken.
        Wait(0.7f);
        modifiers.Start(null, "third");
        Assert.Equal("first", modifiers.LastSpeedModifierTag);

        Wait(0.2f);
        modifiers.Start(null, "fourth");

        Assert.Equal("fourth", modifiers.LastSpeedModifierTag);
    }
}
