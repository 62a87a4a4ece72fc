/*
 * Thins out a finely divided, lit wall and checks that it still covers the same area and shows
 * nearly the same light with far fewer triangles.
 */
using Dova.Art.Rooms;
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.Tests.Art;

public class EvenLightTests
{
    [Theory]
    [InlineData(0, 250)]
    [InlineData(0.5f, 800)]
    public void A_wall_keeps_its_fine_corners_only_where_the_light_bends(float spot, int mostTriangles)
    {
        var wall = new Model();
        wall.Panel(default, Vector3.UnitX * 4, Vector3.UnitY * 4, new Paint(Color.White, Finish.Matte), 0.1f);
        // Taken before thinning, because the result of Thin holds indices into this list as it was
        // for the full wall.
        Vector3[] light = [.. wall.Vertices.Select(vertex => LightAt(vertex.Position))];

        var left = EvenLight.Thin(wall, light);

        Assert.Equal(left.Length, wall.Vertices.Count);
        Assert.InRange(wall.TriangleCount, 2, mostTriangles);
        var area = 0f;
        for (var i = 0; i < wall.Indices.Count; i += 3)
        {
            var (a, b, c) = (wall.Indices[i], wall.Indices[i + 1], wall.Indices[i + 2]);
            var (at, ab, ac) = (wall.Vertices[a].Position, wall.Vertices[b].Position, wall.Vertices[c].Position);
            // Half the cross product along the normal is a signed area, so a flipped triangle
            // would lower the sum below 4 × 4 = 16.
            area += Vector3.Dot(Vector3.Cross(ab - at, ac - at), wall.Vertices[a].Normal) / 2;
            // The mean of the corners is what a renderer would interpolate at the triangle's
            // centre, where the true light is then computed for comparison.
            var between = (light[left[a]] + light[left[b]] + light[left[c]]) / 3;
            Assert.InRange(Vector3.Distance(between, LightAt((at + ab + ac) / 3)), 0, 0.04f);
        }
        Assert.Equal(16, area, 0.01f);

        Vector3 LightAt(Vector3 place) => new(0.1f + 0.05f * place.X + spot * MathF.Exp(-Vector3.DistanceSquared(place, new(2, 2, 0)) * 8));
    }
}
