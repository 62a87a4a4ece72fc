using Dova.CombatPower;
using Dova.Common;
using Dova.Core.Levels;
using Dova.Engine.Tasks;

namespace Dova.UI;

/// <summary>The table of results, filled as the rivals come in. When nobody has come for a while, the rest is estimated.</summary>
public sealed class FinishScreenDynamicLeaderboardViewModel(CombatPowerViewModelFactory combatPowerFactory)
    : FinishScreenLeaderboardViewModel(combatPowerFactory)
{
    public const float FinishTimeout = 4;

    CancellationTokenSource? resultsUpdateCts;
    CarRaceData[] raceData = [];

    public override void UpdateResults(CarRaceData[] raceData)
    {
        StopWaiting();
        this.raceData = raceData;
        resultsUpdateCts = new CancellationTokenSource();
        UpdateAsync(resultsUpdateCts.Token).Forget(this);
    }

    public override void UpdateResult(CarRaceData carRaceData)
    {
        if (resultsUpdateCts != null)
            UpdateResults(raceData);
    }

    protected override void OnDisable() => StopWaiting();

    async Task UpdateAsync(CancellationToken token)
    {
        Fill(raceData, estimates: false);
        await Wait.Seconds(FinishTimeout, TimeKind.Unscaled, token);
        Fill(raceData, estimates: true);
        StopWaiting();
    }

    /// <summary>The screen keeps this table until the next finish; the cars would keep their whole level.</summary>
    void StopWaiting()
    {
        raceData = [];
        resultsUpdateCts.SafeCancelAndDispose();
        resultsUpdateCts = null;
    }
}
