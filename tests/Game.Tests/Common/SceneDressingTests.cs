/*
 * Checks components that dress a scene: ground snapping, a star dome, a transform mixer, flare
 * occlusion and a headlamp whose material follows the quality level. Objects are placed in world
 * space by the At helper, and the app is reset around each test. Most tests run one or more frames
 * before reading results; the headlamp must respond at once.
 */
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;
using Dova.Helpers;

namespace Dova.Game.Tests;

public sealed class SceneDressingTests : IDisposable
{
    public SceneDressingTests() => App.Reset();

    public void Dispose() => App.Reset();

    [Fact]
    public void Children_land_on_a_collider_before_a_mesh_and_stay_above_nothing()
    {
        Scenes.Register("Land", () => { });
        Scenes.Load("Land");
        // The slope has a mesh but no collider and also stretches over x = 5. The second child
        // must still land on the box, whose top is at 1, although the slope passes above it at 3.
        var slope = At(0, 3, 0).AddComponent<MeshRenderer>(r => r.Mesh = new Model().Box(default, new(20, 0.01f, 20), 0).ToMesh()).Transform;
        slope.Rotation = Rotations.Euler(20, 0, 0);
        At(5, 0, 0).AddComponent<BoxCollider>(box => box.Size = new Vector3(2));
        var props = new SceneObject().AddComponent<ChildrenGroundSnapper>();
        // The third child at x = 50 has nothing below it and has to stay at 9.
        Transform[] children = [At(0, 9, 0, props.Owner).Transform, At(5, 9, 0, props.Owner).Transform, At(50, 9, 0, props.Owner).Transform];
        FrameLoop.RunFrames(3);

        props.AlignChildrenToSurface();

        Assert.Equal([3, 1, 9], children.Select(child => MathF.Round(child.Position.Y, 1)));
        Assert.InRange(Angles.Between(children[0].Up, slope.Up), 0, 0.1f);
    }

    /// <summary>
    /// The lowest Z is the radius times the cosine of the cap angle: 10 at 0 degrees, 0 at 90 and
    /// -10 at 180.
    /// </summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(90, 0)]
    [InlineData(180, -10)]
    public void Stars_fill_their_cap(float capAngle, float lowest)
    {
        var sky = new SceneObject().AddComponent<StarsCreator>(stars => (stars.count, stars.radius, stars.capAngle) = (500, 10, capAngle));
        FrameLoop.RunFrames(1);

        var mesh = sky.GetComponent<MeshRenderer>()!.Mesh!;
        Assert.Equal(500, mesh.TriangleCount);
        // The upper margin is wider because scattered stars need not reach the very edge of the
        // cap; the lower one only covers rounding.
        Assert.InRange(mesh.Vertices.Min(corner => corner.Z), lowest - 0.001f, lowest + 0.3f);
        Assert.All(mesh.Colors, color => Assert.InRange(color.G, 0.699f, 1));
    }

    [Fact]
    public void A_mixer_goes_no_farther_than_its_second_source()
    {
        var (a, b) = (At(0, 0, 0).Transform, At(4, 0, 0).Transform);
        // A weight of 1.5 is held at 1; carrying on past the second source would end at x = 6, not
        // 4.
        var mixer = new SceneObject().AddComponent<TransformMixer>(added => (added.sourceA, added.sourceB, added.weight) = (a, b, 1.5f));
        FrameLoop.RunFrames(1);

        Assert.Equal(b.Position, mixer.Transform.Position);
    }

    /// <summary>
    /// Without the ray the wall at 5 doesn't dim the flare at 50. In the last row both stand behind
    /// the camera, so the flare is dark with no ray needed.
    /// </summary>
    [Theory]
    [InlineData(1, false, 1)]
    [InlineData(1, true, 0)]
    [InlineData(-1, false, 0)]
    public void A_wall_hides_a_flare_only_when_the_ray_is_cast(float ahead, bool useOnlyRaycast, float intensity)
    {
        new SceneObject().AddComponent<CameraComponent>();
        At(0, 0, 5 * ahead).AddComponent<BoxCollider>();
        var flare = At(0, 0, 50 * ahead).AddComponent<LensFlareRaycastOcclusion>(added => added.useOnlyRaycast = useOnlyRaycast);
        FrameLoop.RunFrames(3);

        Assert.Equal(intensity, flare.GetComponent<LensFlare>()!.intensity);
    }

    [Fact]
    public void A_headlamp_changes_its_material_with_the_quality()
    {
        Quality.Level = 1;
        var (low, high) = (new Material("glow"), new Material("headlamp"));
        // The renderer starts with one empty slot, which the controller fills as soon as it is
        // added: level 1 takes the low material, level 2 the other.
        var lamp = new SceneObject().AddComponent<MeshRenderer>(r => r.Materials = [null]);
        lamp.Owner.AddComponent<HeadlightFlareTierController>(tiers =>
            (tiers.targetRenderer, tiers.lowMaterial, tiers.midHighMaterial) = (lamp, low, high));
        Assert.Same(low, lamp.Materials[0]);

        Quality.Level = 2;

        Assert.Same(high, lamp.Materials[0]);
    }

    static SceneObject At(float x, float y, float z, SceneObject? parent = null) =>
        new("Thing", parent) { Transform = { Position = new Vector3(x, y, z) } };
}
