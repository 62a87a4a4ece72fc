using Dova.CharacterMeta;
using static Dova.Customization.WardrobeItemType;

namespace Dova.Customization;

/// <summary>Dresses a rider under the rules of the suites.</summary>
public sealed class WardrobeService(CharacterDataManager characterDataManager)
{
    static readonly WardrobeItemType[] Pieces = [Shoes, Bottom, Top, Head, FaceMask, FaceDetail];

    SuiteItemConfig EmptySuite => characterDataManager.Config.EmptySuite;

    /// <summary>Puts it on the player's rider for good. A suite takes off the one before it; the empty suite does only that.</summary>
    public void Equip(WardrobeItemConfig item)
    {
        var rider = characterDataManager.CreateViewModel();
        if (item is SuiteItemConfig)
        {
            TakeOffSuite(rider, except: Suite);
            rider.Suite.Value = item;
        }
        ApplyWardrobeItemToCharacter(rider, item, isLocked: false);
    }

    /// <summary>Of a suite only the pieces are put on: its own slot is set by whoever equips it.</summary>
    /// <param name="isLocked">The player doesn't own it. Such a body is shown in the outfit that it comes with.</param>
    public void ApplyWardrobeItemToCharacter(CharacterViewModel characterViewModel, WardrobeItemConfig? itemConfig, bool isLocked)
    {
        if (itemConfig is WardrobeSingleItemConfig piece)
        {
            characterViewModel.GetItemVariable(piece.Type).Value = piece;
            if (isLocked && piece is CharacterBodyItemConfig body)
                ResetToDefault(characterViewModel, body);
            if (characterViewModel.Suite.Value is SuiteItemConfig worn && !SuiteEquipHelper.CheckSuiteEquip(worn, piece))
                TakeOffSuite(characterViewModel, except: piece.Type);
        }
        else if (itemConfig is SuiteItemConfig suite && suite != EmptySuite)
        {
            foreach (var entry in suite.Items ?? [])
                characterViewModel.GetItemVariable(entry.ItemConfig.Type).Value = entry.ItemConfig;
        }
    }

    public void ResetWardrobePreviewToPreviousEquipped(CharacterViewModel viewModel)
    {
        foreach (var slot in Pieces.Prepend(Suite).Append(Body))
            viewModel.GetItemVariable(slot).Value = characterDataManager.EquippedItems[slot].Value;
    }

    /// <summary>Its optional pieces stay on.</summary>
    void TakeOffSuite(CharacterViewModel viewModel, WardrobeItemType except)
    {
        var suite = viewModel.Suite.Value as SuiteItemConfig;
        if (suite == EmptySuite)
            return;
        viewModel.Suite.Value = EmptySuite;
        foreach (var slot in Pieces.Where(slot => slot != except && SuiteEquipHelper.IsItemTypeForbiddenOrRequiredInSuite(suite, slot)))
            viewModel.GetItemVariable(slot).Value = characterDataManager.EmptyItems[slot];
    }

    void ResetToDefault(CharacterViewModel viewModel, CharacterBodyItemConfig body)
    {
        foreach (var slot in Pieces.Append(Suite))
            viewModel.GetItemVariable(slot).Value = characterDataManager.GetDefaultItemForBody(body, slot);
    }
}
