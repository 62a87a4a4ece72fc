/*
 * Brings rivals who have fallen too far back to a place shortly behind the player.
 * OnRaceInitialized splits the cars into player and bots and must run before Tick has anything to
 * do; until then Tick returns at once. Each tick checks the bots one by one, and a successful
 * teleport starts that bot's own cooldown.
 */
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Tracks;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Keeps the field together: a rival who is hopelessly behind turns up again at the player's back.</summary>
public sealed class BotCatchUpTeleportSystem(BotCatchUpTeleportConfig config) : IRaceInitSubSystem, ITickable
{
    [Inject] readonly TrackCache track = null!;
    [Inject] readonly RespawnTrack respawnTrack = null!;
    [Inject] readonly Racetrack racetrack = null!;

    RaceSystem? raceSystem;
    CarRaceData? player;
    CarRaceData[] bots = [];
    /// <summary>
    /// Seconds left for the bot at the same index in bots; both arrays are made together and must
    /// stay equally long.
    /// </summary>
    float[] cooldownTimers = [];

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        this.raceSystem = raceSystem;
        player = carRaceDatas.Player();
        bots = Array.FindAll(carRaceDatas, car => car != player);
        cooldownTimers = new float[bots.Length];
    }

    public void Tick()
    {
        // While this returns early, the cooldowns stand still too.
        if (!config.Enabled || raceSystem is not { IsRaceActive: true } || player == null || IsDown(player))
            return;
        for (var i = 0; i < bots.Length; i++)
        {
            var bot = bots[i];
            // A bot whose timer is running is not examined in that tick, even if the timer just
            // ran out. A failed attempt leaves the timer alone, so it is repeated on the next
            // tick.
            if (cooldownTimers[i] > 0)
                cooldownTimers[i] -= Time.DeltaTime;
            else if (bot is { IsActive: true, CarController.IsGrounded: true, Car.IsFlying: false } && !IsDown(bot)
                && player.DistanceProgress - bot.DistanceProgress > config.TriggerDistance && TryTeleportBehindPlayer(bot))
                cooldownTimers[i] = config.TeleportCooldown;
        }
    }

    static bool IsDown(CarRaceData car) => car.CarHealth.IsExploded || car.CarRespawnTrigger.IsWaitingForRespawn;

    bool TryTeleportBehindPlayer(CarRaceData bot)
    {
        // Progress counts over all laps, while the respawn track and z work within one lap. With a
        // lap of 1000, the player at 2100 and 25 behind him, target is 2075: 2 laps and 75 along
        // the lap. Near the start it is held at 0.
        var target = Math.Max(0, player!.DistanceProgress - config.BehindPlayerDistance);
        var length = racetrack.Path.TotalLength;
        var laps = (int)(target / length);
        respawnTrack.TryFindRespawn(target % length, target % length, out var z, out var x, FallbackMode.RollBack);

        // Past a loop or a row of jumps the last safe place may lie behind him.
        if (laps * length + z <= bot.DistanceProgress)
            return false;
        raceSystem!.CountFrom(bot, z, target);
        // A bot faster than the minimum keeps his speed.
        var speed = Math.Max(bot.CarController.RigidBody.Velocity.Length(), config.MinSpeedAfterTeleport);
        bot.SetDown(track, new Vector3(x, 0, z), speed, config.SurfaceRayOffset, config.SurfaceRayMask);
        return true;
    }
}
