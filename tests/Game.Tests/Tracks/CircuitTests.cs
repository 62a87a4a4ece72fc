/*
 * Closes three stretches, two straights joined by a half turn, into a circuit and rides it twice,
 * checking at each step that the bike stays near the middle and close to the road.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Riding;
using Weftline;

namespace Dova.Game.Tests;

public sealed class CircuitTests
{
    [Fact]
    public void A_track_that_is_closed_into_a_circuit_is_ridden_twice_round()
    {
        StretchPlan[] threeSides = [new() { Length = 150 }, new() { Length = 220, Turn = 180, Lean = 15, Rise = 4 }, new() { Length = 150 }];
        var bike = TestBike.Add(TestBike.Build(threeSides, laid: track => track.CreateCircuit()!.AlignMeshesToEnd = true), 0, 10, 20);
        var path = Racetrack.Instance!.Path;
        Assert.InRange(Vector3.Distance(path.Segments[0].Position, path.Segments[^1].Position), 0, 0.01f);

        var laps = 0;
        while (Time.Now < 70 && (laps < 2 || bike.Along < 20))
        {
            var before = bike.Along;
            bike.Ride(0);
            // Along starts over at the end of a lap. A fall of more than half the length counts as
            // one, a small slip backwards doesn't.
            laps += bike.Along < before - path.TotalLength / 2 ? 1 : 0;
            Assert.InRange(bike.Across, -0.5f, 0.5f);
            // No road below gives NaN, which is in no range and so fails.
            Assert.InRange(bike.HeightOverRoad ?? float.NaN, 0, 0.5f);
        }
        Assert.Equal(2, laps);
    }
}
