namespace Brimlo.Internal;

/// <summary>Hands the game what was earned on the offerwall. What arrives while the SDK is still starting waits until it has.</summary>
sealed class OfferwallRewardService
{
    readonly Queue<(int Cash, bool IsNoAds)> waiting = new();
    bool isInitialized;

    public void Initialize()
    {
        isInitialized = true;
        HandOut();
    }

    public void Receive(int cash, bool isNoAds)
    {
        waiting.Enqueue((cash, isNoAds));
        HandOut();
    }

    void HandOut()
    {
        var config = ZBManager.Instance.Config;
        while (isInitialized && waiting.TryDequeue(out var reward))
        {
            if (reward.Cash > 0)
                config.offerwallCashRewarded?.Invoke(reward.Cash);
            if (reward.IsNoAds)
                config.offerwallNoAdsRewarded?.Invoke();
        }
    }
}
