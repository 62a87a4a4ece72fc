using Dova.Common;
using Dova.Localization;
using Vell;

namespace Dova.UI;

public enum ItemViewState : byte { Locked, Owned, Selected }

/// <summary>The button of one thing to own, in any list of the locker room or the profile.</summary>
public abstract class CustomizationSelectableButtonViewModel<T>(SelectableButtonsViewModelsGroup<T> group)
    : SelectableButtonViewModel<T>(group)
    where T : CustomizationSelectableButtonViewModel<T>
{
    public ObservableVariable<LocalizedString> Name { get; } = new();
    public ObservableVariable<bool> IsLocked { get; } = new();

    /// <summary>It is the one that is worn.</summary>
    public ObservableVariable<bool> IsUsed { get; } = new();

    public ObservableVariable<ItemViewState> ViewState { get; } = new();

    /// <summary>It was selected or put on, or has stopped being so.</summary>
    public ObservableEvent OnSelected { get; } = new();

    /// <summary>Released when the button is no longer shown.</summary>
    protected Subscriptions Subscriptions { get; } = new();

    protected override void OnEnable()
    {
        base.OnEnable();
        Subscriptions.On(IsLocked, UpdateView);
        Subscriptions.On(IsSelected, OnSelectionChanged);
        Subscriptions.On(IsUsed, OnSelectionChanged);
        UpdateView();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Subscriptions.Release();
    }

    /// <summary>Keeps it locked while the item isn't owned.</summary>
    protected void FollowOwnership(IReadOnlyObservableVariable<bool> isOwned)
    {
        IsLocked.Value = !isOwned.Value;
        Subscriptions.On(isOwned, owned => IsLocked.Value = !owned);
    }

    void UpdateView() => ViewState.Value =
        IsLocked.Value ? ItemViewState.Locked : IsSelected.Value || IsUsed.Value ? ItemViewState.Selected : ItemViewState.Owned;

    void OnSelectionChanged()
    {
        UpdateView();
        OnSelected.Raise();
    }
}
