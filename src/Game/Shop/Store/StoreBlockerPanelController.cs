/*
 * Follows StoreManager's events to show a blocking panel when a purchase is submitted and hide it
 * when that is finished or deferred. Initialize subscribes and Dispose unsubscribes.
 */
using Dova.Engine.Injection;
using Dova.Store;
using Panto;

namespace Dova.UI;

/// <summary>Covers the screen for as long as a purchase is on its way.</summary>
public sealed class StoreBlockerPanelController(
    StoreManager storeManager, UIFrame uiFrame, IViewFactory viewFactory, StoreBlockerPanelViewModel viewModel) : IInitializable, IDisposable
{
    /// <summary>
    /// A finish can come without a submission, as with a skip token or a refused order, and Hide
    /// must then leave the panel alone.
    /// </summary>
    bool isShown;

    public void Initialize()
    {
        storeManager.PurchaseSubmitted += OnSubmitted;
        storeManager.PurchaseFinished += OnFinished;
        // A deferred order may be settled only in another run, so the screen can't stay covered
        // until then.
        storeManager.PurchaseDeferred += Hide;
    }

    public void Dispose()
    {
        storeManager.PurchaseSubmitted -= OnSubmitted;
        storeManager.PurchaseFinished -= OnFinished;
        storeManager.PurchaseDeferred -= Hide;
    }

    void OnSubmitted(StoreItemDefinition item, string? placement)
    {
        uiFrame.EnsureRegistered<StoreBlockerPanel>(viewFactory);
        isShown = true;
        uiFrame.ShowPanel<StoreBlockerPanel>().WithViewModel(viewModel).Execute();
    }

    void OnFinished(StoreItemDefinition item, bool isSuccess, PurchaseMetadata? metadata) => Hide(item);

    void Hide(StoreItemDefinition item)
    {
        if (isShown)
            uiFrame.HidePanel<StoreBlockerPanel>().Execute();
        isShown = false;
    }
}
