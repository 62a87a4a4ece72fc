/*
 * Checks how the computer's rider steers, keeps his distance and uses nitro, in a bare race of
 * two: car 0 is the player and car 1 is driven by the AIController. The test class itself is
 * registered as the obstacle sensor and the racetrack locator, so its fields decide what the rider
 * sees. A test sets these fields and the behaviour, then calls Ride, which configures the driver
 * on first use and runs frames of 0.02 seconds. Positions along the track are Z, and sideways X
 * with the right positive.
 */
using Dova.CarPhysics;
using Dova.Common;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Game.Tests;

public sealed class AIControllerTests : IObstaclesSensor, IRacetrackLocator, IDisposable
{
    readonly TestRace race;
    readonly AIController driver;
    readonly CarTrackController bike;
    /// <summary>
    /// Neutral defaults that tests change where needed: no targets are detected, and the finish
    /// curve leaves the pace alone. The opponent curve rises from 0.8 at 100 behind to 1.2 at 100
    /// ahead, and the boost expected below is its value minus one. The cooldown has equal bounds,
    /// so it is exactly 2 and not random.
    /// </summary>
    readonly AIBehaviourConfig behaviour = new()
    {
        DetectionProbability = 0,
        LocatorMask = LocatorTargetFlags.SpeedBooster,
        LocatorTargetDistanceSteeringRange = new RangeValue(40, 60),
        OpponentDistanceSpeedGain = AnimationCurve.Linear(-100, 0.8f, 100, 1.2f),
        FinishDistanceSpeedGain = AnimationCurve.Constant(1),
        OpponentNitroBoostSpeedResetCooldown = new RandomFloatValue(2, 2),
    };
    readonly AIPlayerSensorConfig playersRoom = new();
    /// <summary>
    /// `obstacle` is the sideways place of a thing on the road, and null means none. `wall` makes
    /// the sensor report a hit for any point to the right of it.
    /// </summary>
    float? obstacle, wall;
    /// <summary>
    /// Distance from the point asked about to the obstacle; the sensor's answer moves along with
    /// the rider, so he never passes the thing.
    /// </summary>
    float ahead = 10;
    Vector3? target;

    public AIControllerTests()
    {
        race = new TestRace(riders: 2, install: builder =>
        {
            builder.AddInstance(this).AsInterfaces();
            builder.AddInstance(playersRoom);
            builder.Add<PlayerSensor>();
            builder.AddEntryPoint<AIController>().AsSelf();
            builder.Add<ElbowRoomSystem>().AsInterfaces();
        });
        driver = race.Scope.Resolve<AIController>();
        driver.Poses(race.Car(1));
        bike = race.Car(1).Resolve<CarTrackController>();
        bike.IsActive = true;
        race.System.StartRace();
        driver.IsActive = true;
    }

    float IObstaclesSensor.CheckDistance => 30;

    public void Dispose() => App.Reset();

    /// <summary>
    /// Something on the right sends him left and the other way round; with no attention he stays in
    /// the middle. Rounding before taking the sign makes a drift of up to half a unit count as the
    /// middle.
    /// </summary>
    [Theory]
    [InlineData(2f, 1f, -1)]
    [InlineData(-2f, 1f, 1)]
    [InlineData(2f, 0f, 0)]
    public void He_steers_to_the_free_half_of_the_road(float where, float attention, int side)
    {
        behaviour.ObstacleAvoidanceProbability = attention;
        behaviour.SteeringNoiseIntensity = 0;
        obstacle = where;
        Ride(1.5f);
        Assert.Equal(side, Math.Sign(MathF.Round(bike.TrackPosition.X)));
    }

    /// <summary>
    /// In all three cases he first evades to the right. A thing then appears at 2. After the
    /// player, or at another distance (25 instead of 10), it counts as new and he turns left; at
    /// the same distance it is the old thing that moved, and he keeps to the right.
    /// </summary>
    [Theory]
    [InlineData(null, 10, -1)]
    [InlineData(-2f, 25, -1)]
    [InlineData(-2f, 10, 1)]
    public void He_chooses_a_side_anew_for_another_thing_but_not_when_one_moves(float? firstOnLeft, float nextAhead, int side)
    {
        // Without a first obstacle the player is the thing to evade, so he is given room;
        // otherwise the room is zero and he plays no part.
        playersRoom.Size = firstOnLeft == null ? new Vector2(4, 10) : default;
        obstacle = firstOnLeft;
        race.Car(0).Resolve<CarTrackController>().OverrideTrackPosition(bike.TrackPosition + new Vector3(-1.5f - bike.TrackPosition.X, 0, 6));
        Ride(0.3f);
        Assert.InRange(bike.TrackPosition.X, 0.1f, 2);

        (obstacle, ahead) = (2, nextAhead);
        Ride(0.5f);
        // Compares only the second half second, since he needs the first to turn round.
        var before = bike.TrackPosition.X;
        Ride(0.5f);

        Assert.Equal(side, Math.Sign(bike.TrackPosition.X - before));
    }

    /// <summary>
    /// With the way free he swerves right of the player. A wall from 1 onwards blocks that side,
    /// and he holds the middle.
    /// </summary>
    [Theory]
    [InlineData(null, 1)]
    [InlineData(1f, 0)]
    public void He_dodges_the_player_unless_something_stands_there(float? where, int side)
    {
        behaviour.SteeringNoiseIntensity = 0;
        playersRoom.Size = new Vector2(4, 10);
        wall = where;
        for (var frame = 0; frame < 50; frame++)
        {
            // Puts the player back to 1.5 left of the middle and 6 ahead before each frame, since
            // the rider moves on in the meantime.
            race.Car(0).Resolve<CarTrackController>().OverrideTrackPosition(bike.TrackPosition + new Vector3(-1.5f - bike.TrackPosition.X, 0, 6));
            Ride(0.02f);
        }
        Assert.Equal(side, Math.Sign(MathF.Round(bike.TrackPosition.X)));
    }

    [Fact]
    public void He_rides_right_over_a_target()
    {
        behaviour.DetectionProbability = 1;
        target = new Vector3(4, 0, 130);
        // Stops just short of the target at 130: once he is past it, the locator no longer reports
        // it and he may leave the line.
        Ride(8, until: 129.5f);
        Assert.Equal(4, bike.TrackPosition.X, 0.3f);
    }

    /// <summary>
    /// The target lies in the middle, but the player rides level with him at 0.3. He settles 0.95
    /// away on the far side, at -0.65, and mirrored for -0.3.
    /// </summary>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(-0.3f)]
    public void Even_for_a_target_he_leaves_the_player_beside_him_room(float playersPlace)
    {
        behaviour.DetectionProbability = 1;
        target = new Vector3(0, 0, 130);
        var player = race.Car(0).Resolve<CarTrackController>();
        for (var frame = 0; frame < 100; frame++)
        {
            player.OverrideTrackPosition(bike.TrackPosition with { X = playersPlace });
            Ride(0.02f);
        }
        Assert.Equal(playersPlace - 0.95f * MathF.Sign(playersPlace), bike.TrackPosition.X, 0.1f);
    }

    /// <summary>
    /// The player's lead decides: 135 - 35 = 100 gives a gain of 1.2 and so a boost of 0.2, an
    /// equal place gives none, and 100 behind gives -0.2. The car's top speed then changes by 30
    /// times the boost, here 6.
    /// </summary>
    [Theory]
    [InlineData(135, 0.2f)]
    [InlineData(35, 0)]
    [InlineData(-65, -0.2f)]
    public void He_follows_the_player_at_a_distance(float playerProgress, float boost)
    {
        race.Cars[0].DistanceProgress = playerProgress;
        race.Cars[1].DistanceProgress = 35;
        Ride(2);
        Assert.Equal(boost, driver.CurrentBoost, 0.02f);
        Assert.Equal(30 * driver.CurrentBoost, race.Cars[1].CarController.MaxSpeedBoost, 0.1f);
    }

    /// <summary>
    /// The infinite distance puts the whole track near the finish. There he no longer waits for a
    /// player behind, and a lead of up to 20 changes nothing. Beyond that only the excess counts: a
    /// lead of 50 leaves 30, where the curve gives 1.06.
    /// </summary>
    [Theory]
    [InlineData(-65, 0)]
    [InlineData(55, 0)]
    [InlineData(85, 0.06f)]
    public void Near_the_finish_he_rides_his_own_race(float playerProgress, float boost)
    {
        (behaviour.OwnPaceDistanceToFinish, behaviour.CompanyDistance) = (float.PositiveInfinity, 20);
        race.Cars[0].DistanceProgress = playerProgress;
        race.Cars[1].DistanceProgress = 35;
        Ride(2);
        Assert.Equal(boost, driver.CurrentBoost, 0.02f);
    }

    /// <summary>
    /// He first chases at 1.2 and then finds himself 5 ahead. Nine tenths of that pace remain,
    /// 1.08, hence a boost of 0.08.
    /// </summary>
    [Fact]
    public void Who_overtakes_near_the_finish_keeps_nearly_all_his_pace()
    {
        (behaviour.OwnPaceDistanceToFinish, behaviour.OwnPaceKept) = (float.PositiveInfinity, 0.9f);
        race.Cars[0].DistanceProgress = 135;
        race.Cars[1].DistanceProgress = 35;
        Ride(2);
        race.Cars[0].DistanceProgress = 30;
        Ride(2);
        Assert.Equal(0.9f * 1.2f - 1, driver.CurrentBoost, 0.02f);
    }

    [Fact]
    public void He_lets_a_boosted_player_go()
    {
        race.Cars[0].DistanceProgress = 135;
        race.Cars[1].DistanceProgress = 35;
        Ride(2);
        race.Cars[0].CarSpeedModifySystem.Start(null, "pad");
        // Stays just inside the cooldown of 2 seconds, during which he must not chase.
        Ride(1.9f);
        Assert.Equal(0, driver.CurrentBoost, 0.02f);
        // The end of the boost holds him back once more.
        Ride(3.5f);
        Assert.Equal(0.2f, driver.CurrentBoost, 0.02f);
    }

    /// <summary>
    /// A meter fills in one second, so three seconds of waiting would save up three if the store
    /// had no limit. The range of 1000 to 1000 keeps him from firing meanwhile; once it is widened
    /// he fires, and the charge must still be close to one full meter.
    /// </summary>
    [Fact]
    public void Who_waits_long_to_fire_has_saved_up_one_full_meter()
    {
        var nitro = race.Cars[1].Nitro;
        nitro.Enabled.Value = driver.CanUseNitro = true;
        (behaviour.NitroActivateProbabilityQ4, behaviour.NitroChargePerSecond) = (1, nitro.FullCharge);
        behaviour.EnableNitroDistanceFromStart = behaviour.DisableNitroDistanceToFinish = behaviour.PlayerNitroPercentageUnlock = 0;
        behaviour.NitroActivationDistanceMinMax = new(1000, 1000);
        Ride(3);
        Assert.False(nitro.IsBoosting.Value);

        // Changes the object that the driver was configured with, as Ride does not configure him
        // again.
        behaviour.NitroActivationDistanceMinMax = new(-1000, 1000);
        Ride(0.1f);

        Assert.True(nitro.IsBoosting.Value);
        Assert.InRange(nitro.Charge, 0.8f * nitro.FullCharge, nitro.FullCharge);
    }

    bool IObstaclesSensor.Check(Vector3 trackPosition, out Vector3 obstacleWorldPosition, out Vector3 obstacleTrackPosition)
    {
        (obstacleWorldPosition, obstacleTrackPosition) = (default, new Vector3(obstacle ?? 0, 0, trackPosition.Z + ahead));
        // A comparison with a null wall is false, so without obstacle and wall the road is free.
        return obstacle != null || trackPosition.X > wall;
    }

    bool IRacetrackLocator.TryLocate(Vector3 searchStartTrackPoint, LocatorTargetFlags mask, out Vector3 trackPoint, out LocatorTargetFlags targetFlag)
    {
        (trackPoint, targetFlag) = (target ?? default, mask);
        // Reports the target only while it lies ahead, and as whatever kind was asked for; a null
        // target compares as false.
        return target?.Z > searchStartTrackPoint.Z;
    }

    void Ride(float seconds, float until = float.PositiveInfinity)
    {
        // Waits until the first ride so that a test can set up the behaviour beforehand.
        if (driver.Config == null)
            driver.UpdateConfiguration(behaviour, race.Cars[1], race.Cars[0]);
        for (var time = 0f; time < seconds && bike.TrackPosition.Z < until; time += 0.02f)
            FrameLoop.RunFrames(1, 0.02);
    }
}
