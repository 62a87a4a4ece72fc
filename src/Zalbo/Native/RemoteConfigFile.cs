using Dova.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Brimlo.Native;

/// <summary>
/// Packs the remote configuration from the files that people edit: one for each part of the publisher's own, and one for each
/// section of the game's, which travels as a text.
/// </summary>
static class RemoteConfigFile
{
    const string Sections = "game_settings";

    static string Folder => Path.Combine(Assets.ContentPath, "remote");

    public static string Pack()
    {
        var sections = new JObject();
        var folder = Path.Combine(Folder, Sections);
        if (Directory.Exists(folder))
            foreach (var file in Directory.EnumerateFiles(folder, "*.json").Order())
                sections[Path.GetFileNameWithoutExtension(file)] = File.ReadAllText(file);
        return new JObject
        {
            ["ads_places"] = Read<JArray>("ads_places"),
            ["ads_groups"] = Read<JArray>("ads_groups"),
            ["ads_settings"] = Read<JObject>("ads_settings"),
            ["runtime"] = Read<JObject>("runtime"),
            [Sections] = sections,
        }.ToString(Formatting.None);
    }

    static T Read<T>(string name) where T : JContainer, new()
    {
        var file = Path.Combine(Folder, name + ".json");
        if (!File.Exists(file))
            return new T();
        try
        {
            return JsonConvert.DeserializeObject<T>(File.ReadAllText(file)) ?? new T();
        }
        catch (JsonException e)
        {
            Log.Error($"[Zalbo] {file} is left out: {e.Message}");
            return new T();
        }
    }
}
