/*
 * Checks where RespawnTrack sets a car down, given allowed stretches, one obstacle and a mode for
 * crashes in a gap.
 */
using Dova.Core.Levels;

namespace Dova.Game.Tests;

public sealed class RespawnTrackTests
{
    readonly RespawnTrack track = new()
    {
        segments = [new RespawnSegment(0, 100), new RespawnSegment(150, 300)],
        obstaclePoints = [new ObstacleRespawnPoint(250, 1.5f)],
        respawnBackOffset = 3,
    };

    /// <summary>
    /// A crash at 120 lies between the stretches and goes back to 100 or on to 150. One at 265
    /// still belongs to the obstacle at 250 and goes to 250 - 3 = 247.
    /// </summary>
    [Theory]
    [InlineData(120, FallbackMode.RollBack, 100, 0)]
    [InlineData(120, FallbackMode.SkipForward, 150, 0)]
    [InlineData(200, FallbackMode.RollBack, 200, 0)]
    [InlineData(-5, FallbackMode.RollBack, 24, 0)]
    [InlineData(247, FallbackMode.RollBack, 247, 1.5f)]
    [InlineData(265, FallbackMode.RollBack, 247, 1.5f)]
    [InlineData(271, FallbackMode.RollBack, 271, 0)]
    public void Cars_come_back_where_they_can_go_on(float crash, FallbackMode mode, float z, float x)
    {
        track.TryFindRespawn(crash, 24, out var respawnZ, out var respawnX, mode);

        Assert.Equal((z, x), (respawnZ, respawnX));
    }
}
