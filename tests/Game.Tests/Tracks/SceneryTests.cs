using Dova.Core;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.World;

namespace Dova.Game.Tests;

public sealed class SceneryTests
{
    public SceneryTests()
    {
        App.Reset();
        GameLayers.Register();
        SolidRoad.Register();
    }

    public static TheoryData<string> Levels => [.. LevelFiles.Names];

    [Fact]
    public void ALevelGivesThePictureBackAsItFoundIt()
    {
        var effects = new SceneObject("Effects").AddComponent<PostProcessing>(game => game.ToneMapping.Exposure = 0.9f);
        var before = PictureLook.Of(effects);
        var night = new PictureLook { Exposure = 2, Saturation = 3, Bloom = 4, BloomThreshold = 5, SunShafts = 6, Vignette = 7 };

        var level = new SceneObject("Level").AddComponent<LevelPicture>(picture => picture.Look = night);
        Assert.Equal(night, PictureLook.Of(effects));

        level.Owner.DestroyNow();
        Assert.Equal(before, PictureLook.Of(effects));
    }

    /// <summary>A lamp post or a house in the way would be seen, but not felt: riders would pass through it.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void NothingStandsOnTheRoad(string level)
    {
        const float highestJump = 5, paint = 0.35f;
        var plan = LevelFiles.Load(level);
        var (scenery, track) = LevelArtRecipe.BuildScenery(plan, LevelScenery.FindTheme(plan));
        var squares = track.Frames(0, track.Length - 1, 1).Where(frame => !track.IsInGap(frame.Distance, 1))
            .ToLookup(frame => SquareOf(frame.Position));

        var inTheWay = new List<string>();
        foreach (var kind in SceneryKind.All.Except([SceneryKind.Glow]))
            foreach (var vertex in scenery[kind].Vertices)
            {
                var (x, z) = SquareOf(vertex.Position);
                for (var square = 0; square < 9; square++)
                    foreach (var frame in squares[(x + square % 3 - 1, z + square / 3 - 1)])
                    {
                        var offset = vertex.Position - frame.Position;
                        var (side, up) = (Vector3.Dot(offset, frame.Right), Vector3.Dot(offset, frame.Up));
                        var isBeside = MathF.Abs(side) > track.HalfWidthAt(frame.Distance) - 0.2f;
                        if (!isBeside && up is > paint and < highestJump && MathF.Abs(Vector3.Dot(offset, frame.Forward)) < 0.5f)
                            inTheWay.Add($"{kind.Name} at {frame.Distance:0} m, {side:0.0} across, {up:0.0} up");
                    }
            }
        Assert.True(inTheWay.Count == 0, string.Join('\n', inTheWay.DistinctBy(place => place.Split(" m")[0]).Take(40)));

        static (int X, int Z) SquareOf(Vector3 place) => ((int)MathF.Floor(place.X / 16), (int)MathF.Floor(place.Z / 16));
    }
}
