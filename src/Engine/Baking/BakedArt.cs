using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Dova.Engine.Baking;

/// <summary>
/// Gives art by its recipe: from its file when that is current, else it is made on the spot and kept. Any thread may ask.
/// </summary>
public static class BakedArt
{
    /// <summary>Older versions that stay for other branches and builds on this machine.</summary>
    const int OldVersionsKept = 3;

    static readonly ConcurrentDictionary<string, object> locks = [];

    /// <summary>Beside the program when it was delivered with its art, else a cache that all builds of this user share.</summary>
    public static string Folder { get; set; } = FindFolder();

    /// <summary>All recipes that books of the loaded program list.</summary>
    public static BakeRecipe[] AllRecipes() =>
        [.. OwnAssemblies.Types()
            .Where(type => typeof(IRecipeBook).IsAssignableFrom(type) && !type.IsAbstract)
            .SelectMany(type => ((IRecipeBook)Activator.CreateInstance(type)!).Recipes)];

    /// <summary>The art as an object of the caller's own.</summary>
    public static T Load<T>(BakeRecipe<T> recipe) where T : class
    {
        var file = FileOf(recipe);
        if (!File.Exists(file))
            return (T)(Bake(recipe, file) ?? Load(recipe));
        try
        {
            using var reader = new BinaryReader(new MemoryStream(File.ReadAllBytes(file)));
            return recipe.Read(reader);
        }
        catch (Exception e) when (e is IOException or OverflowException or ArgumentException)
        {
            Log.Warning($"{file} can't be read and is made again: {e.Message}");
            File.Delete(file);
            return Load(recipe);
        }
    }

    /// <summary>Makes the file unless it is current; true when there was something to do.</summary>
    public static bool Bake(BakeRecipe recipe)
    {
        var file = FileOf(recipe);
        return !File.Exists(file) && Bake(recipe, file) != null;
    }

    /// <summary>The path of the art's file, which is made when it isn't current: for art that is read bit by bit.</summary>
    public static string Locate(BakeRecipe recipe)
    {
        Bake(recipe);
        return FileOf(recipe);
    }

    /// <summary>Null when another thread was faster.</summary>
    static object? Bake(BakeRecipe recipe, string file)
    {
        lock (locks.GetOrAdd(file, _ => new object()))
        {
            if (File.Exists(file))
                return null;
            var art = recipe.MakeAny();
            using var content = new MemoryStream();
            using (var writer = new BinaryWriter(content, Encoding.UTF8, leaveOpen: true))
                recipe.WriteAny(art, writer);
            try
            {
                SafeFile.Write(file, content.ToArray(), $"{file}.{Environment.ProcessId}.tmp");
                DropOldVersions(file);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"{recipe.Name} can't be kept and will be made again next time: {e.Message}");
            }
            return art;
        }
    }

    static string FileOf(BakeRecipe recipe)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(recipe.ToString()));
        hash.AppendData(CodeFingerprint.Of(recipe.GetType()));
        if (recipe.Maker is { } maker)
            hash.AppendData(CodeFingerprint.Of(maker.Method));
        foreach (var source in recipe.Files)
            hash.AppendData(File.ReadAllBytes(source));
        return Path.Combine(Folder, $"{recipe.Name}.{Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 8))}");
    }

    static void DropOldVersions(string file)
    {
        var versions = new DirectoryInfo(Path.GetDirectoryName(file)!)
            .GetFiles(Path.GetFileNameWithoutExtension(file) + ".????????????????");
        foreach (var old in versions.OrderByDescending(version => version.LastWriteTimeUtc).Skip(1 + OldVersionsKept))
            old.Delete();
    }

    static string FindFolder()
    {
        var delivered = Path.Combine(AppContext.BaseDirectory, "baked");
        return Directory.Exists(delivered) ? delivered : Path.Combine(App.HomePath, "Baked");
    }
}
