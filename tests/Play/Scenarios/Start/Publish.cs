using System.Diagnostics;
using Dova.Engine;
using Dova.Play.Desktop;

namespace Dova.Play.Scenarios;

/// <summary>The README's commands for handing the game to others, and its first one on a fresh clone. For a quiet Linux machine.</summary>
static class Publish
{
    const int MostMegabytes = 200;

    /// <summary>Seconds until a race can be started.</summary>
    const float PublishedStart = 5, FirstStart = 60;

    /// <summary>Seconds that the very first start may take on top, to measure the machine.</summary>
    const float Measuring = 5;

    /// <summary>Each system with its launcher and the bytes that such a program begins with.</summary>
    static readonly (string Name, string Launcher, byte[] Mark)[] Systems =
        [("linux-x64", "Dova", [0x7F, 0x45]), ("osx-arm64", "Dova", [0xCF, 0xFA]), ("win-x64", "Dova.exe", [0x4D, 0x5A])];

    [Scenario("publish", When.ReleasedAlone, IsLong = true)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var desktop = new VirtualDesktop();
        var clone = Scratch.NewFolder();
        Do(clone, "git", "clone", "--quiet", Path.Combine(Assets.ContentPath, ".."), ".");
        string[] play = ["dotnet", "run", "-c", "Release", "--project", "src/Player"];

        var cache = Scratch.NewFolder();
        var first = SecondsUntilRideable(clone, cache, Scratch.NewFolder(), play);
        report.Check("seconds until a fresh clone is rideable", first, first <= FirstStart);

        var published = Scratch.NewFolder();
        foreach (var (system, launcher, mark) in Systems)
        {
            var folder = Path.Combine(published, system);
            Do(clone, "dotnet", "publish", "src/Player", "-c", "Release", "-r", system, "--self-contained", "-o", folder);
            var isOwn = File.ReadAllBytes(Path.Combine(folder, launcher)).AsSpan().StartsWith(mark);
            report.Check($"{system}: its own launcher", isOwn, isOwn);
            var megabytes = new DirectoryInfo(folder).GetFiles("*", SearchOption.AllDirectories).Sum(file => file.Length) / 1_000_000;
            report.Check($"{system}: megabytes", megabytes, megabytes < MostMegabytes);
            var notices = File.ReadAllText(Path.Combine(folder, "Notices.txt"));
            var hasRuntime = notices.Contains($"Microsoft.NETCore.App.Runtime.{system}");
            report.Check($"{system}: comes with the licences of what it contains", hasRuntime, hasRuntime);
        }
        var after = SecondsUntilRideable(clone, cache, Scratch.NewFolder(), play);
        report.Check("seconds until the clone is rideable after publishing", after, after <= FirstStart);

        Directory.Delete(clone, recursive: true);
        var emptyCache = Scratch.NewFolder();
        var data = Scratch.NewFolder();
        foreach (var (start, most) in (ReadOnlySpan<(string, float)>)[("first", PublishedStart + Measuring), ("second", PublishedStart)])
        {
            var seconds = SecondsUntilRideable("/", emptyCache, data, Path.Combine(published, "linux-x64", "Dova"));
            report.Check($"seconds until the published game is rideable, at its {start} start", seconds, seconds <= most);
        }
        // Sounds come packed, and are only unpacked there. Coarse scenery is made from what came, as each level is first loaded.
        var made = new DirectoryInfo(Path.Combine(emptyCache, "Dova", "Baked"));
        var hasMadeArt = made.Exists && made.GetDirectories().Any(folder => folder.Name is not ("sounds" or "coarse"));
        report.Check("it has made art", hasMadeArt, !hasMadeArt);
        return report;
    }

    /// <summary>A command that must succeed.</summary>
    public static void Do(string folder, params string[] command)
    {
        using var program = Process.Start(new ProcessStartInfo(command[0], command[1..]) { WorkingDirectory = folder, RedirectStandardOutput = true })!;
        var output = program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        if (program.ExitCode != 0)
            throw new InvalidOperationException($"{string.Join(' ', command)} has failed: {output}");
    }

    static double SecondsUntilRideable(string folder, string cache, string data, params string[] command)
    {
        using var game = new RealProgram(folder, cache, data, command);
        return game.AwaitRideable();
    }
}
