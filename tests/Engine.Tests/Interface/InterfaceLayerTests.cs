/*
 * Draws a real window and samples single pixels to check that the interface lies over the world
 * and can show another camera's picture. One camera fills a texture with green, the main one fills
 * the window with blue, and the interface puts the green texture, a striped one and a letter on
 * top. Each sampled pixel stands for one of these layers.
 */
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Tests.Rendering;
using static Dova.Engine.Interface.Elements;

namespace Dova.Engine.Tests.Interface;

public class InterfaceLayerTests
{
    [GraphicsFact]
    public void A_window_shows_the_interface_in_front_of_the_world_and_worlds_inside_it()
    {
        using var test = new TestWindow();
        using var layer = new InterfaceLayer(test.Window);
        var view = new RenderTexture(64, 64);
        new SceneObject("Camera")
            .AddComponent<CameraComponent>(camera => (camera.Target, camera.Clear, camera.Background, camera.UsesEffects)
            = (view, CameraClear.Color, new Color(0, 1, 0, 1), false));
        new SceneObject("Main")
            .AddComponent<CameraComponent>(camera => (camera.Clear, camera.Background) = (CameraClear.Color, new Color(0, 0, 1, 1)));
        // One red and one white pixel. The UvRect below is 2 wide and repeats them, which makes
        // four stripes, and nearest filtering keeps their edges sharp.
        var stripes = new PixelTexture(2, 1) { Filter = TextureFilter.Nearest };
        new byte[] { 255, 0, 0, 255, 255, 255, 255, 255 }.CopyTo(stripes.Pixels, 0);
        Templates.Instantiate(Templates.Build(() => Root("Screen")
        [
            new Element("camera").At(Anchor.BottomLeft).Size(480, 540).With<RawImage>(image => image.Texture = view),
            new Element("stripes").At(Anchor.BottomRight).Size(480, 540)
                .With<RawImage>(image => (image.Texture, image.UvRect) = (stripes, new Rect(0, 0, 2, 1))),
            new Element("text").At(Anchor.Top).Size(800, 540).With<RichText>(text => (text.Text, text.FontSize) = ("I", 700))
        ]));

        // These pictures only move the frames along; the one judged is the fourth.
        for (var frame = 0; frame < 3; frame++)
            test.Picture().Dispose();
        using var picture = test.Picture();

        // Rows count from the top, so 130 is in the lower half. The second point lies between the
        // two images, where the world has to show.
        var (left, middle) = (picture.GetPixel(40, 130), picture.GetPixel(120, 130));
        Assert.True(left.Green > 200 && left.Red < 60, $"{left}");
        Assert.True(middle.Blue > 200 && middle.Red < 60, $"{middle}");
        // One sample per stripe. Green tells them apart, being 0 in red and 255 in white.
        Assert.Equal([0, 255, 0, 255], new[] { 250, 270, 290, 310 }.Select(x => (int)picture.GetPixel(x, 130).Green));
        // The middle of the letter: the blue world behind it has no red.
        Assert.Equal(255, picture.GetPixel(160, 45).Red);
    }
}
