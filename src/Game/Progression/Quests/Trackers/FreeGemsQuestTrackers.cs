/*
 * Counts two uses of the free gems offer: taking the free reward, and watching adverts, which is
 * told from the fall of the counter of adverts left. Both trackers listen from construction until
 * Dispose.
 */
using Dova.FreeGemsOffer;

namespace Dova.Quests;

public sealed class TakeStoreFreeRewardQuestTracker : BaseQuestTracker, IDisposable
{
    readonly FreeGemsOfferPresentationModel offer;

    public TakeStoreFreeRewardQuestTracker(FreeGemsOfferPresentationModel offer) : base(QuestType.TakeStoreFreeReward)
    {
        this.offer = offer;
        offer.GetFree.ExecuteRequested += OnTaken;
    }

    public void Dispose() => offer.GetFree.ExecuteRequested -= OnTaken;

    void OnTaken() => FireEvent();
}

public sealed class WatchAdForGemsQuestTracker : BaseQuestTracker, IDisposable
{
    readonly FreeGemsOfferPresentationModel offer;
    /// <summary>
    /// The counter reports only its new value, so the last one is kept to tell a fall from a
    /// refill.
    /// </summary>
    int prevValue;

    public WatchAdForGemsQuestTracker(FreeGemsOfferPresentationModel offer) : base(QuestType.WatchAdForGems)
    {
        this.offer = offer;
        prevValue = offer.AvailableAdsCounter.Value;
        offer.AvailableAdsCounter.Changed += OnAdvertsLeftChanged;
    }

    public void Dispose() => offer.AvailableAdsCounter.Changed -= OnAdvertsLeftChanged;

    void OnAdvertsLeftChanged(int left)
    {
        // 3 to 2 fires once, and so would 3 to 1; a refill from 0 to 3 is only remembered.
        if (left < prevValue)
            FireEvent();
        prevValue = left;
    }
}
