/*
 * Checks what a ride makes heard, seen and felt: landings, crashes, explosions, nitro, the light
 * of invincibility, the engine and a trailing ribbon. Most tests put a TestBike on a course,
 * change its state through components resolved from its scope, run steps or frames and then look
 * at sounds, particles or renderers. Sound events are loaded by name, and the tests rely on
 * getting the same event that the effects play. Haptics and the app's other state are shared, so
 * Dispose resets the app after each test.
 */
using Dova.Audio;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;
using Dova.Riding;
using Dova.VFX;
using EasyPooling;

namespace Dova.Game.Tests;

public sealed class CarEffectsTests : IDisposable
{
    public void Dispose() => App.Reset();

    [Theory]
    [InlineData(0, false, true)]
    [InlineData(0, true, false)]
    [InlineData(1, false, false)]
    public void A_landing_is_heard_of_all_and_felt_only_by_the_player_before_the_finish(int index, bool hasFinished, bool isFelt)
    {
        // The bike starts at 150 along the course with speed 30. Index 0 is the player, and
        // another index is a rival whose landing mustn't shake the device.
        var bike = TestBike.Add(TestBike.Build(Course.Drop.Track), 0, 150, 30, index);
        bike.Mount("bike_blaze");
        var (pad, isHeard) = (new Pad(), false);
        Haptics.Device = pad;
        if (hasFinished)
            bike.Scope.Resolve<CarEffects>().DisableHaptics();
        while (bike.Along < Course.Drop.To)
        {
            bike.Ride(0);
            // Gathered after each step, since the sound may be over before the course is.
            isHeard |= Sound("hard-landing").IsPlaying;
        }

        Assert.Equal((true, isFelt), (isHeard, pad.HasShaken));
    }

    [Fact]
    public void A_crash_into_a_wall_is_heard_though_it_throws_the_bike_up()
    {
        var bike = TestBike.Add(TestBike.Build(Course.Lanes.Track), 0, 60, speed: 45);
        bike.Ride(0);
        var wall = new SceneObject("Wall") { Layer = GameLayers.Obstacle };
        // The wall is set up 5 m ahead and turned like the bike, so it is met squarely. At a speed
        // of 45 that takes about 0.11 s, well within the steps below.
        wall.Transform.SetPose(bike.Body.Transform.Position + bike.Body.Transform.Forward * 5, bike.Body.Transform.Rotation);
        // Kinematic, so the wall doesn't give way to the bike.
        wall.AddComponent<RigidBody>(body => body.IsKinematic = true);
        wall.AddComponent<BoxCollider>(box => box.Size = new Vector3(40, 6, 1));
        for (var steps = 0; steps < 20; steps++)
            bike.Ride(0);

        Assert.True(Sound("car-collision").IsPlaying);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wreck_goes_up_with_a_bang_unless_a_death_zone_swallows_it(bool isSwallowed)
    {
        var bike = TestBike.On(Course.Lanes);
        bike.Mount("scooter_blaze");
        bike.Ride(0);
        // What Explode is given decides: a death zone leaves out the bang, the leap and the
        // particles, while null brings all three.
        bike.Scope.Resolve<CarHealth>().Explode(isSwallowed ? new DeathZoneTrigger() : null);
        FrameLoop.RunFrames(15);

        Assert.Equal(!isSwallowed, Sound("explosion").IsPlaying);
        Assert.Equal(!isSwallowed, bike.HeightOverRoad > 0.8f);
        Assert.Equal(isSwallowed ? 0 : 1, Scenes.FindComponents<PoolableParticles>().Count());
        // By now the one burst of particles must have gone from the scene by itself.
        FrameLoop.RunFrames(200);
        Assert.Empty(Scenes.FindComponents<PoolableParticles>());
    }

    [Fact]
    public void Nitro_burns_on_in_the_next_vehicle_without_igniting_again_and_its_trails_run_out()
    {
        var bike = TestBike.On(Course.Lanes);
        bike.Mount("bike_blaze", "scooter_blaze");
        var isBoosting = bike.Scope.Resolve<CarNitroSystem>().IsBoosting;
        isBoosting.Value = true;
        Assert.True(Sound("nitro-ignite").IsPlaying);
        // Silenced here so that a second ignition after the change of vehicle would be noticed.
        Sound("nitro-ignite").StopEverywhere();

        bike.Rigs.ChangeVehicleRig(VehicleType.Scooter, useTransition: false);
        bike.Ride(0);
        // Read after the change, because the effects belong to the rig that is active then.
        var set = bike.Rigs.ActiveVehicleRig!.effects!.nitroEffects;
        Assert.Equal((true, true, false),
            (set.nitroBoostParticles[0].IsEmitting, Sound("nitro-burn").IsPlaying, Sound("nitro-ignite").IsPlaying));

        isBoosting.Value = false;
        FrameLoop.RunFrames(20);
        // The trails stop emitting first but stay enabled, so what they have drawn can run out.
        // They are switched off only in the next 20 frames.
        Assert.Equal((false, false, true),
            (Sound("nitro-burn").IsPlaying, set.nitroBoostTrails[0].IsEmitting, set.nitroBoostTrails[0].Enabled));
        FrameLoop.RunFrames(20);
        Assert.False(set.nitroBoostTrails[0].Enabled);
    }

    [Fact]
    public void The_light_of_invincibility_beats_faster_and_faster_on_all_that_is_ridden_then_and_never_hides_it()
    {
        var bike = TestBike.On(Course.Lanes);
        var isInvincible = bike.Scope.Resolve<CarViewModel>().IsInvincible;
        // One round of invincibility passes before the new renderer is added. If the renderers
        // were collected just once, the first time, this one would stay dark in the second round.
        isInvincible.Value = true;
        isInvincible.Value = false;
        var cameLater = bike.Body.Root.Owner.AddComponent<MeshRenderer>();

        isInvincible.Value = true;
        int[] beats = [Beats(), Beats(), Beats(), Beats()];
        isInvincible.Value = false;

        // Each beat is a change between bright and dark, so two of them make one pulse. Six to
        // nine in the first 60 frames become 17 to 21 in the fourth 60.
        Assert.InRange(beats[0], 6, 9);
        Assert.InRange(beats[3], 17, 21);
        // The frames of Beats run before Light is read, as a tuple is evaluated from left to
        // right.
        Assert.Equal((0, 0), (Beats(), Light()));

        // Count calls the lambda once for each of the 60 numbers, and each call runs a frame and
        // compares the light before and after it. The renderer must stay enabled throughout.
        int Beats() => Enumerable.Range(0, 60).Count(_ =>
        {
            var wasBright = Light() > 1;
            FrameLoop.RunFrames(1);
            Assert.True(cameLater.Enabled);
            return Light() > 1 != wasBright;
        });

        float Light() => cameLater.Properties.GetVector("_Aura").Z;
    }

    [Fact]
    public void The_engine_climbs_through_its_gears_stays_in_the_last_and_comes_down_again()
    {
        var bike = TestBike.On(Course.Lanes);
        var (engine, shifts) = (bike.Scope.Resolve<CarEngineEmulator>(), new List<int>());
        // CurrentGear already holds the new gear when neutral is announced: the first entry is 1,
        // though the engine starts in 0.
        engine.GearShiftNeutral += () => shifts.Add(engine.CurrentGear);
        // When the shift is announced as done, the gas must not be pressed yet.
        engine.GearShifted += () => Assert.False(engine.GasPedalPressing);
        Ride(8);
        Assert.Equal([1, 2, 3, 4], shifts);
        bike.Body.MaxSpeedBoost = 12;
        Ride(8);
        // The boost brings the fifth and last shift. After that the engine stays in gear 5 at the
        // end of its range.
        Assert.Equal((5, 5, engine.gears[5].EndRpm), (shifts.Count, engine.CurrentGear, engine.Rpm));

        engine.nitroMaxGear = 2;
        bike.Scope.Resolve<CarNitroSystem>().IsBoosting.Value = true;
        Ride(3);
        // With nitro the engine drops from 5 straight to 0 and climbs again, but no further than
        // the nitro's highest gear, 2.
        Assert.Equal([0, 1, 2], shifts[5..]);
        bike.Scope.Resolve<CarNitroSystem>().IsBoosting.Value = false;
        bike.Track.ResetInputs();
        FrameLoop.RunFrames(300);
        Assert.Equal((0, engine.gears[0].StartRpm), (engine.CurrentGear, engine.Rpm));

        void Ride(float seconds)
        {
            for (var time = 0f; time < seconds; time += TestBike.Step)
                bike.Ride(0);
        }
    }

    /// <summary>
    /// Compares the DriveTrain with the emulator it is built on. It rides at an even speed, with a
    /// boost of 12 and without it again, and takes revs and effort on the way. Effort is read 0.3 s
    /// into the boost, while the bike is still gaining speed.
    /// </summary>
    [Fact]
    public void The_engine_is_heard_to_follow_the_speed_and_to_work_for_it()
    {
        var bike = TestBike.On(Course.Lanes);
        var engine = bike.Scope.Resolve<CarEngineEmulator>();
        var config = Assets.Require<CarVoiceConfig>("audio/CarVoiceConfig").Drive;
        var (drive, gust) = (new DriveTrain(config, bike.Body, engine, seed: 1), config.LoadByGust);
        Ride(8);
        var (even, evenEffort) = (drive.Rpm, drive.Effort);
        bike.Body.MaxSpeedBoost = 12;
        Ride(0.3f);
        var effort = drive.Effort;
        Ride(3);
        var (fast, made) = (drive.Rpm, engine.Rpm);
        bike.Body.MaxSpeedBoost = 0;
        Ride(3);

        // The emulator's revs stay where the boost took them, while those of the drive train fall
        // back with the speed to within a tenth of the even ride.
        Assert.Equal(made, engine.Rpm);
        Assert.InRange(fast / drive.Rpm, 1.2f, 1.5f);
        Assert.InRange(drive.Rpm / even, 0.9f, 1.1f);
        // At an even speed the effort may waver by the load of a gust, so only a rise of more than
        // 0.1 counts as work.
        Assert.True(MathF.Abs(evenEffort) <= gust && effort > evenEffort + 0.1f, $"It works {evenEffort} at an even speed and {effort} for more.");

        void Ride(float seconds)
        {
            for (var time = 0f; time < seconds; time += TestBike.Step)
            {
                bike.Ride(0);
                // Follows after the step, so that it sees the speed the body has just reached.
                drive.Follow(TestBike.Step);
            }
        }
    }

    [Fact]
    public void A_push_runs_down_a_ribbon_within_its_limit_and_dies_away()
    {
        var anchor = new SceneObject("Anchor").Transform;
        var ribbon = new SceneObject("Ribbon")
            .AddComponent<FakeTrailLine>(line => (line.anchor, line.pointCount, line.headInfluence) = (anchor, 6, 1));
        // Held for the whole test, which relies on the ribbon changing this array in place.
        var corners = ribbon.GetComponent<MeshRenderer>()!.Mesh!.Vertices;
        FrameLoop.RunFrames(1);
        // Six points have five gaps, so the last one hangs 2.5 behind the anchor, which makes 0.5
        // a gap.
        Assert.InRange(Vector3.Distance(new Vector3(0, 0.5f, -2.5f), ribbon.Transform.TransformPoint(corners[^1])), 0, 0.001f);

        anchor.Position = Vector3.UnitX * 10;
        FrameLoop.RunFrames(3);
        // There are two corners to a point, hence 2 * i. The anchor moved by 10, yet no point is
        // off by more than 2, and in three frames the push has reached three points, one a frame.
        Assert.Equal([true, true, true, false, false, false],
            Enumerable.Range(0, 6).Select(i => MathF.Abs(corners[2 * i].X) is > 1.8f and <= 2));
        FrameLoop.RunFrames(600);
        Assert.All(corners, corner => Assert.InRange(corner.X, -0.01f, 0.01f));
    }

    static SoundEvent Sound(string name) => Assets.Require<SoundEvent>($"audio/effects/{name}");

    sealed class Pad : IHapticDevice
    {
        public bool HasShaken { get; private set; }

        public bool IsSupported => true;

        /// <summary>
        /// Once set, it stays set, and a shake of no strength doesn't count.
        /// </summary>
        public void Shake(float deep, float sharp) => HasShaken |= deep + sharp > 0;
    }
}
