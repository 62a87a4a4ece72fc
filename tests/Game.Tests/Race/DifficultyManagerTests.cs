/*
 * Checks how race results move the win rate, how the win rate and the level number choose a
 * difficulty tier, and how a race holds on to its rivals. The constructor builds the manager in a
 * small scope with three tiers and one fixed tier for levels 7 to 8, then runs its loading step
 * before any test uses it.
 */
using Dova.CombatPower;
using Dova.Common;
using Dova.Core.Cars;
using Dova.Core.Difficulty;
using Dova.Core.Levels;
using Dova.Engine.Injection;

namespace Dova.Game.Tests;

public sealed class DifficultyManagerTests
{
    readonly WinRateDifficultyConfig[] tiers = [new(-0.2f, Rivals(3)), new(0, []), new(0.2f, [])];
    readonly WinRateDifficultyConfig fixedTier = new();
    readonly DifficultyManager difficulty;
    readonly LevelsDataManager levels = new(new LevelsConfig());

    public DifficultyManagerTests()
    {
        var config = new DifficultyConfig
        {
            WinRateRange = new RangeValue(0.3f, 0.7f), WinRateMinRangeResetValue = 0.4f, WinRateMaxRangeResetValue = 0.6f,
            DifficultyLevels = [new DifficultyLevel()],
            PredefinedLevelDifficultyConfig = new() { LevelsRange = new RangeValue(7, 8), WinRateDifficultyConfig = fixedTier },
            TargetWinRateDifficultyConfigs = tiers,
        };
        difficulty = new Scope("game", builder =>
        {
            builder.AddInstance(levels);
            builder.AddInstance(new CombatPowerDataManager(new(), new(new(), new(new())), new LevelsCombatPowerDriverValueProvider(levels))).AsInterfaces();
            builder.Add<DifficultyManager>().With(config);
        }).Resolve<DifficultyManager>();
        difficulty.OnEntryPointLoading();
    }

    /// <summary>Out of its range the number goes on, and the first result against the run brings it back.</summary>
    [Theory]
    [InlineData(0.75f, 1, 0.65f)]
    [InlineData(0.85f, 1, 0.6f)]
    [InlineData(0.8f, 0, 0.9f)]
    [InlineData(0.25f, 0, 0.35f)]
    [InlineData(0.15f, 0, 0.4f)]
    [InlineData(0.2f, 5, 0.1f)]
    public void Results_move_the_win_rate(float before, int placeIndex, float after)
    {
        difficulty.WinRate = before;
        // Place 0 adds 0.1 and any other place here takes 0.1. If the result goes against the run
        // and is still out of range, it is reset: 0.85 less 0.1 is 0.75, above 0.7, so it becomes
        // 0.6, while 0.75 simply becomes 0.65.
        difficulty.ProcessPlayerRaceResult(placeIndex);
        Assert.Equal(after, difficulty.WinRate, 1e-5f);
    }

    [Theory]
    [InlineData(0.2f, 0)]
    [InlineData(0.45f, 1)]
    [InlineData(0.65f, 2)]
    [InlineData(0.9f, 0)]
    public void Better_players_meet_stronger_rivals(float winRate, int tier)
    {
        difficulty.WinRate = winRate;
        difficulty.UpdateDifficulty();
        Assert.Same(tiers[tier], difficulty.WinRateDifficultyConfig.Value);

        // Six completed levels make the current one number 7, within the fixed range. The tier
        // changes with the level number, without another call of UpdateDifficulty.
        levels.CompletedCount.Value = 6;
        levels.UpdateCurrentLevelIndex();
        Assert.Same(fixedTier, difficulty.WinRateDifficultyConfig.Value);
    }

    [Fact]
    public void A_race_keeps_the_rivals_that_it_began_with()
    {
        var context = new RaceDifficultyContext(new AdaptiveRaceDifficultySetupProvider(difficulty));
        var setup = context.ResolveSetup();
        difficulty.WinRate = 0.45f;
        difficulty.UpdateDifficulty();

        Assert.Same(setup, context.ResolveSetup());
        Assert.True(setup.ShouldUpdateWinRate);
        // The first tier has three rivals, so index 4 is held at the last one, 2, and does not
        // wrap round to 1.
        Assert.Same(setup.AIConfigs[2], setup.GetAIConfig(4));
        // A new provider sees the middle tier, which has no rivals, and so gives the empty setup.
        Assert.Same(RaceDifficultySetup.Empty, new AdaptiveRaceDifficultySetupProvider(difficulty).Resolve());
    }

    static AIBehaviourConfigDifficultyConfig[] Rivals(int count) =>
        [.. Enumerable.Range(0, count).Select(_ => new AIBehaviourConfigDifficultyConfig(new AIBehaviourConfig(), default, false))];
}
