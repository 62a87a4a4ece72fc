/*
 * Drives a car through a benchmark race by holding the accelerator, and turns the time between
 * ticks into frame rates. OnRaceInitialized binds the race to the manager's run, OnRaceStarted
 * lets Tick measure, and OnRaceFinished pushes the result and asks for the next level after a
 * pause. When the manager raises Stopped, the ride ends and the pauses are cancelled.
 */
using Dova.Common;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Inputs;

namespace Dova.Benchmark;

/// <summary>Rides a race of the levels benchmark and measures its frames. In any other race it does nothing.</summary>
public sealed class RaceBenchmarkSystem : IRaceInitSubSystem, IRaceStartSubSystem, IRaceFinishSubSystem, ITickable, IInitializable, IDisposable
{
    const int FrameWindowSize = 10;
    const float PauseSeconds = 1;

    [Inject] readonly LevelsBenchmarkManager levelsBenchmarkManager = null!;
    [Inject] readonly LevelLoadingLocker levelLoadingLocker = null!;
    [Inject] readonly IAccelerationHoldInput accelerationInput = null!;

    readonly CancellationTokenSource lifetimeCts = new();
    readonly float[] frameWindow = new float[FrameWindowSize];
    (float Min, float Max) smoothFPS = (float.MaxValue, 0), instantFPS = (float.MaxValue, 0);
    /// <summary>
    /// totalFrameCount also gives the place in frameWindow that is written next.
    /// </summary>
    int runId, totalFrameCount;
    double totalTime;
    /// <summary>
    /// Null until the first tick, which has nothing before it to measure from.
    /// </summary>
    double? lastTick;
    bool isStarted;

    public bool IsActive => levelsBenchmarkManager.IsRunActive(runId);

    public void Initialize() => levelsBenchmarkManager.Stopped += OnStopped;

    public void Dispose()
    {
        levelsBenchmarkManager.Stopped -= OnStopped;
        accelerationInput.ReleaseAcceleration(this);
        lifetimeCts.SafeCancelAndDispose();
    }

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        // Taken once for the race, so a run started later doesn't adopt it.
        runId = levelsBenchmarkManager.RunId;
        if (IsActive)
            StartBenchmarkRaceAsync(lifetimeCts.Token).Forget(this);
    }

    public void OnRaceStarted() => isStarted = IsActive;

    public void Tick()
    {
        if (!isStarted)
            return;
        var now = Time.RealNow;
        if (lastTick is { } before)
            Measure(now - before);
        lastTick = now;
    }

    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        // Comes before the check, so the accelerator is let go even if the run is over by now.
        EndRide();
        if (!IsActive)
            return;
        // Frames divided by time, not the mean of the rates: frames of 10 and 30 ms give 2 / 0.04
        // = 50, where the mean of 100 and 33 would be about 67.
        var averageFPS = totalTime > 0 ? (float)(totalFrameCount / totalTime) : 0;
        levelsBenchmarkManager.PushResult(new RaceBenchmarkResult(levelsBenchmarkManager.CurrentLevelName, averageFPS,
            smoothFPS.Min, smoothFPS.Max, instantFPS.Min, instantFPS.Max));
        LoadNextRaceAsync(lifetimeCts.Token).Forget(this);
    }

    static (float Min, float Max) Widen((float Min, float Max) range, float value) => (Math.Min(range.Min, value), Math.Max(range.Max, value));

    void Measure(double seconds)
    {
        // Ticks that come early can't exceed the limit: at a target of 60, a frame of 12.5 ms
        // counts as 60 and not 80. A target of zero or less sets no limit.
        var fps = Math.Min((float)(1 / seconds), App.TargetFrameRate > 0 ? App.TargetFrameRate : float.MaxValue);
        instantFPS = Widen(instantFPS, fps);
        // A ring: the eleventh frame overwrites the first.
        frameWindow[totalFrameCount++ % FrameWindowSize] = fps;
        totalTime += seconds;
        // The first mean is taken at the eleventh frame, over frames 2 to 11, so a half-filled
        // window with its zeros never counts.
        if (totalFrameCount > FrameWindowSize)
            smoothFPS = Widen(smoothFPS, frameWindow.Average());
    }

    async Task StartBenchmarkRaceAsync(CancellationToken cancellation)
    {
        // This wait takes no token, and the run may end during it, hence the check of IsActive
        // before the accelerator is held.
        await levelLoadingLocker.WaitUnlockAsync();
        await Wait.Seconds(PauseSeconds, cancellation);
        if (IsActive)
            accelerationInput.HoldAcceleration(this);
    }

    async Task LoadNextRaceAsync(CancellationToken cancellation)
    {
        await Wait.Seconds(PauseSeconds, cancellation);
        if (IsActive)
            levelsBenchmarkManager.LoadNextLevel();
    }

    void EndRide()
    {
        isStarted = false;
        accelerationInput.ReleaseAcceleration(this);
    }

    void OnStopped()
    {
        EndRide();
        lifetimeCts.Cancel();
    }
}
