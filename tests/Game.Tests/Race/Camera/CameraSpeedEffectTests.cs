/*
 * Checks how boosts, nitro, vehicle changes and impulses alter the race camera through the
 * profiles of its speed effect. The tests start an effect directly or through the bike's systems,
 * ride on until a blend is under way or over, and compare the camera's additive values with those
 * of the profile. Each test gets its own instance and so its own bike; the short ride at the start
 * lets the rig run before anything is asked of it.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Riding;

namespace Dova.Game.Tests;

public sealed class CameraSpeedEffectTests : IDisposable
{
    readonly FilmedBike film = new(Course.Lanes);

    Dova.Camera.Effects.CameraSpeedEffect Effect => film.Rig.cameraSpeedEffect;

    public void Dispose() => App.Reset();

    [Fact]
    public void The_first_boost_is_shown_until_the_last_one_ends()
    {
        var nitro = film.Bike.Scope.Resolve<CarNitroSystem>();
        var booster = film.Bike.Scope.Resolve<CarSpeedModifySystem>();
        film.Ride(1);
        booster.Start(null, "");
        film.Ride(0.4f);
        Assert.Equal(Effect.boostProfile.FovAdditive, film.Rig.carCamera.BoostAdditiveFOV);

        nitro.IsBoosting.Value = true;
        film.Ride(0.4f);
        Assert.Equal(Effect.boostProfile.FovAdditive, film.Rig.carCamera.BoostAdditiveFOV);

        // Nitro is still on here, so the picture must keep the look of the boost that came first;
        // only when both have ended does the added view return to 0.
        booster.Stop("");
        film.Ride(0.4f);
        Assert.Equal(Effect.boostProfile.FovAdditive, film.Rig.carCamera.BoostAdditiveFOV);

        nitro.IsBoosting.Value = false;
        film.Ride(0.4f);
        Assert.Equal(0, film.Rig.carCamera.BoostAdditiveFOV);
        Assert.False(film.Effects.RadialBlur.IsActive);
    }

    [Fact]
    public void A_request_within_a_blend_goes_on_from_what_is_shown()
    {
        film.Ride(0.1f);
        Effect.ActivateProfile(Effect.nitroProfile);
        film.Ride(0.12f);
        var shown = film.Rig.carCamera.BoostAdditiveFOV;
        // A value between the ends proves that the blend is still running when the next request
        // comes.
        Assert.InRange(shown, 3, 7);

        // So slow a rate leaves the picture nearly where the new blend starts. A blend that began
        // at either profile's own value would show a jump here.
        Effect.ActivateProfile(Effect.normalProfile, 0.001f);
        film.Ride(0.1f);
        Assert.Equal(shown, film.Rig.carCamera.BoostAdditiveFOV, 0.1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_change_of_vehicle_is_shown_there_and_back_unless_nitro_starts(bool isInterrupted)
    {
        film.Ride(0.1f);
        Effect.PingPongProfile("trans");
        film.Ride(0.15f);
        Assert.True(film.Rig.carCamera.AdditiveOffset.Z > 0.3f);
        if (isInterrupted)
            film.Bike.Scope.Resolve<CarNitroSystem>().IsBoosting.Value = true;
        film.Ride(0.6f);

        Assert.Equal(isInterrupted ? Effect.nitroProfile.FovAdditive : 0, film.Rig.carCamera.BoostAdditiveFOV, 0.001f);
    }

    [Fact]
    public void Two_quick_changes_of_vehicle_end_where_the_first_began()
    {
        film.Ride(0.1f);
        Effect.PingPongProfile("trans");
        film.Ride(0.05f);
        // The second change comes while the first is still shown. If it took the halfway look as
        // the one to return to, the offset would stay there for good.
        Effect.PingPongProfile("trans");
        film.Ride(1);

        Assert.Equal(Effect.normalProfile.OffsetAdditive, film.Rig.carCamera.AdditiveOffset);
    }

    [Fact]
    public void An_unknown_boost_looks_like_the_usual_one_and_is_logged()
    {
        var errors = 0;
        Log.Written += entry => errors += entry.Level == LogLevel.Error ? 1 : 0;
        film.Ride(0.1f);
        Effect.ActivateBoost(activateNoise: false, "catapult");
        film.Ride(0.4f);

        Assert.Equal(1, errors);
        Assert.Equal(Effect.boostProfile.FovAdditive, film.Rig.carCamera.BoostAdditiveFOV);
    }

    [Fact]
    public void A_car_slower_than_the_noise_begins_shakes_nothing()
    {
        // The minimum is changed on a copy, so that the profile asset itself keeps its value.
        Effect.normalProfile = Assets.Copy(Effect.normalProfile);
        Effect.normalProfile.NoiseMinSpeed = film.Bike.Body.MaxSpeed;
        Effect.ActivateProfile(Effect.normalProfile, 1000);
        film.Ride(1);

        Assert.Equal(0, film.Rig.carCamera.NoiseAmplitudeGain);
        // A division by an empty speed range would give NaN, which would spread into the camera's
        // position.
        Assert.True(float.IsFinite(film.Camera.Brain.Transform.Position.X));
    }

    [Fact]
    public void An_impulse_widens_the_view_for_a_moment()
    {
        film.Ride(6);
        var before = film.Camera.Camera.FieldOfView;
        Effect.PlayFovImpulse();
        film.Ride(0.12f);
        Assert.Equal(before + 6, film.Camera.Camera.FieldOfView, 0.6f);

        film.Ride(0.6f);
        Assert.Equal(before, film.Camera.Camera.FieldOfView, 0.2f);
    }

    [Fact]
    public void Showing_a_boost_allocates_nothing()
    {
        // The first run takes the one-time allocations, such as those of first use, so that the
        // second measures only the repeated work.
        Boost();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Boost();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Boost()
        {
            Effect.ActivateBoost(activateNoise: false, "pad");
            Effect.PlayFovImpulse();
            film.Ride(1);
            Effect.DeactivateBoost(force: false);
            film.Ride(1);
        }
    }
}
