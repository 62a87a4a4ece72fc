using System.Diagnostics.CodeAnalysis;
using Dova.Persistence;
using Dova.Restrictions;

namespace Dova.ChestOffer;

/// <summary>Which chests the player has had, and how long until the next.</summary>
public sealed class ChestOfferDataManager(ChestOfferConfig config, RestrictionsProcessor restrictionsProcessor) : ISavable
{
    /// <summary>It counts on below 0 while the offer is locked, but never far enough to overflow.</summary>
    const int LowestCounter = -1_000_000;

    HashSet<string> grantedContent = [];
    int cooldownCounter;

    public ChestOfferConfig Config => config;

    /// <summary>Each call counts as one step of the cooldown.</summary>
    public bool CheckAvailableOffer([NotNullWhen(true)] out ChestOfferContentDefinition? offerContent)
    {
        offerContent = null;
        if (cooldownCounter > 0 || !restrictionsProcessor.IsPassed(config.Restrictions))
            cooldownCounter--;
        else
            offerContent = Array.Find(config.Content, offer => !grantedContent.Contains(offer.Id));
        return offerContent != null;
    }

    /// <summary>The player has opened a chest, or left them all. Who loses his game before that finds them again.</summary>
    public void StartCooldown() => cooldownCounter = config.OfferShowCooldown;

    public void MarkContentGranted(string id) => grantedContent.Add(id);

    public void Load(SaveData saveData)
    {
        cooldownCounter = Math.Clamp(saveData.ChestOffer.CooldownCounter, LowestCounter, Math.Max(0, config.OfferShowCooldown));
        grantedContent = saveData.ChestOffer.GrantedContent ?? [];
    }

    public void Save(ref SaveData saveData) =>
        saveData.ChestOffer = new() { CooldownCounter = cooldownCounter, GrantedContent = [.. grantedContent] };
}
