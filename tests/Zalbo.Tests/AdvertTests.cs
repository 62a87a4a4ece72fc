/*
 * Runs interstitial and rewarded adverts through the SDK's public calls, with ZalboNative.Script
 * setting the pause between them, their outcomes and whether there are adverts at all. The
 * constructor starts the SDK and lets a second pass. An advert that was accepted reports its end
 * only while frames run, so the tests alternate between a call, RunSeconds and a look at the list
 * of closed adverts.
 */
using Brimlo;
using Brimlo.Native;
using Sdk = Brimlo.Zalbo;

namespace Zalbo.Tests;

public sealed class AdvertTests : SdkTest
{
    readonly List<string> closed = [];

    public AdvertTests()
    {
        // Without a pause the tests can show adverts straight after the start and after one
        // another; the test of the pause sets its own.
        ZalboNative.Script.InterstitialInterval = TimeSpan.Zero;
        Sdk.init(new ZalboConfig());
        RunSeconds(1);
    }

    [Fact]
    public void Interstitials_leave_the_player_in_peace_after_the_start_and_after_each_other()
    {
        ZalboNative.Script.InterstitialInterval = TimeSpan.FromSeconds(10);
        List<int> shownAt = [];
        for (var second = 1; second <= 25; second++)
        {
            if (Sdk.showInterstitial("level", null))
                shownAt.Add(second);
            RunSeconds(1.01f);
        }
        // The constructor's second counts too, so the tenth try comes 1 + 9 = 10 seconds after the
        // start. The next success is 10 seconds after the first was shown, and the refused tries
        // between them do not put it off.
        Assert.Equal([10, 20], shownAt);
    }

    [Fact]
    public void One_advert_at_a_time_and_each_closes_once()
    {
        // The first advert ends unrewarded. Once this queue is empty an advert ends with a reward,
        // as the last one here shows.
        ZalboNative.Script.Outcomes.Enqueue(false);
        Sdk.showRewarded("gems", isEarned => closed.Add($"gems {isEarned}"));
        Sdk.showRewarded("coins", isEarned => closed.Add($"coins {isEarned}"));
        Assert.False(Sdk.showInterstitial("level", () => closed.Add("level")));
        // While one advert is up, a second rewarded one is refused at once through its callback,
        // with false. A refused interstitial says so by its return value, and its callback does
        // not run.
        Assert.Equal(["coins False"], closed);

        RunSeconds(1);
        Assert.Equal(["coins False", "gems False"], closed);

        Sdk.showRewarded("gems", isEarned => closed.Add($"gems {isEarned}"));
        RunSeconds(1);
        Assert.Equal(["coins False", "gems False", "gems True"], closed);
    }

    [Fact]
    public void A_new_advert_may_follow_out_of_the_end_of_another()
    {
        Assert.True(Sdk.showInterstitial("first", () =>
        {
            closed.Add("first");
            // This call comes from inside the first advert's callback, so the first must no longer
            // count as showing by the time its callback runs.
            Assert.True(Sdk.showInterstitial("second", () => closed.Add("second")));
        }));

        RunSeconds(2);

        Assert.Equal(["first", "second"], closed);
    }

    [Fact]
    public void An_overlay_decides_when_the_advert_ends()
    {
        Advert? shown = null;
        ZalboNative.Overlay = advert => shown = advert;
        Sdk.showRewarded("gems", isEarned => closed.Add($"{isEarned}"));
        RunSeconds(5);
        Assert.Empty(closed);

        shown!.Close(true);
        // The first Close settles the outcome, and this second one is ignored. Neither runs the
        // callback directly: it waits for the next frames.
        shown.Close(false);
        Assert.Empty(closed);
        RunSeconds(1);

        Assert.Equal(["True"], closed);
    }

    [Fact]
    public void An_overlay_that_fails_refuses_its_advert_and_blocks_no_later_one()
    {
        ZalboNative.Overlay = _ => throw new InvalidOperationException("broken");
        Sdk.showRewarded("gems", isEarned => closed.Add($"{isEarned}"));
        ZalboNative.Overlay = null;
        Sdk.showRewarded("gems", isEarned => closed.Add($"{isEarned}"));
        RunSeconds(1);

        // The advert whose overlay threw reports false and gives up its place, so the second can
        // run to a reward.
        Assert.Equal(["False", "True"], closed);
    }

    [Fact]
    public void Availability_is_asked_for_once_in_half_a_second()
    {
        Assert.True(Sdk.isInterstitialAvailable("level", 0));
        ZalboNative.Script.HasAdverts = false;
        RunSeconds(0.3);
        // After 0.3 seconds the earlier answer is still given although the adverts are gone. After
        // 0.6 seconds it is asked for anew and turns false.
        Assert.True(Sdk.isInterstitialAvailable("level", 0));
        RunSeconds(0.3);
        Assert.False(Sdk.isInterstitialAvailable("level", 0));
        Assert.False(Sdk.showInterstitial("level", () => closed.Add("never")));
    }
}
