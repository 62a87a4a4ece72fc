using Dova.Core;
using Dova.Customization;
using Dova.Engine.Flows;
using Dova.Engine.Injection;
using Dova.UI;

namespace Dova.Tutorial.Actions;

public sealed class AnyWardrobeItemAffordable : ConditionTask
{
    [Inject] readonly WardrobeAffordableManager affordables = null!;

    protected override bool OnCheck() => affordables.Items.Any(item => item.IsAffordable.Value);
}

public sealed class AnyWardrobeItemBought : ConditionTask
{
    [Inject] readonly WardrobeCustomizationDataManager wardrobe = null!;

    protected override bool OnCheck() => wardrobe.Items.Values.Any(item => item.IsOwned.Value && !item.Config.IsOwnedByDefault);
}

public sealed class WardrobeItemTypeIsAvailable(WardrobeItemType availableItemType) : ConditionTask
{
    [Inject] readonly WardrobeAffordableManager affordables = null!;

    public override string Info => $"{availableItemType} Item Is Available";

    protected override bool OnCheck() => affordables.AffordableItemTypes.Contains(availableItemType);
}

/// <param name="firstAffordableWardrobeItemId">Written, unless nothing has ever been affordable.</param>
public sealed class GetFirstAffordableWardrobeItemAction(Parameter<string> firstAffordableWardrobeItemId) : InstantAction
{
    [Inject] readonly WardrobeAffordableManager affordables = null!;

    public override string Info => "Get first affordable wardrobe item id";

    protected override void Do()
    {
        if (affordables.FirstAffordableItem.HasValue)
            Write(firstAffordableWardrobeItemId, affordables.FirstAffordableItem.Value.Config.Id);
    }
}

public sealed class LockerRoomScreenStateAction(Parameter<bool> autoSelectFirstAffordableItem) : InstantAction, IUndoneOnFailure
{
    [Inject] readonly LockerRoomScreenViewModel lockerRoom = null!;

    public override string Info => "Change LockerRoom screen parameters";

    public void Undo() => lockerRoom.AutoSelectFirstAffordableMode.Value = false;

    protected override void Do() => lockerRoom.AutoSelectFirstAffordableMode.Value = Read(autoSelectFirstAffordableItem);
}

public sealed class IsSkipWardrobeLastStep : ConditionTask
{
    [Inject] readonly GameConfig gameConfig = null!;

    protected override bool OnCheck() => gameConfig.SkipWardrobeTutorialLastStep;
}
