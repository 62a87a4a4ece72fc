using Dova.Engine.Canvas2D;

namespace Dova.Engine.Tests.Interface;

public class RichTextTests
{
    [Theory]
    [InlineData("<color=#FF0000>AB</color>C", "ABC")]
    [InlineData("<size=100%>A</size>BC", "ABC")]
    [InlineData("A < B > C", "A < B > C")]
    [InlineData("<color=red>x", "<color=red>x")]
    public void Marks_take_no_room(string marked, string plain) => Assert.Equal(Width(plain), Width(marked));

    [Fact]
    public void Sizes_nest()
    {
        Assert.Equal(Width("A") * 2.5f + Width("B") / 2, Width("<size=200%>A<size=50%>B</size></size><size=20>A</size>"), 0.01f);
    }

    [Theory]
    [InlineData(1000, 60)]
    [InlineData(200, 37)]
    [InlineData(20, 28)]
    public void A_text_shrinks_to_its_room_but_never_below_its_smallest_size(float width, float size)
    {
        using var text = new TextLayout();
        text.Set("HOLD TO RACE", new TextFormat(Font.Display, 60) { SmallestSize = 28 });

        text.Fit(new Vector2(width, 100));

        Assert.Equal(size, text.Scale * 60, 1f);
    }

    [Theory]
    [InlineData("ONE ONE ONE ONE", "ONE ONE ONE", "ONE ONE")]
    [InlineData("ONE ONE ONE ONE ONE", "ONE ONE ONE ONE", "ONE ONE ONE")]
    [InlineData("ALTOGETHER ONE", "ALTOGETHER", "ALTOGETHER")] // no word is cut for it
    [InlineData("ONE ONE", "ONE ONE", "ONE ONE")]
    public void Wrapped_lines_are_about_equally_long(string text, string room, string longest)
    {
        using var layout = new TextLayout();
        layout.Set(text, new TextFormat(Font.Display, 40) { Wraps = true });

        layout.Fit(new Vector2(Width(room) + 1, float.PositiveInfinity));

        Assert.Equal(Width(longest), layout.Size.X, 0.1f);
    }

    [Fact]
    public void Letters_missing_in_a_font_come_from_another()
    {
        var both = Font.Load("Text", Font.Load("Display"));

        Assert.NotEqual(0, both.Find('Ж').Glyph);
        Assert.Equal(0, both.Find('中').Glyph);
    }

    static float Width(string text)
    {
        using var layout = new TextLayout();
        layout.Set(text, new TextFormat(Font.Display, 40));
        layout.Fit(new Vector2(float.PositiveInfinity));
        return layout.Size.X;
    }
}
