using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Dova.Engine;

/// <summary>
/// A JSON file may give only what is special about it: "Like" names the file beside it whose values hold for all the rest. Lists are taken
/// whole, records member by member.
/// </summary>
public static class LikeFile
{
    const string Like = "Like";

    static readonly JsonMergeSettings Over = new() { MergeArrayHandling = MergeArrayHandling.Replace, MergeNullValueHandling = MergeNullValueHandling.Merge };

    /// <summary>All values that hold for a file.</summary>
    public static JToken Read(string file) => Read(file, []);

    static JToken Read(string file, HashSet<string> above)
    {
        var tree = Json.Parse(File.ReadAllText(file));
        if (tree is not JObject own || own[Like] is not { } like)
            return tree;

        own.Remove(Like);
        var model = Path.Combine(Path.GetDirectoryName(file)!, $"{Path.GetFileName($"{like}")}.json");
        if (!File.Exists(model))
            throw new JsonException($"It is like '{like}', which has no file.");
        if (!above.Add(model))
            throw new JsonException($"It is like '{like}', which is like it.");
        if (Read(model, above) is not JObject all)
            throw new JsonException($"It is like '{like}', which holds no members.");
        all.Merge(own, Over);
        return all;
    }
}
