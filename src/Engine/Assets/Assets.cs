using Dova.Engine.Tasks;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Dova.Engine;

/// <summary>
/// Assets by path, without ending, below the content folder. There is one live object an asset: whoever changes it changes it
/// for all. Nothing at a path is a normal answer. A JSON file that can't be read is reported, and its type's own values stand in.
/// </summary>
public static class Assets
{
    static readonly Dictionary<(Type Type, string Path), object> Live = [];
    static readonly Dictionary<Type, (string Ending, Func<string, object> Load)> Loaders = [];

    /// <summary>By file: one fault is one exception, whoever runs into it, and so one line in the log.</summary>
    static readonly Dictionary<string, ContentException> Failures = [];
    static readonly List<string> FaultsFound = [];

    static Assets() => App.Resetting += Forget;

    /// <summary>The content folder: the project's own in a development build, else the one beside the program.</summary>
    public static string ContentPath { get; set; } = FindContent();

    /// <summary>Teaches a kind of asset that isn't JSON: its file ending and how to read a file.</summary>
    public static void AddLoader<T>(string ending, Func<string, T> load) where T : class =>
        Loaders[typeof(T)] = (ending, file => load(file));

    /// <summary>The asset, or null. Scene objects and components are looked up among the templates.</summary>
    public static T? Load<T>(string path) where T : class
    {
        if (typeof(T) == typeof(SceneObject))
            return Templates.Find(path) as T;
        if (typeof(Component).IsAssignableFrom(typeof(T)))
            return Templates.Find(path)?.GetComponent<T>();
        return (T?)Load(typeof(T), path);
    }

    /// <summary>The asset. A missing file counts as a broken one: built-in values stand in, or it is a <see cref="ContentException"/>.</summary>
    public static T Require<T>(string path) where T : class => Load<T>(path) ?? (T)Missing(typeof(T), path);

    /// <summary>An object of its own with what the JSON file says, whatever the live asset has been given since.</summary>
    public static T ReadAnew<T>(string path) where T : class => (T)ReadJson(typeof(T), Path.Combine(ContentPath, path + ".json"));

    /// <summary>Loads in the next frame.</summary>
    public static async Task<T?> LoadAsync<T>(string path, CancellationToken cancellation = default) where T : class
    {
        await Wait.NextFrame(cancellation);
        return Load<T>(path);
    }

    /// <summary>A copy of its own, for values that change at run time while the asset must stay.</summary>
    public static T Copy<T>(T asset) where T : Asset
    {
        var fields = AuthoredFields.Of(asset.GetType());
        var copy = (T)fields.Create();
        copy.Name = asset.Name;
        fields.Copy(asset, copy, new CopyContext());
        return copy;
    }

    /// <summary>Writes values that the asset at the path has kept unread into the object that they are for.</summary>
    public static void Fill(object target, JObject values, string path)
    {
        try
        {
            new ContentReader($"content/{path}.json", mustBeWhole: true).Fill(target, values);
        }
        catch (JsonException e)
        {
            throw new ContentException($"content/{path}.json can't be read: {e.Message}");
        }
    }

    /// <summary>All that is live, each with its path.</summary>
    public static IEnumerable<(string Path, object Asset)> All => Live.Select(live => (live.Key.Path, live.Value));

    /// <summary>Where the live asset was loaded from; null for any other object.</summary>
    public static string? PathOf(object asset) => Live.FirstOrDefault(live => ReferenceEquals(live.Value, asset)).Key.Path;

    /// <summary>Makes an object made by code available under a path.</summary>
    public static void Add<T>(string path, T asset) where T : class => Live[(typeof(T), path)] = asset;

    /// <summary>What is wrong with the files in whose place built-in values stand, the first first.</summary>
    public static IReadOnlyList<string> Faults => FaultsFound;

    /// <summary>Files are read and templates built anew when they are next asked for.</summary>
    public static void Forget()
    {
        Live.Clear();
        Failures.Clear();
        FaultsFound.Clear();
        Templates.Reset();
    }

    internal static string NameOf(string file) => $"content/{Path.GetRelativePath(ContentPath, file).Replace('\\', '/')}";

    /// <summary>What takes the place of an asset that must be there and isn't.</summary>
    internal static object Missing(Type type, string path)
    {
        if (type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type))
            throw new ContentException($"There is no template '{path}' with a {type.Name}.");
        var ending = Loaders.TryGetValue(type, out var loader) ? loader.Ending : ".json";
        return Keep(type, path, StandIn(type, $"content/{path}{ending}", "is missing."));
    }

    internal static object? Load(Type type, string path)
    {
        // A file that names its own kind is one object, whichever of its base types asks for it.
        if (type.BaseType is { } family && Json.IsNamed(family))
            return Load(family, path) is var any && type.IsInstanceOfType(any) ? any : null;
        if (Live.TryGetValue((type, path), out var live))
            return live;
        // A kind of asset teaches its loader when it is first used, and a file may name one before that.
        System.Runtime.CompilerServices.RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        var (ending, load) = Loaders.TryGetValue(type, out var loader) ? loader : (".json", file => ReadJson(type, file));
        var file = Path.GetFullPath(Path.Combine(ContentPath, path + ending));
        if (!file.StartsWith(Path.GetFullPath(ContentPath) + Path.DirectorySeparatorChar, StringComparison.Ordinal) || !File.Exists(file))
            return null;
        return Keep(type, path, load(file));
    }

    static object ReadJson(Type type, string file)
    {
        try
        {
            return new ContentReader(NameOf(file), NeedsItsFile(type)).Read(type, LikeFile.Read(file));
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            return StandIn(type, NameOf(file), $"can't be read: {e.Message}");
        }
        catch (ContentException e) when (!NeedsItsFile(type)) // of a file that this one names
        {
            Log.Exception(e);
            return AuthoredFields.Of(type).Create();
        }
    }

    static object StandIn(Type type, string file, string fault)
    {
        if (NeedsItsFile(type))
            throw Failures[file] = Failures.GetValueOrDefault(file) ?? new ContentException($"{file} {fault}");
        // A file that is read anew has told it before.
        if (!FaultsFound.Exists(known => known.StartsWith($"{file} ", StringComparison.Ordinal)))
        {
            FaultsFound.Add($"{file} {fault}");
            Log.Error($"[Assets] {file} {fault} Built-in values take its place.");
        }
        return AuthoredFields.Of(type).Create();
    }

    static bool NeedsItsFile(Type type) => type.IsDefined(typeof(NeedsItsFileAttribute), inherit: true);

    static object Keep(Type type, string path, object asset)
    {
        if (asset is Asset named && named.Name.Length == 0)
            named.Name = Path.GetFileName(path);
        return Live[(type, path)] = asset;
    }

    static string FindContent()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "Dova.slnx")))
                return Path.Combine(folder.FullName, "content");
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
