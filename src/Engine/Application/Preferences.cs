using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Dova.Engine;

/// <summary>Small values by name that outlive the program. Written on <see cref="Flush"/> and when the program quits.</summary>
public static class Preferences
{
    static JObject? values;
    static volatile bool isChanged;

    static string FilePath => Path.Combine(App.PersistentDataPath, "preferences.json");

    static JObject Values => values ??= Read();

    static Preferences()
    {
        App.Resetting += () =>
        {
            values = null;
            isChanged = false;
        };
    }

    /// <summary>The fallback when the key is missing or holds no whole number.</summary>
    public static int GetInt(string key, int fallback = 0) =>
        Values[key] is { Type: JTokenType.Integer } value ? (int)Math.Clamp((double)value, int.MinValue, int.MaxValue) : fallback;

    /// <summary>The fallback when the key is missing or holds no text.</summary>
    public static string GetString(string key, string fallback = "") =>
        Values[key] is { Type: JTokenType.String } value ? (string)value! : fallback;

    public static void SetInt(string key, int value) => Set(key, value);

    public static void SetString(string key, string value) => Set(key, value);

    /// <summary>Whether anything is stored under the key, of whatever kind.</summary>
    public static bool HasKey(string key) => Values.ContainsKey(key);

    /// <summary>A key that isn't there is no fault.</summary>
    public static void DeleteKey(string key) => isChanged |= Values.Remove(key);

    /// <summary>Leaves no key.</summary>
    public static void DeleteAll() => (values, isChanged) = ([], true);

    /// <summary>Writes what changed, in the background.</summary>
    public static void Flush()
    {
        if (!isChanged)
            return;
        isChanged = false;
        var (path, text) = (FilePath, Values.ToString(Formatting.Indented));
        BackgroundWork.Disk.Add(() =>
        {
            try
            {
                SafeFile.Write(path, text);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                isChanged = true;
                Log.Error($"[Preferences] The preferences could not be written: {e.Message}");
            }
        });
    }

    static void Set(string key, JToken value)
    {
        if (JToken.DeepEquals(Values[key], value))
            return;
        Values[key] = value;
        isChanged = true;
    }

    static JObject Read()
    {
        if (!File.Exists(FilePath))
            return [];
        try
        {
            return Json.Parse(File.ReadAllText(FilePath)) as JObject ?? throw new JsonException("They are no JSON object.");
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Preferences] The preferences can't be read, the game starts with its own: {e.Message}");
            SafeFile.SetAside(FilePath);
            return [];
        }
    }
}
