/*
 * Builds small scenes of named buttons, moves the selection through them as keys, sticks or
 * repeated taps would, and checks which control ends up selected or clicked. A test makes its
 * `Stage` first, because `EventSystem`, `FrameLoop`, `Screen` and `Devices` are static and act on
 * the scene that stands. It then acts, runs frames so that scrolling, clicks and the choice of a
 * new selection can take effect, and only then asserts. Handlers on `OnClick` play the part of the
 * game: they open and close pop-ups or note names in the order of the clicks. `Control` and
 * `WayOut` at the end make the buttons, so their size underlies the distances in the scenes.
 */
using Dova.Engine.Input;
using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;

namespace Dova.Engine.Tests.Interface;

public class KeyboardTests
{
    /// <summary>Frames after which a press is meant for whatever the keys have come to.</summary>
    const int Pause = 30;

    /// <summary>
    /// Searches breadth first: from a control newly reached, it tries each direction and queues
    /// what it has not met before. The set holds names, so two controls of one name would count as
    /// one and the final comparison would fail.
    /// </summary>
    [Fact]
    public void Arrows_reach_every_control_and_bring_hidden_rows_into_view()
    {
        var stage = new Stage(() => Group()
        [
            Row(40).At(Anchor.TopLeft, 40, 40)[Control("back"), Control("settings")],
            Control("play").At(Anchor.BottomRight, 60, 60).Size(400, 140),
            new Element("window").At(Anchor.Center)
                .Size(800, 500)[Scroll(Column(10)[[.. Enumerable.Range(0, 12).Select(i => Control($"row {i}"))]])]
        ]);
        var all = stage.Root.GetComponentsInChildren<Button>();
        var reached = new HashSet<string>();
        // With nothing selected yet, the first arrow only picks a starting control and does not
        // step on from it.
        EventSystem.Move(MoveDirection.Down);
        Assert.Equal("back", EventSystem.Selected!.Name);

        var open = new Queue<SceneObject>([EventSystem.Selected]);
        while (open.TryDequeue(out var from))
            foreach (var direction in Enum.GetValues<MoveDirection>())
            {
                // The selection is put back before each direction, since the move before has
                // changed it.
                EventSystem.Selected = from;
                EventSystem.Move(direction);
                if (reached.Add(EventSystem.Selected!.Name))
                    open.Enqueue(EventSystem.Selected);
            }

        Assert.Equal(all.Count, reached.Count);
        // Twelve rows of 100 with gaps of 10 make 1310, far more than the window's 500, so the
        // last row starts out hidden. The frame that follows gives the list time to scroll to it.
        EventSystem.Selected = stage.Element("row 11").Owner;
        FrameLoop.RunFrames(1);
        var (row, window) = (stage.Element("row 11").WorldRect, stage.Element("window").WorldRect);
        Assert.True(row.Y >= window.Y && row.YMax <= window.YMax);
    }

    /// <summary>Rows 5 to 9 are in view, between a head and a foot that lie nearer than the next row.</summary>
    [Theory]
    [InlineData("row 9", "row 10", "row 8", "row 10", "row 8")]
    [InlineData("row 11", "foot", "row 10", "foot", "row 10")]
    [InlineData("head", "row 5", "head", "row 5", "foot")]
    [InlineData("foot", "foot", "row 9", "head", "row 9")]
    public void A_list_is_entered_where_it_is_seen_and_left_at_its_end(string from, string down, string up, string next, string last)
    {
        // Head and foot lie outside the scrolled window, so a search by distance alone would jump
        // from row 9 to the foot while rows 10 and 11 are still hidden below.
        var stage = new Stage(() => Group()
        [
            Control("head").At(Anchor.Top, 0, 90),
            new Element("window").At(Anchor.Center).Size(800, 550)[Scroll(Column(10)[[.. Enumerable.Range(0, 12).Select(i => Control($"row {i}"))]])],
            Control("foot").At(Anchor.Bottom, 0, 160)
        ]);
        EventSystem.ShowSelection();
        // The four presses run one after another on the same stage, in the order of the expected
        // names. `Press` therefore has to restore both the scroll position and the selection for
        // each.
        Assert.Equal([down, up, next, last], new Action[]
        {
            () => EventSystem.Move(MoveDirection.Down), () => EventSystem.Move(MoveDirection.Up), () => EventSystem.MoveNext(),
            () => EventSystem.MoveNext(backwards: true),
        }.Select(Press));

        string Press(Action press)
        {
            // The content is 1310 high and the window 550, which leaves 760 to scroll. A position
            // of 1 is the top, so this scrolls down by 550, exactly to the upper edge of row 5 (5
            // × 110). Row 9 ends at 1090, still inside the 1100 then reached.
            stage.Find<ScrollRect>("Scroll").VerticalPosition = 1 - 550 / 760f;
            // Clearing first makes the next line a real change of selection even where the press
            // before stayed put, as Down does on the foot. No frame runs before the press, so it
            // meets the scroll position just set.
            EventSystem.Selected = null;
            EventSystem.Selected = stage.Element(from).Owner;
            press();
            return EventSystem.Selected!.Name;
        }
    }

    [Theory]
    [InlineData(false, "row 0")]
    [InlineData(true, "row 8")]
    public void Tab_comes_round_to_the_first_of_a_list_that_it_has_left(bool backwards, string end)
    {
        // Nine rows and the head make ten controls, so ten presses must visit each once. From row
        // 4 forwards the way is rows 5 to 8, the head, then rows 0 to 4; backwards it is rows 3 to
        // 0, the head, then rows 8 to 4.
        var stage = new Stage(() => Group()
        [
            Control("head").At(Anchor.Top),
            new Element("window").At(Anchor.Center).Size(800, 500)[Scroll(Column(10)[[.. Enumerable.Range(0, 9).Select(i => Control($"row {i}"))]])]
        ]);
        EventSystem.Selected = stage.Element("row 4").Owner;
        EventSystem.ShowSelection();
        List<string> reached = [];
        for (var i = 0; i < 10; i++)
        {
            EventSystem.MoveNext(backwards);
            // The list may follow the selection between presses, so when Tab leaves it, its view
            // is at the end it was left by. Entering it again must still begin at the other end,
            // not at the first row in view.
            FrameLoop.RunFrames(1);
            reached.Add(EventSystem.Selected!.Name);
        }

        Assert.Equal(10, reached.Distinct().Count());
        // The head comes fifth in both directions, so there is an entry after it to read.
        Assert.Equal(end, reached[reached.IndexOf("head") + 1]);
    }

    [Fact]
    public void The_selection_stays_in_view_in_a_window_of_another_shape()
    {
        // Cards stand 210 apart, so card 10 spans 2100 to 2300 from the start of the row. That
        // fits a window 2520 wide without scrolling but lies wholly beyond one of 1920, so the
        // change of size alone pushes it out of view.
        var stage = new Stage(() => Scroll(Row(10)[[.. Enumerable.Range(0, 20).Select(i => Control($"card {i}"))]], horizontal: true), width: 2520);
        EventSystem.ShowSelection();
        EventSystem.Selected = stage.Element("card 10").Owner;
        Screen.Set(1920, 1080);
        FrameLoop.RunFrames(2);

        Assert.InRange(stage.Element("card 10").WorldRect.XMax, 0, 1920);
    }

    /// <summary>The slots are left and the goods right on one screen; a bar of another lies nearer, but below.</summary>
    [Theory]
    [InlineData("slot", MoveDirection.Right, "goods")]
    [InlineData("goods", MoveDirection.Left, "slot")]
    [InlineData("slot", MoveDirection.Down, "tab")]
    [InlineData("tab", MoveDirection.Up, "slot")]
    public void Arrows_go_to_the_other_side_of_a_screen_before_a_bar_beside_the_way(string from, MoveDirection direction, string to)
    {
        // On a stage 1920 wide the centre of the tab is about 460 to the side of the slot's, that
        // of the goods about 1520. Choosing by distance alone would send Right to the tab.
        var stage = new Stage(() => Group()
        [
            Group("screen").With<CanvasGroup>()[Control("slot").At(Anchor.Left, 100, -200), Control("goods").At(Anchor.Right, 100)],
            Group("bar").With<CanvasGroup>()[Control("tab").At(Anchor.Bottom, -300)]
        ]);
        EventSystem.Selected = stage.Element(from).Owner;
        EventSystem.Move(direction);
        Assert.Equal(to, EventSystem.Selected!.Name);
    }

    [Fact]
    public void A_pop_up_keeps_the_selection_to_itself()
    {
        // The black block takes raycasts and comes after "below" in the order, so it covers that
        // control, while "yes" and "no" come after the block and stay free.
        var stage = new Stage(() => Group()
        [
            Control("below").At(Anchor.Left, 100),
            Group("pop-up")[Block(Color.Black).With<Image>(shade => shade.RaycastTarget = true), Control("yes").At(Anchor.Center),
                Control("no").At(Anchor.Right, 300)]
        ]);
        var clicks = 0;
        stage.Find<Button>("no").OnClick.Raised += () => clicks++;

        EventSystem.MoveNext();
        Assert.Equal("yes", EventSystem.Selected!.Name);
        // The covered control is the only one to the left, so the selection has to stay where it
        // is.
        EventSystem.Move(MoveDirection.Left);
        Assert.Equal("yes", EventSystem.Selected!.Name);
        EventSystem.MoveNext();
        EventSystem.Submit();
        // Submitting shows the button as pressed at once. The ten frames that follow let it return
        // to the selected state, and the single click proves that the press was not counted twice.
        Assert.Equal(SelectableState.Pressed, stage.Find<Button>("no").State);
        FrameLoop.RunFrames(10);

        Assert.Equal(1, clicks);
        Assert.Equal(SelectableState.Selected, stage.Find<Button>("no").State);
    }

    [Fact]
    public void Arrows_set_out_from_the_tab_that_looks_chosen()
    {
        // Nothing is selected at first, so Left needs a place to start from. It is "race", because
        // that tab is marked as chosen, and the step from there ends on "garage".
        var stage = new Stage(() => Group()
        [
            Control("profile").At(Anchor.TopLeft, 40, 40),
            Row(10).At(Anchor.Bottom)[Control("garage"), Control("race").With<Button>(tab => tab.IsChosen = true), Control("rider")]
        ]);
        EventSystem.Move(MoveDirection.Left);
        Assert.Equal("garage", EventSystem.Selected!.Name);

        // Where the pressed tab led has been left again, and what was pressed before it even longer.
        foreach (var pressed in (string[])["profile", "garage"])
        {
            EventSystem.Selected = stage.Element(pressed).Owner;
            EventSystem.Submit();
            FrameLoop.RunFrames(Pause);
        }
        // Of the places to set out from, only "race" has "rider" as its next to the right. From
        // "garage", the last one pressed, Right would have ended on "race".
        EventSystem.Selected = null;
        EventSystem.Move(MoveDirection.Right);
        Assert.Equal("rider", EventSystem.Selected!.Name);
    }

    [Fact]
    public void The_selection_comes_back_to_what_opened_a_pop_up()
    {
        // Both the screen and the pop-up have a main control. On closing, "main" would be the
        // usual choice, so ending on "opener" shows that the way back was remembered.
        var stage = new Stage(() => Group()
        [
            Control("main").At(Anchor.Left, 100).With<Button>(button => button.IsMain = true),
            Control("opener").At(Anchor.Right, 100),
            Group("pop-up").Hidden()
            [
                Block(Color.Black).With<Image>(shade => shade.RaycastTarget = true),
                Control("ok").At(Anchor.Center).With<Button>(button => button.IsMain = true)
            ]
        ]);
        var popUp = stage.Find<Button>("ok").Owner.Parent!;
        stage.Find<Button>("opener").OnClick.Raised += () => popUp.SetActive(true);
        stage.Find<Button>("ok").OnClick.Raised += () => popUp.SetActive(false);
        // These frames let the main control be selected by itself, and the arrow then steps from
        // it to the opener.
        FrameLoop.RunFrames(2);
        EventSystem.Move(MoveDirection.Right);

        // The first submit presses the opener, and the selection goes to the main control of the
        // pop-up. The second presses "ok", which closes the pop-up and gives the selection back.
        foreach (var next in (string[])["ok", "opener"])
        {
            EventSystem.Submit();
            FrameLoop.RunFrames(Pause);
            Assert.Equal(next, EventSystem.Selected!.Name);
        }

        // Only once: later he is somewhere else.
        EventSystem.Selected = null;
        FrameLoop.RunFrames(2);
        Assert.Equal("main", EventSystem.Selected!.Name);
    }

    [Fact]
    public void Who_taps_on_gets_past_main_controls_but_pays_no_price_again()
    {
        var stage = new Stage(() => Group()[Control("price").At(Anchor.Right), PopUp("sorry"), PopUp("really")]);
        var popUps = new[] { "sorry", "really" }.Select(name => stage.Element(name).Owner.Parent!).ToList();
        var clicks = new List<string>();
        // The pop-ups are hidden at this point, so without the inactive ones their buttons would
        // get no handler and could never close.
        foreach (var button in stage.Root.GetComponentsInChildren<Button>(includeInactive: true))
            button.OnClick.Raised += () =>
            {
                clicks.Add(button.Owner.Name);
                if (button.Owner.Name == "price")
                    popUps.ForEach(popUp => popUp.SetActive(true));
                else
                    button.Owner.Parent!.SetActive(false);
            };
        EventSystem.Selected = stage.Element("price").Owner;
        EventSystem.ShowSelection();

        // What follows a price is to be seen first. The first of the calm presses shows again where the keys are.
        foreach (var taps in (int[])[5, 15, 1, 1])
        {
            for (var i = 0; i < taps; i++)
            {
                EventSystem.Confirm();
                FrameLoop.RunFrames(10);
            }
            FrameLoop.RunFrames(Pause);
        }
        Assert.Equal(["price", "really", "sorry", "price"], clicks);

        // The button sits directly in the group that is hidden or shown, which is why the handlers
        // switch its parent.
        static Element PopUp(string name) => Group().Hidden()
            [Block(Color.Black).With<Image>(shade => shade.RaycastTarget = true), Control(name).With<Button>(button => button.IsMain = true)];
    }

    [Theory]
    [InlineData(false, "pop-up screen")]
    [InlineData(true, "pop-up")]
    public void Who_still_cancels_gets_back_but_refuses_nothing(bool isCostly, string expected)
    {
        // Both buttons are ways out, and the later one lies on top, so cancelling takes the pop-up
        // first. A click hides its button, which leaves the screen's for the next cancel. Marked
        // as costly, that one must stay unpressed through all the remaining cancels.
        var stage = new Stage(() => Group()[WayOut("screen"), WayOut("pop-up")]);
        var clicks = new List<string>();
        stage.Find<Button>("screen").IsCostly = isCostly;
        foreach (var button in stage.Root.GetComponentsInChildren<Button>())
            button.OnClick.Raised += () =>
            {
                clicks.Add(button.Owner.Name);
                button.Owner.SetActive(false);
            };
        for (var i = 0; i < 10; i++)
        {
            EventSystem.Cancel();
            FrameLoop.RunFrames(10);
        }
        Assert.Equal(expected, string.Join(' ', clicks));
    }

    /// <summary>Nothing takes presses while a screen closes. The one below may take long to come.</summary>
    [Theory]
    [InlineData(true, "pop-up screen")]
    [InlineData(false, "pop-up")]
    public void The_second_of_two_quick_cancels_leaves_the_screen_below_if_that_leads_back(bool leadsBack, string expected)
    {
        var stage = new Stage(() => Group()[WayOut("screen"), WayOut("pop-up")]);
        var clicks = new List<string>();
        stage.Find<Button>("screen").LeadsBack = leadsBack;
        var raycaster = stage.Root.GetComponent<GraphicRaycaster>()!;
        foreach (var button in stage.Root.GetComponentsInChildren<Button>())
            button.OnClick.Raised += () =>
            {
                clicks.Add(button.Owner.Name);
                // The handler does not hide the pop-up. It only stops the raycaster, as during a
                // closing animation, and the test removes the pop-up by hand later.
                raycaster.Enabled = false;
            };
        EventSystem.Cancel();
        FrameLoop.RunFrames(8);
        // This cancel comes while nothing takes presses, so it can only have an effect if it is
        // kept until the raycaster is back.
        EventSystem.Cancel();
        FrameLoop.RunFrames(8);
        stage.Element("pop-up").Owner.SetActive(false);
        raycaster.Enabled = true;
        // A single frame must be enough to deliver the cancel that was kept, or to drop it where
        // the screen's button does not lead back.
        FrameLoop.RunFrames(1, 0.5f);
        Assert.Equal(expected, string.Join(' ', clicks));
    }

    [Fact]
    public void A_second_cancel_that_came_too_early_does_not_close_what_a_click_has_opened_since()
    {
        // `LeadsBack` matters here: it makes "screen" a button to which an early cancel may be
        // passed on, so the test shows when such a cancel has to lapse.
        var stage = new Stage(() => Group()
            [Control("opener").At(Anchor.Left), WayOut("screen").At(Anchor.Right).With<Button>(button => button.LeadsBack = true)]);
        var screen = stage.Element("screen").Owner;
        stage.Find<Button>("opener").OnClick.Raised += () => screen.SetActive(true);
        stage.Find<Button>("screen").OnClick.Raised += () => screen.SetActive(false);
        EventSystem.Cancel();
        // While it closes, it is still there.
        screen.SetActive(true);
        var raycaster = stage.Root.GetComponent<GraphicRaycaster>()!;
        raycaster.Enabled = false;
        // With the raycaster off, this second cancel finds nothing to press.
        EventSystem.Cancel();
        FrameLoop.RunFrames(2);
        screen.SetActive(false);
        raycaster.Enabled = true;
        // In these frames neither a pop-up nor a screen is there to take the cancel. It has to be
        // forgotten by now, or it would close the screen that the click is about to open.
        FrameLoop.RunFrames(2);
        stage.Click("opener");
        FrameLoop.RunFrames(2);
        Assert.True(screen.IsActive);
    }

    /// <summary>What asks to be pressed answers early, all else that costs nothing once he has seen it, and a price only after a pause.</summary>
    [Theory]
    [InlineData(true, true, false, 0.4f)]
    [InlineData(false, true, false, 1.1f)]
    [InlineData(true, false, false, 1.1f)]
    [InlineData(true, false, true, float.PositiveInfinity)]
    [InlineData(true, true, true, 1.1f)] // as a lesson asks to buy
    public void Who_taps_on_is_heard(bool fromMain, bool isMain, bool isCostly, float seconds)
    {
        const int FramesATap = 6;

        var stage = new Stage(() => Group()[Control("first").At(Anchor.Left), Control("next").At(Anchor.Right)]);
        var (first, next) = (stage.Find<Button>("first"), stage.Find<Button>("next"));
        first.IsMain = fromMain;
        // Clicking "first" only moves the selection, so the taps that follow fall on "next"
        // without anything having opened or closed.
        first.OnClick.Raised += next.Select;
        (next.IsMain, next.IsCostly) = (isMain, isCostly);
        // The answer starts at infinity and keeps the earliest click. A button that is never heard
        // therefore still has infinity at the end, which is just what the row with the costly
        // control expects.
        var (start, answer) = (Time.RealNow, double.PositiveInfinity);
        next.OnClick.Raised += () => answer = Math.Min(answer, Time.RealNow - start);
        first.Select();
        EventSystem.ShowSelection();
        // Forty taps of six frames cover 240 frames, or four seconds at 60 a second, well beyond
        // the longest finite wait of 1.1.
        for (var i = 0; i < 40; i++)
        {
            EventSystem.Submit();
            FrameLoop.RunFrames(FramesATap);
        }
        // A tap falls only every six frames, so the answer may come up to seven frames, about 0.12
        // seconds, after the wait is over. For a wait of 0.4 the range runs to about 0.52.
        Assert.InRange(answer, seconds, seconds + (FramesATap + 1) / 60f);
    }

    [Fact]
    public void Who_submits_and_cancels_in_turns_refuses_nothing()
    {
        // Two ways out share the left side, and "back" lies on top. Once it is clicked and hidden,
        // later cancels meet only the costly "refuse", and the submits between them must not make
        // that count as confirmed.
        var stage = new Stage(() => Group()
        [
            Control("refuse").At(Anchor.Left).With<Button>(button => button.IsWayOut = button.IsCostly = true),
            Control("back").At(Anchor.Left).With<Button>(button => button.IsWayOut = true),
            Control("open").At(Anchor.Right)
        ]);
        // A set, because "open" stays in place and may be clicked many times; only which buttons
        // were clicked matters.
        var clicks = new HashSet<string>();
        foreach (var button in stage.Root.GetComponentsInChildren<Button>())
            button.OnClick.Raised += () => clicks.Add(button.Owner.Name);
        stage.Find<Button>("back").OnClick.Raised += () => stage.Element("back").Owner.SetActive(false);
        stage.Find<Button>("open").Select();
        for (var i = 0; i < 20; i++)
        {
            EventSystem.Cancel();
            FrameLoop.RunFrames(13);
            EventSystem.Submit();
            FrameLoop.RunFrames(13);
        }
        Assert.Equal(["back", "open"], clicks);
    }

    /// <summary>As where a drawer takes the place of the button that leaves the screen.</summary>
    [Fact]
    public void The_selection_comes_back_to_what_opened_a_drawer()
    {
        // "main" is a way out as well as the main control, and the drawer takes it away while
        // bringing a way out of its own. Opening the drawer must not move the selection, though
        // the screen's main control is gone.
        var stage = new Stage(() => Group()
        [
            Control("main").At(Anchor.Left).With<Button>(button => button.IsMain = button.IsWayOut = true),
            Control("slot").At(Anchor.Center),
            Group("drawer").Hidden()[Control("goods").At(Anchor.Right), Control("back").At(Anchor.Top).With<Button>(button => button.IsWayOut = true)]
        ]);
        stage.Find<Button>("slot").OnClick.Raised += () => Open(true);
        stage.Find<Button>("back").OnClick.Raised += () => Open(false);
        FrameLoop.RunFrames(2);
        Assert.Equal("main", EventSystem.Selected!.Name);

        foreach (var pressed in (string[])["slot", "goods"])
        {
            EventSystem.Selected = stage.Element(pressed).Owner;
            EventSystem.Submit();
            FrameLoop.RunFrames(Pause);
            Assert.Equal(pressed, EventSystem.Selected!.Name);
        }
        // The cancel presses "back", the only way out that is active now. "main" returns in the
        // same step, yet the selection must go to the slot that opened the drawer.
        EventSystem.Cancel();
        FrameLoop.RunFrames(2);
        Assert.Equal("slot", EventSystem.Selected!.Name);

        // Drawer and main button always switch together, so just one way out is active at a time.
        void Open(bool isOpen)
        {
            stage.Find<RectTransform>("drawer").Owner.SetActive(isOpen);
            stage.Find<RectTransform>("main").Owner.SetActive(!isOpen);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_way_out_is_the_main_control_only_where_there_is_no_other(bool comesLast)
    {
        var stage = new Stage(() => Group()
        [
            Control("cross").At(Anchor.Right).With<Button>(button => button.IsMain = button.IsWayOut = true),
            Control("upgrade").At(Anchor.Center).With<Button>(button => button.IsMain = true).Hidden()
        ]);
        Assert.Equal("cross", EventSystem.Selected!.Name);
        stage.Element("upgrade").Owner.SetActive(true);
        // With `comesLast` the cross goes off here and on again in the next line, so it appears
        // after the upgrade. Otherwise both lines change nothing. The upgrade must win in either
        // case, so the order of appearing does not decide.
        stage.Element("cross").Owner.SetActive(!comesLast);
        stage.Element("cross").Owner.SetActive(true);
        FrameLoop.RunFrames(2);
        Assert.Equal("upgrade", EventSystem.Selected!.Name);
    }

    [Theory]
    [InlineData(false, "opener")]
    [InlineData(true, "first")]
    public void The_selection_comes_back_to_a_screen_that_was_away_but_not_after_a_race(bool hasRaced, string selected)
    {
        var stage = new Stage(() => Group()[Group("screen")[Control("first").At(Anchor.Left), Control("opener").At(Anchor.Right)]]);
        Scenes.Register("Race", () => { });
        EventSystem.Selected = stage.Element("opener").Owner;
        EventSystem.ShowSelection();
        EventSystem.Submit();
        stage.Element("screen").Owner.SetActive(false);
        FrameLoop.RunFrames(2);
        // The scene loaded and unloaded while the screen is away stands for the race; it is empty,
        // so only the change of scene itself can make the selection be forgotten.
        if (hasRaced)
            Scenes.Unload(Scenes.Load("Race", SceneLoadMode.Additive));
        stage.Element("screen").Owner.SetActive(true);

        // Both controls stand at the same height, so Down leads from neither to the other. It
        // shows only where the selection begins.
        EventSystem.Move(MoveDirection.Down);
        Assert.Equal(selected, EventSystem.Selected!.Name);
    }

    [Theory]
    [InlineData("selected", true)]
    [InlineData("clicked before", false)]
    [InlineData("covered", false)]
    [InlineData("blocked", false)]
    public void Space_presses_only_what_is_seen_selected_and_else_belongs_to_the_game(string control, bool isPressed)
    {
        // The shade comes after the button, so once it is shown it covers it.
        var stage = new Stage(() => Group()
            [Control("play").At(Anchor.Center), Block(Color.Black).With<Image>(shade => shade.RaycastTarget = true).Named("shade").Hidden()]);
        if (control == "clicked before")
            stage.Click("play");
        else
            EventSystem.MoveNext();
        // Covering and blocking come only after the button was selected, so in those two cases the
        // selection exists and the obstacle alone must keep Space from pressing it.
        stage.Element("shade").Owner.SetActive(control == "covered");
        stage.Root.GetComponent<GraphicRaycaster>()!.Enabled = control != "blocked";
        var wasClicked = false;
        // Attached after the setup, so that the click made there for "clicked before" is not
        // counted.
        stage.Find<Button>("play").OnClick.Raised += () => wasClicked = true;

        Devices.Press(Key.Space);
        FrameLoop.RunFrames(1);

        // The key goes to one side only: either the button is clicked and the game no longer sees
        // Space as pressed, or nothing is clicked and the game does.
        Assert.Equal((isPressed, !isPressed), (wasClicked, Keyboard.IsPressed(Key.Space)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_held_arrow_or_stick_moves_once_and_then_runs_on(bool isStick)
    {
        // Button 0 cannot be navigated to, so the first step has to pick 1.
        _ = new Stage(() => Column().At(Anchor.Top)
            [[.. Enumerable.Range(0, 9).Select(i => Control($"{i}").With<Button>(button => button.IsNavigable = i != 0))]]);

        // The stick is tilted slightly to the right as well, and the larger part of the tilt has
        // to decide for down.
        if (isStick)
            Devices.Move(GamepadAxis.LeftStick, new Vector2(0.2f, -0.9f));
        else
            Devices.Press(Key.Down);
        FrameLoop.RunFrames(20);
        Assert.Equal("1", EventSystem.Selected!.Name);
        FrameLoop.RunFrames(22);
        Devices.ReleaseAll();
        // After 42 frames of holding, the selection has run on from 1 to 4. These further frames
        // prove that it stops on release, as it would otherwise go past 4.
        FrameLoop.RunFrames(30);

        Assert.Equal("4", EventSystem.Selected!.Name);
    }

    static Element WayOut(string name) => Control(name).With<Button>(button => button.IsWayOut = true);

    /// <summary>
    /// The size serves where a control is placed freely, the wanted size where a row or column lays
    /// it out. With gaps of 10, the height of 100 gives the step of 110 on which the scroll
    /// positions above depend.
    /// </summary>
    static Element Control(string name) => new Element(name).Size(200, 100).Wants(200, 100).With<Image>().With<Button>();
}
