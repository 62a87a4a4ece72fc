using Dova.Engine.Tasks;
using Newtonsoft.Json;

namespace Dova.Engine;

/// <summary>
/// Assets by path, without ending, below the content folder. There is one live object an asset: whoever changes it changes it
/// for all. Nothing at a path is a normal answer. A JSON file that can't be read is reported, and its type's own values stand in.
/// </summary>
public static class Assets
{
    static readonly Dictionary<(Type Type, string Path), object> Live = [];
    static readonly Dictionary<Type, (string Ending, Func<string, object> Load)> Loaders = [];

    static readonly List<string> FaultList = [];

    static Assets() => App.Resetting += Forget;

    /// <summary>What was wrong with the files that could not be read, in words for whoever can mend them.</summary>
    public static IReadOnlyList<string> Faults => FaultList;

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

    /// <summary>The asset; that there is none is an exception which names the path.</summary>
    public static T Require<T>(string path) where T : class =>
        Load<T>(path) ?? throw new FileNotFoundException(Note(Missing(typeof(T), path)));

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

    /// <summary>Makes an object made by code available under a path.</summary>
    public static void Add<T>(string path, T asset) where T : class => Live[(typeof(T), path)] = asset;

    /// <summary>Files are read and templates built anew when they are next asked for.</summary>
    public static void Forget()
    {
        Live.Clear();
        FaultList.Clear();
        Templates.Reset();
    }

    /// <summary>Adds to <see cref="Faults"/> and gives the words back.</summary>
    internal static string Note(string fault)
    {
        FaultList.Add(fault);
        return fault;
    }

    internal static string NameOf(string file) => $"content/{Path.GetRelativePath(ContentPath, file).Replace('\\', '/')}";

    internal static string Missing(Type type, string path) => $"There is no {type.Name} at content/{path}.";

    internal static object? Load(Type type, string path)
    {
        if (Live.TryGetValue((type, path), out var live))
            return live;
        var (ending, load) = Loaders.TryGetValue(type, out var loader) ? loader : (".json", file => ReadJson(type, file));
        var file = Path.GetFullPath(Path.Combine(ContentPath, path + ending));
        if (!file.StartsWith(Path.GetFullPath(ContentPath) + Path.DirectorySeparatorChar, StringComparison.Ordinal) || !File.Exists(file))
            return null;
        var asset = load(file);
        if (asset is Asset named && named.Name.Length == 0)
            named.Name = Path.GetFileName(path);
        Live[(type, path)] = asset;
        return asset;
    }

    static object ReadJson(Type type, string file)
    {
        try
        {
            return Json.ReadFile(type, file);
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            var fault = Note($"{NameOf(file)} can't be read: {e.Message}");
            if (type.IsDefined(typeof(NeedsItsFileAttribute), inherit: true))
                throw new InvalidDataException(fault);
            Log.Error($"[Assets] {fault} Built-in values take its place.");
            return AuthoredFields.Of(type).Create();
        }
    }

    static string FindContent()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "Dova.slnx")))
                return Path.Combine(folder.FullName, "content");
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
