/*
 * Drives the UI kit as a player would and checks the effect on the controls. A test shows a screen
 * through KitScreen.Show, feeds touches or keys to Devices and runs frames by hand, so nothing
 * happens between two steps unless FrameLoop is told to run. The two lobby tests share the layout
 * of ShowLobby, and the key tests send their input through Tap. Selection is judged from painted
 * pixels by Whiteness, and the scrolling test counts allocated bytes around its own loop.
 */
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.UI.Style;
using SkiaSharp;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Game.Tests;

public class KitTests
{
    static readonly Key[] Arrows = [Key.Left, Key.Up, Key.Right, Key.Down];

    [Fact]
    public void A_thumb_presses_every_button_of_the_lobby_also_at_the_rim_of_its_touch_area()
    {
        // One unit inside the edge of the smallest touch area, measured from the centre of the
        // button, so a tap there may lie outside the painted shape of a low button and must still
        // count.
        const float Rim = Selectable.SmallestTouchArea / 2 - 1;
        foreach (var button in ShowLobby())
        {
            var clicks = 0;
            button.OnClick.Raised += () => clicks++;
            // Four corners make four taps, which is where the 4 in the assertion comes from; a
            // neighbour that took one of them would leave the count short.
            foreach (var aside in new Vector2[] { new(-Rim, -Rim), new(-Rim, Rim), new(Rim, -Rim), new(Rim, Rim) })
            {
                var point = button.Transform.Rectangle!.WorldRect.Center + aside;
                Devices.Touch(0, TouchPhase.Began, point);
                Devices.Touch(0, TouchPhase.Ended, point);
                FrameLoop.RunFrames(3);
            }
            Assert.True(clicks == 4, $"{button} took {clicks} of 4 taps");
        }
    }

    [Fact]
    public void Arrows_and_enter_alone_press_all_of_the_lobby()
    {
        var buttons = ShowLobby();
        var pressed = new HashSet<Button>();
        foreach (var button in buttons)
            button.OnClick.Raised += () => pressed.Add(button);

        // A walk with a fixed seed replaces a planned route, so the layout may change without
        // rewriting the test. It stops as soon as each button was pressed, and 2000 steps bound it
        // when one can't be reached.
        var dice = new RandomSource(1);
        for (var i = 0; i < 2000 && pressed.Count < buttons.Count; i++)
        {
            Tap(Arrows[dice.Range(0, Arrows.Length)]);
            Tap(Key.Enter);
        }

        Assert.Empty(buttons.Except(pressed));
    }

    [Fact]
    public void Keys_that_steer_select_nothing_in_a_race()
    {
        KitScreen.Show("UI/RaceScreen");

        Array.ForEach(Arrows, Tap);

        Assert.Null(EventSystem.Selected);
    }

    [Fact]
    public void Keys_alone_work_every_kind_of_control_and_each_shows_that_it_is_their_turn()
    {
        var form = KitScreen.Show(() => Column(30).At(Anchor.Top, 0, 60)[Switch(), Slide(0.5f), Choice(360, "LOW", "HIGH"), Field("NAME")]);
        // Paired by position with the controls of the column: Space flips the switch, Right moves
        // the slider from 0.5 to 0.6, Enter, Down, Enter picks the second choice (index 1), and
        // Enter opens the field for typing. Adding a control to the form needs an entry at the
        // same place here.
        Key[][] uses = [[Key.Space], [Key.Right], [Key.Enter, Key.Down, Key.Enter], [Key.Enter]];

        foreach (var (control, keys) in form.GetComponentsInChildren<Selectable>().Zip(uses))
        {
            // Must be measured before Down moves the selection here, since the test compares the
            // same area without and with its mark.
            var before = Whiteness(control);
            Tap(Key.Down);
            Assert.True(Whiteness(control) > before + 500, $"{control} shows no selection");
            Array.ForEach(keys, Tap);
        }
        Devices.Type("Kit");
        Tap(Key.Enter);

        Assert.Equal((true, 0.6f, 1, "Kit"), (Find<Toggle>().IsOn, Find<Slider>().Value, Find<Dropdown>().Value, Find<InputField>().Text));

        T Find<T>() where T : class => form.GetComponentInChildren<T>()!;
    }

    [Fact]
    public void Two_hundred_rows_that_were_never_seen_roll_past_without_allocating()
    {
        var name = Letters.Label.Outlined(4, 4);
        // The rows are 130 high with gaps of 16, so 200 of them are far longer than the screen and
        // most are still unseen when measuring begins.
        var scroll = KitScreen.Show(() => Scroll(Column(16)[[.. Enumerable.Range(0, 200).Select(i => Panel().Wants(1200, 130)
        [
            Icon("helmet", 96).At(Anchor.Left, 40),
            Text($"RIDER {i}", name).At(Anchor.Left, 160),
            Text($"Has won {i * 7} races in this season", Letters.Reading).At(Anchor.Center),
            PriceButton("coin", $"{i * 50}", ButtonColors.Free, 260, 96).At(Anchor.Right, 40)
        ])]])).GetComponent<ScrollRect>()!;
        using var painter = new Painter();
        using var surface = SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height));
        // Drawing is part of each frame here, so what painting a new row allocates is measured
        // too.
        FrameLoop.Add(FramePhase.Drawing, () => painter.Draw(surface.Canvas, null));
        var heard = 0;
        scroll.OnValueChanged.Raised += _ => heard++;
        // Rolls through the first 2% unmeasured, so that what is allocated once at the start of
        // scrolling and drawing doesn't count.
        RollTo(0.98f);

        var before = GC.GetAllocatedBytesForCurrentThread();
        heard = 0;
        var frames = RollTo(0);

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(frames, heard);

        // Scrolls down, from 1 at the top towards 0, until the position is no longer above the
        // end, and gives the number of frames that took. The velocity is set anew before each
        // frame, so slowing down can't end the roll early.
        int RollTo(float end)
        {
            var count = 0;
            for (; scroll.VerticalPosition > end; count++)
            {
                scroll.Velocity = new Vector2(0, 12000);
                FrameLoop.RunFrames(1);
            }
            return count;
        }
    }

    /// <summary>Controls of all sizes in the corners and along the edges, which lead nowhere.</summary>
    static List<Button> ShowLobby() => KitScreen.Show(() => Safe(Metrics.ScreenMargin)
    [
        Row(Gap.Normal).At(Anchor.TopRight)[Low("coin", "12 480"), Low("gem", "346"), SquareButton("glyph-settings")],
        Column(Gap.Normal).At(Anchor.Left)[Button("common.claim", ButtonColors.Free), PriceButton("gem", "20", ButtonColors.Primary)],
        SquareButton("gift").At(Anchor.Right),
        Row(Gap.Wide).At(Anchor.Bottom)[SquareButton("store"), SquareButton("garage"), SquareButton("race"), SquareButton("helmet")]
    ]).GetComponentsInChildren<Button>();

    /// <summary>Lower than a finger needs.</summary>
    static Element Low(Symbol icon, Words amount) => PriceButton(icon, amount, ButtonColors.Neutral, 260, 72);

    /// <summary>
    /// Press and release both arrive before a frame runs, so the key must be noticed though it is
    /// already up again. The three frames let the effect settle before the caller looks.
    /// </summary>
    static void Tap(Key key)
    {
        Devices.Press(key);
        Devices.Release(key);
        FrameLoop.RunFrames(3);
    }

    /// <summary>How many pixels on and around a control are white.</summary>
    static int Whiteness(Selectable control)
    {
        using var picture = Painter.Picture();
        using var pixels = SKBitmap.FromImage(picture);
        // A negative inset widens the area by 10 on each side, to take in a mark drawn around the
        // control.
        var area = new Edges(-10).Inset(control.Transform.Rectangle!.WorldRect);
        var count = 0;
        // World heights count upwards and bitmap rows downwards, hence the flip: y = 0 reads the
        // last row, Screen.Height - 1.
        for (var y = (int)area.Y; y < area.YMax; y++)
            for (var x = (int)area.X; x < area.XMax; x++)
                count += pixels.GetPixel(x, Screen.Height - 1 - y) == SKColors.White ? 1 : 0;
        return count;
    }
}
