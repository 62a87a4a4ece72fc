/*
 * Starts the running program again for each scenario, with the scenario's name as the last
 * argument, and judges the child by its exit code. The public Play sets the order: those marked
 * ComesFirst, then the rest in parallel, then those that measure. The private Play runs one child
 * to its end or its time limit and puts the name of a failed one into the shared queue, from which
 * the summary and the exit code come.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Dova.Engine.Baking;

namespace Dova.Play;

/// <summary>Plays many scenarios, each in a process of its own, and says which figures miss.</summary>
static class Playlist
{
    static readonly TimeSpan Longest = TimeSpan.FromMinutes(10), LongestBeforeRelease = TimeSpan.FromHours(1);
    static readonly string[] Program = Bakery.RunningProgram();
    static readonly Lock Output = new();

    /// <summary>Those that measure come last, one by one; the others run side by side. Gives the exit code.</summary>
    public static int Play(IEnumerable<ScenarioAttribute> scenarios)
    {
        var all = scenarios.ToLookup(scenario => scenario.When == When.ReleasedAlone);
        var failed = new ConcurrentQueue<string>();
        foreach (var scenario in all[false].Where(scenario => scenario.ComesFirst))
            Play(scenario, failed);
        // Rounded up, so eight processors give 4 and a single one gives 1; a limit of 0 would be
        // refused.
        Parallel.ForEach(all[false].Where(scenario => !scenario.ComesFirst).OrderByDescending(scenario => scenario.IsLong),
            new ParallelOptions { MaxDegreeOfParallelism = (Environment.ProcessorCount + 1) / 2 }, scenario => Play(scenario, failed));
        foreach (var scenario in all[true])
            Play(scenario, failed);

        if (!failed.IsEmpty)
            Console.WriteLine($"These have failed: {string.Join(", ", failed)}");
        Console.WriteLine($"scenarios: {all[false].Count() + all[true].Count() - failed.Count} passed, {failed.Count} failed");
        return failed.IsEmpty ? 0 : 1;
    }

    static void Play(ScenarioAttribute scenario, ConcurrentQueue<string> failed)
    {
        var name = scenario.Name;
        var watch = Stopwatch.StartNew();
        using var game = Process.Start(new ProcessStartInfo(Program[0], [.. Program[1..], name])
            { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // Both streams are read before the wait begins, since a child that fills an unread pipe
        // would block and not end.
        var (text, faults) = (game.StandardOutput.ReadToEndAsync(), game.StandardError.ReadToEndAsync());
        var ended = game.WaitForExit(scenario.When == When.Changed ? Longest : LongestBeforeRelease);
        if (!ended)
            game.Kill(entireProcessTree: true);
        // ExitCode throws for a process that still runs, so ended is asked first.
        var holds = ended && game.ExitCode == 0;
        if (!holds)
            failed.Enqueue(name);
        // Held for the whole text, so that the lines of parallel scenarios don't mix.
        lock (Output)
            Console.WriteLine(holds
                ? $"{text.Result.TrimEnd().Split('\n')[^1]} ({watch.Elapsed.TotalSeconds:0} s)"
                : $"{text.Result}{faults.Result}\n{name} has {(ended ? "failed" : "not come to an end")} ({watch.Elapsed.TotalSeconds:0} s)");
    }
}
