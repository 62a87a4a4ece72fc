/*
 * Checks how JSON files become assets, and how preferences are stored. Each test has a scratch
 * folder as its content path, writes files there and loads them by name, while Log.Written
 * collects the complaints. Dispose puts the earlier content path back, as it is static and
 * outlives the test.
 */
namespace Dova.Engine.Tests.AssetFiles;

public sealed class AssetTests : IDisposable
{
    readonly string before = Assets.ContentPath;
    readonly string folder = Scratch.NewFolder();

    public AssetTests()
    {
        App.Reset();
        Assets.ContentPath = folder;
    }

    public void Dispose() => Assets.ContentPath = before;

    /// <summary>
    /// The attribute lets "$type" choose among the derived classes. Outsider has no such base, and
    /// naming it must leave the member null.
    /// </summary>
    [NamedInJson]
    abstract class Rule;

    sealed class LevelRule : Rule
    {
        public int Level;
    }

    sealed class Outsider;

    sealed class Config : Asset
    {
        /// <summary>
        /// Serves as the mark of an untouched value: the files give 9 or 5, so a 3 means that
        /// nothing was taken from them.
        /// </summary>
        public float Speed = 3;
        public Vector3 Place;
        public List<Rule> Rules = [];
        public object? Anything;
        public Config? Other;
        public Vector3? Aim;
    }

    [Fact]
    public void A_file_may_be_like_another_and_give_only_what_differs()
    {
        File.WriteAllText(Path.Combine(folder, "a.json"), """{ "Speed": 9, "Place": [1, 2, 3], "Aim": [4, 5, 6] }""");
        File.WriteAllText(Path.Combine(folder, "b.json"), """{ "Like": "a", "Speed": 5 }""");
        // Likeness goes through b to a, and an explicit null wins over the inherited value.
        File.WriteAllText(Path.Combine(folder, "c.json"), """{ "Like": "b", "Aim": null }""");
        // These two are like each other. Loading must end all the same, with one complaint and the
        // type's own values.
        File.WriteAllText(Path.Combine(folder, "d.json"), """{ "Like": "e" }""");
        File.WriteAllText(Path.Combine(folder, "e.json"), """{ "Like": "d" }""");
        var lines = new List<string>();
        Log.Written += entry => lines.Add(entry.Text);

        var (b, c) = (Assets.Load<Config>("b")!, Assets.Load<Config>("c")!);

        Assert.Equal((5f, new Vector3(1, 2, 3), new Vector3(4, 5, 6)), (b.Speed, b.Place, b.Aim));
        Assert.Equal((5f, null), (c.Speed, c.Aim));
        Assert.Empty(lines);
        Assert.Equal(3, Assets.Load<Config>("d")!.Speed);
        Assert.Contains("is like it", Assert.Single(lines));
    }

    [Fact]
    public void Json_assets_are_live_objects_with_named_kinds_and_bad_members_left_out()
    {
        // This file does exist, so the null for "../outside" below shows that paths out of the
        // content folder are refused.
        File.WriteAllText(folder + "/../outside.json", "{}");
        File.WriteAllText(Path.Combine(folder, "b.json"), """{ "Speed": 9 }""");
        File.WriteAllText(Path.Combine(folder, "a.json"), """
            { "Speed": "fast", "Place": [1, 2, 3], "Other": "b",
              "Rules": [ { "$type": "LevelRule", "Level": 4 } ],
              "Anything": { "$type": "Outsider" }, "Sped": 1 }
            """);
        var warnings = new List<string>();
        Log.Written += entry => warnings.Add(entry.Text);

        var config = Assets.Load<Config>("a")!;

        Assert.Equal((3f, new Vector3(1, 2, 3), 9f), (config.Speed, config.Place, config.Other!.Speed));
        Assert.Equal(4, Assert.IsType<LevelRule>(Assert.Single(config.Rules)).Level);
        Assert.Null(config.Anything);
        // All bad members of a file are gathered in a single entry.
        Assert.Matches("content/a.json .*'Speed' doesn't fit.*'Anything.*'Sped' is unknown", Assert.Single(warnings));
        Assert.Same(config, Assets.Load<Config>("a"));
        Assert.Null(Assets.Load<Config>("nothing"));
        Assert.Null(Assets.Load<Config>("../outside"));

        // A copy has its own rules, but other assets that it refers to are shared.
        var copy = Assets.Copy(config);
        copy.Speed = 1;
        ((LevelRule)copy.Rules[0]).Level = 5;
        Assert.Equal((3f, 4), (config.Speed, ((LevelRule)config.Rules[0]).Level));
        Assert.Same(config.Other, copy.Other);
    }

    /// <summary>
    /// Nothing at all, a wrong root, a text cut short, one brace too many, and nulls in or for a
    /// list. Where a Speed of 9 comes first, it must be dropped with the rest.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[1]")]
    [InlineData("{ \"Speed\": 9, \"Place\": [1, ")]
    [InlineData("{ \"Speed\": 9 } }")]
    [InlineData("{ \"Speed\": 9, \"Rules\": null }")]
    [InlineData("{ \"Speed\": 9, \"Other\": { \"Rules\": [null] } }")]
    public void A_broken_file_is_named_once_and_the_types_own_values_stand_in(string text)
    {
        File.WriteAllText(Path.Combine(folder, "a.json"), text);
        var lines = new List<string>();
        Log.Written += entry => lines.Add(entry.Text);

        Assert.Equal(3, Assets.Load<Config>("a")!.Speed);
        // A second load must not complain again.
        Assets.Load<Config>("a");

        Assert.Contains("content/a.json can't be read", Assert.Single(lines));
    }

    [Fact]
    public void Preferences_survive_and_broken_ones_are_set_aside()
    {
        // Looks like a date, but must come back as the same text.
        const string Date = "2026-01-02T03:04:05Z";
        App.PersistentDataPath = folder;
        Preferences.SetInt("a", 1);
        Preferences.SetString("b", Date);
        // Quit and Reset stand for a restart, so the values read next have to come from the
        // folder.
        App.Quit();
        App.Reset();
        Assert.Equal((1, Date, false), (Preferences.GetInt("a"), Preferences.GetString("b"), Preferences.HasKey("c")));

        File.WriteAllText(Path.Combine(folder, "preferences.json"), "{ broken");
        App.Reset();
        // The default is returned, and the unreadable file is kept under another name.
        Assert.Equal(7, Preferences.GetInt("a", 7));
        Assert.Single(Directory.GetFiles(folder, "preferences.broken-*.json"));
    }
}
