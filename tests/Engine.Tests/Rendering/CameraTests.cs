/*
 * Checks that the camera's conversions agree: a point given in camera space goes to the world, to
 * the screen and back, and must also lie on the ray through its pixel.
 */
using Dova.Engine.Rendering;

namespace Dova.Engine.Tests.Rendering;

public sealed class CameraTests
{
    /// <summary>
    /// At 90 degrees half the view's height equals the distance, so 10 across at distance 10 is 540
    /// pixels: 960 + 540 = 1500. In the flat case 5 units make 540 pixels at whatever distance.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 0, 10, 960, 540, 10)]
    [InlineData(false, 10, 0, 10, 1500, 540, 10)]
    [InlineData(false, 0, 10, 10, 960, 1080, 10)]
    [InlineData(true, 5, -5, 40, 1500, 0, 40)]
    public void Points_of_the_world_have_a_place_on_the_screen(bool isFlat, float x, float y, float z, float screenX, float screenY, float ahead)
    {
        App.Reset();
        Screen.Set(1920, 1080);
        var camera = new SceneObject("Camera").AddComponent<CameraComponent>();
        (camera.FieldOfView, camera.IsOrthographic) = (90, isFlat);
        camera.Transform.Position = new Vector3(3, 4, 5);
        camera.Transform.Rotation = Rotations.Euler(10, 120, 5);
        var world = camera.Transform.TransformPoint(new Vector3(x, y, z));

        var point = camera.WorldToScreenPoint(world);
        Assert.True(Vector3.Distance(new Vector3(screenX, screenY, ahead), point) < 0.1f, point.ToString());
        Assert.True(Vector3.Distance(world, camera.ScreenToWorldPoint(point)) < 0.01f);
        var (origin, direction) = camera.ScreenPointToRay(new Vector2(point.X, point.Y));
        // The cross product of two unit vectors has the length of the sine of their angle, so near
        // zero means parallel.
        Assert.True(Vector3.Cross(Vector3.Normalize(world - origin), direction).Length() < 1e-3f);
    }
}
