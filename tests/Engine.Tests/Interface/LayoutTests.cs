/*
 * Checks the sizes and places that rows, columns and grids work out for their children, and when
 * they do so. A test builds a `Stage`, reads `Size` or `WorldRect`, changes something and reads
 * again. Changes take effect in the layout of the next frame, so `FrameLoop.RunFrames` has to come
 * between change and reading, unless `Layout.Rebuild` is called. Heights count upwards from the
 * bottom of the stage.
 */
using Dova.Engine.Interface;
using Dova.Engine.Tasks;
using static Dova.Engine.Interface.Elements;

namespace Dova.Engine.Tests.Interface;

public class LayoutTests
{
    /// <summary>
    /// The two gaps take 40 of the width. Of 500, 460 remain and 160 are left for the third. Of
    /// 220, 180 remain, halfway between the 60 needed and the 300 wanted, so each gets half of its
    /// own span: 40 + 30 and 20 + 90.
    /// </summary>
    [Theory]
    [InlineData(500, 100, 200, 160)] // room left over goes to the flexible one
    [InlineData(340, 100, 200, 0)]
    [InlineData(220, 70, 110, 0)] // too little room: both shrink alike between what they need and what they want
    public void A_row_shares_its_width(float width, float first, float second, float third)
    {
        var stage = new Stage(() => Row(20).Fitted(width: false).At(Anchor.Center).Size(width, 50)
        [
            new Element("first").With<LayoutElement>(e => (e.MinWidth, e.PreferredWidth, e.PreferredHeight) = (40, 100, 50)),
            new Element("second").With<LayoutElement>(e => (e.MinWidth, e.PreferredWidth, e.PreferredHeight) = (20, 200, 50)),
            new Element("third").With<LayoutElement>(e => (e.FlexibleWidth, e.PreferredHeight) = (1, 50))
        ]);

        Assert.Equal([first, second, third], new[] { "first", "second", "third" }.Select(name => MathF.Round(stage.Element(name).Size.X)));
    }

    [Fact]
    public void A_column_is_as_high_as_its_wrapped_text()
    {
        var stage = new Stage(() => Column(10).Fitted(width: false).Named("column").At(Anchor.Top).Size(400, 0)
        [
            new Element("text").With<RichText>(text =>
            {
                text.Wraps = true;
                text.FontSize = 50;
                text.Text = "one two";
            }),
            new Element("below").Wants(100, 30)
        ]);
        var column = stage.Element("column");
        Assert.Equal(60 + 10 + 30, column.Size.Y, 0.1f);

        stage.Find<RichText>("text").Text = "one two three four five six seven eight";
        // The new text does not change the height before a frame has run. Then it takes two lines
        // of 60 instead of one.
        Assert.Equal(100, column.Size.Y, 0.1f);
        FrameLoop.RunFrames(1);

        Assert.Equal(120 + 10 + 30, column.Size.Y, 0.1f);
        Assert.Equal(column.WorldRect.Y, stage.Element("below").WorldRect.Y, 0.1f);
    }

    [Fact]
    public void Rows_of_rows_close_up_when_an_element_goes_or_comes_forward()
    {
        var stage = new Stage(() => Row(10).Named("outer").At(Anchor.Left)
        [
            Row(10).Named("inner")[new Element("a").Wants(100, 50), new Element("b").Wants(60, 50)],
            new Element("c").Wants(40, 50)
        ]);
        // The inner row is 100 + 10 + 60 wide, and the outer gap adds 10.
        Assert.Equal(180, stage.Element("c").WorldRect.X);

        stage.Element("a").Owner.SetActive(false);
        FrameLoop.RunFrames(1);
        Assert.Equal(70, stage.Element("c").WorldRect.X);
        Assert.Equal(110, stage.Element("outer").Size.X);

        stage.Element("b").Owner.Destroy();
        FrameLoop.RunFrames(1);
        // The inner row is empty now but still a child of the outer one, so its width is 0 while
        // the gap after it remains.
        Assert.Equal(10, stage.Element("c").WorldRect.X);

        stage.Element("c").Owner.SiblingIndex = 0;
        FrameLoop.RunFrames(1);
        Assert.Equal(0, stage.Element("c").WorldRect.X);
    }

    [Fact]
    public void Layout_comes_after_the_late_updates_or_at_once_for_a_subtree()
    {
        var stage = new Stage(() => Group("screen")[Group()[Row().Named("row")[new Element("cell").Wants(100, 100)]]]);
        var (cell, row) = (stage.Find<LayoutElement>("cell"), stage.Element("row"));
        cell.PreferredWidth = 200;
        // The rebuild starts two levels above the row and has to reach down to it without a frame.
        Layout.Rebuild(stage.Element("screen"));
        Assert.Equal(200, row.Size.X);

        var seen = 0f;
        // The width changes late in the frame, in the camera phase, and the layout of that same
        // frame must still take it in. `LookAsync` is started beforehand, so that it is already
        // waiting for the end of the work.
        FrameLoop.Add(FramePhase.Cameras, () => cell.PreferredWidth = 300);
        _ = LookAsync();
        FrameLoop.RunFrames(1);
        Assert.Equal(300, seen);

        async Task LookAsync()
        {
            await Wait.EndOfWork();
            seen = row.Size.X;
        }
    }

    [Fact]
    public void A_grid_breaks_where_its_width_ends()
    {
        var stage = new Stage(() => Grid(100, 80, gap: 10).Named("grid").At(Anchor.TopLeft).Size(325, 0)
            [[.. Enumerable.Range(0, 7).Select(i => new Element($"cell {i}"))]]);

        // Three cells take 320 of the 325, a fourth would need 430. Cell 4 is therefore the second
        // in the second row. Seven cells make three rows, 3 × 80 + 2 × 10 = 260 high.
        Assert.Equal(new Vector2(110, 1080 - 90 - 80), stage.Element("cell 4").WorldRect.Min);
        Assert.Equal(260, stage.Element("grid").Size.Y);
    }
}
