/*
 * Tests mesh colliders as a road: sliding over inner edges and seams, stopping fast bodies,
 * switching off, moving and destroying, and rays aimed at the joints. Road builds a flat strip at
 * height 0, 20 wide and from Z -10 to 150, in one piece or several under one parent. The surface
 * is the same either way, so the same limits hold for both and a difference points to the seams.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

public sealed class RoadTests : PhysicsScene
{
    static readonly PhysicsMaterial Ice = new() { Friction = 0 };

    /// <summary>
    /// Runs after the base constructor, which has just set gravity to zero.
    /// </summary>
    public RoadTests() => PhysicsWorld.Gravity = new Vector3(0, -10, 0);

    [Theory]
    [InlineData(0, 10, 1)]
    [InlineData(0, 40, 1)]
    [InlineData(25, 25, 1)]
    [InlineData(0, 10, 16)]
    [InlineData(25, 40, 16)]
    public void A_box_slides_along_triangles_and_seams_without_losing_speed_or_hopping(float heading, float speed, int pieces)
    {
        Road(pieces);
        var body = Body(new Vector3(0, 0.5f, 5), body => body.CenterOfMass = Vector3.Zero, new Vector3(1, 1, 2));
        body.GetComponent<BoxCollider>()!.Material = Ice;
        body.Rotation = Rotations.Euler(0, heading, 0);
        // Lets the box settle on the road first, so that the landing does not count as a hop or a
        // loss of speed.
        RunSteps(20);
        // The speed goes along the road whatever the heading, so a turned box meets the edges of
        // the triangles at an angle.
        body.Velocity = new Vector3(0, 0, speed);
        float slowest = speed, highest = 0, lowest = 1;

        while (body.Position.Z < 105)
        {
            RunSteps(1);
            slowest = Math.Min(slowest, body.Velocity.Z);
            highest = Math.Max(highest, body.Position.Y);
            lowest = Math.Min(lowest, body.Position.Y);
        }

        // There is no friction, so a loss of more than 0.1 % would come from catching on an edge.
        // The heights below catch hops and sinking around the resting height of 0.5.
        Assert.InRange(slowest, speed * 0.999f, speed);
        Assert.InRange(highest, 0.4f, 0.51f);
        Assert.InRange(lowest, 0.47f, 0.51f);
        Assert.InRange(MathF.Abs(body.Position.X), 0, 0.1f);
    }

    /// <summary>
    /// At 150 units a second a body moves 3 units a step, 60 times the thickness of the wall, so
    /// checking the end of each step alone would miss it.
    /// </summary>
    [Theory]
    [InlineData(0, -150, 0)]
    [InlineData(0, -40, 60)]
    [InlineData(0, 0, 150)]
    [InlineData(4, -10, 120)]
    public void Fast_bodies_stop_at_the_road_and_at_a_thin_wall(float x, float y, float z)
    {
        Road();
        Block(new Vector3(0, 5, 60), new Vector3(60, 20, 0.05f));
        var body = Body(new Vector3(0, 6, 20), body => body.CollisionDetection = CollisionDetection.Continuous);
        body.Velocity = new Vector3(x, y, z);

        RunSteps(100);

        Assert.InRange(body.Position.Y, 0.3f, 30);
        // The near face of the wall is at 59.975, so the centre of a box that was stopped stays
        // near 59.5.
        Assert.InRange(body.Position.Z, -50, 59.6f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(16)]
    public void A_road_lets_everything_through_while_it_is_switched_off(int pieces)
    {
        var road = Road(pieces);
        var body = Body(new Vector3(0, 0.5f, 5));
        Rests(at: 0.5f);

        // Switching off the parent must reach the pieces below it and let a body that had come to
        // rest fall again.
        road.SetActive(false);
        RunSteps(20);
        Assert.True(body.Position.Y < 0.3f);
        Assert.False(IsHit(above: 0));
        road.SetActive(true);
        Rests(at: 0.5f);

        road.SetActive(false);
        // Moved while it is off, so the colliders must come back at the new height and leave
        // nothing at the old one.
        road.Transform.Position = -Vector3.UnitY;
        road.SetActive(true);
        Rests(at: -0.5f);
        Assert.False(IsHit(above: 0));

        // Destroyed while already off, a different way out than destroying an active road.
        road.SetActive(false);
        road.Destroy();
        RunSteps(20);
        Assert.False(IsHit(above: -1));

        void Rests(float at)
        {
            // Lifts the box slightly above the height expected, so that it has to land again and
            // is not just found lying there.
            body.Position = new Vector3(0, at + 0.1f, 5);
            RunSteps(200);
            Assert.InRange(body.Position.Y, at - 0.05f, at + 0.05f);
            Assert.True(IsHit(above: at - 0.5f));
        }

        // The ray begins 0.5 above the height asked about and ends 0.1 below it, so a road one
        // unit lower is not taken for this one. It is cast away from the body, which is at X 0 and
        // Z 5.
        static bool IsHit(float above) =>
            PhysicsWorld.Raycast(new Vector3(3, above + 0.5f, 30), -Vector3.UnitY, 0.6f, LayerMask.All, out _);
    }

    [Fact]
    public void No_ray_slips_through_between_triangles_or_pieces()
    {
        Road(16);
        for (var x = -8; x <= 8; x++)
            for (var z = 0; z <= 100; z++)
                foreach (var lean in new[] { 0, 0.1f })
                {
                    // The lean in the start and in the direction cancel out at height 0, so each
                    // ray lands on whole numbers. These are the corners, edges and diagonals of
                    // the 2 by 2 squares, and with 16 pieces of length 10 also the seams.
                    var from = new Vector3(x + lean, 1, z + lean);
                    Assert.True(PhysicsWorld.Raycast(from, new Vector3(-lean, -1, -lean), 2, LayerMask.All, out _), $"at {x}, {z}");
                }
        // From below, the triangles are not hit: they have one side, given by their winding.
        Assert.False(PhysicsWorld.Raycast(new Vector3(0, -1, 0), Vector3.UnitY, 9, LayerMask.All, out _));
    }

    static SceneObject Road(int pieces = 1)
    {
        const int Lanes = 10;
        var all = new SceneObject("Roads");
        // The length stays 160 as long as pieces divides 80, as 1 and 16 do.
        var rows = 80 / pieces;
        for (var piece = 0; piece < pieces; piece++)
        {
            var vertices = new Vector3[(rows + 1) * (Lanes + 1)];
            var corners = new List<int>();
            // The index runs across the road first: vertex 12 is the second of the second row, at
            // X = 1 * 2 - 10 = -8 and Z = 2.
            for (var i = 0; i < vertices.Length; i++)
                vertices[i] = new Vector3(i % (Lanes + 1) * 2 - Lanes, 0, i / (Lanes + 1) * 2);
            for (var row = 0; row < rows; row++)
                for (var lane = 0; lane < Lanes; lane++)
                {
                    var at = row * (Lanes + 1) + lane;
                    // Two triangles a square, wound to face up; the first square gives 0, 11, 1
                    // and 1, 11, 12. Turning the order round would let bodies and rays from above
                    // through.
                    corners.AddRange([at, at + Lanes + 1, at + 1, at + 1, at + Lanes + 1, at + Lanes + 2]);
                }
            var owner = new SceneObject("Road", all);
            owner.AddComponent<MeshCollider>(road =>
            {
                road.Mesh = new Mesh { Vertices = vertices, Submeshes = [[.. corners]] };
                road.Material = Ice;
            });
            // Pieces are laid end to end: of 16, the first starts at -10 and the second at 0.
            // Neighbours share no vertices, just the same places along the seam.
            owner.Transform.Position = new Vector3(0, 0, piece * rows * 2 - 10);
        }
        return all;
    }
}
