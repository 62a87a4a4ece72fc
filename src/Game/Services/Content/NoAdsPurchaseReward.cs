namespace Dova.GameContent;

/// <summary>No more adverts that the player hasn't asked for.</summary>
public sealed class NoAdsPurchaseReward : IUnlockContent
{
    public override string ToString() => "No Ads Reward";
}
