/*
 * Exercises the geometry helpers: boards laid over two or four supports, a one-dimensional grid,
 * damped rotation, and searches and changes in a scene hierarchy. The constructor resets the app
 * before each test, and the tests then build their own small object trees. Board components get
 * their fields in the AddComponent callback and need one frame before the child's pose can be
 * read. The other tests call the helpers directly and check the result at once.
 */
using Dova.Common;
using Dova.Engine;

namespace Dova.Game.Tests;

public sealed class GeometryTests
{
    public GeometryTests() => App.Reset();

    /// <summary>
    /// Averaging gives (1 + 0 + 0 + 1) / 4 = 0.5. The diagonal rows fit the mean of h1 and h4: 1
    /// for (1, 0, 0, 1), but 0.5 for (1, 1, 0, 0).
    /// </summary>
    [Theory]
    [InlineData(PlaneCalculationMode.AverageCenter, 0, 0, 0, 0, 0)]
    [InlineData(PlaneCalculationMode.PrimaryDiagonalCenter, 0, 0, 0, 0, 0)]
    [InlineData(PlaneCalculationMode.AverageCenter, 1, 0, 0, 1, 0.5f)]
    [InlineData(PlaneCalculationMode.PrimaryDiagonalCenter, 1, 0, 0, 1, 1)]
    [InlineData(PlaneCalculationMode.PrimaryDiagonalCenter, 1, 1, 0, 0, 0.5f)]
    public void A_board_rests_on_four_supports(PlaneCalculationMode mode, float h1, float h2, float h3, float h4, float expected)
    {
        var root = new SceneObject("Board");
        var child = new SceneObject("Deck", root);
        root.AddComponent<LocalPlaneByFourPoints>(plane =>
        {
            (plane.h1, plane.h2, plane.h3, plane.h4) = (h1, h2, h3, h4);
            plane.mode = mode;
            plane.child = child.Transform;
            // The supports are the corners of a unit square, and each diagonal must join opposite
            // corners, so the assignments go first A, second A, second B, first B, in step with h1
            // to h4.
            plane.firstDiagonal.PositionA.Origin = Support(-0.5f, 0.5f);
            plane.secondDiagonal.PositionA.Origin = Support(0.5f, 0.5f);
            plane.secondDiagonal.PositionB.Origin = Support(-0.5f, -0.5f);
            plane.firstDiagonal.PositionB.Origin = Support(0.5f, -0.5f);
        });
        FrameLoop.RunFrames(1);

        Assert.Equal(expected, child.Transform.LocalPosition.Y, 4);
        // Catches a plane normal that points down; the bound allows a tilt of up to 60 degrees.
        Assert.True(child.Transform.Up.Y > 0.5f);
        // Of the present rows, only those with all heights zero get here: level supports must
        // leave the deck unrotated.
        if (h1 == h2 && h2 == h3)
            Assert.Equal(Quaternion.Identity, child.Transform.LocalRotation);

        Transform Support(float x, float z)
        {
            var support = new SceneObject("Support", root);
            support.Transform.LocalPosition = new Vector3(x, 0, z);
            return support.Transform;
        }
    }

    [Fact]
    public void A_board_pitches_between_two_supports()
    {
        var root = new SceneObject("Board");
        var (child, near, far) = (new SceneObject("Deck", root), new SceneObject("Near", root), new SceneObject("Far", root));
        far.Transform.LocalPosition = new Vector3(0, 0, 1);
        root.AddComponent<LocalPlaneByTwoPoints>(plane =>
        {
            (plane.child, plane.firstPoint.Origin, plane.secondPoint.Origin) = (child.Transform, near.Transform, far.Transform);
            (plane.h2, plane.heightOffset) = (1, 0.25f);
        });
        FrameLoop.RunFrames(1);

        // The middle of heights 0 and 1 is 0.5, and the offset of 0.25 is added on top.
        Assert.Equal(0.75f, child.Transform.LocalPosition.Y, 4);
        // A rise of 1 over a distance of 1 along Z is 45 degrees; lifting the far end is a
        // negative turn about X.
        Assert.Equal(-45, child.Transform.LocalEulerAngles.X, 3);
    }

    [Fact]
    public void A_grid_finds_objects_by_cell()
    {
        var grid = new LinearHashGrid(5);
        grid.Insert("a", 12.5f);
        grid.Insert("a", -0.5f);
        // With cells of 5, 12.5 falls in 10 to 15 and -0.5 in -5 to 0. Positions must round down,
        // not towards zero, or -0.5 would share a cell with 0.
        Assert.True(grid.HasObject(10) && !grid.HasObject(15) && grid.HasObject(-4) && !grid.HasObject(0));
        // 14 lies in the same cell as 12.5, so the exact position of the insert isn't needed; the
        // entry below zero stays until the removal without a position.
        grid.Remove("a", 14);
        Assert.True(!grid.HasObject(10) && grid.HasObject(-1));
        grid.Remove("a");
        Assert.False(grid.HasObject(-1));
    }

    [Theory]
    [InlineData(90)]
    [InlineData(180)]
    public void A_rotation_follows_its_target_softly(float degrees)
    {
        var target = Rotations.Euler(0, degrees, 0);
        var rotation = Quaternion.Identity;
        var velocity = 0f;
        // A hundred steps of 0.02 make 2 seconds, ten times the smoothing time. The velocity
        // carries over between calls, and no step may overshoot and widen the angle.
        for (var i = 0; i < 100; i++)
        {
            var before = Angles.Between(rotation, target);
            rotation = MathUtils.SmoothDampQuaternion(rotation, target, ref velocity, 0.2f, 0.02f);
            Assert.True(Angles.Between(rotation, target) <= before);
        }
        Assert.Equal(0, Angles.Between(rotation, target), 1);
    }

    [Fact]
    public void A_search_prefers_direct_children_then_earlier_branches()
    {
        var root = new SceneObject("Root");
        var (first, second) = (new SceneObject("First", root), new SceneObject("Second", root));
        var deep = new SceneObject("Lamp", new SceneObject("Arm", first));
        _ = new SceneObject("Lamp", second);
        // The lamp under Second is nearer the root, yet the one in First's branch wins: below the
        // direct children the search goes branch by branch, not level by level.
        Assert.Same(deep.Transform, root.Transform.FindRecursively("Lamp"));
        var direct = new SceneObject("Lamp", root);
        Assert.Same(direct.Transform, root.Transform.FindRecursively("Lamp"));
        Assert.Null(root.Transform.FindRecursively("Wheel"));
        Assert.Equal("Root/First/Arm/Lamp", deep.Transform.GetFullPath());
        Assert.Equal("<null>", ((Transform?)null).GetFullPath());

        root.SetLayerRecursively(3);
        deep.Layer = 5;
        // Only objects on layer 5 change, so Second keeps the 3 it was given above.
        root.ReplaceLayerRecursively(5, 6);
        Assert.Equal((3, 6), (second.Layer, deep.Layer));
    }

    [Fact]
    public void Flattened_children_keep_their_place_in_the_world()
    {
        var root = new SceneObject("Root");
        root.Transform.Position = new Vector3(1, 2, 3);
        SceneObject[] children = [new("A", root), new("B", root), new("C", root)];
        children[1].Transform.LocalPosition = Vector3.UnitX;
        // Flattening happens as the component is added, with no frame run. B stood at (1, 2, 3) +
        // (1, 0, 0), which must survive losing its parent.
        root.AddComponent<FlattenHierarchy>();

        Assert.Empty(root.Children);
        Assert.All(children, child => Assert.Null(child.Parent));
        Assert.Equal(new Vector3(2, 2, 3), children[1].Transform.Position);
    }
}
