/*
 * Tests how a remote config section turns from JSON text into an object, and how feature switches
 * from the asset, a section and single calls override one another. The nested Loader supplies the
 * text as its DataSource and stores the section it is told to apply, so a null Applied means that
 * LoadRemoteData was never reached. Log entries are collected from the constructor on, because the
 * loader reports faults there instead of throwing.
 */
using Dova.Engine;
using Dova.FeaturesDefineSymbols;
using Dova.Remote;
using Dova.Restrictions;

namespace Dova.Game.Tests;

public sealed class RemoteConfigLoaderTests
{
    readonly List<LogEntry> log = [];

    public RemoteConfigLoaderTests()
    {
        App.Reset();
        Log.Written += log.Add;
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("{}")]
    [InlineData("null")]
    public void A_missing_section_changes_nothing_silently(string? section)
    {
        Assert.Null(Load(section));
        Assert.Empty(log);
    }

    /// <summary>
    /// The faults are cut-off text, an array instead of an object, an object for a number, and a
    /// gate whose type is missing, null, of a foreign class or of an unknown assembly. The last one
    /// shows that a familiar class name does not help when the rest of the name differs.
    /// </summary>
    [Theory]
    [InlineData("{\"Count\":")]
    [InlineData("[]")]
    [InlineData("{\"Count\":{}}")]
    [InlineData("{\"Gate\":{\"Pass\":true}}")]
    [InlineData("{\"Gate\":{\"$type\":null,\"Pass\":true}}")]
    [InlineData("{\"Gate\":{\"$type\":\"System.IO.FileInfo, System.Runtime\",\"fileName\":\"x\"}}")]
    [InlineData("{\"Gate\":{\"$type\":\"Other.BoolRestriction, Other\",\"Pass\":true}}")]
    public void A_broken_or_foreign_section_is_logged_once_and_changes_nothing(string section)
    {
        Assert.Null(Load(section));
        // A fault makes two entries: the message with the section's full text, then the exception.
        Assert.Equal($"Can't deserialize as Section: {section}", log[0].Text);
        Assert.NotNull(log[1].Exception);
        Assert.Equal(2, log.Count);
    }

    [Theory]
    [InlineData("BoolRestriction")]
    [InlineData("Dova.Restrictions.BoolRestriction, Dova.Game")]
    public void A_whole_section_is_applied(string type)
    {
        // Names match regardless of case and unknown ones are ignored. The space between the last
        // two braces is needed, since }} outside a hole is an error in a $$ string.
        var section = Load($$"""{"count":3,"Unknown":1,"Tint":{"r":1,"g":0.5,"b":0,"a":1},"Gate":{"$type":"{{type}}","Pass":true} }""")!;

        Assert.Equal((3, new Color(1, 0.5f, 0)), (section.Count, section.Tint));
        Assert.True(Assert.IsType<BoolRestriction>(section.Gate).Pass);
    }

    [Fact]
    public void A_fault_while_applying_is_logged_and_keeps_what_was_written()
    {
        // The text is valid, so the fault arises only while applying. The loader must catch it,
        // and what was stored before the throw is not rolled back.
        var loader = new Loader("{\"Count\":-1}");
        loader.OnEntryPointLoading();

        Assert.NotNull(loader.Applied);
        Assert.StartsWith("Can't load Section: ", log[0].Text);
    }

    [Fact]
    public void Features_follow_the_asset_then_the_section_then_single_switches()
    {
        var features = new FeaturesDefineSymbolsRepository(new FeaturesDefineSymbolsConfig
        {
            DefaultDefineSymbols = [new() { Symbol = "A" }, new() { Symbol = "B", IsActive = false }],
        });
        // Symbols are compared with regard to case, so "a" is not "A".
        Assert.Equal((true, false, false), (features.HasSymbol("A"), features.HasSymbol("B"), features.HasSymbol("a")));

        // A section replaces the defaults as a whole: A is off from here on, which is why the
        // inverted gate below passes.
        features.SetSymbols(["B"]);
        var earlier = features.DefineSymbols!;
        features.SetSymbolActive("C", true);

        // Switching C on must not alter a collection that was handed out earlier.
        Assert.Equal(["B"], earlier);
        Assert.Equal(["B", "C"], features.DefineSymbols!.Order());
        var gate = new HasFeatureSymbolRestrictionProcessor(features);
        Assert.True(gate.IsPassed(new HasFeatureSymbolRestriction { Symbol = "A", Invert = true }));
        // A restriction without a symbol stays closed.
        Assert.False(gate.IsPassed(new HasFeatureSymbolRestriction()));
    }

    static Section? Load(string? section)
    {
        var loader = new Loader(section);
        loader.OnEntryPointLoading();
        return loader.Applied;
    }

    sealed class Section
    {
        public int Count;
        public Color Tint;
        public IRestriction? Gate;
    }

    sealed class Loader(string? section) : RemoteConfigLoader<Section>
    {
        public Section? Applied { get; private set; }

        public override string? DataSource => section;

        protected override Section GetDefaultConfig() => new();

        protected override void LoadRemoteData(Section remoteData)
        {
            // Stored before the check, so a test can tell a section that failed while being
            // applied from one that was never applied.
            Applied = remoteData;
            ArgumentOutOfRangeException.ThrowIfNegative(remoteData.Count);
        }
    }
}
