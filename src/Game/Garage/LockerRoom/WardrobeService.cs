using Dova.CharacterMeta;
using static Dova.Customization.WardrobeItemType;

namespace Dova.Customization;

/// <summary>Dresses a rider under the rules of the suites.</summary>
public sealed class WardrobeService(CharacterDataManager characterDataManager)
{
    static readonly WardrobeItemType[] Pieces = [Shoes, Bottom, Top, Head, FaceMask, FaceDetail];

    SuiteItemConfig EmptySuite => characterDataManager.Config.EmptySuite;

    /// <summary>The slots that are emptied when the suite comes off.</summary>
    public static IEnumerable<WardrobeItemType> SlotsHeldBy(SuiteItemConfig? suite) =>
        Pieces.Where(slot => SuiteEquipHelper.IsItemTypeForbiddenOrRequiredInSuite(suite, slot));

    /// <summary>Of a suite only the pieces are put on: its own slot is set by whoever equips it.</summary>
    /// <param name="isLocked">The player doesn't own it. Such a body is shown in the outfit that it comes with.</param>
    public void ApplyWardrobeItemToCharacter(CharacterViewModel characterViewModel, WardrobeItemConfig? itemConfig, bool isLocked)
    {
        if (itemConfig is WardrobeSingleItemConfig piece)
        {
            characterViewModel.GetItemVariable(piece.Type).Value = piece;
            if (isLocked && piece is CharacterBodyItemConfig body)
                ResetToDefault(characterViewModel, body);
            TakeOffSuiteInTheWay(characterViewModel, piece);
        }
        else if (itemConfig is SuiteItemConfig suite && suite != EmptySuite)
        {
            foreach (var entry in suite.Items ?? [])
                characterViewModel.GetItemVariable(entry.ItemConfig.Type).Value = entry.ItemConfig;
        }
    }

    /// <summary>When the worn suite doesn't allow the piece, it comes off with all that it holds but the piece's own slot.</summary>
    public bool TakeOffSuiteInTheWay(CharacterViewModel viewModel, WardrobeSingleItemConfig piece)
    {
        if (viewModel.Suite.Value is not SuiteItemConfig suite || suite == EmptySuite || SuiteEquipHelper.CheckSuiteEquip(suite, piece))
            return false;
        viewModel.Suite.Value = EmptySuite;
        foreach (var slot in SlotsHeldBy(suite).Where(slot => slot != piece.Type))
            viewModel.GetItemVariable(slot).Value = characterDataManager.EmptyItems[slot];
        return true;
    }

    public void ResetWardrobePreviewToPreviousEquipped(CharacterViewModel viewModel)
    {
        foreach (var slot in Pieces.Prepend(Suite).Append(Body))
            viewModel.GetItemVariable(slot).Value = characterDataManager.EquippedItems[slot].Value;
    }

    void ResetToDefault(CharacterViewModel viewModel, CharacterBodyItemConfig body)
    {
        foreach (var slot in Pieces.Append(Suite))
            viewModel.GetItemVariable(slot).Value = characterDataManager.GetDefaultItemForBody(body, slot);
    }
}
