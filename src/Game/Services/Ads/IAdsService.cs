namespace Dova.Ads;

public interface IAdsService
{
    /// <param name="onAttemptDone">Called whether an advert was shown or not.</param>
    void ShowInterstitial(AdsPlacement placement, Action? onAttemptDone);
}

/// <summary>Never has an advert to show.</summary>
public sealed class NullAdsService : IAdsService
{
    public void ShowInterstitial(AdsPlacement placement, Action? onAttemptDone) => onAttemptDone?.Invoke();
}
