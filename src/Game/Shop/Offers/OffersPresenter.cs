/*
 * Decides which offer comes up by itself. Initialize makes the presenters, urgent ones apart from
 * the rest, and TryPresentNextAsync asks them one by one until one is shown. A shown offer reports
 * back through Track, and its id, which is saved, tells where the next round begins.
 */
using Dova.Commands;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.EntryPoint;
using Dova.Persistence;
using Dova.Restrictions;

namespace Dova.Offers;

public sealed class OffersPresenterConfig : Asset
{
    /// <summary>The least time between two offers of those that keep to it.</summary>
    public TimeSpanData Cooldown = new();
    public IRestriction[] Restrictions = [];
}

/// <summary>Shows at most one offer before a race: an urgent one when it is due, else the others in turn.</summary>
public sealed class OffersPresenter(
    OffersPresenterConfig config, CommandsFactory commands, RestrictionsProcessor restrictions, IReadOnlyList<IOffer> offers)
    : ISavable, IOfferPresentationTracker, IInitializable, IGameEntryPointLoadable
{
    IOfferPresenter[] priorOffers = [];
    IOfferPresenter[] orderedOffers = [];
    /// <summary>
    /// Not written by Save, unlike the id below.
    /// </summary>
    DateTime lastOfferPresentationTime;
    string? lastShownOfferId;

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public void Initialize()
    {
        priorOffers = [.. offers.Where(offer => offer.IsUrgent).Select(offer => offer.CreatePresenter(commands))];
        orderedOffers = [.. offers.Where(offer => !offer.IsUrgent).Select(offer => offer.CreatePresenter(commands))];
    }

    public Task OnEntryPointLoading()
    {
        UpdateStates();
        return Task.CompletedTask;
    }

    public async Task TryPresentNextAsync()
    {
        if (restrictions.IsPassed(config.Restrictions))
        {
            // The turn passes to the one after the last shown. Of A, B and C with B last, start is
            // 2 and the order C, A, B; with C last the first slice is empty. An id not found here,
            // such as null or an urgent offer's, gives -1 + 1 = 0.
            var start = Array.FindIndex(orderedOffers, offer => offer.Id == lastShownOfferId) + 1;
            foreach (var offer in priorOffers.Concat(orderedOffers[start..]).Concat(orderedOffers[..start]))
                if (await TryPresent(offer))
                    break;
        }
        // Comes after the tries, which compare with the states noted earlier, and runs even when
        // the restrictions forbid offers.
        UpdateStates();
    }

    public void Track(IOfferPresenter offer) => lastShownOfferId = offer.Id;

    public void Load(SaveData saveData) => lastShownOfferId = saveData.Offers.LastShownOfferId;

    public void Save(ref SaveData saveData) => saveData.Offers.LastShownOfferId = lastShownOfferId;

    async Task<bool> TryPresent(IOfferPresenter offer)
    {
        // Such an offer neither waits for the cooldown nor starts it.
        if (!offer.HasInterOffersCooldown)
            return await offer.Present();
        lastOfferPresentationTime = CalendarWait.Within(TimeSpan.Zero, lastOfferPresentationTime);
        // The cooldown is checked first because Present uses up the offer's turn.
        if (Time.LocalNow - lastOfferPresentationTime < config.Cooldown || !await offer.Present())
            return false;
        lastOfferPresentationTime = Time.LocalNow;
        return true;
    }

    void UpdateStates()
    {
        foreach (var offer in priorOffers.Concat(orderedOffers))
            offer.UpdateState();
    }
}
