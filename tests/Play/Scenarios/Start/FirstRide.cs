using Dova.Engine;
using Dova.Play.Desktop;
using Dova.Play.Measuring;

namespace Dova.Play.Scenarios;

/// <summary>
/// The first race after each start of a published game, by real keys in a real window: most of its code runs for the first time there.
/// For a quiet Linux machine.
/// </summary>
static class FirstRide
{
    /// <summary>Of holding the throttle. Nobody steers, so he is wrecked after seven, and comes back.</summary>
    const int Seconds = 10;

    const int MostMilliseconds = 33;

    [Scenario("first-ride", When.ReleasedAlone)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        // So large that the game opens its window with 1152x648 pixels.
        using var desktop = new VirtualDesktop(isForOthers: true, width: 1280, height: 800);
        // With its first key a virtual keyboard takes the real one's place, and each program learns all keys anew.
        desktop.Do("key shift");
        var (clone, game, cache, data) = (Scratch.NewFolder(), Scratch.NewFolder(), Scratch.NewFolder(), Scratch.NewFolder());
        Publish.Do(clone, "git", "clone", "--quiet", Path.Combine(Assets.ContentPath, ".."), ".");
        // As for others, but for the door that our watch comes in by.
        Publish.Do(clone, "dotnet", "publish", "src/Player", "-c", "Release", "-r", "linux-x64", "--self-contained", "-p:StartupHookSupport=true", "-o", game);
        Directory.Delete(clone, recursive: true);

        foreach (var (start, isPatient) in (ReadOnlySpan<(string, bool)>)[("first", true), ("second", true), ("third, throttle held all through,", false)])
        {
            Ride(isPatient);
            var frames = FirstRaceWatch.Take(data);
            report.Check($"{start} start: seconds ridden", Math.Round(frames.Seconds), frames.Seconds > Seconds - 1);
            report.Add($"{start} start: milliseconds of the main thread for the race's longest frames", frames.Busiest);
            // Which also counts what a frame waits for a driver that draws on the processors.
            report.Check($"{start} start: the same by the clock", frames.LongestAt, frames.Longest <= MostMilliseconds);
        }
        return report;

        void Ride(bool isPatient)
        {
            using var program = new RealProgram("/", cache, data, [Path.Combine(game, "Dova")],
                [("DOTNET_STARTUP_HOOKS", typeof(FirstRide).Assembly.Location), .. desktop.Variables]);
            if (!isPatient)
                desktop.Do("sleep 1 keydown w");
            program.AwaitRideable();
            desktop.Do($"sleep {(isPatient ? 5 : 0)} keydown w sleep {Seconds} keyup w");
        }
    }
}
