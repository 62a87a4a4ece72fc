using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Rendering;

namespace Dova.Garage;

/// <summary>Makes a sprite of what the camera beside it sees. The quality's render scale doesn't touch pictures in textures.</summary>
public sealed class CarIconRenderer : Component
{
    public int width = 360, height = 240;

    /// <summary>A new sprite each time; none without a window.</summary>
    public Sprite? Render()
    {
        var camera = GetComponent<CameraComponent>()!;
        using var picture = camera.Target = new RenderTexture(width, height);
        using var pixels = new PixelTexture(width, height);
        camera.Render();
        camera.Target = null;
        return picture.Read(pixels) ? new Sprite(pixels.ToImage()) : null;
    }
}
