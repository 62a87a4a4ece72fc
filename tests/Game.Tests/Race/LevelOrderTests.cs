/*
 * Covers which level comes next and what depends on the count of completed levels: the order of
 * two sequences, the shown level number, saving, gates and a developer's own choice. Most tests
 * set the count on one shared LevelsDataManager and ask a class built on it; xUnit makes a new
 * manager for each test.
 */
using Dova.Core.Levels;
using Dova.Persistence;

namespace Dova.Game.Tests;

public sealed class LevelOrderTests
{
    readonly LevelsDataManager levels = new(new LevelsConfig());

    [Fact]
    public void The_first_levels_come_once_and_the_others_over_and_over()
    {
        var config = new DoubleSequenceLevelsConfig { BaseSequence = Levels("AB"), MainSequence = Levels("CDE") };
        var provider = new DoubleSequenceLevelsProvider(config, levels);

        var order = "";
        for (var completed = 0; completed < 8; completed++)
        {
            levels.CompletedCount.Value = completed;
            // After the two base levels the rest of the count wraps within the main three: at 5
            // completed, 5 - 2 = 3, which is 0 modulo 3, so C comes again.
            order += provider.ResolveLevelConfig().Id;
        }

        Assert.Equal("ABCDECDE", order);
    }

    [Theory]
    [InlineData("", "C", "BaseSequence")]
    [InlineData("A", "", "MainSequence")]
    public void A_game_without_levels_does_not_start(string first, string main, string missing)
    {
        var config = new DoubleSequenceLevelsConfig { BaseSequence = Levels(first), MainSequence = Levels(main) };

        var fault = Assert.Throws<InvalidOperationException>(() => new DoubleSequenceLevelsProvider(config, levels));

        Assert.Equal($"[Level Provider]: {missing} is empty or null.", fault.Message);
    }

    [Fact]
    public void The_number_of_a_finished_level_stays_until_the_next_one_begins()
    {
        levels.Load(new SaveData { Levels = new LevelsSaveData { CompletedCount = 4 } });
        Assert.Equal(5, levels.CurrentLevelNumber.Value);
        levels.CompletedCount.Value++;
        // Finishing a level raises only the count. The number follows when UpdateCurrentLevelIndex
        // is called, so a result screen can still show the level just played.
        Assert.Equal(5, levels.CurrentLevelNumber.Value);
        levels.UpdateCurrentLevelIndex();
        Assert.Equal(6, levels.CurrentLevelNumber.Value);

        var saved = new SaveData();
        levels.Save(ref saved);
        Assert.Equal(5, saved.Levels.CompletedCount);
    }

    [Theory]
    [InlineData(2, false, false)]
    [InlineData(3, false, true)]
    [InlineData(2, true, true)]
    [InlineData(3, true, false)]
    public void Gates_open_by_completed_levels(int completed, bool isInverted, bool isOpen)
    {
        levels.CompletedCount.Value = completed;
        // A gate for level 3 opens from three completed levels on; Invert turns the answer round.
        Assert.Equal(isOpen, new LevelPassedRestrictionProcessor(levels).IsPassed(new LevelPassedRestriction { LevelNumber = 3, Invert = isInverted }));
    }

    [Fact]
    public void A_developer_chooses_the_next_level_once()
    {
        var level = new LevelConfig { Id = "A" };
        RuntimeLevelSpoofer.SaveLevelSpoofScene("Workshop");
        new RuntimeLevelSpoofer(levels).Spoof(ref level);
        Assert.Equal("Workshop", level.Id);
        // A fresh config and a new spoofer show that the choice was used up by the first call and
        // is not kept in the object.
        level = new LevelConfig { Id = "A" };
        new RuntimeLevelSpoofer(levels).Spoof(ref level);
        Assert.Equal("A", level.Id);
    }

    static LevelConfig[] Levels(string names) => [.. names.Select(name => new LevelConfig { Id = name.ToString() })];
}
