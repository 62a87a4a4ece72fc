using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Dova.Engine.Tasks;

namespace Dova.Engine.Baking;

/// <summary>
/// Gives art by its recipe: from its file when that is current, else it is made on the spot and kept. Any thread may ask.
/// </summary>
public static class BakedArt
{
    /// <summary>Older versions that stay for other branches and builds on this machine; a program that came with its art needs none.</summary>
    const int OldVersionsKept = 3;

    /// <summary>What art leaves free on the disk: the player's progress needs a few kilobytes, and others want to go on too.</summary>
    const long BytesForOthers = 100_000_000;
    const long UsualBytes = 1_000_000;

    static readonly ConcurrentDictionary<string, object> locks = [];
    static int hasWarned;
    static readonly ConcurrentDictionary<BakeRecipe, Task<object?>> underway = [];

    /// <summary>Files that no disk would take, by their names. They live as long as the program.</summary>
    static readonly ConcurrentDictionary<string, byte[]> unkept = [];

    /// <summary>Where art is kept that is made on this machine: a cache that all builds of this user share.</summary>
    public static string Folder { get; set; } = Path.Combine(App.CachePath, "Baked");

    /// <summary>The art that a published program comes with. It is only ever read.</summary>
    public static string DeliveredFolder { get; set; } = Path.Combine(AppContext.BaseDirectory, "baked");

    /// <summary>Whether the program came with all its art.</summary>
    public static bool IsDelivered => Directory.Exists(DeliveredFolder);

    /// <summary>All recipes that books of the loaded program list.</summary>
    public static BakeRecipe[] AllRecipes() =>
        [.. OwnAssemblies.Types()
            .Where(type => typeof(IRecipeBook).IsAssignableFrom(type) && !type.IsAbstract)
            .SelectMany(type => ((IRecipeBook)Activator.CreateInstance(type)!).Recipes)];

    /// <summary>Reads art on another thread that is about to be asked for, if it has a file. It is kept until somebody loads it.</summary>
    public static void LoadAhead<T>(BakeRecipe<T> recipe) where T : class
    {
        var reading = new Task<object?>(() => Has(recipe) ? Read(recipe) : null);
        if (underway.TryAdd(recipe, reading))
            reading.Start(TaskScheduler.Default);
    }

    /// <summary>Lets go of what was read ahead and nobody has asked for.</summary>
    internal static void ForgetAhead() => underway.Clear();

    /// <summary>The art as an object of the caller's own.</summary>
    public static T Load<T>(BakeRecipe<T> recipe) where T : class =>
        underway.TryRemove(recipe, out var reading) && reading.GetAwaiter().GetResult() is T art ? art : Read(recipe);

    /// <summary>Whether there is a current file. Damage shows only when it is read.</summary>
    public static bool Has(BakeRecipe recipe) => FileNameOf(recipe) is var name && (unkept.ContainsKey(name) || PlacesOf(name).Any(File.Exists));

    /// <summary>
    /// False where art lasts no longer than the program: its folder is write-protected, or the disk has no room for so many pieces.
    /// </summary>
    public static bool CanKeep(int pieces)
    {
        try
        {
            Directory.CreateDirectory(Folder);
            using var probe = new FileStream(Path.Combine(Folder, $"probe.{Environment.ProcessId}.tmp"), FileMode.Create, FileAccess.Write,
                FileShare.None, bufferSize: 1, FileOptions.DeleteOnClose);
            return HasRoomFor(pieces * UsualBytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>The name of a piece's file, and the file itself if this program has made it and couldn't keep it.</summary>
    internal static (string Name, byte[]? Unkept) FileOf(BakeRecipe recipe) =>
        FileNameOf(recipe) is var name && unkept.TryGetValue(name, out var file) ? (name, file) : (name, null);

    /// <summary>Takes a file that can't be kept, here or in the program that has made it.</summary>
    internal static void Adopt(string name, byte[] file)
    {
        unkept[name] = file;
        if (Interlocked.Exchange(ref hasWarned, 1) == 0)
            Log.Warning($"{Folder} takes no more art: the disk is nearly full, or the folder can't be written. It will be made again next time.");
    }

    internal static bool HasRoomFor(long bytes)
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(Folder)).AvailableFreeSpace > bytes + BytesForOthers;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // A folder on another machine tells nothing.
            return true;
        }
    }

    /// <summary>The path of the art's file, which is made when it is missing or damaged.</summary>
    public static string Locate(BakeRecipe recipe)
    {
        var name = FileNameOf(recipe);
        lock (LockOf(name))
        {
            if (PlacesOf(name).FirstOrDefault(ArtFile.IsSound) is { } file)
                return file;
            Make(recipe, name);
            return Path.Combine(Folder, name);
        }
    }

    /// <summary>
    /// Art that is read bit by bit. What came with the program is smaller and is restored first; that, too, is kept.
    /// </summary>
    internal static StreamedArt Open(BakeRecipe recipe)
    {
        var name = FileNameOf(recipe);
        lock (LockOf(name))
        {
            var (kept, delivered) = (Path.Combine(Folder, name), Path.Combine(DeliveredFolder, name));
            if (!unkept.ContainsKey(name) && !ArtFile.IsSound(kept))
                Keep(recipe, name, ArtFile.IsSound(delivered) ? recipe.Restore(ReadStreamed(delivered)) : Write(recipe, recipe.MakeAny()).Span);
            return unkept.TryGetValue(name, out var file) ? new StreamedArt(ArtFile.UnpackStreamed(file)) : new StreamedArt(kept);
        }
    }

    /// <summary>Fills a folder with this art and nothing else, for a program that is handed to others.</summary>
    public static void Deliver(string folder, IEnumerable<BakeRecipe> recipes)
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        Parallel.ForEach(recipes, recipe =>
        {
            var (source, target) = (Locate(recipe), Path.Combine(folder, FileNameOf(recipe)));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            if (recipe.IsStreamed)
                ArtFile.Write(target, ArtFile.Pack(recipe.Shrink(ReadStreamed(source)), isStreamed: true));
            else
                File.Copy(source, target, overwrite: true);
        });
    }

    /// <summary>Makes art whether or not there is a file, keeps it, and gives its measure.</summary>
    public static double MakeAnew(BakeRecipe recipe)
    {
        var name = FileNameOf(recipe);
        lock (LockOf(name))
            return ArtMeasure.Of(recipe, Make(recipe, name));
    }

    /// <summary>Takes over a file of this art that was made in another folder.</summary>
    public static void Take(BakeRecipe recipe, string file)
    {
        var path = Path.Combine(Folder, FileNameOf(recipe));
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.Move(file, path, overwrite: true);
        DropOldVersions(path);
    }

    static T Read<T>(BakeRecipe<T> recipe) where T : class
    {
        var name = FileNameOf(recipe);
        lock (LockOf(name))
        {
            if (!unkept.TryGetValue(name, out var file))
            {
                if (PlacesOf(name).FirstOrDefault(ArtFile.IsSound) is not { } path)
                    return (T)Make(recipe, name, keepsLater: recipe.CanWait);
                file = File.ReadAllBytes(path);
            }
            using var reader = new BinaryReader(ArtFile.Unpack(file));
            return recipe.Read(reader);
        }
    }

    static byte[] ReadStreamed(string path) => ArtFile.UnpackStreamed(File.ReadAllBytes(path)).ToArray();

    static object LockOf(string name) => locks.GetOrAdd(name, _ => new object());

    /// <summary>The cache comes first: it holds what was made again because the delivered file is damaged.</summary>
    static string[] PlacesOf(string name) => [Path.Combine(Folder, name), Path.Combine(DeliveredFolder, name)];

    /// <param name="keepsLater">Somebody waits for the art, who needn't wait for its file too.</param>
    static object Make(BakeRecipe recipe, string name, bool keepsLater = false)
    {
        var art = recipe.MakeAny();
        var content = Write(recipe, art);
        if (keepsLater)
            Task.Run(() =>
            {
                lock (LockOf(name))
                    Keep(recipe, name, content.Span);
            }).Forget();
        else
            Keep(recipe, name, content.Span);
        return art;
    }

    static ReadOnlyMemory<byte> Write(BakeRecipe recipe, object art)
    {
        using var content = new MemoryStream();
        using var writer = new BinaryWriter(content, Encoding.UTF8);
        recipe.WriteAny(art, writer);
        writer.Flush();
        return content.GetBuffer().AsMemory(0, (int)content.Length);
    }

    static void Keep(BakeRecipe recipe, string name, ReadOnlySpan<byte> content)
    {
        var file = ArtFile.Pack(content, recipe.IsStreamed);
        var path = Path.Combine(Folder, name);
        try
        {
            ArtFile.Write(path, file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Adopt(name, file);
            return;
        }
        try
        {
            DropOldVersions(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Another program may just read it. It goes when the art is next made.
        }
    }

    /// <summary>A hash over all that the recipe names, as against the code that follows it.</summary>
    internal static byte[] ValuesOf(BakeRecipe recipe)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(recipe.ToString()));
        foreach (var source in recipe.Files)
            hash.AppendData(File.ReadAllBytes(source));
        return hash.GetHashAndReset();
    }

    static string FileNameOf(BakeRecipe recipe)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(ValuesOf(recipe));
        hash.AppendData(Encoding.UTF8.GetBytes(ArtRecord.NumberOf(recipe)));
        foreach (var part in recipe.Parts)
            hash.AppendData(Encoding.UTF8.GetBytes(FileNameOf(part)));
        return $"{recipe.Name}.{Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 8))}";
    }

    static void DropOldVersions(string file)
    {
        var versions = new DirectoryInfo(Path.GetDirectoryName(file)!)
            .GetFiles(Path.GetFileNameWithoutExtension(file) + ".????????????????");
        foreach (var old in versions.OrderByDescending(version => version.LastWriteTimeUtc).Skip(IsDelivered ? 1 : 1 + OldVersionsKept))
            old.Delete();
        // What a program has left half written that was killed. It ends in the program's number.
        foreach (var half in new DirectoryInfo(Path.GetDirectoryName(file)!).GetFiles(Path.GetFileNameWithoutExtension(file) + ".*.tmp"))
            if (!IsRunning(half.Name.Split('.')[^2]))
                half.Delete();
    }

    static bool IsRunning(string processId)
    {
        try
        {
            using var program = Process.GetProcessById(int.Parse(processId));
            return true;
        }
        catch (Exception e) when (e is ArgumentException or FormatException)
        {
            return false;
        }
    }
}
