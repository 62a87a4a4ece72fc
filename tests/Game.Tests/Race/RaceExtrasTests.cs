/*
 * Runs short rides in the whole game and checks what the player meets on the way: scattered rows,
 * bottles, lanes, toasts and signs over rivals. A test makes a TrialRide, mostly with a lambda
 * that changes the level's plan, sets the rider down just before the thing under test and lets
 * simulated time pass. It then reads scene components or view models, since the ride itself
 * reports little. xUnit makes a new instance for each test, so the TestGame held here is shared
 * within one test only and is disposed after it.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Rendering;
using Dova.Tracks;
using Dova.UI.Toasts;
using Weftline;

namespace Dova.Game.Tests;

/// <summary>Rows, bottles, lanes, toasts and signs, in the running game.</summary>
public sealed class RaceExtrasTests : IDisposable
{
    /// <summary>
    /// The save stands at 10, and the row test leans on that: things marked After = 10 are there,
    /// those marked After = 11 are not.
    /// </summary>
    readonly TestGame game = new(save: TestGame.After(10));

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_row_is_scattered_the_same_way_each_time_and_waits_for_its_level()
    {
        // Each call of Places builds a new ride, so this compares two separate builds; a scatter
        // drawn from a changing seed would fail here.
        Assert.Equal(Places(), Places());
        // The copies stand 10 m apart from z = 800 and may stray 1 m along the road, so the third
        // must lie between 819 and 821.
        Assert.All(Places().Index(), copy => Assert.InRange(copy.Item.Z, 799 + 10 * copy.Index, 801 + 10 * copy.Index));
        // Three different x values show that the scatter is drawn for each copy and not once for
        // the row.
        Assert.Equal(3, Places().DistinctBy(place => place.X).Count());
        Assert.Empty(Places(after: 11));

        Vector3[] Places(int after = 10)
        {
            // The ride is thrown away because only its effect counts: it fills the scene that the
            // next statement searches.
            _ = new TrialRide(game, plan => plan.Objects =
                [new() { Template = "Track/NitroBottle", Position = new(0, 0, 800), Count = 3, Step = new(0, 0, 10), Scatter = new(2, 0, 1), After = after }]);
            return [.. Scenes.FindComponents<CollectibleTrigger>().Select(bottle => bottle.GetComponent<RacetrackRelative>()!.position)];
        }
    }

    [Fact]
    public void Bottles_share_one_toast_and_are_gone_for_a_while()
    {
        var ride = new TrialRide(game, plan => plan.Objects =
            [new() { Template = "Track/NitroBottle", Position = new(0, 0, 800), Count = 3, Step = new(0, 0, 8) }]).From(0, 780);
        // Counting starts before the ride reaches the first bottle at 800, so no charge is missed.
        var taken = 0f;
        ride.Nitro.ChargeAdded += (_, amount) => taken += amount;
        ride.To(825);
        var toast = Assert.IsType<NitroPadToastWidgetViewModel>(Assert.Single(game.Resolve<ToastPanelViewModel>().ToastsWidgets));
        // Three bottles give 18 together, and one toast counts them instead of three toasts piling
        // up.
        Assert.Equal((18, "3×"), (taken, toast.MultiplierMessage.Value));

        // The total is carried over between passes. Put back at once, the rider finds no bottles
        // and stays at 18; after 4 more seconds they have returned and the same stretch brings it
        // to 36.
        foreach (var (wait, expected) in ((float, float)[])[(0, 18), (4, 36)])
        {
            ride.For(wait);
            ride.Put(ride.Player, 0, 790, 29);
            ride.To(825);
            Assert.Equal(expected, taken);
        }
    }

    [Theory]
    [InlineData("Track/BoostPad", "BOOST")]
    [InlineData("Track/NitroBottle", "NITRO")]
    public void A_toast_tells_what_has_filled_the_meter(string template, string source)
    {
        // One object and one pass leave one toast, whose message must open with the source's word
        // and a space.
        new TrialRide(game, plan => plan.Objects = [new() { Template = template, Position = new(0, 0, 800) }]).From(0, 780).To(815);

        Assert.StartsWith($"{source} ", Assert.Single(game.Resolve<ToastPanelViewModel>().ToastsWidgets).Message.Value);
    }

    [Fact]
    public void A_bottle_flies_to_the_rider_who_takes_it_and_comes_back()
    {
        var ride = new TrialRide(game, plan => plan.Objects = [new() { Template = "Track/NitroBottle", Position = new(1, 0, 800) }]).From(0, 780);
        var bottle = Scenes.FindComponent<CollectibleTrigger>()!.Owner;
        var look = bottle.Find("Look")!;
        // Remembered before the ride, because the look leaves its place when it is taken and has
        // to return to exactly this one.
        var place = look.Transform.LocalPosition;

        // The rider passes 1 m beside the bottle. At 803 a look that had stayed behind would be
        // about 3 m away, so a distance under 1.5 m shows that it follows him.
        ride.To(803);
        Assert.InRange(Vector3.Distance(look.Transform.Position, ride.Player.CarController.Transform.Position), 0, 1.5f);
        ride.For(0.3f);
        Assert.False(look.IsActive);
        ride.For(4);
        Assert.Equal((true, place), (look.IsActive, look.Transform.LocalPosition));
    }

    [Fact]
    public void A_fifth_toast_pushes_out_the_shortest_and_all_fade_before_they_go()
    {
        var (toasts, widgets) = (game.Resolve<ToastPanelController>(), game.Resolve<ToastPanelViewModel>().ToastsWidgets);
        // The lengths are out of order on purpose: the 1 second toast that must go is neither the
        // oldest nor the newest.
        foreach (var seconds in (float[])[3, 1, 2, 4, 5])
            toasts.ShowToast($"{seconds}", seconds, ToastType.Default);
        TestGame.Run(0.1f);
        // The newest stands first, and the toast of 1 second is missing although it had time left.
        Assert.Equal(["5", "4", "2", "3"], widgets.Select(widget => widget.Message.Value));
        TestGame.Run(2.4f);
        // After 2.5 seconds in all, the 2 second toast is gone. The 3 second one is still listed
        // but no longer shown, so its fade falls within its own time.
        Assert.Equal([true, true, false], widgets.Select(widget => widget.Show.Value));
    }

    [Fact]
    public void Without_cheers_a_long_jump_shows_nothing()
    {
        // With an empty list there is nothing to pick a toast from; the jump must then pass
        // without a toast and without a fault in the game.
        game.Resolve<ToastPanelController>().Config.JumpLandingToasts = [];
        new TrialRide(game).From(0, 262).To(390);
        Assert.Empty(game.Resolve<ToastPanelViewModel>().ToastsWidgets);
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void A_lane_lets_go_of_a_rider_who_is_carried_out_of_it()
    {
        var ride = new TrialRide(game, plan => (plan.Lanes, plan.Drifts) = ([new() { From = 800, To = 900, Across = [1] }], [new(1100, 1109)]))
            .From(1, 820);
        Assert.True(ride.Player.CarSpeedModifySystem.IsBoosting.Value);
        // 760 lies before the lane's start at 800, so the rider leaves without crossing either
        // end, and the boost must still stop.
        ride.Put(ride.Player, 1, 760, 29);
        ride.For(0.1f);
        Assert.False(ride.Player.CarSpeedModifySystem.IsBoosting.Value);

        var line = Scenes.FindComponent<TrackFollowerOffsetPointsCache>()!;
        // A z outside the lane is held to its ends, so 5 gives 800 and 999 gives 900. One between
        // two points takes the point ahead, so 810.2 gives 810.5.
        Assert.Equal([800, 810, 810.5f, 900], Array.ConvertAll([5, 810, 810.2f, 999], z => line.GetNearestTrackPoint(z).Z));
        var mark = Scenes.FindComponent<RacetrackAreaMeshRenderer>()!.meshObject!.GetComponent<MeshRenderer>()!.Mesh!;
        // Twelve vertices and ten triangles fit a strip of six rows with two vertices each, joined
        // by five quads.
        Assert.Equal((12, 10), (mark.Vertices.Length, mark.TriangleCount));
    }

    [Theory]
    [InlineData(20, true)]
    [InlineData(60, false)]
    [InlineData(-20, false)]
    public void Only_rivals_just_ahead_wear_their_place(float ahead, bool isShown)
    {
        var ride = new TrialRide(game, rivals: 1).From(0, 800);
        ride.Put(ride.Cars[1], 3, ride.Along + ahead, 29);
        // A shown place may lag behind the real one for as long as Rest, so the sign is read only
        // after that time.
        ride.For(ShownPlaces.Rest + 0.1f);
        var sign = (PlaceIndicatorViewModel)ride.Cars[1].CarViewModel.RaceWidget.Value;
        // The three conditions must hold together, so a false case passes when the sign is off or
        // tells another place.
        Assert.Equal(isShown, sign is { IsActive.Value: true, IsLeader.Value: true, Place.Value: 1 });
    }

    [Fact]
    public void Debug_keys_need_control()
    {
        var ride = new TrialRide(game).From(0, 800);
        game.Race.Resolve<RaceDebugSystem>().IsEnabled = true;
        // Without control the key must do nothing, so the rider has to be still whole.
        TestGame.Press(Key.E);
        Assert.False(ride.IsWrecked);
        // Control stays down from here on, which is what lets the next two keys work.
        Devices.Press(Key.LeftControl);
        TestGame.Press(Key.X);
        TestGame.Press(Key.PageUp);
        Assert.True(ride.Nitro.IsFullyCharged);
        // PageUp carries the rider about 100 m on from 800; the 15 m to spare are for what he
        // rides meanwhile.
        Assert.InRange(ride.Along, 900, 915);
    }
}
