/*
 * Brings up the store in one of two windows, both fed by an injected StoreScreenViewModel.
 * OpenStoreCommand is set up through its chained With methods and then executed; it shows the
 * window only if the store isn't enabled yet, but sends the section either way.
 * OpenHardCurrencyStoreCommand takes no settings and always asks for the smaller window.
 */
using Dova.Commands;
using Dova.Engine.Injection;
using Panto;

namespace Dova.UI.Commands;

/// <summary>Opens the store, or turns the open one to a section.</summary>
public sealed class OpenStoreCommand : ICommand
{
    [Inject] readonly StoreScreenViewModel store = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly IMainMenu mainMenu = null!;

    StoreScreenCategory focusCategory;
    string? source;

    public OpenStoreCommand WithSource(string? source)
    {
        this.source = source;
        return this;
    }

    public OpenStoreCommand WithFocusCategory(StoreScreenCategory category)
    {
        focusCategory = category;
        return this;
    }

    public void Execute()
    {
        if (!store.IsEnabled)
        {
            // Set before the window is shown. A store that is already open keeps the back button
            // and source it was opened with.
            store.IsShowBackButton.Value = !mainMenu.IsEnabled;
            store.OpenSource = source;
            uiFrame.ShowWindow<StoreScreen>(viewFactory, store).Execute();
        }
        // Notifies even when the section is the one already held, so that asking for it again
        // still reaches the listeners.
        store.FocusItem.SetValueForceNotification(focusCategory);
    }
}

/// <summary>Opens the gems alone, for a player who is short of them in the middle of something.</summary>
public sealed class OpenHardCurrencyStoreCommand : ICommand
{
    [Inject] readonly StoreScreenViewModel store = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;

    public void Execute()
    {
        store.FocusItem.Value = StoreScreenCategory.HardCurrency;
        store.OpenSource = "hard_currency_store_screen";
        uiFrame.ShowWindow<HardCurrencyStoreScreen>(viewFactory, store).Execute();
    }
}
