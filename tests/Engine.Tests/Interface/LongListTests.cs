/*
 * Scrolls a list of 200 rows with pictures and text, painting each frame to a surface in memory,
 * and checks that 60 frames allocate nothing on the current thread. What is made only once, such
 * as the first drawing of a row, has to happen before the count begins.
 */
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using SkiaSharp;
using static Dova.Engine.Interface.Elements;

namespace Dova.Engine.Tests.Interface;

public class LongListTests
{
    [Fact]
    public void Two_hundred_rows_scroll_without_allocating()
    {
        var icon = Sprite.Load("icons/coin");
        var stage = new Stage(() => Scroll(Column(10)
            [[.. Enumerable.Range(0, 200)
                .Select(i => new Element($"row {i}").Wants(800, 100).With<Image>(image => image.Color = Color.Black).With<Button>()
            [
                Picture(icon, 80, 80).At(Anchor.Left, 20),
                new Element("name").Fill(new Edges(120, 0, 0, 0)).With<RichText>(text => text.Text = $"Rider {i}")
            ])]]).Named("scroll"));
        var scroll = stage.Find<ScrollRect>("scroll");
        var heard = 0;
        scroll.OnValueChanged.Raised += _ => heard++;
        using var painter = new Painter();
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));
        FrameLoop.Add(FramePhase.Drawing, () => painter.Draw(surface.Canvas, null));

        // Every row has to be drawn for the first time once.
        for (var i = 0; i <= 30; i++)
        {
            scroll.VerticalPosition = 1 - i / 100f;
            FrameLoop.RunFrames(2);
        }
        scroll.VerticalPosition = 1;
        scroll.Velocity = new Vector2(0, 9000);
        // The first frames of the movement run before the measuring, so that what starting it may
        // allocate is not counted.
        FrameLoop.RunFrames(5);

        heard = 0;
        var before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.RunFrames(60);

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // One event for each frame proves that the list was really moving; a list at rest would
        // pass the check above without showing anything.
        Assert.Equal(60, heard);
    }
}
