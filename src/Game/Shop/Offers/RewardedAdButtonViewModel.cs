using Vell;

namespace Dova.Ads;

/// <summary>A button that offers an advert for a reward.</summary>
public sealed class RewardedAdButtonViewModel : ViewModel
{
    public ObservableVariable<AdsPlacement> Placement { get; } = new(AdsPlacement.None);
}
