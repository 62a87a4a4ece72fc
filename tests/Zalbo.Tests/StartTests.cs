/*
 * Checks the SDK's start: its states, the configuration it loads, and what happens to reports that
 * arrive meanwhile. A test sets the scripted configuration first, then calls init and runs frames,
 * because the start moves on frame by frame. Results are read from the SDK's public state, from
 * the tracked events and from the files it leaves. A bad configuration or a second init is
 * reported as an event and does not stop the start.
 */
using Brimlo;
using Brimlo.Internal;
using Brimlo.Native;
using Dova.Engine;
using Newtonsoft.Json.Linq;
using Sdk = Brimlo.Zalbo;

namespace Zalbo.Tests;

public sealed class StartTests : SdkTest
{
    /// <summary>
    /// Nitro's value is a text that itself holds JSON, not a nested object; the SDK hands that text
    /// on as it is.
    /// </summary>
    const string Configuration = """{"game_settings":{"Nitro":"{\"Power\":2}"},"ads_places":[]}""";

    [Fact]
    public void The_start_goes_through_every_state_in_order_and_has_the_configuration_before_the_end()
    {
        ZalboNative.Script.Configuration = Configuration;
        var states = new List<EInitState> { Sdk.GetInitState };
        Sdk.init(new ZalboConfig());
        // Nothing moves inside init itself; the first step needs a frame.
        Assert.Equal(0, Sdk.initializedProgress);

        for (var frame = 0; frame < 60; frame++)
        {
            // Single frames make each change visible. If two states passed within one frame, the
            // list would lack one and the comparison with the enum would fail.
            FrameLoop.RunFrames(1, 0.01);
            if (Sdk.GetInitState != states[^1])
                states.Add(Sdk.GetInitState);
            // From the state after RemoteConfig on, the game may rely on its configuration, so it
            // is checked in each later frame.
            if (Sdk.GetInitState > EInitState.RemoteConfig)
                Assert.Equal("""{"Power":2}""", Sdk.gameConfig.Nitro);
        }

        Assert.Equal(Enum.GetValues<EInitState>(), states);
        Assert.True(Sdk.isInitialized);
        Assert.Null(Sdk.gameConfig.Camera);
        // The configuration has no runtime section, yet the object exists and holds its default.
        Assert.Equal(0, ZBManager.Instance.RemoteConfig.runtime.debug);
        Assert.Equal([$"vantor_engine {App.Version}", "zb_version_vantor"], Events);
    }

    [Fact]
    public void The_files_that_people_edit_are_packed_with_each_section_as_a_text()
    {
        var usual = Assets.ContentPath;
        Assets.ContentPath = Scratch.NewFolder();
        var sections = Directory.CreateDirectory(Path.Combine(Assets.ContentPath, "remote", "game_settings")).FullName;
        File.WriteAllText(Path.Combine(sections, "Nitro.json"), """{ "Power": 2 }""");
        File.WriteAllText(Path.Combine(sections, "Camera.json"), "{ broken");
        Sdk.init(new ZalboConfig());
        RunSeconds(1);
        // The path is put back before the first assertion, so a failed one cannot leave later
        // tests with the scratch folder.
        Assets.ContentPath = usual;

        // The sections are passed on unparsed, spaces included, so a broken file reaches the game
        // as its text and does not spoil the others.
        Assert.Equal(("""{ "Power": 2 }""", "{ broken"), (Sdk.gameConfig.Nitro, Sdk.gameConfig.Camera));
        var packed = JObject.Parse(File.ReadAllText(Path.Combine(App.PersistentDataPath, "zalbo", "remote-config.json")));
        Assert.Equal(["ads_places", "ads_groups", "ads_settings", "runtime", "game_settings"], packed.Properties().Select(part => part.Name));
    }

    [Fact]
    public void A_second_start_is_refused_and_told()
    {
        Sdk.init(new ZalboConfig());
        Sdk.init(new ZalboConfig());
        RunSeconds(1);

        Assert.Contains(Lines, line => line.Text.EndsWith("Zalbo Initialize method has already been called."));
        Assert.Equal("zb_vantor_exception Zalbo.init() method was called 2 times.", Events.Last());
    }

    /// <summary>
    /// The last two cases are valid JSON and still refused: one begins with a space, the other
    /// gives Nitro as an object instead of a text.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData(" {}")]
    [InlineData("{\"game_settings\":{\"Nitro\":{}}}")]
    public void A_bad_configuration_is_reported_and_the_start_goes_on(string configuration)
    {
        ZalboNative.Script.Configuration = configuration;
        Sdk.init(new ZalboConfig());
        RunSeconds(1);

        Assert.True(Sdk.isInitialized);
        Assert.Null(Sdk.gameConfig.Nitro);
        Assert.Single(Events, name => name.StartsWith("zb_vantor_exception"));
    }

    /// <summary>
    /// The told text is level, frame rate and spikes. A rate of 25 is below the minimum of 30. With
    /// two spikes, 102 frames take 100 / 60 + 0.18 = 1.85 seconds, a rate of 55, which is high
    /// enough, but the spikes reach their minimum of 2. When not asked, nothing is told however
    /// badly the level ran.
    /// </summary>
    [Theory]
    [InlineData(1, 60, 0, null)]
    [InlineData(1, 25, 0, "3 25 0")]
    [InlineData(1, 60, 2, "3 55 2")]
    [InlineData(0, 25, 2, null)]
    public void A_level_that_runs_badly_is_told_of_when_the_publisher_asks(int isAsked, int rate, int spikes, string? told)
    {
        ZalboNative.Script.Configuration = $$"""{ "runtime": { "fps_tag_enabled": {{isAsked}}, "fps_tag_min_rate": 30, "fps_tag_min_spikes": 2 } }""";
        Sdk.init(new ZalboConfig());
        RunSeconds(1);

        Sdk.trackLevelStarted("", 3, 0, "");
        FrameLoop.RunFrames(100, 1.0 / rate);
        // A frame of 0.09 seconds counts as a spike, while the steady 0.04 seconds of rate 25 do
        // not.
        FrameLoop.RunFrames(spikes, 0.09);
        Sdk.trackLevelCompleted("", 3, 0, "", 0, "");

        Assert.Equal(told, ZalboNative.Tracked.Where(entry => (string?)entry["name"] == "zb_fps_tag")
            .Select(entry => $"{entry["param1"]} {entry["param2"]} {entry["param3"]}").SingleOrDefault());
    }

    [Fact]
    public void Reports_beside_the_start_reach_their_places_and_rewards_wait_for_its_end()
    {
        var earned = new List<int>();
        Sdk.init(new ZalboConfig { offerwallCashRewarded = earned.Add });
        // The receiver is there as soon as init returns, so reports can come in before a frame has
        // run.
        var sdk = ZalboBridgeAndroid.Native.Receiver!;

        sdk.onOfferwallRewardReceived(50, isNoAds: false);
        sdk.onAdShown("rewarded", "12:00:00", "", null);
        sdk.onLocalizationsUpdated("""{ "en": { "ok": "OK", "no": "No" }, "fr": { "no": "Non" } }""");
        sdk.openVantorDebugMenu();
        sdk.openVantorDebugMenu();
        Assert.Empty(earned);
        RunSeconds(1);

        Assert.Equal([50], earned);
        // An empty text and a null both end up as "unknown".
        Assert.Equal([new("rewarded", "12:00:00", "unknown", "unknown")], DebugService.ShownAds);
        // French has "no" itself, "ok" falls back to the English text, and a key found in neither
        // comes back unchanged.
        Assert.Equal(["Non", "OK", "other"], new[] { "no", "ok", "other" }.Select(key => ZBManager.Instance.Messages.Get(key, "fr")));
        // Two calls to open the menu leave one event.
        Assert.Single(Events, "show_debug_menu");
    }

    [Fact]
    public void Later_configurations_are_announced_the_first_is_not()
    {
        var updates = 0;
        Sdk.init(new ZalboConfig { remoteConfigUpdated = () => updates++ });
        RunSeconds(1);
        Assert.Equal(0, updates);

        // The configuration loaded during the start called no one; this one comes after its end
        // and does.
        RemoteConfigManager.Instance.ConfigInitialized(Configuration);

        Assert.Equal(1, updates);
    }
}
