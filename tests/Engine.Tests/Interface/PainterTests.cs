/*
 * Checks what the painter puts on the screen and how often it has to draw a graphic anew. Some
 * tests call `Painter.Draw` on their own surface and read `Sketch.Strokes`, which rises when the
 * picture is really drawn and not when a finished one is used again. Others build a `Stage` and
 * read single pixels with `Stage.ColorAt`, whose coordinates start at the bottom left. The stage
 * is 1920 by 1080 unless a size is given, and the pixel positions rely on that.
 */
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using SkiaSharp;
using static Dova.Engine.Interface.Elements;

namespace Dova.Engine.Tests.Interface;

public class PainterTests
{
    static readonly Color Red = new(1, 0, 0);
    static readonly Color Blue = new(0, 0, 1);

    [Fact]
    public void What_has_not_changed_is_not_drawn_again()
    {
        var stage = new Stage(() => Group("group").With<CanvasGroup>()[new Element("sketch").At(Anchor.Center).With<Sketch>()]);
        var sketch = stage.Find<Sketch>("sketch");
        using var painter = new Painter();
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));

        Draw();
        Draw();
        sketch.Transform.LocalPosition += new Vector3(5, 0, 0);
        Draw();
        stage.Find<CanvasGroup>("group").Alpha = 0.5f;
        sketch.Transform.LocalEulerAngles = new Vector3(0, 0, 30);
        Draw();
        // Four draws have needed one stroke: moving, fading and turning all reuse the finished
        // picture. A new colour, below, changes the picture itself and costs one more.
        Assert.Equal(1, sketch.Strokes);

        sketch.Color = Red;
        Draw();
        Draw();
        Assert.Equal(2, sketch.Strokes);

        void Draw() => painter.Draw(surface.Canvas, null);
    }

    [Fact]
    public void What_never_stops_growing_is_drawn_again_for_a_larger_window_and_only_then()
    {
        var stage = new Stage(() => new Element("sketch").At(Anchor.Center).With<Sketch>(), 1280, 720);
        var sketch = stage.Find<Sketch>("sketch");
        using var painter = new Painter();
        // The surface has the larger size from the start, so the later change of `Screen` is the
        // only thing that can call for a second stroke.
        using var surface = SKSurface.Create(new SKImageInfo(3840, 2160));

        Breathe();
        Assert.Equal(1, sketch.Strokes);
        Screen.Set(3840, 2160);
        Breathe();
        Assert.Equal(2, sketch.Strokes);

        void Breathe()
        {
            for (var frame = 0; frame < 10; frame++)
            {
                // Ten steps add about 5 percent, too little for a new picture, whereas the larger
                // window shows the sketch three times as big.
                sketch.Transform.LocalScale *= 1.005f;
                FrameLoop.RunFrames(1);
                painter.Draw(surface.Canvas, null);
            }
        }
    }

    [Fact]
    public void What_fades_in_has_its_picture_already()
    {
        var stage = new Stage(() => Group("group").With<CanvasGroup>(group => group.Alpha = 0)[new Element("sketch").At(Anchor.Center).With<Sketch>()]);
        var sketch = stage.Find<Sketch>("sketch");
        using var painter = new Painter();
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));

        // The group is fully transparent, yet the picture is made now, so that no frame of the
        // fade has to wait for it.
        painter.Draw(surface.Canvas, null);
        Assert.Equal(1, sketch.Strokes);
        stage.Find<CanvasGroup>("group").Alpha = 1;
        painter.Draw(surface.Canvas, null);
        Assert.Equal(1, sketch.Strokes);
    }

    [Fact]
    public void Of_graphics_that_share_a_picture_one_may_change_or_go()
    {
        var coin = Sprite.Load("ui/icons/coin");
        var stage = new Stage(() => Row().At(Anchor.BottomLeft)[[.. "abc".Select(name => Picture(coin, 100, 100).Named($"{name}"))]]);
        // The three pictures stand side by side, each 100 wide, so x = 250 lies in "c" and x = 50
        // in "a". "c" must keep its colour although one of its neighbours changes and the other
        // goes.
        var gold = Stage.ColorAt(250, 50);

        stage.Find<Image>("a").Color = Blue;
        stage.Find<Image>("b").Enabled = false;

        Assert.NotEqual(gold, Stage.ColorAt(50, 50));
        Assert.Equal(gold, Stage.ColorAt(250, 50));
    }

    [Fact]
    public void Masks_clip_and_groups_fade_what_lies_below_them()
    {
        // The block reaches 50 beyond the mask on each side, but the padding leaves only x from 0
        // to 80 visible. So x = 90 and y = 110 must be empty, and the point inside has half of 255
        // as its alpha.
        _ = new Stage(() => new Element("mask").At(Anchor.BottomLeft).Size(100, 100)
            .With<RectMask>(mask => mask.Padding = new Edges(0, 0, 20, 0))
            .With<CanvasGroup>(group => group.Alpha = 0.5f)
        [
            Block(Red).Fill(new Edges(-50))
        ]);

        Assert.InRange(Stage.ColorAt(40, 50).Alpha, 126, 129);
        Assert.Equal(0, Stage.ColorAt(90, 50).Alpha);
        Assert.Equal(0, Stage.ColorAt(40, 110).Alpha);
    }

    [Theory]
    [InlineData(false, 0, 255)] // a nested canvas stays in its place
    [InlineData(true, -1, 255)]
    [InlineData(true, 1, 0)]
    public void A_nested_canvas_can_leave_its_place_in_the_order(bool overrides, int order, int blue)
    {
        // Blue comes later and covers red. The red canvas can rise above it only if it overrides
        // the sorting and has a higher order; with -1 it stays below.
        _ = new Stage(() => Group()
        [
            Block(Red).With<Canvas>(canvas => (canvas.OverrideSorting, canvas.SortOrder) = (overrides, order)),
            Block(Blue)
        ]);

        Assert.Equal(blue, Stage.ColorAt(100, 100).Blue);
    }

    [Fact]
    public void A_sliced_sprite_keeps_its_corners_and_a_filled_one_shows_a_part()
    {
        // The sprite is a red square of 30 with a blue middle of 10, and its border of 10 matches
        // the red rim exactly.
        using var surface = SKSurface.Create(new SKImageInfo(30, 30));
        surface.Canvas.Clear(SKColors.Red);
        surface.Canvas.DrawRect(10, 10, 10, 10, new SKPaint { Color = SKColors.Blue });
        var sprite = new Sprite(surface.Snapshot()) { Border = new Edges(10) };
        _ = new Stage(() => Group()
        [
            new Element("sliced").At(Anchor.BottomLeft).Size(200, 100)
                .With<Image>(image => (image.Sprite, image.Type) = (sprite, ImageType.Sliced)),
            new Element("filled").At(Anchor.BottomRight).Size(100, 100).With<Image>(image =>
                (image.Color, image.Type, image.FillMethod, image.FillAmount) = (Red, ImageType.Filled, FillMethod.Radial, 0.25f))
        ]);

        // The rim keeps its 10 pixels at either end, so blue runs from 10 to 190. Stretched as a
        // whole, the sprite would have blue only from about 67 to 133, and the points at 30 and
        // 170 would be red.
        Assert.Equal([0, 255, 255, 0], new[] { 5, 30, 170, 195 }.Select(x => (int)Stage.ColorAt(x, 50).Blue));
        // The box begins at x = 1820. A quarter of the circle is filled, the upper right one, so
        // only the first of the four points is red.
        Assert.Equal([255, 0, 0, 0],
            new[] { (75, 75), (75, 25), (25, 25), (25, 75) }.Select(at => (int)Stage.ColorAt(1820 + at.Item1, at.Item2).Red));
    }

    [Fact]
    public void Effects_add_to_a_graphic()
    {
        // The skew moves the upper part to the right, so at height 190 the left edge has passed
        // 110 but not 145. The shadow lies 30 lower than the box, whose foot is at 100, so at
        // height 80 only the shadow is seen.
        _ = new Stage(() => new Element("box").At(Anchor.BottomLeft, 100, 100).Size(100, 100)
            .With<Image>(image => image.Color = Red)
            .With<Skew>(skew => skew.Amount = new Vector2(0.5f, 0))
            .With<Shadow>(shadow =>
            {
                shadow.EffectColor = Blue;
                shadow.EffectDistance = new Vector2(0, -30);
            }));

        Assert.Equal(255, Stage.ColorAt(145, 190).Red); // leans to the right at the top
        Assert.Equal(0, Stage.ColorAt(110, 190).Alpha);
        Assert.Equal(255, Stage.ColorAt(150, 80).Blue);
    }

    [Fact]
    public void A_cross_fade_leaves_the_colour_alone()
    {
        var stage = new Stage(() => Block(Red).Named("block"));
        var block = stage.Find<Image>("block");

        block.CrossFadeAlpha(0, 1);
        FrameLoop.RunFrames(30);
        // Thirty frames are half of the one second, and the tolerance of 0.02 allows for about one
        // frame more or less. Forty more go past the end, where the alpha must stay at 0.
        Assert.Equal(0.5f, block.RenderedAlpha, 0.02f);
        FrameLoop.RunFrames(40);

        Assert.Equal(0, Stage.ColorAt(10, 10).Alpha);
        // The fade works on the rendered alpha alone, so the colour that was set can still be read
        // unchanged.
        Assert.Equal(1, block.Color.A);
    }
}
