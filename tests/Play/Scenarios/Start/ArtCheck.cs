using System.Collections.Concurrent;
using Dova.Engine.Baking;

namespace Dova.Play.Scenarios;

static class ArtCheck
{
    /// <summary>
    /// Makes all art anew and compares it with the project's record; "art record" records it. What is as recorded goes into the cache, where
    /// the game and all other scenarios find it.
    /// </summary>
    [Scenario("art", ComesFirst = true)]
    public static Report Play(string[] args)
    {
        var report = new Report();
        var cache = BakedArt.Folder;
        BakedArt.Folder = Scratch.NewFolder();
        var measures = new ConcurrentDictionary<BakeRecipe, double>();
        Parallel.ForEach(Partitioner.Create(BakedArt.AllRecipes(), EnumerablePartitionerOptions.NoBuffering),
            recipe => measures[recipe] = BakedArt.MakeAnew(recipe));
        var files = measures.Keys.ToDictionary(recipe => recipe, BakedArt.Locate);
        BakedArt.Folder = cache;

        report.Add("pieces of art", measures.Count);
        if (args is ["record"])
            ArtRecord.Write(measures);
        var others = measures.Where(art => !ArtRecord.Holds(art.Key, art.Value)).ToDictionary();
        foreach (var recipe in measures.Keys.Except(others.Keys))
            BakedArt.Take(recipe, files[recipe]);
        report.Check("made otherwise than recorded", others.Count == 0 ? "none"
            : $"{string.Join(", ", others.Select(art => $"{art.Key.Name} {ArtRecord.Format(art.Value)}").Order())}. If that is meant, "
                + "record it: dotnet run -c Release --project tests/Play -- art record", others.Count == 0);
        return report;
    }
}
