/*
 * Turns key presses into developer actions on the running race: respawn, travel, time scale,
 * finish, explosion, save and nitro. Tick does nothing until the panel sets IsEnabled and a
 * Control key is held, and then goes through the keys in turn, so several can act in one tick.
 * OnRaceInitialized must have supplied the cars before that, with the player's first and the bots
 * after it.
 */
using Dova.Common.TimeScale;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Input;
using Dova.Persistence;
using Dova.Tracks;

namespace Dova.Core.Levels;

/// <summary>Keys for developers. They act only with Control held, for without it most of them ride the bike.</summary>
public sealed class RaceDebugSystem(PersistenceManager persistenceManager, TrackCache track, TimeScaleController timeScaleController)
    : IRaceInitSubSystem, ITickable
{
    RaceSystem raceSystem = null!;
    CarRaceData[] cars = [];

    /// <summary>Off until the developers' panel switches it on.</summary>
    public bool IsEnabled { get; set; }

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas) => (this.raceSystem, cars) = (raceSystem, carRaceDatas);

    public void Tick()
    {
        if (!IsEnabled || !Keyboard.IsPressed(Key.LeftControl) && !Keyboard.IsPressed(Key.RightControl))
            return;
        var player = cars[0];
        if (Keyboard.WasPressed(Key.R))
            player.CarRespawnTrigger.TriggerRespawn();
        Travel(player);
        ChangeTimeScale();
        if (Keyboard.WasPressed(Key.F))
            raceSystem.FinishRace();
        if (Keyboard.WasPressed(Key.E))
            player.CarHealth.Explode(null);
        if (Keyboard.WasPressed(Key.S))
            persistenceManager.Save();
        // Z gives half of a full charge and X a whole one, both measured by the player's own
        // nitro.
        if (Keyboard.WasPressed(Key.Z))
            player.Nitro.AddCharge(ChargeData.Of(player.Nitro.FullCharge / 2));
        if (Keyboard.WasPressed(Key.X))
            player.Nitro.AddCharge(ChargeData.Of(player.Nitro.FullCharge));
    }

    void Travel(CarRaceData player)
    {
        var way = Keyboard.WasPressed(Key.PageUp) || Keyboard.WasPressed(Key.Up) ? 1
            : Keyboard.WasPressed(Key.PageDown) || Keyboard.WasPressed(Key.Down) ? -1
            : 0;
        // Worked out before the player is moved, so the bots brought along land at the same
        // distance. From 250, Up with Insert sends everyone to 350; Insert alone leaves the player
        // and gathers the bots at 250, again on each tick while it is held.
        var distance = player.Car.TrackPosition.Z + way * RaceDebugOptions.TeleportationDistance;
        if (way != 0)
            RaceDebugOptions.Teleport(player, track, distance);
        if (Keyboard.IsPressed(Key.Insert))
            foreach (var bot in cars.AsSpan(1))
                RaceDebugOptions.Teleport(bot, track, distance);
    }

    void ChangeTimeScale()
    {
        var way = Keyboard.IsPressed(Key.KeypadPlus) ? 1 : Keyboard.IsPressed(Key.KeypadMinus) ? -1 : 0;
        if (way == 0)
            return;
        // Holding a key moves the scale by 1 for each real second, so half a second takes it from
        // 1 to 0.5. Unscaled time is needed because scaled time stands still at 0 and the scale
        // could not climb back. The clamp keeps it between stopped and normal speed.
        timeScaleController.TimeScale = Numbers.Clamp01(timeScaleController.TimeScale + way * Time.UnscaledDeltaTime);
        Log.Info($"Set time scale to {timeScaleController.TimeScale}");
    }
}
