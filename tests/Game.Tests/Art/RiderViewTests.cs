/*
 * Poses a bike and its rider by running frames and checks where their bones end up. The
 * constructor puts both views on one racer, and the tests set the public values of the views, run
 * the frame loop and compare points carried through the bones. The engine is reset before and
 * after each test because its state is static.
 */
using Dova.Art.Bikes;
using Dova.Art.Riders;
using Dova.Engine;

namespace Dova.Tests.Art;

public sealed class RiderViewTests : IDisposable
{
    readonly BikeView bike;
    readonly RiderView rider;

    public RiderViewTests()
    {
        App.Reset();
        var racer = new SceneObject("Racer");
        // Off the origin and turned about all axes, so that a mix-up of local and world space
        // shows as a distance.
        racer.Transform.SetPose(new Vector3(10, 2, -5), Rotations.Euler(-10, 70, -35));
        bike = racer.AddComponent<BikeView>(view => view.Bones = BikeView.CreateBones(racer));
        // The bike is added first, because the rider needs it set along with his bones.
        rider = racer.AddComponent<RiderView>(view => (view.Bike, view.Bones) = (bike, Skeleton.CreateBones(racer)));
    }

    public void Dispose() => App.Reset();

    [Theory]
    [InlineData(0, 0, 0, 0, 0)]
    [InlineData(-22, 0, 0.2f, 0, 0)]
    [InlineData(22, 10, 0.6f, 0, 0)]
    [InlineData(6, 45, 0.5f, 0, 0)]
    [InlineData(-6, -45, 1, 0, 0)]
    [InlineData(10, 20, 0, 0.14f, 0)]
    [InlineData(-10, -20, 0.4f, 0.12f, 1)]
    public void Hands_stay_on_the_grips_and_feet_on_the_pegs_unless_he_floats(float steer, float lean, float tuck, float rise, float floating)
    {
        bike.Steer = steer;
        (rider.Lean, rider.Tuck, rider.Rise, rider.Float) = (lean, tuck, rise, floating);
        FrameLoop.RunFrames(1);

        for (var side = -1; side <= 1; side += 2)
        {
            var mirror = new Vector3(side, 1, 1);
            // Layout points are measured from the bike, but the steering bone sits at the steering
            // head, so the head's position is taken off before the bone transforms the grip.
            var grip = bike.Bones[(int)BikeBone.Steering].TransformPoint(BikeLayout.Grip * mirror - BikeLayout.SteeringHead);
            var palm = rider.Bones[(int)Bone.HandR.OnSide(side < 0)].TransformPoint(Gloves.BarCentre * mirror);
            Assert.InRange(Vector3.Distance(grip, palm), 0, 0.01f);

            var peg = bike.Bones[(int)BikeBone.Body].TransformPoint(BikeLayout.Peg * mirror);
            var sole = rider.Bones[(int)Bone.FootR.OnSide(side < 0)].TransformPoint(new Vector3(0, -Skeleton.SoleDepth, 0.07f));
            // The comparison with 0.01 is made first and its result must equal whether he is not
            // floating. A floating rider therefore fails if his feet are still on the pegs, while
            // his hands are held to the grips in each case.
            Assert.True(Vector3.Distance(peg, sole) < 0.01f == (floating == 0), $"{Vector3.Distance(peg, sole)} m from the peg");
        }
    }

    [Fact]
    public void Wheels_roll_with_the_speed_and_rise_with_the_suspension()
    {
        // One circumference per second is one turn per second, so 25 frames of 0.01 s make a
        // quarter turn.
        bike.Speed = MathF.Tau * BikeLayout.WheelRadius;
        (bike.FrontTravel, bike.RearTravel) = (0.08f, 0.05f);
        FrameLoop.RunFrames(25, 0.01f);

        var body = bike.Bones[(int)BikeBone.Body];
        var front = bike.Bones[(int)BikeBone.FrontWheel];
        var rear = bike.Bones[(int)BikeBone.RearWheel];
        Assert.Equal(BikeLayout.FrontAxle.Y + 0.08f, body.InverseTransformPoint(front.Position).Y, 0.002f);
        Assert.Equal(BikeLayout.RearAxle.Y + 0.05f, body.InverseTransformPoint(rear.Position).Y, 0.01f);
        // A quarter of a turn takes the top of a wheel to its front.
        Assert.True(Vector3.Distance(body.Forward, front.Up) < 0.01f);
    }

    [Fact]
    public void Posing_allocates_nothing()
    {
        // The first run gets allocations that happen only once out of the way, so that the second
        // measures steady posing alone.
        FrameLoop.RunFrames(200);
        var before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.RunFrames(200);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
