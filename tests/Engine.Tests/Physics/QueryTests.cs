/*
 * Tests rays and sphere casts against the world: the nearest hit, several hits in order, many
 * sweeps in one call, and the filters by layer, trigger and length. Blocks are placed so that
 * their faces lie at known distances, and the hit is compared with these. Most tests run no steps
 * at all, so queries must see colliders as soon as they are made, moved or rescaled.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

public sealed class QueryTests : PhysicsScene
{
    [Fact]
    public void A_ray_finds_the_nearest_on_its_layers()
    {
        var ghost = Block(new Vector3(0, 0, 2), Vector3.One, isTrigger: true);
        Block(new Vector3(0, 0, 4), Vector3.One, layer: 3);
        var wall = Block(new Vector3(0, 0, 6), Vector3.One);

        // The direction is 7 long, yet the distance below comes out in world units: 6 - 0.5 = 5.5.
        // The trigger in front is passed over because queries skip triggers unless told otherwise.
        Assert.True(PhysicsWorld.Raycast(Vector3.Zero, new Vector3(0, 0, 7), 100, ~LayerMask.OfLayer(3), out var hit));
        Assert.Same(wall, hit.Collider);
        Assert.Equal(5.5f, hit.Distance, 4);
        AssertNear(new Vector3(0, 0, 5.5f), hit.Point);
        AssertNear(-Vector3.UnitZ, hit.Normal);

        Assert.True(PhysicsWorld.Raycast(Vector3.Zero, Vector3.UnitZ, 100, LayerMask.All, out hit, QueryTriggers.Collide));
        Assert.Same(ghost, hit.Collider);
        // Within 3 there is just the trigger, as the next face is at 3.5. A miss must also clear
        // the hit left over from the call before.
        Assert.False(PhysicsWorld.Raycast(Vector3.Zero, Vector3.UnitZ, 3, LayerMask.All, out hit));
        Assert.Null(hit.Collider);
        // A direction of zero length is a miss, not an error.
        Assert.False(PhysicsWorld.Raycast(Vector3.Zero, Vector3.Zero, 3, LayerMask.All, out _));
    }

    /// <summary>Close by, and where many shapes share a layer, hits are found in different ways.</summary>
    [Theory]
    [InlineData(0.5f, 1.5f, 0)]
    [InlineData(1.5f, 4, 0)]
    [InlineData(2.01f, 2.3f, 0)]
    [InlineData(5, 9, 0)]
    [InlineData(1.5f, 4, 300)]
    [InlineData(5, 9, 300)]
    public void The_nearer_of_two_is_hit_at_every_distance(float near, float far, int others)
    {
        var size = new Vector3(1, 1, 0.1f);
        // Plates are 0.1 thick, so a centre 0.05 further out puts the front face exactly at the
        // distance asked for.
        Block(new Vector3(0, 0, far + 0.05f), size);
        var nearer = Block(new Vector3(0, 0, near + 0.05f), size);
        // These stand at X of 10 and more, out of the way of the ray; they just fill the layer.
        for (var i = 0; i < others; i++)
            Block(new Vector3(10 + i * 2, 0, 0), size);

        Assert.True(PhysicsWorld.Raycast(Vector3.Zero, Vector3.UnitZ, 100, LayerMask.All, out var hit));
        Assert.Equal((nearer, near), (hit.Collider, MathF.Round(hit.Distance, 3)));
        Assert.True(PhysicsWorld.SphereCast(Vector3.Zero, 0.2f, Vector3.UnitZ, 100, LayerMask.All, out hit));
        // A sphere's distance is the way of its centre, so it stops its radius short of the face:
        // 5 - 0.2 = 4.8.
        Assert.Equal((nearer, MathF.Round(near - 0.2f, 3)), (hit.Collider, MathF.Round(hit.Distance, 3)));
        // Both limits end 0.01 before the touch, which shows that the length is kept to closely
        // and that a sphere's length is measured without its radius.
        Assert.False(PhysicsWorld.Raycast(Vector3.Zero, Vector3.UnitZ, near - 0.01f, LayerMask.All, out _));
        Assert.False(PhysicsWorld.SphereCast(Vector3.Zero, 0.2f, Vector3.UnitZ, near - 0.21f, LayerMask.All, out _));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void On_the_ridge_of_a_roof_the_same_side_is_hit_whichever_was_built_first(float height)
    {
        // The ray comes down right on the shared edge, where both slopes are equally far. What
        // breaks the tie must not be the order in which they were built.
        Assert.Equal(Look(firstSide: 1), Look(firstSide: -1));

        (Vector3, Vector3) Look(int firstSide)
        {
            // The second look needs an empty world, or it would find the slopes of the first as
            // well.
            App.Reset();
            // Using side in the first two corners as well swaps them for the other slope, so both
            // triangles keep a winding that faces up.
            foreach (var side in (int[])[firstSide, -firstSide])
                new SceneObject("Slope").AddComponent<MeshCollider>(slope => slope.Mesh = new Mesh
                {
                    Vertices = [new(0, 0, -side), new(0, 0, side), new(side, -1, 0)], Submeshes = [[0, 1, 2]],
                });
            Span<RaycastHit> hits = new RaycastHit[2];
            Assert.True(PhysicsWorld.Raycast(Vector3.UnitY * height, -Vector3.UnitY, 100, LayerMask.All, out var hit));
            Assert.Equal(2, PhysicsWorld.Raycast(Vector3.UnitY * height, -Vector3.UnitY, 100, LayerMask.All, hits));
            return (hit.Normal, hits[0].Normal);
        }
    }

    [Fact]
    public void What_a_query_starts_in_is_not_hit()
    {
        Block(Vector3.Zero, Vector3.One);
        var wall = Block(new Vector3(0, 0, 6), Vector3.One);

        Assert.True(PhysicsWorld.Raycast(Vector3.Zero, Vector3.UnitZ, 100, LayerMask.All, out var hit));
        Assert.Same(wall, hit.Collider);
        // With a radius of 0.7 the sphere sticks out of the block on every side and still must not
        // report it.
        Assert.True(PhysicsWorld.SphereCast(Vector3.Zero, 0.7f, Vector3.UnitZ, 100, LayerMask.All, out hit));
        Assert.Same(wall, hit.Collider);
    }

    [Fact]
    public void A_sphere_tells_its_way_and_where_it_touches()
    {
        var wall = Block(new Vector3(0, 0, 6), new Vector3(10, 10, 1));

        Assert.True(PhysicsWorld.SphereCast(new Vector3(1, 2, 0), 0.5f, Vector3.UnitZ, 10, LayerMask.All, out var hit));

        Assert.Same(wall, hit.Collider);
        // The centre goes 5 units, to half a unit before the face at 5.5, while the point lies on
        // the face itself.
        Assert.Equal(5, hit.Distance, 3);
        AssertNear(new Vector3(1, 2, 5.5f), hit.Point, 1e-3f);
        AssertNear(-Vector3.UnitZ, hit.Normal, 1e-3f);
    }

    [Fact]
    public void Many_hits_come_nearest_first_and_each_collider_once()
    {
        // Built out of order, so that the order of the hits can come from their distance alone.
        var far = Block(new Vector3(0, 0, 9), Vector3.One);
        var near = Block(new Vector3(0, 0, 3), Vector3.One);
        var middle = Block(new Vector3(0, 0, 6), Vector3.One);
        Span<RaycastHit> hits = new RaycastHit[5];

        Assert.Equal(3, PhysicsWorld.Raycast(Vector3.Zero, Vector3.UnitZ, 100, LayerMask.All, hits));
        Assert.Equal([near, middle, far], [hits[0].Collider, hits[1].Collider, hits[2].Collider]);
        // With room for two of the three, the nearest two are kept and the count is that of the
        // hits written.
        Assert.Equal(2, PhysicsWorld.SphereCast(Vector3.Zero, 0.4f, Vector3.UnitZ, 100, LayerMask.All, hits[..2]));
        Assert.Equal([near, middle], [hits[0].Collider, hits[1].Collider]);
    }

    [Fact]
    public void Sweeps_cast_together_leave_their_places_empty_where_they_miss()
    {
        var wall = Block(new Vector3(0, 0, 12), Vector3.One);
        var hits = new RaycastHit[6];
        // Old hits in all places show that the call empties those it does not fill.
        Array.Fill(hits, new RaycastHit(wall, default, default, 1));
        // The wall's face is at 11.5. The first sweep reaches 7.5 + 1 = 8.5 and misses; the second
        // starts at 7.5 and touches after 11.5 - 7.5 - 1 = 3; the default one has no direction or
        // length.
        ReadOnlySpan<SphereSweep> sweeps =
            [new(Vector3.Zero, 1, Vector3.UnitZ, 7.5f), new(new Vector3(0, 0, 7.5f), 1, Vector3.UnitZ, 7.5f), default];

        // Two places belong to each sweep, so the second sweep's first hit is at index 2.
        PhysicsWorld.SphereCast(sweeps, hits, 2, LayerMask.All);

        Assert.Equal([null, null, wall, null, null, null], hits.Select(hit => hit.Collider));
        Assert.Equal(3, hits[2].Distance, 3);
    }

    [Fact]
    public void A_fast_body_is_found_where_it_is_and_on_the_layer_that_it_has_now()
    {
        var body = Body(Vector3.Zero, body => body.UseGravity = false);
        body.Velocity = new Vector3(100, 0, 0);
        RunSteps(5);
        Assert.True(IsSeen(0));

        // No step follows, so the query must take the layer from the object as it is now. By then
        // the body is about 10 units from where it was made.
        body.Owner.Layer = 5;

        Assert.Equal((false, true), (IsSeen(0), IsSeen(5)));

        bool IsSeen(int layer) =>
            PhysicsWorld.SphereCast(body.Position + new Vector3(0, 5, 0), 0.1f, -Vector3.UnitY, float.PositiveInfinity, LayerMask.OfLayer(layer), out _);
    }

    [Fact]
    public void A_moved_transform_is_found_at_its_new_place_at_once()
    {
        var wall = Block(Vector3.Zero, Vector3.One);
        wall.Transform.Position = new Vector3(20, 0, 0);
        Assert.True(PhysicsWorld.Raycast(new Vector3(20, 5, 0), -Vector3.UnitY, 10, LayerMask.All, out _));

        // The second move comes after a query has already found the wall at 20, so a place
        // remembered from that query would be noticed.
        wall.Transform.Position = new Vector3(30, 0, 0);
        wall.Transform.LocalScale = new Vector3(1, 4, 1);
        Assert.True(PhysicsWorld.Raycast(new Vector3(30, 5, 0), -Vector3.UnitY, 10, LayerMask.All, out var hit));
        // Scaled to a height of 4, the top is at 2, which is 3 below the start of the ray.
        Assert.Equal(3, hit.Distance, 4);
        Assert.False(PhysicsWorld.Raycast(new Vector3(20, 5, 0), -Vector3.UnitY, 10, LayerMask.All, out _));
    }
}
