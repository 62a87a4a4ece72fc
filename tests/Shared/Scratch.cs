using System.Runtime.CompilerServices;
using Dova.Engine;

namespace Dova.Testing;

/// <summary>
/// Folders for tests and scenarios, gone when the program ends. Saves and preferences go there, never among the player's.
/// </summary>
static class Scratch
{
    static readonly DirectoryInfo Root = Directory.CreateTempSubdirectory("dova-");

    /// <summary>An empty one.</summary>
    public static string NewFolder() => Root.CreateSubdirectory(Path.GetRandomFileName()).FullName;

    /// <summary>A copy of the folder with everything in it, to be changed at will.</summary>
    public static string CopyOf(string folder)
    {
        var copy = NewFolder();
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(copy, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
        return copy;
    }

    /// <summary>The next game is a first one.</summary>
    [ModuleInitializer]
    public static void ForgetSaves() => App.PersistentDataPath = NewFolder();

    public static void Remove()
    {
        try
        {
            Root.Delete(recursive: true);
        }
        catch (IOException)
        {
            // It is gone already, or work in the background still writes there: no reason to fail the run.
        }
    }

    [ModuleInitializer]
    internal static void RemoveAtExit() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Remove();
}
