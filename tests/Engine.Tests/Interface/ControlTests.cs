/*
 * Builds small interfaces on a Stage, works them as a player would and checks what the controls
 * report. Elements are found by name, pressed and dragged through Stage, or reached through
 * EventSystem for typing, keys and raw pointer events. Handlers collect the reported changes in
 * lists, so a test sees their order as well as any that should not have come. Layout and links
 * between controls may need a frame, which is why some checks wait for FrameLoop.RunFrames first.
 */
using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;

namespace Dova.Engine.Tests.Interface;

public class ControlTests
{
    [Fact]
    public void Values_are_told_when_they_differ()
    {
        var stage = new Stage(() => Row(100).At(Anchor.Center)
        [
            new Element("slider").Wants(400, 100).With<Image>().With<Slider>(slider => (slider.MaxValue, slider.WholeNumbers) = (10, true)),
            new Element("toggle").Wants(100, 100).With<Image>().With<Toggle>()
        ]);
        var heard = new List<object>();
        var slider = stage.Find<Slider>("slider");
        slider.OnValueChanged.Raised += value => heard.Add(value);
        stage.Find<Toggle>("toggle").OnValueChanged.Raised += value => heard.Add(value);

        // Rounded to 4, so setting 4 next is no change and isn't told.
        slider.Value = 4.2f;
        slider.Value = 4;
        slider.SetWithoutNotify(5);
        stage.Click("toggle");
        var rect = slider.Transform.Rectangle!.WorldRect;
        // The slider is 400 wide and runs to 10, so 80 from its left edge is a fifth: 2. The value
        // it leaves is 5, set silently above. The drag then ends far beyond the right edge and
        // stops at 10.
        Stage.Press(new Vector2(rect.X + 80, rect.Center.Y));
        Stage.Drag(rect.Center, rect.Max + new Vector2(500, 0), 1);

        Assert.Equal([4f, true, 2f, 10f], heard);
    }

    [Fact]
    public void A_scrollbar_and_its_list_follow_each_other()
    {
        // The bar is written before the window because the scroll's set-up uses the variable that
        // the bar fills.
        var stage = new Stage(() => Group()
        [
            new Element("bar").At(Anchor.TopRight).Size(100, 1000).With<Image>()
                [new Element("handle").Fill().With<Image>().Get(out Image handle)]
                .With<Scrollbar>(bar => (bar.Handle, bar.Direction) = (handle.Transform.Rectangle, SlideDirection.BottomToTop))
                    .Get(out Scrollbar bar),
            new Element("window").At(Anchor.TopLeft).Size(500, 1000)
                [Scroll(Column()[new Element("content").Wants(500, 4000)]).With<ScrollRect>(scroll => scroll.VerticalScrollbar = bar)
                    .Named("scroll")]
        ]);
        var (scroll, shown) = (stage.Find<ScrollRect>("scroll"), stage.Find<Scrollbar>("bar"));
        FrameLoop.RunFrames(1);
        // 1000 of 4000 units are visible, so the handle takes a quarter of the bar, 250 of 1000. A
        // value of 1 is the top of the list.
        Assert.Equal((0.25f, 1f), (shown.Size, shown.Value));
        Assert.Equal(250, stage.Element("handle").Size.Y, 0.5f);

        scroll.VerticalPosition = 0.5f;
        FrameLoop.RunFrames(1);
        Assert.Equal(0.5f, shown.Value, 0.001f);

        var grip = stage.Middle("handle");
        Stage.Press(grip);
        // The handle has 1000 - 250 = 750 units to travel. It stands at the middle, so 375 down is
        // the remaining half and brings the list to its end at 0.
        Stage.Drag(grip, grip - new Vector2(0, 375), 5);
        Assert.Equal(0, scroll.VerticalPosition, 0.001f);
    }

    [Fact]
    public void Of_grouped_toggles_one_is_on()
    {
        var stage = new Stage(() => Row(100).With<ToggleGroup>().Get(out ToggleGroup tabs)
            [[.. Enumerable.Range(0, 3)
                .Select(i => new Element($"{i}").Wants(100, 100).With<Image>()
                    .With<Toggle>(tab => (tab.Group, tab.IsOn) = (tabs, i == 0)))]]);
        var toggles = stage.Root.GetComponentsInChildren<Toggle>();
        var heard = new List<string>();
        // Attached after the stage is built, so the first toggle's initial state isn't among the
        // changes.
        foreach (var toggle in toggles)
            toggle.OnValueChanged.Raised += isOn => heard.Add($"{toggle.Owner.Name} {isOn}");

        stage.Click("2");
        // A second click on the toggle that is on must not turn it off, or the group would have
        // none.
        stage.Click("2");

        Assert.Equal(["0 False", "2 True"], heard);
        Assert.Equal([false, false, true], toggles.Select(toggle => toggle.IsOn));
    }

    [Fact]
    public void A_field_takes_what_its_validator_lets_in()
    {
        var stage = new Stage(() => new Element("field").At(Anchor.Center).Size(600, 100).With<Image>()
        [
            new Element("text").Fill().With<RichText>(text => text.Alignment = Anchor.Left)
        ].With<InputField>(field => (field.Validator, field.CharacterLimit) = (new Letters(), 6)));
        var field = stage.Find<InputField>("field");
        field.TextComponent = stage.Find<RichText>("text");
        var (changes, ends) = (new List<string>(), new List<string>());
        field.OnValueChanged.Raised += changes.Add;
        field.OnEndEdit.Raised += ends.Add;

        field.Text = "Kit";
        stage.Click("field");
        Assert.True(EventSystem.IsTyping);
        // The click puts the caret wherever it landed; End makes its place certain. Of "-7x" the
        // validator lets in the x alone.
        EventSystem.Edit(EditKey.End);
        EventSystem.Type("-7x");
        EventSystem.Edit(EditKey.Home);
        EventSystem.Edit(EditKey.Delete);
        // "itx" leaves room for three letters under the limit of 6, so the last two are dropped
        // without a change being told. Each accepted letter is told separately, while the end of
        // editing is told once.
        EventSystem.Type("RRRRR");
        EventSystem.Submit();

        Assert.Equal(["Kit", "Kitx", "itx", "Ritx", "RRitx", "RRRitx"], changes);
        Assert.Equal(["RRRitx"], ends);
        Assert.Equal("RRRitx", stage.Find<RichText>("text").Text);
    }

    [Fact]
    public void A_long_line_slides_along_with_the_caret_and_marks_in_it_are_letters()
    {
        var stage = new Stage(() => new Element("field").At(Anchor.Center).Size(200, 100).With<Image>()
            [new Element("text").Fill().With<RichText>(text => text.Alignment = Anchor.Left).Get(out RichText shown)]
            .With<InputField>(field => field.TextComponent = shown));
        var window = stage.Element("field").WorldRect;

        stage.Find<InputField>("field").Activate();
        // If the mark were obeyed, the letters would be tiny and the line would fit. The caret at
        // the right edge shows that the mark is plain text, too wide for 200 units, and that the
        // line has slid left.
        EventSystem.Type("<size=1>far too long for such a field");
        Assert.Equal(window.XMax, stage.Middle("Caret").X, 0.5f);
        EventSystem.Edit(EditKey.Home);

        Assert.Equal(window.X, stage.Middle("Caret").X, 0.5f);
    }

    [Fact]
    public void A_dropdown_closes_by_choice_or_by_a_click_elsewhere()
    {
        var stage = new Stage(() => Group()
        [
            new Element("back").At(Anchor.TopLeft, 100, 100).Size(100, 100).With<Image>().With<Button>(button => button.IsWayOut = true),
            new Element("quality").At(Anchor.Bottom, 0, 100).Size(300, 80).With<Image>()
            [
                Column().Named("list").At(Anchor.Top, 0, 80).Hidden()
                [
                    new Element("item").Wants(300, 80).With<Image>().With<Button>()[new Element("name").Fill().With<RichText>()].Hidden()
                ]
            ].With<Dropdown>()
        ]);
        var dropdown = stage.Find<Dropdown>("quality");
        (dropdown.List, dropdown.Item) = (stage.Element("list"), stage.Find<Button>("item"));
        foreach (var option in new[] { "Low", "Middle", "High" })
            dropdown.AddOption(option);
        var chosen = new List<int>();
        dropdown.OnValueChanged.Raised += chosen.Add;

        stage.Click("quality");
        FrameLoop.RunFrames(1);
        Assert.True(dropdown.IsOpen);
        // Three options of 80 make the list 240 high, more than the 100 units below the dropdown,
        // so it has to stop at the lower edge of the screen.
        Assert.Equal(0, stage.Element("list").WorldRect.Y, 0.5f);
        var input = stage.Root.GetComponent<GraphicRaycaster>()!;
        // With its raycaster off, nothing in the interface can be hit, but the list still covers
        // what lies behind it. The two questions must stay apart, or a click could fall through to
        // the world.
        input.Enabled = false;
        Assert.Null(GraphicRaycaster.Find(stage.Middle("list")));
        Assert.True(EventSystem.IsOverInterface(stage.Middle("list")));
        input.Enabled = true;
        // Nothing lies at this point, so the click closes the list without choosing.
        EventSystem.PointerDown(PointerEvent.Mouse, new Vector2(10, 10));
        EventSystem.PointerUp(PointerEvent.Mouse, new Vector2(10, 10));
        Assert.False(dropdown.IsOpen);
        FrameLoop.RunFrames(1);

        stage.Click("quality");
        FrameLoop.RunFrames(1);
        // Child 0 is the hidden item that serves as pattern, so the options start at 1 and child 3
        // is "High", reported as index 2.
        var third = stage.Element("list").Owner.Children[3];
        EventSystem.PointerDown(PointerEvent.Mouse, third.Transform.Rectangle!.WorldRect.Center);
        EventSystem.PointerUp(PointerEvent.Mouse, third.Transform.Rectangle!.WorldRect.Center);

        Assert.Equal([2], chosen);
        var hasLeft = false;
        stage.Find<Button>("back").OnClick.Raised += () => hasLeft = true;
        dropdown.Select();
        dropdown.Open();
        // An open list takes the first cancel for itself, and the way out is pressed by the next
        // one only.
        EventSystem.Cancel();
        Assert.Equal((false, false), (dropdown.IsOpen, hasLeft));
        FrameLoop.RunFrames(1);
        EventSystem.Cancel();
        Assert.Equal((false, true), (dropdown.IsOpen, hasLeft));
    }

    sealed class Letters : InputValidator
    {
        /// <summary>
        /// Puts the character in itself and moves the position past it; returning '\0' refuses it
        /// and leaves both untouched. The length limit is not its business, the field keeps that.
        /// </summary>
        public override char Validate(ref string text, ref int position, char character)
        {
            if (!char.IsLetter(character))
                return '\0';
            text = text.Insert(position++, character.ToString());
            return character;
        }
    }
}
