using Dova.Commands;
using Dova.Engine.Injection;

namespace Dova.Offers;

/// <summary>An offer that the game may bring up by itself.</summary>
public interface IOfferPresenter
{
    /// <summary>The name of its configuration, which the save keeps.</summary>
    string Id { get; }

    bool HasInterOffersCooldown { get; }

    /// <summary>Notes whatever the next request is compared with.</summary>
    void UpdateState();

    /// <summary>Gives whether it was shown.</summary>
    Task<bool> Present();
}

public interface IOfferPresentationTracker
{
    void Track(IOfferPresenter offer);
}

/// <summary>Shows its offer if that is due, and tells the presenter.</summary>
public abstract class TryShowOfferCommand : IAsyncCommand, IOfferPresenter
{
    [Inject] readonly IOfferPresentationTracker offerPresentationTracker = null!;
    [Inject] readonly CommandsFactory commands = null!;

    public abstract string Id { get; }

    public virtual bool HasInterOffersCooldown => false;

    protected CommandsFactory Commands => commands;

    public virtual void UpdateState() { }

    public Task ExecuteAsync() => Present();

    public async Task<bool> Present()
    {
        if (!TryTakeTurn())
            return false;
        offerPresentationTracker.Track(this);
        await Show();
        return true;
    }

    /// <summary>When the offer is due, notes that it has been shown.</summary>
    protected abstract bool TryTakeTurn();

    protected abstract Task Show();
}
