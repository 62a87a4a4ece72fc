using Dova.Engine.Input;
using Dova.Engine.Interface;

namespace Dova.Game.Tests;

public class MainMenuTests
{
    [Theory]
    [InlineData(Key.Left, 1, "Garage tab")]
    [InlineData(Key.Left, 2, "Store tab")]
    [InlineData(Key.Right, 1, "LockerRoom tab")]
    public void From_the_grid_a_tab_is_as_many_presses_away_as_it_looks(Key arrow, int presses, string tab)
    {
        using var game = new TestGame(save: TestGame.After(10));
        TestGame.Run(1);
        for (var i = 0; i < presses; i++)
            TestGame.Press(arrow);
        Assert.Equal(tab, EventSystem.Selected!.Name);
    }
}
