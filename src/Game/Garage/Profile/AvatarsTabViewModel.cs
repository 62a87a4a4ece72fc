/*
 * Lists the owned avatars as buttons and makes the selected one the player's avatar. OnEnable
 * takes the previous buttons out of the group, builds new ones and restores the current choice
 * before it listens to the selection, so that restoring isn't taken for a new choice and reported.
 * After that each selection runs Choose. OnDisable stops the listening but leaves the buttons in
 * place until the next opening.
 */
using Dova.Analytics;
using Dova.Engine.Canvas2D;
using Dova.UI;
using Vell;

namespace Dova.PlayerProfile;

/// <summary>The button of one avatar.</summary>
public sealed class AvatarItemViewModel(AvatarItemData avatarData, SelectableButtonsViewModelsGroup<AvatarItemViewModel> group)
    : CustomizationSelectableButtonViewModel<AvatarItemViewModel>(group)
{
    public AvatarItemData AvatarData => avatarData;

    public ObservableVariable<Sprite> Sprite { get; } = new(avatarData.Config.Sprite);

    public IObservableVariable<bool> IsNew => avatarData.IsNew;

    protected override void OnEnable()
    {
        base.OnEnable();
        Name.Value = avatarData.Config.Name;
        FollowOwnership(avatarData.IsOwned);
    }
}

/// <summary>The avatars that the player owns, the latest first. The one he chooses is his at once.</summary>
public sealed class AvatarsTabViewModel(PlayerProfileDataManager playerProfile, AvatarCustomizationDataManager avatars,
    AnalyticsService analytics) : ViewModel
{
    readonly SelectableButtonsViewModelsGroup<AvatarItemViewModel> buttonsGroup = new();

    public ObservableCollection<AvatarItemViewModel> Avatars { get; } = [];

    public IReadOnlyObservableVariable<AvatarItemViewModel> Selected => buttonsGroup.Selected;

    /// <summary>What the list scrolls to.</summary>
    public ObservableVariable<object?> Focused { get; } = new();

    /// <summary>The avatars, and after them an empty place for each that is still to be won.</summary>
    public ObservableCollection<IViewModel> Shelf { get; } = [];

    protected override void OnEnable()
    {
        foreach (var button in Avatars)
            buttonsGroup.Remove(button);
        Avatars.Set([.. avatars.OwnedItemsOrder.Values.Reverse().Select(avatar => new AvatarItemViewModel(avatar, buttonsGroup))]);
        // Skip serves only to get the number right: with 12 avatars of which 5 are owned, 7 empty
        // places follow the 5 buttons.
        Shelf.Set([.. Avatars, .. avatars.Items.Skip(Avatars.Count).Select(_ => new NullViewModel())]);
        // Null if the current avatar has no button here; then none is marked as used and Focused
        // becomes null.
        var current = Avatars.FirstOrDefault(button => button.AvatarData.Config == playerProfile.Avatar.Value);
        buttonsGroup.Select(current);
        Mark(current);
        buttonsGroup.Selected.Changed += Choose;
    }

    protected override void OnDisable()
    {
        buttonsGroup.Selected.Changed -= Choose;
        // Closing the tab counts as having seen all owned avatars, whether or not they were
        // chosen.
        foreach (var avatar in avatars.OwnedItemsOrder.Values)
            avatar.IsNew.Value = false;
    }

    void Choose(AvatarItemViewModel chosen)
    {
        // Set before the check, so the list scrolls to a locked avatar as well, though the profile
        // stays as it is.
        Focused.Value = chosen;
        if (chosen.IsLocked.Value)
            return;
        Mark(chosen);
        playerProfile.Avatar.Value = chosen.AvatarData.Config;
        analytics.TrackEvent(new UserAvatarChangedAnalyticsEvent(chosen.AvatarData.Config.Id));
        chosen.IsNew.Value = false;
    }

    void Mark(AvatarItemViewModel? used)
    {
        // Going through all buttons also clears the mark of the one used before.
        foreach (var button in Avatars)
            button.IsUsed.Value = button == used;
        Focused.Value = used;
    }
}
