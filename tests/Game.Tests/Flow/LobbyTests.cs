/*
 * Checks which parts of the lobby are shown after a number of races and with challenges locked or
 * unlocked.
 */
using Dova.Challenge;
using Dova.UI;

namespace Dova.Game.Tests;

public sealed class LobbyTests
{
    [Theory]
    [InlineData(0, false, "")]
    [InlineData(2, false, "BRONZE")]
    [InlineData(3, false, "BRONZE GARAGE")]
    [InlineData(3, true, "BRONZE GARAGE 0/3")]
    public void League_menu_and_tickets_come_in_their_time(int races, bool hasChallenges, string shown)
    {
        using var game = new TestGame(save: TestGame.After(races));
        game.WaitFor<RaceStartScreen>();

        game.Resolve<ChallengesDataManager>().IsUnlocked.Value = hasChallenges;
        TestGame.Run(0.1f);

        // Intersect keeps the order of the first list and drops all other texts on the screen.
        Assert.Equal(shown, string.Join(' ', "BRONZE GARAGE 0/3".Split().Intersect(TestGame.Texts())));
        Assert.Equal(hasChallenges, TestGame.Controls().Any(control => control.Owner.Name == "Challenge tab"));
    }
}
