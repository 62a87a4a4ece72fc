/*
 * Mirrors the readiness of the free gems offer into HasAlert, from the loading stage after the
 * level until Dispose.
 */
using Dova.EntryPoint;
using Dova.FreeGemsOffer;
using Vell;

namespace Dova.UI;

/// <summary>Lights the store's tab while free gems wait.</summary>
public sealed class StoreScreenAlertsDispatcher(FreeGemsOfferPresentationModel freeGemsOffer) : IGameEntryPointLoadable, IDisposable
{
    public ObservableVariable<bool> HasAlert { get; } = new(false);

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterLevelLoad;

    public Task OnEntryPointLoading()
    {
        // Copied once by hand, because an offer that became ready before the subscription would
        // otherwise go unnoticed until its next change.
        OnReadyChanged(freeGemsOffer.IsReady.Value);
        freeGemsOffer.IsReady.Changed += OnReadyChanged;
        return Task.CompletedTask;
    }

    public void Dispose() => freeGemsOffer.IsReady.Changed -= OnReadyChanged;

    void OnReadyChanged(bool isReady) => HasAlert.Value = isReady;
}
