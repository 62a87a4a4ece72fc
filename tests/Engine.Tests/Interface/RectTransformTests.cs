using Dova.Engine.Interface;

namespace Dova.Engine.Tests.Interface;

public class RectTransformTests
{
    [Theory]
    [InlineData(1920, 1080, 1)]
    [InlineData(3840, 2160, 2)]
    [InlineData(1440, 1080, 0.75f)]
    [InlineData(2520, 1080, 1)]
    public void Pinned_elements_keep_their_distance_on_every_screen(int width, int height, float scale)
    {
        var stage = new Stage(() => new Element("box").At(Anchor.TopRight, 64, 40).Size(200, 100), width, height);

        var box = stage.Element("box").WorldRect;

        Assert.Equal(width - 64 * scale, box.XMax, 0.01f);
        Assert.Equal(height - 40 * scale, box.YMax, 0.01f);
        Assert.Equal(200 * scale, box.Width, 0.01f);
    }

    [Fact]
    public void A_safe_area_keeps_clear_of_notch_and_banner()
    {
        var stage = new Stage(() => Elements.Safe(new Edges(10)).With<Banner>());
        Screen.Set(3840, 2160, new Rect(200, 0, 3640, 2160));

        stage.Find<Banner>("Safe area").Show(units: 50);

        var area = stage.Element("Safe area").WorldRect;
        Assert.Equal((220, 120), (MathF.Round(area.X), MathF.Round(area.Y)));
    }

    [Fact]
    public void Children_follow_the_size_of_their_parent()
    {
        var stage = new Stage(() => new Element("parent").At(Anchor.Center)
            .Size(400, 200)[new Element("child").Fill(new Edges(10, 20, 30, 40))]);
        var (parent, child) = (stage.Element("parent"), stage.Element("child"));
        var changes = 0;
        child.SizeChanged += () => changes++;
        Assert.Equal(new Vector2(360, 140), child.Size);

        parent.SizeDelta = new Vector2(500, 300);
        parent.SizeDelta = new Vector2(600, 300);

        Assert.Equal(new Vector2(560, 240), child.Size);
        Assert.Equal(new Vector2(960 - 300 + 10, 540 - 150 + 20), child.WorldRect.Min);
        FrameLoop.RunFrames(2);
        Assert.Equal(1, changes);
    }

    [Fact]
    public void Corners_offsets_and_places_are_views_of_one_rectangle()
    {
        var stage = new Stage(() => new Element("box").At(Anchor.BottomLeft, 100, 50).Size(200, 100));
        var box = stage.Element("box");

        box.OffsetMax = new Vector2(400, 250);
        Assert.Equal(new Vector2(300, 200), box.SizeDelta);
        Assert.Equal(new Vector2(100, 50), box.OffsetMin);

        box.Transform.LocalPosition += new Vector3(10, 0, 0);
        Assert.Equal(new Vector2(110, 50), box.AnchoredPosition);

        box.Transform.LocalEulerAngles = new Vector3(0, 0, 90);
        Assert.True(box.ContainsScreenPoint(new Vector2(110 - 150, 50 + 250)));
        Assert.False(box.ContainsScreenPoint(new Vector2(110 + 150, 50 + 100)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Another_parent_keeps_the_place_in_the_world_or_the_one_in_the_parent(bool keepWorldPose)
    {
        var stage = new Stage(() => new Element("all").Fill()
        [
            new Element("box").At(Anchor.TopLeft, 100, 100).Size(50, 50),
            new Element("home").At(Anchor.BottomRight).Size(400, 400)
        ]);
        var box = stage.Element("box");
        var before = box.WorldRect.Min;

        box.Owner.SetParent(stage.Element("home").Owner, keepWorldPose);

        if (keepWorldPose)
            Assert.Equal(before, box.WorldRect.Min);
        else
            Assert.Equal(new Vector2(100, -100), box.AnchoredPosition);
        Assert.Equal(keepWorldPose ? before.X : 1520 + 100, box.WorldRect.X);
    }

    sealed class Banner : Component, IMarginsProvider
    {
        SafeArea area = null!;

        public float LeftMargin => 0;
        public float BottomMargin { get; private set; }
        public float RightMargin => 0;
        public float TopMargin => 0;

        public void SetLayoutGroup(SafeArea group) => area = group;

        public void Show(float units)
        {
            BottomMargin = area.ToPixels(units);
            area.Refresh();
        }
    }
}
