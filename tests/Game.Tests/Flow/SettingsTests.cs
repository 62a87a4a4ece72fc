/*
 * Checks how stored and live settings reach the game: graphics, vibration, web links and language.
 * Most tests boot a whole TestGame and look at the texts on the settings screen, which Open brings
 * up through the game's own command. The language tests need no game, so they call App.Reset
 * themselves and work on the static Strings, Preferences and Assets.
 */
using Dova.Commands;
using Dova.Core;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Localization;
using Dova.Persistence;
using Dova.UI;
using Dova.UI.Commands;

namespace Dova.Game.Tests;

public sealed class SettingsTests
{
    /// <summary>
    /// A level of 7 is cut to 2 and -1 is raised to 0. A scale of NaN or 1e9 becomes 1, and 0
    /// becomes 0.4. In the last row the record is not valid, so its 0 and 0.5 are ignored and the
    /// defaults 2 and 1 show. Bloom must be on at any level above 0.
    /// </summary>
    [Theory]
    [InlineData(true, 7, float.NaN, 2, 1)]
    [InlineData(true, -1, 0, 0, 0.4f)]
    [InlineData(true, 1, 1e9f, 1, 1)]
    [InlineData(false, 0, 0.5f, 2, 1)]
    public void Saved_graphics_are_brought_into_range_and_a_fresh_record_changes_nothing(bool isValid, int level, float scale, int shownLevel, float shownScale)
    {
        using var game = new TestGame(save: new SaveData { Settings = { IsValid = isValid, QualityLevel = level, RenderScale = scale } });
        Assert.Equal((shownLevel, shownScale, shownLevel > 0), (Quality.Level, Quality.Current.RenderScale, PostProcessing.Current!.Bloom.IsActive));
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void A_gamepad_that_comes_after_the_start_shakes_and_brings_its_switch()
    {
        using var game = new TestGame();
        game.Restart();
        Open(game);
        Assert.DoesNotContain("VIBRATION", TestGame.Texts());

        // The screen is already open when the pad arrives, so the switch has to appear on it
        // without a reopening.
        Haptics.Device = new Pad();
        TestGame.Run(1);
        Assert.True(Haptics.IsEnabled);
        game.Click("Vibration");
        Assert.False(Haptics.IsEnabled);
    }

    [Fact]
    public void Only_links_to_the_web_have_a_button()
    {
        using var game = new TestGame();
        List<string> opened = [];
        // Takes the place of the real opener, so a click is recorded and no browser starts.
        WebAddress.Opener = address =>
        {
            opened.Add(address);
            return true;
        };
        var config = game.Resolve<GameConfig>();
        (config.DiscordUrl, config.FacebookUrl, config.InstagramUrl) = ("https://example.org/riders", "file:///bin/sh", "https://example.org/");
        Open(game);

        // The file address is refused, and so is the web address that has nothing after its host.
        // Intersect leaves only the link buttons out of all the texts on the screen.
        Assert.Equal(["DISCORD"], TestGame.Texts().Intersect(["DISCORD", "FACEBOOK", "INSTAGRAM", "HELP", "PRIVACY", "CONSENT"]));
        game.Click("DISCORD");
        Assert.Equal(["https://example.org/riders"], opened);
    }

    [Theory]
    [InlineData("", "", "en")]
    [InlineData("", "xx de", "de")]
    [InlineData("en", "de", "en")]
    [InlineData("xx", "de", "de")]
    public void The_start_takes_the_stored_language_then_the_systems_then_English(string stored, string system, string chosen)
    {
        App.Reset();
        var content = Assets.ContentPath;
        var tables = Directory.CreateTempSubdirectory();
        try
        {
            Assets.ContentPath = tables.FullName;
            // An empty table is enough to make "de" available. "xx" has none and is passed over,
            // while "en" is accepted without a file here.
            File.WriteAllText(Path.Combine(tables.CreateSubdirectory("strings").FullName, "de.json"), "{}");
            Preferences.SetString("locale", stored);
            SystemLanguages.Codes = system.Split(' ');
            var languages = new LocalizationManager("locale");
            languages.Load(new SaveData());
            Assert.Equal(chosen, Strings.Selected.Code);

            // A locale in the save outranks the preference and the system's languages. As "xx" is
            // unknown the choice falls to English, even where "de" was selected a moment ago, and
            // is written back to the preference.
            languages.Load(new SaveData { Settings = { Locale = "xx" } });
            Assert.Equal(("en", "en"), (Strings.Selected.Code, Preferences.GetString("locale")));
        }
        finally
        {
            Assets.ContentPath = content;
            tables.Delete(recursive: true);
            App.Reset();
        }
    }

    [Fact]
    public void An_entry_that_lacks_an_argument_is_shown_raw_and_reported_once()
    {
        App.Reset();
        var reports = 0;
        Log.Written += _ => reports++;
        // The entry needs two arguments and gets one. The second call fails in the same way but
        // must not add a report.
        Assert.Equal(["{0}d {1}h", "{0}d {1}h"], [Strings.Get("time.days", 1), Strings.Get("time.days", 2)]);
        Assert.Equal(1, reports);
    }

    static void Open(TestGame game)
    {
        game.Resolve<CommandsFactory>().Create<OpenSettingsCommand>().Execute();
        game.WaitFor<SettingsScreen>();
    }

    sealed class Pad : IHapticDevice
    {
        public bool IsSupported => true;

        public void Shake(float deep, float sharp) { }
    }
}
