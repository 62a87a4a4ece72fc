/*
 * Loads a level and compares the paint ids of the five cars after the first: one id on all rigs of
 * a car, and no id shared between cars.
 */
using Dova.Core.Cars;

namespace Dova.Game.Tests;

public sealed class RivalPaintsTests
{
    [Fact]
    public void Each_rival_has_colours_of_his_own_on_all_that_he_rides()
    {
        using var game = new TestGame();
        game.Load("Harbour");

        var paints = game.Cars.Skip(1)
            .Select(car => Assert.Single(car.Resolve<CarViewModel>().VehicleRigs.Select(rig => rig.Paint.Value.Id).Distinct())).ToArray();

        Assert.Equal(5, paints.Length);
        Assert.Distinct(paints);
    }
}
