using Dova.Common;
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.TrophyRoad;

/// <summary>Where it is registered, the log follows the player along the road.</summary>
public sealed class RatingDebugSystem(TrophyRoadDataManager road) : IInitializable, IDisposable
{
    readonly Subscriptions subscriptions = new();

    public void Initialize()
    {
        subscriptions.On(road.Rating, rating => Write($"Rating changed: {rating}"));
        subscriptions.On(road.MaxReachedRating, rating => Write($"New max rating: {rating}"));
        subscriptions.On(road.CurrentLeague, league => Write($"League changed: {league.Config.Name}"));
        subscriptions.On(road.CurrentStep, step => Write($"Trophy road step changed: {step.Config.Level?.Id}"));
    }

    public void Dispose() => subscriptions.Release();

    static void Write(string message) => Log.Info($"<color=green>[Rating]</color> <b>{message}</b>.");
}
