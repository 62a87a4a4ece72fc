/*
 * Tests what happens between the finish line and the next grid: the camera's turn, rivals and
 * debris in its picture, the offer of rewards, the table of results and what may fail on the way.
 * Each case gets its own TestGame from a save of three races, and Dispose ends it. Tests of the
 * flow call FinishAs and then wait for a screen; those of the picture let a TrialRide cover the
 * last 30 units before the line. Coins and Finish are resolved anew at each use, and Finish comes
 * from the scope of the race, so after a change of level it belongs to the new one.
 */
using Dova.Camera;
using Dova.Challenge;
using Dova.Core.Gameplay.Obstacles;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Rendering;
using Dova.GameContent;
using Dova.Inventory;
using Dova.PlayerProfile;
using Dova.RaceReward;
using Dova.TrophyRoad;
using Dova.UI;

namespace Dova.Game.Tests;

public sealed class FinishTests : IDisposable
{
    readonly TestGame game = new(save: TestGame.After(3));

    int Coins => game.Resolve<InventoryStorage>().QuantityOf(ItemType.SoftCurrency);

    FinishScreenViewModel Finish => game.Race.Resolve<FinishScreenViewModel>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// With one race behind him the player gets only the free multiplier, with two he chooses
    /// between advert, gems and the plain reward. Three adverts counted today take the advert away,
    /// and with both switches off only Collect is left.
    /// </summary>
    [Theory]
    [InlineData(1, true, 0, "Free")]
    [InlineData(2, true, 0, "Advert Gems Collect")]
    [InlineData(2, true, 3, "Gems Collect")]
    [InlineData(2, false, 0, "Collect")]
    public void The_buttons_are_those_that_are_on_offer(int racesBefore, bool hasMultiplier, int advertsToday, string buttons)
    {
        var rewards = game.Resolve<RaceRewardController>();
        rewards.Config.IsFreeRewardMultiplierActive = rewards.Config.IsRewardMultiplierPlacementActive = hasMultiplier;
        (game.Levels.CompletedCount.Value, rewards.AdCounter.Value) = (racesBefore, advertsToday);

        game.FinishAs(1);

        // The names are joined as the controls come, so a changed order or one additional button
        // fails as well.
        Assert.Equal(buttons, string.Join(' ', TestGame.Controls(game.WaitFor<FinishScreen>().Owner).Select(button => button.Owner.Name)));
    }

    [Fact]
    public void The_player_is_asked_for_his_name_before_the_results_show_it()
    {
        // The name is asked for only on some finishes; with 14 levels completed beforehand it is
        // due after this one.
        game.Levels.CompletedCount.Value = 14;
        game.FinishAs(2);
        game.WaitFor<ProfileNameChangeScreen>();
        Devices.Type("Ada");
        TestGame.Press(Key.Enter);

        Assert.Contains("Ada", TestGame.Texts(game.WaitFor<FinishScreen>().Owner));
    }

    [Fact]
    public void A_reward_that_no_card_shows_is_granted_with_the_others_once_and_halves_round_to_even()
    {
        game.FinishAs(1);
        game.WaitFor<FinishScreen>();
        // With a multiplier of 1.5 the tokens come to 4.5 and the coins to 7.5. Rounding halves to
        // even makes that 4 and 8, while rounding them up would give 5 tokens.
        Finish.UpdateRewards([new InventoryItemContent(ItemType.AdSkipToken, 3), new InventoryItemContent(ItemType.SoftCurrency, 5)]);
        // The notification is forced, so whatever listens is told even if the value was 1.5
        // already.
        Finish.RewardMultiplier.Value.Multiplier.SetValueForceNotification(1.5f);

        // Only the first of these four commands may pay out. A second grant would raise the coins
        // above 8, and a paid multiplier would take some of the 10 gems.
        Finish.MultiplyRewardFree.Execute();
        Finish.MultiplyRewardWithHardCurrency.Execute();
        Finish.Continue.Execute();
        Finish.MultiplyRewardFree.Execute();

        var inventory = game.Resolve<InventoryStorage>();
        Assert.Equal((8, 4, 10), (Coins, inventory.QuantityOf(ItemType.AdSkipToken), inventory.QuantityOf(ItemType.HardCurrency)));
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void An_advert_multiplies_the_reward_when_it_is_watched_to_its_end()
    {
        var (shopper, adverts) = (new Shopper(game), game.Resolve<RaceRewardController>().AdCounter);
        game.FinishAs(1);
        game.WaitFor<FinishScreen>();
        game.Click("Advert");
        shopper.CloseAdvert();
        // An advert that is closed early pays nothing and isn't counted, and its button stays, so
        // that it can be clicked again.
        Assert.Equal((0, 0), (Coins, adverts.Value));

        game.Click("Advert");
        // Read while the advert is open, since the reward must follow the value that stood then,
        // not one set afterwards.
        var multiplier = Finish.RewardMultiplier.Value.Multiplier.Value;
        shopper.WatchAdvert();
        Assert.InRange(multiplier, 1.5f, 3);
        // First place is worth 200. Coins are whole numbers and the comparison is exact, so 200
        // times the multiplier must be whole too: 1.5 gives 300.
        Assert.Equal((200 * multiplier, 1), (Coins, adverts.Value));
    }

    [Fact]
    public void Too_few_gems_lead_to_their_store_and_back_to_the_untouched_reward()
    {
        // Nine gems don't cover the price, so the click on Gems opens the store instead of
        // multiplying.
        game.Resolve<InventoryStorage>().Set(ItemType.HardCurrency, 9, null);
        game.FinishAs(2);
        game.WaitFor<FinishScreen>();

        game.Click("Gems");
        game.WaitFor<HardCurrencyStoreScreen>();
        TestGame.Press(Key.Escape);
        // Collect is missing from the controls while the pop-up's shade is still there, so Enter
        // has to wait for it.
        game.Expect(() => TestGame.Controls().Any(control => control.Owner.Name == "Collect"), 1, "end of the pop-up's shade");
        TestGame.Press(Key.Enter);

        // 180 is the plain reward for second place, so the visit to the store neither multiplied
        // nor lost it.
        Assert.Equal(180, Coins);
    }

    /// <summary>Behind both rails stand people who would hide him.</summary>
    [Theory]
    [InlineData(-6)]
    [InlineData(-0.9f)]
    [InlineData(6)]
    public void The_camera_turns_to_the_rider_over_the_road(float across)
    {
        // Counted from the middle of the road, so it bounds the camera on both sides.
        const float rail = 8;
        var ride = new TrialRide(game);
        ride.From(across, game.Race.Resolve<TrackFinish>().RacetrackRelative.position.Z - 30);
        var (race, widest) = (game.Race.Resolve<RaceSystem>(), 0f);
        Assert.True(ride.Until(() => !race.IsRaceActive, 3));

        // The condition also records the widest position at each step. The result is left
        // unasserted on purpose: false means that the camera stayed within the rails for all three
        // seconds, and the range check below decides.
        ride.Until(() => (widest = Math.Max(widest, MathF.Abs(CameraAcross()))) > rail, 3);

        Assert.Equal(VirtualCameraMode.FinishCamera, CameraModeDispatcher.Current!.Mode);
        Assert.InRange(widest, 0, rail);

        // Adds the camera's sideways offset in the car's own space to the car's place across the
        // track: a car at 6 with the camera 1.5 to its right gives 7.5. This holds as long as the
        // car points along the road.
        float CameraAcross() => ride.Player.Car.TrackPosition.X
            + ride.Player.CarController.Transform.InverseTransformPoint(game.Camera.Transform.Position).X;
    }

    [Fact]
    public void Pieces_of_what_rivals_burst_behind_the_line_are_gone_before_they_reach_the_camera()
    {
        // The chair stands 40 units before the line and the player starts 30 before it, so he has
        // it behind him and can't break it himself.
        var ride = new TrialRide(game, plan => plan.Objects = [TrialRide.Thing("Track/DeckChair", 4, plan.FinishLine - 40)]);
        ride.From(-2, game.Race.Resolve<TrackFinish>().RacetrackRelative.position.Z - 30);
        Assert.True(ride.Until(() => CameraModeDispatcher.Current!.Mode == VirtualCameraMode.FinishCamera, 5));
        ride.For(2);
        var chair = Scenes.FindComponent<BakedFracturedObject>()!;
        chair.Destruct(chair.Transform.Position, Vector3.Zero);
        var piece = chair.fracturesRoot.GetComponentInChildren<MeshRenderer>()!;
        ride.For(0.5f);
        // The piece must be in full view first; otherwise the last check would also pass for one
        // that was never shown.
        Assert.Equal((true, 1), (piece.Enabled, piece.Opacity));

        // Brings the piece from 15 to 5 units before the camera at 45 units a second, which takes
        // about 0.22 seconds. It is placed anew for each frame, because camera and piece both may
        // move while the ride runs.
        for (var away = 15f; away > 5; away -= 45 * TestGame.Frame)
        {
            piece.Transform.Position = game.Camera.Camera.Transform.TransformPoint(new Vector3(0, 0, away));
            ride.For(TestGame.Frame);
        }

        Assert.False(piece.Enabled);
    }

    [Fact]
    public void A_rival_who_lay_on_the_road_at_the_finish_leaves_the_picture_together_with_his_bike()
    {
        var ride = new TrialRide(game, rivals: 1);
        var (race, rival) = (game.Race.Resolve<RaceSystem>(), ride.Cars[1]);
        ride.From(-2, game.Race.Resolve<TrackFinish>().RacetrackRelative.position.Z - 30);
        // He has to burst before the player crosses the line, so that he is still lying there when
        // the race ends.
        rival.CarHealth.Explode(null);
        // A bare renderer under the thrown rider tells by its Enabled whether he is in the
        // picture.
        var outfit = new SceneObject("Outfit", rival.Rigs.ActiveVehicleRig!.ThrownRider!.Owner).AddComponent<MeshRenderer>();
        Assert.True(ride.Until(() => !race.IsRaceActive, 3));
        BesideTheCamera();
        // As long as he is exploded he stays visible, even right beside the camera. Only after his
        // recovery does the same closeness hide him.
        Assert.True(outfit.Enabled);
        Assert.True(ride.Until(() => !rival.CarHealth.IsExploded, 5));

        BesideTheCamera();

        Assert.False(outfit.Enabled);

        void BesideTheCamera()
        {
            // Half a second gives a fade time to end. The rival is put back at the camera for each
            // frame, as both would drift apart during the ride.
            for (var time = 0f; time < 0.5f; time += TestGame.Frame)
            {
                rival.CarController.Transform.Position = game.Camera.Transform.Position;
                ride.For(TestGame.Frame);
            }
        }
    }

    /// <summary>The camera passes the first as it turns round, the second passes it.</summary>
    [Theory]
    [InlineData(0, 20, 9)]
    [InlineData(2, -15, 25)]
    public void A_rival_has_left_the_picture_before_he_flashes_past_the_camera(float secondsBefore, float ahead, float speed)
    {
        var ride = new TrialRide(game, rivals: 1);
        var rival = ride.Cars[1];
        ride.From(-2, game.Race.Resolve<TrackFinish>().RacetrackRelative.position.Z - 30);
        Assert.True(ride.Until(() => CameraModeDispatcher.Current!.Mode == VirtualCameraMode.FinishCamera, 5));
        ride.For(secondsBefore);
        // Added only after the finish camera has taken over, so the fade has to include a renderer
        // that joins late.
        var outfit = new SceneObject("Outfit", rival.CarController.Owner).AddComponent<MeshRenderer>();
        // In the first case he is 20 units ahead at a speed of 9, in the second 15 units behind at
        // 25, two seconds after the camera's change.
        ride.Put(rival, across: 0, ride.Along + ahead, speed);
        ride.For(TestGame.Frame);
        Assert.Equal(1, outfit.Opacity);

        // Asserted, since a rival who never came within 3 units would prove nothing about the
        // fade.
        Assert.True(ride.Until(() => Vector3.Distance(rival.CarController.Transform.Position, game.Camera.Transform.Position) < 3, 3));

        Assert.Equal(0, outfit.Opacity);
    }

    [Fact]
    public void A_rival_through_whom_the_player_was_seen_at_the_finish_does_not_come_back_first()
    {
        var ride = new TrialRide(game, rivals: 1);
        var rival = ride.Cars[1].CarController;
        var outfit = new SceneObject("Outfit", rival.Owner).AddComponent<MeshRenderer>();
        ride.From(-2, game.Race.Resolve<TrackFinish>().RacetrackRelative.position.Z - 30);
        Assert.True(Follow(() => CameraModeDispatcher.Current!.Mode == VirtualCameraMode.FinishCamera));
        var opacity = outfit.Opacity;
        // At the change of camera he is half transparent at most, because he rides between the
        // player and the camera behind him.
        Assert.InRange(opacity, 0, 0.5f);

        Assert.True(Follow(() =>
        {
            // The bound sinks with each step, so opacity may fall or stand still but never rise:
            // 0.4, 0.3, 0.35 would fail at the third value.
            Assert.InRange(outfit.Opacity, 0, opacity);
            opacity = outfit.Opacity;
            return !outfit.Enabled;
        }));

        bool Follow(Func<bool> until) => ride.Until(() =>
        {
            // Placed before the condition is looked at, so each check sees him 2.5 units behind
            // the player.
            rival.Transform.Position = ride.Player.CarController.Transform.TransformPoint(new Vector3(0, 0, -2.5f));
            return until();
        }, 3);
    }

    [Fact]
    public void A_level_may_go_just_as_its_finish_is_shown()
    {
        // Fetched before the load, so that the last call reaches a rig whose level has already
        // gone. The test passes if that call throws nothing.
        var rig = Scenes.FindComponent<CameraRig>()!;
        game.Load("Dunes");

        rig.ChooseFinishSide();
    }

    [Fact]
    public void A_step_that_fails_is_logged_and_the_way_goes_on()
    {
        // Without its animator the view fails during the finish, which must cost one logged fault
        // and no progress.
        game.Race.Resolve<RaceFinishView>().animator = null!;

        game.FinishAs(6);
        game.GoToNextGrid();

        Assert.Single(game.Faults);
        // Three levels were completed before and this is the fourth, so the next grid has number
        // 5; sixth place pays 130.
        Assert.Equal((5, 130), (game.Levels.CurrentLevelNumber.Value, Coins));
    }

    [Fact]
    public void Without_one_level_that_loads_the_player_is_told_and_can_try_again()
    {
        // Registered only now, when the first level is already running, so the race can still be
        // finished but no next level loads.
        foreach (var level in LevelFiles.Names)
            Scenes.Register(level, () => throw new InvalidDataException("The track is gone."));
        game.FinishAs(1);
        game.GoOn(until: () => game.Window is GarageScreen);
        game.WaitFor<GarageScreen>();

        // Leaving the garage calls for a level once more, and as that fails too, the panel tells
        // the reason.
        TestGame.Press(Key.Escape);

        TestGame.RunUntil(() => Scenes.FindComponent<StartFailedPanel>() != null, 10);
        Assert.EndsWith("The track is gone.", Scenes.FindComponent<StartFailedPanel>()?.reason.Text);
    }

    [Fact]
    public void A_challenge_pays_its_prize_and_counts_neither_as_a_level_nor_for_the_road()
    {
        // The old race is kept for comparison, because IsLoaded alone could be true before the
        // challenge has replaced it.
        var (challenges, left) = (game.Resolve<ChallengeSystem>(), game.Race);
        challenges.StartChallenge(game.Resolve<ChallengesDataManager>().AvailableChallenges[0]);
        game.Expect(() => game.IsLoaded && game.Race != left, 10, "challenge");
        Assert.Equal([2, 2, 2, 0], Enumerable.Range(0, 4).Select(place => challenges.GetRewards(place).Length));
        Assert.Contains("CHALLENGE", TestGame.Texts(game.WaitFor<RaceStartScreen>().Owner));

        game.FinishAs(3);
        game.GoToNextGrid();

        // Third place pays 160 as in any race and the challenge adds 100. The completed count
        // stays at the 3 of the save and the rating at 0.
        Assert.Equal((3, 0, 160 + 100), (game.Levels.CompletedCount.Value, game.Resolve<TrophyRoadDataManager>().Rating.Value, Coins));
        Assert.False(challenges.IsActive);
        Assert.Empty(game.Resolve<ChallengesDataManager>().CompletedChallenges);
    }

    [Theory]
    [InlineData(0.1f, false)]
    [InlineData(4, false)]
    [InlineData(0.1f, true)]
    [InlineData(4, true)]
    public void Losing_the_game_before_the_reward_is_taken_keeps_it(float secondsAfterTheLine, bool isKilled)
    {
        game.FinishAs(1);
        TestGame.Run(secondsAfterTheLine);

        game.Restart(isKilled: isKilled);

        // Exactly 200 means that the reward was granted once: neither lost with the game nor paid
        // again after the restart.
        Assert.Equal((4, 200), (game.Levels.CompletedCount.Value, Coins));
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void Slow_motion_is_over_when_the_results_come()
    {
        game.Race.Resolve<RaceFinishView>().enableSloMoOnFinish = true;

        game.FinishAs(1);
        // Slow motion must be seen first, or the check for 1 would also pass if it had never
        // begun.
        game.Expect(() => Time.TimeScale == 0.2f, 2, "slow motion");
        game.WaitFor<FinishScreen>();

        Assert.Equal(1, Time.TimeScale);
    }

    [Fact]
    public void Rivals_who_are_still_racing_get_a_time_when_nobody_has_come_for_a_while()
    {
        var cars = Array.ConvertAll(game.Cars, car => new CarRaceData(car));
        // Places count from 0: the first two cars are in with 60 seconds, the other four still
        // race. The last is the nearest to the line, 450 against 480 for index 2, so times that
        // followed distance alone would break the order checked below.
        foreach (var (place, car) in cars.Index())
            (car.PlaceIndex, car.Time, car.IsActive, car.DistanceToFinish) = (place, 60, place > 1, 500 - 10 * place);
        var table = Finish.Leaderboard.Value;

        table.UpdateResults(cars);
        Assert.Equal(4, Racing());
        TestGame.Run(3);
        cars[2].IsActive = false;
        table.UpdateResult(cars[2]);
        // Six seconds have passed since the first results but only three since the last arrival,
        // and three cars still race: each arrival starts the wait anew. After 4.1 seconds without
        // one it is over.
        TestGame.Run(3);
        Assert.Equal(3, Racing());
        TestGame.Run(1.1f);

        Assert.Equal(0, Racing());
        var times = table.Results.Select(place => place.ViewModel.Value.Time.Value);
        Assert.Equal(times.Order(), times);
        Assert.True(times.Last() > 65);

        // A place without a time is known by the type of its view model.
        int Racing() => table.Results.Count(place => place.ViewModel.Value is EmptyFinishResultItemViewModel);
    }
}
