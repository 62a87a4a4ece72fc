/*
 * Each test sends a body through or into a trigger block, advances the simulation with RunSteps
 * and compares the trigger's Witness story, such as "in out", with the visits expected. The story
 * grows by one word per callback, so a doubled or missing enter or exit changes the string. Steps
 * and speeds are chosen so that the body is clearly inside or outside at each check.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

public sealed class TriggerTests : PhysicsScene
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_passes_is_told_once_in_and_once_out(bool isKinematic)
    {
        var trigger = Block(new Vector3(0, 0, 5), new Vector3(4, 4, 2), isTrigger: true).Owner.AddComponent<Witness>();
        var body = Body(Vector3.Zero, body => body.IsKinematic = isKinematic);
        var passer = body.Owner.AddComponent<Witness>();

        for (var i = 0; i < 100; i++)
        {
            // The move is ordered anew before each step, so nothing that slows a free body in one
            // step adds up.
            if (isKinematic)
                body.MovePosition(body.Position + new Vector3(0, 0, 0.1f));
            else
                body.Velocity = new Vector3(0, 0, 5);
            RunSteps(1);
        }

        Assert.Equal("in out", trigger.Story);
        Assert.Equal("in out", passer.Story);
        // Both ways cover the same distance: 100 moves of 0.1, or speed 5 over 100 steps of 0.02
        // s.
        Assert.Equal(10, body.Position.Z, 3);
    }

    [Fact]
    public void Each_collider_of_a_body_counts()
    {
        var trigger = Block(new Vector3(0, 0, 5), new Vector3(4, 4, 2), isTrigger: true).Owner.AddComponent<Witness>();
        var body = Body(Vector3.Zero);
        var tail = new SceneObject("Tail", body.Owner);
        tail.Transform.LocalPosition = new Vector3(0, 0, -4);
        tail.AddComponent<SphereCollider>();
        body.Velocity = new Vector3(0, 0, 5);

        // After 70 steps the body is near z = 7 and its tail near 3, on either side of the
        // trigger, which spans 4 to 6.
        RunSteps(70);
        Assert.Equal("in out", trigger.Story);
        RunSteps(70);
        Assert.Equal("in out in out", trigger.Story);
    }

    [Fact]
    public void Falling_asleep_inside_is_no_exit_and_waking_no_second_enter()
    {
        var trigger = Block(Vector3.Zero, new Vector3(4), isTrigger: true).Owner.AddComponent<Witness>();
        var body = Body(Vector3.Zero);

        RunSteps(200);
        Assert.True(body.IsSleeping);
        Assert.Equal("in", trigger.Story);
        body.WakeUp();
        RunSteps(5);
        Assert.False(body.IsSleeping);
        Assert.Equal("in", trigger.Story);
        body.Position = new Vector3(10, 0, 0);
        RunSteps(2);
        Assert.Equal("in out", trigger.Story);
    }

    [Fact]
    public void Switching_the_visitor_off_ends_its_visit()
    {
        var trigger = Block(Vector3.Zero, new Vector3(4), isTrigger: true).Owner.AddComponent<Witness>();
        var body = Body(Vector3.Zero);
        RunSteps(1);

        body.Owner.SetActive(false);
        RunSteps(1);
        // Witness sets LastVisitor on exit alone, so this shows that the exit still names the body
        // that was switched off.
        Assert.Same(body, trigger.LastVisitor!.Body);
        body.Owner.SetActive(true);
        RunSteps(1);
        body.Owner.Destroy();
        RunSteps(2);

        Assert.Equal("in out in out", trigger.Story);
    }
}
