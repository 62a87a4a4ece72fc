/*
 * Checks how screens written with the kit follow their view model, the language and the input
 * device. Open builds a window from a test's content, has TemplateCheck inspect the template, then
 * shows it in the UIFrame with the shared Shop as its view model. Tests change the Shop, the
 * selected language or the input and compare the texts on screen. Log entries above the Info level
 * are collected during a test and make it fail in Dispose, even when its own assertions hold.
 */
using System.Text.RegularExpressions;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Localization;
using Dova.UI.Style;
using Panto;
using Vell;
using Vell.Checking;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;
using static Vell.TypedElements;

namespace Dova.Game.Tests;

public sealed class ScreenKitTests : IDisposable
{
    readonly List<string> faults = [];
    readonly Shop shop = new();
    readonly UIFrame frame;

    public ScreenKitTests()
    {
        App.Reset();
        Scenes.Register("Kit", () => { });
        App.Start("Kit");
        // Attached after the app has started, so entries written during the start don't count.
        Log.Written += entry => faults.AddRange(entry.Level == LogLevel.Info ? [] : [entry.Text]);
        frame = UIFrameUtility.CreateDefaultUIFrame();
    }

    public void Dispose()
    {
        App.Reset();
        Assert.Empty(faults);
    }

    [Fact]
    public void A_formula_follows_all_that_it_reads_also_behind_a_variable_that_changes()
    {
        Open(model => Column()
        [
            Text(model.Get(m => m.Best.Value.Price.Value * m.Count.Value), Letters.Body),
            Text("!", Letters.Body).When(model, m => m.Goods.Count == 0 && m.Best.Value == null),
            Text("?", Letters.Body).When(model, m => m.IsOpen)
        ]);
        // Best has no value yet, and the formula that reads through it gives 0 instead of failing.
        Assert.Equal(["0", "!"], TestGame.Texts());

        var (old, best) = (new Good(3), new Good(5));
        (shop.Best.Value, shop.Count.Value) = (old, 2);
        Assert.Equal(["6"], TestGame.Texts());
        // The old good must no longer be listened to: its price of 100 has no effect, while 7 * 2
        // gives 14. The texts are right without a frame in between.
        shop.Best.Value = best;
        (old.Price.Value, best.Price.Value, shop.IsOpen.Value) = (100, 7, true);
        Assert.Equal(["14", "?"], TestGame.Texts());

        shop.Best.Clear();
        shop.IsOpen.Clear();
        TestGame.Run(0.1f);
        Assert.Equal(["0", "!"], TestGame.Texts());
        // The condition also reads the number of goods, so adding one hides the "!" though Best is
        // still empty.
        shop.Goods.Add(old);
        Assert.Equal(["0"], TestGame.Texts());
    }

    [Fact]
    public void A_list_has_the_row_of_each_type_and_its_buttons_reach_their_own_item()
    {
        // A Gift is also a Good, yet it gets the row written for its own type, as the text FREE
        // shows. The two rows act differently, buying sets the price to 0 and the gift's button to
        // -1, so a click that reached the wrong item would show.
        Open(model => Column().Lists(model, m => m.Goods,
            RowFor<Good>(good => PriceButton("coin", good.Get(m => m.Price)).Clicks(good, m => m.Buy)),
            RowFor<Gift>(gift => Button("common.free", ButtonColors.Free).Does(gift, m => m.Price.Value = -1))));
        var (good, gift) = (new Good(12480), new Gift());
        shop.Goods.Add(good);
        // Inserted before the good that was added first, to check that rows follow the order of
        // the collection and not that of arrival.
        shop.Goods.Insert(0, gift);
        TestGame.Run(0.1f);
        Assert.Equal(["FREE", "12 480"], TestGame.Texts());

        foreach (var button in TestGame.Controls())
            TestGame.ClickAt(TestGame.PlaceOf(button.Owner));
        Assert.Equal((-1, 0), (gift.Price.Value, good.Price.Value));
        shop.Goods.Remove(gift);
        TestGame.Run(0.1f);
        Assert.Equal(["0"], TestGame.Texts());
    }

    [Theory]
    [InlineData("escape", 1, 0)]
    [InlineData("east", 1, 0)]
    [InlineData("beside", 1, 0)]
    [InlineData("enter", 0, 1)]
    [InlineData("south", 0, 1)]
    public void A_pop_up_is_left_through_its_command_opens_with_its_main_button_selected_and_answers_each_press(string input, int closes, int presses)
    {
        var closed = 0;
        shop.Close.ExecuteRequested += () => closed++;
        Open(model => PopUp(model, "settings.title", m => m.Close)
        [
            Button("common.ok", ButtonColors.Primary).Does(model, m => m.Count.Value++).IsMain().UsableWhen(model.Get(m => m.Count.Value == 0))
        ]);
        // Anything but "beside" is a name: gamepad buttons are tried first, then keys. A name that
        // both enums know would go to the gamepad.
        if (input == "beside")
            TestGame.ClickAt(new Vector2(20));
        else if (Enum.TryParse<GamepadButton>(input, ignoreCase: true, out var button))
            TestGame.Press(button);
        else
            TestGame.Press(Enum.Parse<Key>(input, ignoreCase: true));

        Assert.Equal((closes, presses), (closed, shop.Count.Value));
        Assert.True(Assets.Require<SoundEvent>($"audio/effects/{(closes > 0 ? "back" : "click")}").IsPlaying);
        // The pop-up merely executes the command. Nothing here closes the window in response, so
        // it must still be open.
        Assert.IsType<ShopScreen>(frame.CurrentWindow);
    }

    [Fact]
    public void Another_language_changes_every_text_of_an_open_screen_with_its_arguments_and_plurals()
    {
        // This table holds a single entry. OK and MAX come from the default texts, as MAX does
        // again under the Russian table.
        Strings.Selected = Table("en", """{ "test.races": "{0, plural, one {# RACE} other {# RACES}} FOR {1}" }""");
        (shop.Name.Value, shop.Count.Value) = ("common.ok", 1);
        Open(model => Column()
        [
            Text("common.ok", Letters.Body),
            Text(model.Get(m => m.Name), Letters.Body),
            Text(model.Say("test.races", m => m.Count, m => m.Name), Letters.Body),
            Text("common.max", Letters.Body)
        ]);
        Assert.Equal(["OK", "OK", "1 RACE FOR OK", "MAX"], TestGame.Texts());

        // 22 takes the "few" form in Russian, and that table names the arguments in reverse order.
        // The name is itself a localized text and must be translated inside the sentence.
        shop.Count.Value = 22;
        Strings.Selected = Table("ru", """
            { "common.ok": "ДА", "test.races": "{1}: {0, plural, one {# ГОНКА} few {# ГОНКИ} other {# ГОНОК}}" }
            """);
        Assert.Equal(["ДА", "ДА", "ДА: 22 ГОНКИ", "MAX"], TestGame.Texts());
    }

    /// <summary>A text that a table lacks would be shown in English, and a value that it leaves out not at all.</summary>
    [Fact]
    public void Each_language_has_every_text_with_the_same_values_in_it()
    {
        // Keys from both tables are compared, so a text missing on either side is reported as
        // well: its values are null and differ from those of the other.
        var faults = from locale in Strings.Locales
                     from key in Strings.Default.Entries.Keys.Union(locale.Entries.Keys)
                     where ValuesIn(locale, key) != ValuesIn(Strings.Default, key)
                     select $"{locale.Code}: {key}";
        Assert.Equal("", string.Join(", ", faults));

        // Lists the values a text uses, without repeats and sorted, so a translation may reorder
        // or repeat them. "{1}: {0, plural, ...}" gives "0 1".
        static string? ValuesIn(Locale locale, string key) => locale.Entries.TryGetValue(key, out var text)
            ? string.Join(' ', Regex.Matches(text, @"\{(\d|south|east|north)\b").Select(value => value.Groups[1].Value).Distinct().Order()) : null;
    }

    [Fact]
    public void A_text_names_the_control_of_the_device_that_was_last_used()
    {
        Open(_ => ByDevice(device => Text(device.ToString(), Letters.Body)));
        TestGame.Press(GamepadButton.North);
        Assert.Equal(["Gamepad"], TestGame.Texts());
        TestGame.ClickAt(Vector2.One);
        Assert.Equal(["Pointer"], TestGame.Texts());
        TestGame.Press(Key.W);
        Assert.Equal(["Keys"], TestGame.Texts());
    }

    [Fact]
    public void A_button_is_called_what_is_printed_on_the_gamepad_in_use()
    {
        Open(_ => Text("tutorial.confirm.gamepad", Letters.Body));
        Assert.Equal(["PRESS A"], TestGame.Texts());
        var pads = new Gamepads();
        // Plugging in a pad is enough to change the sign.
        pads.Add(1, ButtonSigns.Shapes);
        Assert.Equal(["PRESS ✕"], TestGame.Texts());
        pads.Add(2, ButtonSigns.LettersFromTheRight);
        // The second pad has to be pressed to become the one in use. The same button is then
        // called B, as its letters are arranged differently.
        pads.Press(2, GamepadButton.North);
        Assert.Equal(["PRESS B"], TestGame.Texts());
    }

    [Theory]
    [InlineData("en", "12 480|RIDE 12 480 METRES|×4.5|4.5 USD")]
    [InlineData("de", "12 480|FAHR 12 480 METER|×4,5|4,5 USD")]
    public void Numbers_are_written_as_the_language_does(string code, string texts)
    {
        // Selected before the screen opens; German differs in its words and its decimal comma,
        // while the thousands are grouped alike.
        Strings.Selected = Strings.Find(code)!;
        (shop.Count.Value, shop.Seconds.Value) = (12480, 4.5f);
        Open(model => Column()
        [
            Text(model.Get(m => m.Count), Letters.Body),
            Text(model.Say("quest.travel", m => m.Count), Letters.Body),
            Text(model.Say("finish.times", m => m.Seconds), Letters.Body),
            Text(model.Get(m => Tuple.Create(m.Seconds.Value, "USD")).Money(), Letters.Body)
        ]);
        Assert.Equal(texts, string.Join('|', TestGame.Texts()));
    }

    /// <summary>
    /// Whole-number arguments are grouped, one by one. Digits in a string argument, in the entry
    /// itself (2025) or in a fractional number (1000.5) stay as they are, and 999 is too short to
    /// need it.
    /// </summary>
    [Theory]
    [InlineData("{0} OF {1}", "1 000 OF 10 000", 1000, 10000)]
    [InlineData("{0} OF {1}", "10 000 OF 1 000", 10000, 1000)]
    [InlineData("{0, plural, one {# METRE} other {# METRES}}, {1}M", "1 234 METRES, 12 345M", 1234, 12345)]
    [InlineData("{0} FOR {1}", "-1 000 FOR Rider1000", -1000, "Rider1000")]
    [InlineData("{0} AND {1}", "1 000 AND 1000.5", 1000, 1000.5)]
    [InlineData("{0}, 2025: {1}", "1 234 567, 2025: 999", 1234567, 999)]
    public void Each_long_number_of_a_text_is_grouped_by_itself(string entry, string text, params object[] arguments) =>
        Assert.Equal(text, Strings.Default.Format(entry, arguments).Replace('\u00a0', ' '));

    [Fact]
    public void A_nested_view_model_runs_only_while_its_own_element_is_there()
    {
        var good = new Good(3);
        shop.Best.Value = good;
        // The text is tied to IsOpen, and the good is enabled and disabled together with it. Being
        // the value of Best alone doesn't enable it.
        Open(model =>
        {
            var best = model.Inside(m => m.Best);
            return Text(best.Get(m => m.Price), Letters.Body).Runs(best).When(model, m => m.IsOpen);
        });
        Assert.False(good.IsEnabled);
        shop.IsOpen.Value = true;
        Assert.Equal(("3", true), (Assert.Single(TestGame.Texts()), good.IsEnabled));
        shop.IsOpen.Value = false;
        Assert.False(good.IsEnabled);
    }

    /// <summary>
    /// Negative time shows as zero, and fractions are rounded up: 248.2 becomes 249 seconds, 4:09.
    /// 83645 is 23 hours, 14 minutes and 5 seconds; from days on just days and hours remain, as
    /// 190800 = 2 * 86400 + 5 * 3600.
    /// </summary>
    [Theory]
    [InlineData(-5, "0:00")]
    [InlineData(248.2f, "4:09")]
    [InlineData(83645, "23:14:05")]
    [InlineData(190800, "2d 5h")]
    public void A_countdown_is_as_exact_as_the_time_left_deserves(float seconds, string text)
    {
        shop.Seconds.Value = seconds;
        Open(model => Countdown(model.Get(m => m.Seconds)));
        Assert.Equal([text], TestGame.Texts());
    }

    /// <summary>
    /// A Locale is read from a file, so the JSON is first written to the app's data folder, which
    /// is created if missing. A second table with the same code overwrites the first.
    /// </summary>
    static Locale Table(string code, string json)
    {
        var file = Path.Combine(Directory.CreateDirectory(App.PersistentDataPath).FullName, code + ".json");
        File.WriteAllText(file, json);
        return new Locale(code, file);
    }

    /// <summary>
    /// The template is checked before an instance exists, so a faulty layout stops the test here.
    /// The view has to be registered before the frame can show it, and half a second passes so that
    /// a test finds the screen settled.
    /// </summary>
    void Open(Func<Model<Shop>, Element> content)
    {
        var template = Templates.Build(() => View<ShopScreen, Shop>(out var model)[content(model)]);
        Assert.Empty(TemplateCheck.Run(template));
        frame.RegisterView(Templates.Instantiate(template).GetComponent<ShopScreen>());
        frame.ShowWindow<ShopScreen>().WithViewModel(shop).Execute();
        TestGame.Run(0.5f);
    }

    sealed class ShopScreen : Window<Shop>;

    sealed class Shop : ViewModel
    {
        public ObservableVariable<int> Count { get; } = new(0);
        public ObservableVariable<float> Seconds { get; } = new();
        public ObservableVariable<bool> IsOpen { get; } = new();
        public ObservableVariable<LocalizedString> Name { get; } = new();
        public ObservableVariable<Good> Best { get; } = new();
        public ObservableCollection<Good> Goods { get; } = [];
        public ObservableCommand Close { get; } = new();
    }

    class Good : ViewModel
    {
        /// <summary>
        /// The lambda is created before Price is assigned, but reads it when the command executes,
        /// by which time the constructor has finished.
        /// </summary>
        public Good(int price) => (Price, Buy) = (new(price), new(() => Price!.Value = 0));

        public ObservableVariable<int> Price { get; }
        public ObservableCommand Buy { get; }
    }

    sealed class Gift() : Good(0);
}
