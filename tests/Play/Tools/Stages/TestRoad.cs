/*
 * Makes a road from one formula, and things to put on it. Middle gives the centre line, and the
 * mesh, posts, riders and boxes are all placed from it, so a change there moves everything
 * together. Build makes the road and its posts; AddRiders and AddLyingBoxes put bodies above it
 * and return them in order. Rider asks Middle for its way in each step.
 */
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Play.Stages;

/// <summary>Two kilometres of hilly, winding road of 20,000 triangles, with riders on sprung wheels or boxes lying about.</summary>
public static class TestRoad
{
    /// <summary>
    /// Rider casts its wheels against this layer and its sweeps against the next. Riders and boxes
    /// are on layer 1, so neither finds them.
    /// </summary>
    public const int RoadLayer = 8;
    public const int ObstacleLayer = 9;
    const int Lanes = 10;
    const int Rows = 1000;
    const float Width = 12;
    public const float Length = 2000;

    /// <summary>The middle of the road so far along it.</summary>
    public static Vector3 Middle(float z) =>
        new(30 * (1 - MathF.Cos(z / 90)), 6 * MathF.Sin(z / 70), z);

    public static Mesh BuildMesh()
    {
        var vertices = new List<Vector3>();
        var corners = new List<int>();
        for (var row = 0; row <= Rows; row++)
        {
            var z = row * Length / Rows;
            // Lies level and square to the road's direction, measured over one unit around z.
            // Being of length 1, it keeps the road 12 wide in bends and on slopes.
            var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, Middle(z + 0.5f) - Middle(z - 0.5f)));
            for (var lane = 0; lane <= Lanes; lane++)
                vertices.Add(Middle(z) + side * (Width * ((float)lane / Lanes - 0.5f)));
        }
        for (var row = 0; row < Rows; row++)
            for (var lane = 0; lane < Lanes; lane++)
            {
                // A row has 11 vertices for its 10 lanes. Row 1, lane 0 starts at 11, and its
                // triangles are 11, 22, 12 and 12, 22, 23.
                var at = row * (Lanes + 1) + lane;
                corners.AddRange([at, at + Lanes + 1, at + 1, at + 1, at + Lanes + 1, at + Lanes + 2]);
            }
        var mesh = new Mesh { Vertices = [.. vertices], Submeshes = [[.. corners]] };
        mesh.Changed();
        return mesh;
    }

    public static void Build()
    {
        var road = new SceneObject("Road") { Layer = RoadLayer, IsStatic = true };
        road.AddComponent<MeshCollider>(collider => collider.Mesh = BuildMesh());
        // 39 posts, from 50 to 1950. At 5 from the middle they stand on the road, whose edge is at
        // 6.
        for (var z = 50f; z < Length; z += 50)
        {
            var post = new SceneObject("Post") { Layer = ObstacleLayer };
            post.Transform.Position = Middle(z) + new Vector3(5, 1, 0);
            post.AddComponent<BoxCollider>(box => box.Size = new Vector3(0.5f, 2, 0.5f));
        }
    }

    public static List<Rider> AddRiders(int count)
    {
        var riders = new List<Rider>();
        for (var i = 0; i < count; i++)
        {
            var owner = new SceneObject($"Rider {i}") { Layer = 1 };
            // Three abreast at -1, 0 and 1, with 6 along the road from each rider to the next.
            owner.Transform.Position = Middle(10 + i * 6) + new Vector3(i % 3 - 1, 1, 0);
            owner.AddComponent<BoxCollider>(box =>
            {
                box.Size = new Vector3(0.6f, 0.8f, 2);
                box.Center = new Vector3(0, 0.3f, 0);
            });
            // Must come before Rider, which fetches the body in OnCreate.
            owner.AddComponent<RigidBody>(body =>
            {
                body.Mass = 200;
                body.CollisionDetection = CollisionDetection.Continuous;
            });
            // The first rider goes without the sweeps.
            riders.Add(owner.AddComponent<Rider>(rider => rider.LooksAhead = i > 0));
        }
        return riders;
    }

    public static List<RigidBody> AddLyingBoxes(int count)
    {
        var boxes = new List<RigidBody>();
        for (var i = 0; i < count; i++)
        {
            var owner = new SceneObject($"Box {i}") { Layer = 1 };
            // The box is 0.8 high, so its underside starts 0.4 above the middle line and it drops
            // before it lies still.
            owner.Transform.Position = Middle(110 + i * 6) + new Vector3(0, 0.8f, 0);
            owner.AddComponent<BoxCollider>(box => box.Size = new Vector3(0.6f, 0.8f, 2));
            boxes.Add(owner.AddComponent<RigidBody>(body => body.Mass = 200));
        }
        return boxes;
    }
}
