using Dova.Engine.Input;
using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;

namespace Dova.Engine.Tests.Interface;

public class PointerTests
{
    readonly Stage stage = new(() => Group()
    [
        Scroll(Column().Named("list")
        [
            new Element("first").Wants(400, 800).With<Image>().With<Button>()[Block(Color.Black).Named("decoration")],
            new Element("second").Wants(400, 800).With<Image>().With<Button>()
        ]).Named("scroll"),
        new Element("front").At(Anchor.BottomRight).Size(300, 200).With<Image>().With<Button>().With<GraphicRaycaster>()
    ]);

    readonly List<string> clicks = [];

    public PointerTests()
    {
        foreach (var button in stage.Root.GetComponentsInChildren<Button>())
            button.OnClick.Raised += () => clicks.Add(button.Owner.Name);
    }

    [Fact]
    public void A_click_reaches_the_button_behind_its_decoration_and_only_the_foremost()
    {
        stage.Click("decoration");
        stage.Click("front");

        Assert.Equal(["first", "front"], clicks);
        Assert.True(EventSystem.IsPointerOverInterface());
        Assert.False(EventSystem.IsOverInterface(new Vector2(-10, 0)));
    }

    [Fact]
    public void Other_buttons_of_the_mouse_press_nothing()
    {
        stage.Element("front").Owner.AddComponent<Pressed>().Happens += clicks.Add;
        EventSystem.PointerDown(PointerEvent.Mouse, stage.Middle("front"), PointerButton.Secondary);
        EventSystem.PointerUp(PointerEvent.Mouse, stage.Middle("front"), PointerButton.Secondary);

        Assert.Empty(clicks);
    }

    [Fact]
    public void A_finger_may_leave_a_button_and_come_back_but_not_let_go_elsewhere()
    {
        var (on, off) = (stage.Middle("front"), stage.Middle("front") + new Vector2(0, 400));
        var states = new List<SelectableState>();
        stage.Find<Button>("front").StateChanged += states.Add;

        Stage.Press(on);
        Stage.Drag(on, off, 3);
        Stage.Drag(off, on, 3);
        EventSystem.PointerUp(PointerEvent.Mouse, on);
        Stage.Press(on);
        Stage.Drag(on, off, 3);
        EventSystem.PointerUp(PointerEvent.Mouse, off);

        Assert.Equal(["front"], clicks);
        Assert.Equal("Highlighted Pressed Normal Pressed Highlighted Pressed Normal", string.Join(' ', states));
    }

    [Fact]
    public void A_dragged_list_follows_the_finger_rolls_on_and_presses_nothing()
    {
        var list = stage.Element("list");
        var from = new Vector2(200, 500);

        Stage.Press(from);
        Stage.Drag(from, from + new Vector2(0, 300), 10);
        Assert.InRange(list.AnchoredPosition.Y, 260, 300);
        EventSystem.PointerUp(PointerEvent.Mouse, from + new Vector2(0, 300));
        FrameLoop.RunFrames(10);
        Assert.True(list.AnchoredPosition.Y > 400);

        // 1600 high in a window of 1080: it can't rest farther than 520.
        FrameLoop.RunFrames(120);
        Assert.Equal(520, list.AnchoredPosition.Y, 0.5f);
        Assert.Equal(0, stage.Find<ScrollRect>("scroll").VerticalPosition, 0.001f);
        Assert.Empty(clicks);
    }

    [Fact]
    public void A_finger_that_catches_a_flung_list_stops_it_and_presses_nothing()
    {
        var list = stage.Element("list");
        var at = new Vector2(900, 500);

        Touch(TouchPhase.Began);
        for (var i = 0; i < 6; i++)
            Touch(TouchPhase.Moved, up: 20);
        Touch(TouchPhase.Ended);
        Touch(TouchPhase.Began);
        var caught = list.AnchoredPosition.Y;
        Touch(TouchPhase.Ended);
        FrameLoop.RunFrames(30);
        Assert.Equal(caught, list.AnchoredPosition.Y);
        Assert.Empty(clicks);

        Touch(TouchPhase.Began);
        Touch(TouchPhase.Ended);
        Assert.Equal(["first"], clicks);

        void Touch(TouchPhase phase, float up = 0)
        {
            Devices.Touch(1, phase, at += new Vector2(0, up));
            FrameLoop.RunFrames(1);
        }
    }

    [Theory]
    [InlineData(-200, 30, "inner")]
    [InlineData(-30, 200, "outer")]
    public void Of_lists_in_each_other_the_one_moves_along_which_the_finger_sets_out(float x, float y, string moved)
    {
        var nested = new Stage(() => Scroll(Column().Named("outer")
            [new Element("shelf").Wants(1920, 3000)[Scroll(Row().Named("inner")[new Element("goods").Wants(4000, 500)], horizontal: true)]]));
        var from = new Vector2(900, 500);

        Stage.Press(from);
        Stage.Drag(from, from + new Vector2(x, y), 10);

        Assert.Equal([moved], new[] { "inner", "outer" }.Where(name => nested.Element(name).AnchoredPosition != Vector2.Zero));
    }

    [Theory]
    [InlineData(-2, 240)]
    [InlineData(-9, 520)]
    public void The_wheel_glides_a_list_no_farther_than_its_end(float notches, float place)
    {
        var list = stage.Element("list");

        EventSystem.Scroll(PointerEvent.Mouse, new Vector2(900, 500), new Vector2(0, notches));
        FrameLoop.RunFrames(1);
        Assert.InRange(list.AnchoredPosition.Y, 1, place / 2);
        FrameLoop.RunFrames(30);

        Assert.Equal(place, list.AnchoredPosition.Y);
    }

    [Fact]
    public void Pulled_beyond_its_end_a_list_gives_way_less_and_less_and_springs_back()
    {
        var list = stage.Element("list");
        var from = new Vector2(200, 900);

        Stage.Press(from);
        Stage.Drag(from, from - new Vector2(0, 600), 10);
        Assert.InRange(list.AnchoredPosition.Y, -400, -100);
        EventSystem.PointerUp(PointerEvent.Mouse, from - new Vector2(0, 600));
        FrameLoop.RunFrames(90);

        Assert.Equal(0, list.AnchoredPosition.Y);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // on again before the finger lifts
    public void A_press_that_began_before_input_was_blocked_never_clicks(bool isOpenAgain)
    {
        var raycaster = stage.Find<GraphicRaycaster>("front");
        var button = stage.Find<Button>("front");

        Stage.Press(stage.Middle("front"));
        button.Select();
        raycaster.Enabled = false;
        if (!isOpenAgain)
            EventSystem.Submit();
        FrameLoop.RunFrames(1);
        Assert.NotEqual(SelectableState.Pressed, button.State);
        raycaster.Enabled = isOpenAgain;
        EventSystem.PointerUp(PointerEvent.Mouse, stage.Middle("front"));
        Assert.Empty(clicks);

        raycaster.Enabled = true;
        stage.Click("front");
        Assert.Equal(["front"], clicks);
    }

    /// <summary>Unless it comes after a pause, or elsewhere, or can do no harm. A finger trembles.</summary>
    [Theory]
    [InlineData(15, 0, false, "front")]
    [InlineData(15, 25, false, "front")]
    [InlineData(30, 0, false, "front first")]
    [InlineData(15, 40, false, "front first")]
    [InlineData(15, 0, true, "front first")]
    public void The_second_half_of_a_double_click_is_not_meant_for_what_the_first_has_uncovered(int frames, float aside, bool onlyGives, string expected)
    {
        stage.Find<Button>("first").OnlyGives = onlyGives;
        var front = stage.Find<Button>("front");
        front.Transform.Position = stage.Element("first").Transform.Position;
        front.OnClick.Raised += () => front.Owner.SetActive(false);
        foreach (var place in (Vector2[])[stage.Middle("front"), stage.Middle("front") + new Vector2(aside, 0)])
        {
            Stage.Press(place);
            EventSystem.PointerUp(PointerEvent.Mouse, place);
            FrameLoop.RunFrames(frames);
        }
        Assert.Equal(expected, string.Join(' ', clicks));
    }

    /// <summary>Unless it was there before, and the first press has missed it by a few pixels or come while its screen was still opening.</summary>
    [Theory]
    [InlineData(true, false, true, -10, false)]
    [InlineData(true, false, true, -200, true)]
    [InlineData(true, true, true, -10, true)]
    [InlineData(true, true, false, 10, true)]
    [InlineData(false, false, true, -10, true)]
    public void A_price_that_comes_where_one_presses_nothing_waits_for_a_pause(bool isCostly, bool wasThere, bool wasOpen, float firstInside, bool answersAtOnce)
    {
        var screen = new Stage(() => new Element("price").At(Anchor.Center).Size(200, 100).With<Image>().With<Button>(price => price.IsCostly = isCostly));
        var (price, raycaster) = (screen.Find<Button>("price"), screen.Root.GetComponent<GraphicRaycaster>()!);
        var presses = 0;
        price.OnClick.Raised += () => presses++;
        price.Owner.SetActive(wasThere);
        raycaster.Enabled = wasOpen;
        Tap(firstInside);
        price.Owner.SetActive(true);
        raycaster.Enabled = true;
        Tap(10);
        Assert.Equal(answersAtOnce, presses == 1);

        // A long frame is no pause. A finger trembles, and here every other press misses.
        FrameLoop.RunFrames(1, 0.5f);
        for (var i = 0; i < 6; i++)
            Tap(i % 2 == 0 ? -10 : 10);
        Assert.Equal(answersAtOnce, presses > 0);
        FrameLoop.RunFrames(30);
        presses = 0;
        Tap(10);
        Assert.Equal(1, presses);

        void Tap(float inside)
        {
            var place = screen.Middle("price") + new Vector2(inside - 100, 0);
            Stage.Press(place);
            EventSystem.PointerUp(PointerEvent.Mouse, place);
            FrameLoop.RunFrames(15);
        }
    }

    [Fact]
    public void A_press_that_is_not_meant_for_a_slider_does_not_slide_it()
    {
        var settings = new Stage(() => Group()
        [
            new Element("slider").At(Anchor.Center).Size(800, 100).With<Image>().With<Slider>(),
            new Element("front").At(Anchor.Center).Size(800, 100).With<Image>().With<Button>()
        ]);
        settings.Find<Button>("front").OnClick.Raised += () => settings.Element("front").Owner.SetActive(false);
        var at = settings.Middle("front");
        settings.Click("front");
        Stage.Press(at);
        Stage.Drag(at, at + new Vector2(20, 0), 3);
        Assert.Equal(0, settings.Find<Slider>("slider").Value);
    }

    [Fact]
    public void Locked_controls_catch_the_press_and_do_nothing()
    {
        stage.Find<Button>("front").Interactable = false;

        stage.Click("front");
        stage.Find<Button>("front").Select();
        EventSystem.Submit();

        Assert.Empty(clicks);
        Assert.Equal(SelectableState.Disabled, stage.Find<Button>("front").State);
    }

    [Fact]
    public void A_group_lets_the_pointer_through()
    {
        stage.Element("front").Owner.AddComponent<CanvasGroup>(group => group.BlocksRaycasts = false);

        stage.Click("front");

        Assert.Empty(clicks);
    }
}

/// <summary>Something beside the control that answers presses too, such as its sound.</summary>
sealed class Pressed : Component, IPointerPress, IPointerClick
{
    public event Action<string>? Happens;

    public void OnPointerDown(PointerEvent e) => Happens?.Invoke("down");

    public void OnPointerUp(PointerEvent e) => Happens?.Invoke("up");

    public void OnPointerClick(PointerEvent e) => Happens?.Invoke("click");
}
