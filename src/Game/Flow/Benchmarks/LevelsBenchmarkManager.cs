/*
 * Works through a queue of levels and gathers one result from each race. Run picks the levels by
 * the beginnings of their ids and loads the first; RaceBenchmarkSystem then pushes a result after
 * each race and calls LoadNextLevel. When the queue is used up, that same method ends the run,
 * logs the results as JSON and opens the console. IsRunning and RunId together tell whether a race
 * still belongs to the current run.
 */
using Dova.Commands;
using Dova.Core.Commands;
using Dova.Core.Levels;
using Dova.Debugging;
using Dova.Engine;
using Dova.Engine.Tasks;
using Dova.Settings;
using Newtonsoft.Json;

namespace Dova.Benchmark;

/// <summary>Frames a second. The smooth ones are means of ten frames.</summary>
public readonly record struct RaceBenchmarkResult(
    string LevelName, float AverageFPS, float SmoothMinFPS, float SmoothMaxFPS, float InstantMinFPS, float InstantMaxFPS);

/// <summary>
/// The property names become the keys of the logged JSON, so renaming one changes the log's format.
/// </summary>
public readonly record struct FullBenchmarkResult(string DeviceInfo, int QualityLevel, float RenderScale, RaceBenchmarkResult[] LevelsResults);

/// <summary>Loads level after level for a tester, and writes their frame rates into the log.</summary>
public sealed class LevelsBenchmarkManager(LevelsBenchmarkConfig config, LevelsConfig levelsConfig, CommandsFactory commands, SettingsData settings)
{
    readonly List<RaceBenchmarkResult> benchmarkResults = [];
    LevelConfig[] filteredLevels = [];
    /// <summary>
    /// Kept apart from IsRunning, because a load goes on after Stop and must hold back a new Run
    /// until it is done.
    /// </summary>
    bool isLevelLoading;

    /// <summary>A run has come to its end, or was stopped.</summary>
    public event Action? Stopped;

    public LevelsBenchmarkConfig Config => config;

    public bool IsRunning { get; private set; }

    /// <summary>Another one after each start and stop, so that what waits from an earlier run does nothing.</summary>
    public int RunId { get; private set; }

    public string CurrentLevelPrefix { get; private set; } = "";

    /// <summary>The levels of the run that have begun.</summary>
    public int CurrentLevelIndex { get; private set; }

    /// <summary>
    /// The index is moved on before the level loads, so the current level is one behind it. At
    /// least one level must have begun.
    /// </summary>
    public string CurrentLevelName => filteredLevels[CurrentLevelIndex - 1].Id;

    static string DeviceInfo => $"DeviceName:{Machine.Name};DeviceModel:{Machine.Model};OS:{Machine.OperatingSystem};"
        + $"CPU_Cores:{Environment.ProcessorCount};CPU_Frequency:{Machine.ProcessorFrequency};"
        + $"GPU_Name:{Machine.Graphics.Name};GPU_Vendor:{Machine.Graphics.Vendor};GPU_Version:{Machine.Graphics.Version};";

    public bool IsRunActive(int id) => IsRunning && id == RunId;

    /// <param name="levelPrefix">Beginnings of level ids, with commas between them.</param>
    public void Run(string levelPrefix)
    {
        if (IsRunning || isLevelLoading)
        {
            Log.Warning("<color=yellow>[FPSBenchmark]</color> Wait for the current benchmark level load to finish.");
            return;
        }
        (CurrentLevelPrefix, CurrentLevelIndex) = (levelPrefix, 0);
        // Raised even when no level is found below, so ids from earlier runs are out of date in
        // either case.
        RunId++;
        benchmarkResults.Clear();
        // Levels keep the order of the prefixes, and one matched twice stays at its first place:
        // "12,1" gives the 12s, then the rest of the 1s. An empty part, as after a trailing comma,
        // matches every id.
        filteredLevels = [.. levelPrefix.Split(',').SelectMany(prefix => LevelsBeginningWith(prefix.Trim())).Distinct()];
        if (filteredLevels.Length == 0)
        {
            Log.Warning($"<color=yellow>[FPSBenchmark]</color> No levels found for '{levelPrefix}'.");
            return;
        }
        IsRunning = true;
        LoadNextLevel();
    }

    public void Stop()
    {
        if (!IsRunning)
            return;
        // Both are changed before the event, so that its handlers already find the run inactive.
        IsRunning = false;
        RunId++;
        Stopped?.Invoke();
    }

    public void PushResult(RaceBenchmarkResult result) => benchmarkResults.Add(result);

    public void LoadNextLevel()
    {
        if (!IsRunning || isLevelLoading)
            return;
        if (CurrentLevelIndex < filteredLevels.Length)
        {
            LoadLevelAsync(filteredLevels[CurrentLevelIndex++]).Forget(this);
            return;
        }
        // Also set before the event. Stop would do nothing after this, so Stopped is raised once
        // for the run.
        IsRunning = false;
        Stopped?.Invoke();
        var result = new FullBenchmarkResult(DeviceInfo, settings.QualityLevel, settings.RenderScale, [.. benchmarkResults]);
        Log.Info($"<color=green>[FPSBenchmark]</color> {JsonConvert.SerializeObject(result)}");
        DebugPanel.Show(DebugPanel.Console);
    }

    /// <summary>
    /// Ordinal order compares character by character, so "10" comes before "2".
    /// </summary>
    IEnumerable<LevelConfig> LevelsBeginningWith(string prefix) =>
        levelsConfig.Configs.Where(level => level.Id.StartsWith(prefix, StringComparison.Ordinal)).OrderBy(level => level.Id, StringComparer.Ordinal);

    async Task LoadLevelAsync(LevelConfig level)
    {
        // Set before the first await, so it holds by the time LoadNextLevel returns. The finally
        // clears it even if the load throws, and after a Stop a new Run is possible.
        isLevelLoading = true;
        try
        {
            var command = commands.Create<LoadLevelCommand>();
            command.LevelConfig = level;
            await command.ExecuteAsync();
        }
        finally
        {
            isLevelLoading = false;
        }
    }
}
