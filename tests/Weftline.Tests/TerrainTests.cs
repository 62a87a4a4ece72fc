/*
 * Checks how a height map is fitted to a road, how masks share in that, and how fits are undone.
 * The constructor builds the track, the modifier and its terrain, and Level fills the ground with
 * one height. A test then changes settings, calls ModifyTerrain and reads single samples. Heights
 * are shares of the terrain's 20 m, with the row running along Z and the column along X.
 */
using Dova.Engine;
using static Weftline.Tests.TestTrack;

namespace Weftline.Tests;

/// <summary>A terrain of 64 m with cells of 2 m, 20 m high when full, and a straight road down its middle at a height of 10 m.</summary>
public sealed class TerrainTests
{
    /// <summary>
    /// 33 samples a side span 64 m in steps of 2 m. The terrain starts at x = -32, so column 16
    /// lies at x = 0, right under the road.
    /// </summary>
    const int Middle = 16;
    /// <summary>
    /// The road lies at 10 m and the ground is kept 1 m (elevation) below it: 9 / 20 = 0.45.
    /// </summary>
    const float UnderRoad = 0.45f;

    readonly Racetrack track;
    readonly HeightMapTerrain terrain;
    readonly RacetrackTerrainModifier modifier;

    public TerrainTests()
    {
        App.Reset();
        // It begins outside the terrain and ends there.
        track = Create(Arc(100));
        // The 100 m of road run from z = -20 to z = 80, while the terrain covers 0 to 64.
        track.StartCurvePosition = new Vector3(0, 10, -20);
        modifier = new SceneObject("Ground").AddComponent<RacetrackTerrainModifier>(m =>
            (m.rootObject, m.granularity, m.elevation, m.racetrackWidth) = (track.Owner, 0.5f, 1, 8));
        terrain = modifier.GetComponent<HeightMapTerrain>()!;
        terrain.Size = new Vector3(64, 20, 64);
        terrain.Transform.Position = new Vector3(-32, 0, 0);
        Level(0.9f);
    }

    /// <summary>
    /// Ground at 0.9 is 18 m high and must be lowered to reach 9 m; ground at 0.1 is 2 m high and
    /// must be raised. A fit in a direction the curve does not allow leaves the ground as it was.
    /// </summary>
    [Theory]
    [InlineData(0.9f, false, true, UnderRoad)]
    [InlineData(0.9f, true, false, 0.9f)]
    [InlineData(0.9f, false, false, 0.9f)]
    [InlineData(0.1f, true, true, UnderRoad)]
    [InlineData(0.1f, false, true, 0.1f)]
    public void The_ground_comes_to_the_road_as_its_curve_asks_and_the_change_fades_beside_it(float ground, bool raises, bool lowers, float expected)
    {
        Level(ground);
        (track.Curves[0].RaiseTerrain, track.Curves[0].LowerTerrain) = (raises, lowers);

        modifier.ModifyTerrain();

        Assert.Equal(expected, terrain.Heights[Middle, Middle], 1e-4f);
        Assert.Equal(ground, terrain.Heights[Middle, 0], 0.01f);
        // Column Middle + 5 lies 10 m beside the road's middle, where the change must be partly
        // done. Where no change is expected the quotient would be 0 / 0, so 0.5 stands in and
        // passes the range.
        var share = expected == ground ? 0.5f : (terrain.Heights[Middle, Middle + 5] - ground) / (expected - ground);
        Assert.InRange(share, 0.1f, 0.9f);
    }

    [Fact]
    public void A_mask_holds_the_ground_up_except_under_the_road()
    {
        Level(0.1f);
        var constraints = new SceneObject("Plateau", track.Owner).AddComponent<TerrainConstraints>(c => (c.RaiseTerrain, c.LowerTerrain) = (true, false));
        var mask = new SceneObject("Mask", constraints.Owner).AddComponent<TerrainMaskRect>(rect => rect.Width = 40);
        mask.Transform.Position = new Vector3(0, 17, 28);
        track.Owner.SetActive(true);
        modifier.rootObject = null;

        modifier.ModifyTerrain();

        // This sample is at x = 16, inside the mask's 40 m. The mask lies at 17 m, less the
        // elevation of 1 m: 16 / 20 = 0.8. Under the road the mask would ask for the same, but the
        // road's 0.45 wins.
        Assert.Equal(0.8f, terrain.Heights[Middle, Middle + 8], 1e-4f);
        Assert.Equal(UnderRoad, terrain.Heights[Middle, Middle], 1e-4f);
    }

    [Fact]
    public void Undo_and_redo_restore_the_last_ten_fits()
    {
        var states = new List<float[,]>();
        // This makes one fit more than can be undone, so the level ground before the first fit
        // drops out of reach and states[0] is the oldest state left. A different elevation for
        // each fit keeps the states apart.
        for (var fit = 0; fit <= RacetrackTerrainModifier.MaxUndos; fit++)
        {
            modifier.elevation = 1 + fit * 0.5f;
            modifier.ModifyTerrain();
            states.Add((float[,])terrain.Heights.Clone());
        }

        for (var fit = states.Count - 2; fit >= 0; fit--)
            Assert.Equal(states[fit], Step(-1));
        Assert.Equal(states[1], Step(1));
        Assert.Equal(states[0], Step(-1));
        // One step back beyond the oldest state changes nothing.
        Assert.Equal(states[0], Step(-1));
        Assert.NotEqual(states[0], states[1]);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    [InlineData(float.NaN)]
    public void A_step_that_would_never_arrive_is_refused(float granularity)
    {
        modifier.granularity = granularity;

        Assert.Throws<ArgumentOutOfRangeException>(modifier.ModifyTerrain);
        // The refusal must come before a snapshot is stored, or an undo step would be left for a
        // fit that never took place.
        Assert.Empty(modifier.UndoStack);
    }

    /// <summary>
    /// Moves the counter and lets the modifier catch up with it: -1 undoes, 1 redoes. It returns
    /// the terrain's own array, not a copy.
    /// </summary>
    float[,] Step(int by)
    {
        modifier.undoCounter += by;
        modifier.FollowUndoCounter();
        return terrain.Heights;
    }

    void Level(float height)
    {
        terrain.Heights = new float[2 * Middle + 1, 2 * Middle + 1];
        for (var row = 0; row < terrain.Resolution; row++)
            for (var column = 0; column < terrain.Resolution; column++)
                terrain.Heights[row, column] = height;
    }
}
