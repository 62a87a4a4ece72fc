/*
 * Sorts the cars of a new race into the player's and the rivals', then gives each AI-driven rival
 * a behaviour and a combat power from the race's setup. The setup comes from
 * RaceDifficultyContext, which resolves it once and keeps it. UpdateDifficulty works on the cars
 * gathered at initialization, so it does nothing before that.
 */
using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.Core.Levels;

namespace Dova.Core.Difficulty;

/// <summary>Gives each rival his character and strength when a race is made.</summary>
public sealed class BotsDifficultyInitializer(ICombatPower power, RaceDifficultyContext raceDifficultyContext,
    BotRuntimeConfig botRuntimeConfig) : IRaceInitSubSystem
{
    readonly List<(CarRaceData Car, AIController? Driver)> bots = [];
    CarRaceData? playerRaceData;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        foreach (var car in carRaceDatas)
            if (car.CarIdentityData.IsPlayer)
                playerRaceData = car;
            else
                bots.Add((car, car.Controller as AIController));
        UpdateDifficulty(raceDifficultyContext.ResolveSetup());
    }

    public void UpdateDifficulty(RaceDifficultySetup? difficultySetup)
    {
        if (difficultySetup is not { HasAIConfigs: true })
            return;
        for (var i = 0; i < bots.Count; i++)
        {
            var (car, driver) = bots[i];
            // A rival without an AI driver is skipped but still uses up its index, so the others
            // keep their entries.
            if (driver == null || difficultySetup.GetAIConfig(i) is not { } config)
                continue;
            driver.UpdateConfiguration(botRuntimeConfig.Resolve(config.AiConfig), car, playerRaceData);
            var offset = (int)MathF.Round(config.CombatPowerDiff.GetRandom(), MidpointRounding.ToEven);
            var basis = config.UsePlayerBasedCombatPowerDiff ? power.CurrentCombatPower : power.LevelCombatPowerReq;
            // The offset may be negative: a basis of 100 with -120 gives -20, which a base power
            // of 10 lifts to 10.
            car.CombatPowerData.CombatPower.Value = Math.Max(Math.Max(1, power.BaseCombatPower), basis.Value + offset);
        }
    }
}
