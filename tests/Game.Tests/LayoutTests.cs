/*
 * Reads the source files of the game as text and fails if a folder uses a type from a tier above
 * its own, or if code marked as waiting has found a user. Each file becomes a Source without its
 * comments and strings. A lookup from type name to declaring files then tells where the names used
 * in a file may come from, and Sees narrows these homes by namespace. It matches text and compiles
 * nothing, so the rules hold as far as the patterns reach.
 */
using System.Text.RegularExpressions;
using Dova.Engine;

namespace Dova.Game.Tests;

public sealed partial class LayoutTests
{
    /// <summary>From the lowest up. A folder may use its own tier and those before it.</summary>
    static readonly string[][] Tiers =
        [["Common"], ["Services"], ["Art", "Audio"], ["UI"], ["Tracks"], ["Cars"], ["Race"], ["Shop", "Garage", "Progression"], ["Flow"]];

    [Fact]
    public void No_folder_uses_a_tier_above_its_own()
    {
        var root = Path.Combine(Assets.ContentPath, "..", "src", "Game");
        var files = Directory.EnumerateFiles(root, "*.cs", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(root, file))
            .Where(file => TopFolder(file) is not ("obj" or "bin"))
            .Select(file => new Source(file, CommentsAndTexts().Replace(File.ReadAllText(Path.Combine(root, file)), "")))
            .ToArray();
        // One name can have several homes, such as the parts of a partial type or equal names in
        // different namespaces.
        var homes = files.SelectMany(file => Declarations().Matches(file.Code).Select(type => (type.Groups[1].Value, file)))
            .ToLookup(type => type.Value, type => type.file);

        // Reports a name whose visible homes are all waiting. The check of the length is needed
        // because All is true for an empty array, which would report every name unknown to the
        // game.
        var waiting = from file in files
                      where !file.IsWaiting
                      from name in Names().Matches(file.Code).Select(name => name.Value).Distinct()
                      let seen = homes[name].Where(file.Sees).ToArray()
                      where seen.Length > 0 && seen.All(home => home.IsWaiting)
                      select $"{file.Path} uses {name}, so that this no longer waits: move {seen[0].Path}";
        // One visible home at the file's own tier or below is enough to clear a name. Race using
        // Garage is reported; Shop using Garage is not, as they share a tier.
        var upward = from file in files
                     from name in Names().Matches(file.Code).Select(name => name.Value).Distinct()
                     let seen = homes[name].Where(file.Sees).ToArray()
                     where seen.Length > 0 && seen.All(home => home.Tier > file.Tier)
                     select $"{file.Path} uses {name} of {seen[0].Path}";

        // A top folder missing from Tiers gives -1, and so does a file lying directly in the root.
        // A new folder therefore has to be given a tier.
        Assert.DoesNotContain(files, file => file.Tier < 0);
        Assert.True(!upward.Any(), string.Join('\n', upward));
        Assert.True(!waiting.Any(), string.Join('\n', waiting));
    }

    static string TopFolder(string file) => file.Split(Path.DirectorySeparatorChar)[0];

    /// <summary>
    /// Matches from left to right, so two slashes inside a string go with the string and don't
    /// start a comment.
    /// </summary>
    [GeneratedRegex("""//.*|"(\\.|[^"\\\n])*"+""")]
    private static partial Regex CommentsAndTexts();

    /// <summary>
    /// Anchored to the start of a line, so indented types, such as nested ones, are not taken as
    /// homes.
    /// </summary>
    [GeneratedRegex(@"^(?:\w+ )*(?:class|struct|interface|enum|record) (\w+)", RegexOptions.Multiline)]
    private static partial Regex Declarations();

    /// <summary>
    /// Takes words of two or more characters that begin with a capital and don't follow a dot, so
    /// Foo.Bar counts as a use of Foo alone.
    /// </summary>
    [GeneratedRegex(@"(?<![.\w])[A-Z]\w+")]
    private static partial Regex Names();

    sealed record Source(string Path, string Code)
    {
        readonly string space = Regex.Match(Code, "^namespace (.*);", RegexOptions.Multiline).Groups[1].Value;

        public int Tier { get; } = Array.FindIndex(Tiers, tier => tier.Contains(TopFolder(Path)));

        /// <summary>It has no user in the game.</summary>
        public bool IsWaiting { get; } = Path.Contains("Waiting");

        /// <summary>
        /// A file sees its own namespace, those around it and those it names in a using line. The
        /// added dots stop Dova.Cars from counting as inside Dova.Car.
        /// </summary>
        public bool Sees(Source other) => $"{space}.".StartsWith($"{other.space}.") || Code.Contains($"using {other.space};");
    }
}
