/*
 * Checks rotations and transforms against poses worked out by hand, with small tolerances for
 * float rounding. Forward is +Z, and angles are in degrees, given as pitch, heading and roll.
 */
namespace Dova.Engine.Tests.Objects;

public sealed class TransformTests
{
    public TransformTests() => App.Reset();

    [Theory]
    [InlineData(0, 90, 0, 1, 0, 0)] // a quarter turn of the heading looks to the right
    [InlineData(-90, 0, 0, 0, 1, 0)] // negative pitch looks up
    [InlineData(0, 0, 90, 0, 0, 1)]
    public void Euler_angles_turn_forward(float x, float y, float z, float fx, float fy, float fz)
    {
        // The third row rolls about the forward axis itself, so the direction must not change.
        var turned = Vector3.Transform(Vector3.UnitZ, Rotations.Euler(x, y, z));
        Assert.True(Vector3.Distance(new Vector3(fx, fy, fz), turned) < 1e-5f, turned.ToString());
    }

    [Theory]
    [InlineData(30, 40, 50)]
    [InlineData(-80, 170, -120)]
    public void Angles_survive_the_way_there_and_back(float x, float y, float z) =>
        Assert.True(Vector3.Distance(new Vector3(x, y, z), Rotations.ToEuler(Rotations.Euler(x, y, z))) < 0.01f);

    [Fact]
    public void Looking_along_up_or_nowhere_stays_finite()
    {
        foreach (var forward in new[] { Vector3.Zero, Vector3.UnitY, -Vector3.UnitY })
        {
            var turned = Vector3.Transform(Vector3.UnitZ, Rotations.Look(forward, Vector3.UnitY));
            // A zero direction has no heading and must fall back to +Z; straight up or down is
            // parallel to the up vector and must still be met exactly.
            Assert.True(Vector3.Distance(turned, forward == Vector3.Zero ? Vector3.UnitZ : forward) < 1e-4f, $"{forward}: {turned}");
        }
    }

    [Fact]
    public void World_pose_follows_the_parents_and_is_kept_when_moved_elsewhere()
    {
        var parent = new SceneObject("p");
        parent.Transform.SetPose(new Vector3(10, 0, 0), Rotations.Euler(0, 90, 0));
        parent.Transform.LocalScale = new Vector3(2);
        var child = new SceneObject("c", parent);
        Assert.Equal(parent.Transform.Position, child.Transform.Position);
        child.Transform.LocalPosition = new Vector3(0, 0, 1);
        // The child's (0, 0, 1) is scaled by 2, turned by the heading of 90 degrees to (2, 0, 0)
        // and moved by 10, which gives 12.
        Assert.True(Vector3.Distance(new Vector3(12, 0, 0), child.Transform.Position) < 1e-4f);

        var moves = 0;
        child.Transform.Moved += () => moves++;
        parent.Transform.Position = Vector3.Zero;
        // Moving the parent raises the child's event, and only once.
        Assert.Equal(1, moves);
        Assert.True(Vector3.Distance(new Vector3(2, 0, 0), child.Transform.Position) < 1e-4f);

        child.SetParent(null);
        // Without a parent the local values must take over the world pose, so the scale of 2 and
        // the turn now stand in the child itself.
        Assert.True(Vector3.Distance(new Vector3(2, 0, 0), child.Transform.Position) < 1e-4f);
        Assert.True(Vector3.Distance(Vector3.UnitX, child.Transform.Forward) < 1e-4f);
        Assert.True(Vector3.Distance(new Vector3(2), child.Transform.LocalScale) < 1e-4f);
    }
}
