namespace Dova.Offers;

/// <summary>Shows the offer whose turn it is before a race. The game has none yet.</summary>
public sealed class OffersPresenter
{
    public Task TryPresentNextAsync() => Task.CompletedTask;
}
