using System.Collections.Concurrent;
using System.Diagnostics;

namespace Dova.Engine.Baking;

/// <summary>
/// Makes art in a program of its own. The game goes on drawing meanwhile, never waits for that program's garbage, and has all the
/// memory back afterwards.
/// </summary>
public static class Bakery
{
    /// <summary>The program is started with this and the names of recipes; it hands them to <see cref="Serve"/>.</summary>
    public const string Argument = "--bake";

    /// <summary>The command that starts the running program. Without one, art is made on the spot when it is asked for.</summary>
    public static string[]? Program { get; set; }

    /// <summary>Its own launcher, or the runtime's with the path of the program.</summary>
    public static string[] RunningProgram() => Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet"
        ? [Environment.ProcessPath!, Environment.GetCommandLineArgs()[0]]
        : [Environment.ProcessPath!];

    /// <summary>Does what a game has ordered, and ends when that game has ended, in whatever way.</summary>
    public static void Serve(string[] names)
    {
        new Thread(() =>
        {
            while (Console.In.Read() >= 0) { }
            Environment.Exit(1);
        }) { IsBackground = true }.Start();
        using var answer = new BinaryWriter(Console.OpenStandardOutput());
        Console.SetOut(Console.Error);
        // The game tells what couldn't be kept.
        Log.ConsoleLevel = LogLevel.Error;
        Bake(BakedArt.AllRecipes().Where(recipe => names.Contains(recipe.Name)), (recipe, progress) =>
        {
            var (name, unkept) = BakedArt.FileOf(recipe);
            lock (answer)
            {
                answer.Write(progress);
                answer.Write(name);
                answer.WriteArray<byte>(unkept);
                answer.Flush();
            }
        });
    }

    /// <summary>Makes those that are missing, on all cores, and says so with a line each.</summary>
    public static void Bake(IEnumerable<BakeRecipe> recipes) => Bake(recipes, (_, progress) => Console.WriteLine(progress));

    static void Bake(IEnumerable<BakeRecipe> recipes, Action<BakeRecipe, string> made)
    {
        BakeRecipe[] missing = [.. recipes.Where(recipe => !BakedArt.Has(recipe))];
        var done = 0;
        Parallel.ForEach(Partitioner.Create(missing, EnumerablePartitionerOptions.NoBuffering), recipe =>
        {
            BakedArt.Locate(recipe);
            made(recipe, $"Made {Interlocked.Increment(ref done)} of {missing.Length}: {recipe.Name}");
        });
    }

    /// <summary>Never fails: what couldn't be made this way is made on the spot later.</summary>
    /// <param name="isUrgent">False leaves the cores to the game, all but one: without a graphics card it draws with them.</param>
    /// <param name="made">Hears of each piece, on any thread.</param>
    public static async Task OrderAsync(IEnumerable<BakeRecipe> recipes, bool isUrgent, Action? made, CancellationToken cancellation)
    {
        var start = new ProcessStartInfo(Program![0], [.. Program[1..], Argument, .. recipes.Select(recipe => recipe.Name)])
        {
            RedirectStandardOutput = true,
            // The game never writes there. When it is gone, this is closed.
            RedirectStandardInput = true,
            CreateNoWindow = true,
            // It runs once and at full load: half of the time would go into code that is about to be compiled again.
            Environment = { ["DOTNET_TieredCompilation"] = "0" },
        };
        if (!isUrgent)
            start.Environment["DOTNET_PROCESSOR_COUNT"] = "1";
        try
        {
            using var baker = Process.Start(start)!;
            await using var ending = cancellation.Register(baker.Kill);
            if (!isUrgent)
                SpareTime.Use(baker);
            await Task.Run(() => Hear(baker.StandardOutput.BaseStream, isUrgent ? Log.Announce : null, made), CancellationToken.None)
                .ConfigureAwait(false);
        }
        catch (SystemException e)
        {
            Log.Warning($"[Bakery] Art can't be made ahead: {e.Message}");
        }
    }

    static void Hear(Stream baker, Action<string>? tell, Action? made)
    {
        using var answer = new BinaryReader(baker);
        try
        {
            while (true)
            {
                var (progress, name, unkept) = (answer.ReadString(), answer.ReadString(), answer.ReadArray<byte>());
                if (unkept.Length > 0)
                    BakedArt.Adopt(name, unkept);
                tell?.Invoke(progress);
                made?.Invoke();
            }
        }
        catch (EndOfStreamException)
        {
            // The baker has ended.
        }
    }
}
