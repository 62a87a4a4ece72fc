/*
 * Answers what a suite does with a slot or with one exact piece by scanning its Items. Slot
 * questions go through FirstOfSlot and piece questions through IsItemPartOfSuite; both let the
 * first matching entry decide. CheckSuiteEquip looks at all entries of the slot instead, and one
 * that is not Optional and names a different piece is enough to make it false.
 */
namespace Dova.Customization;

/// <summary>What may be worn with a suite. A missing suite lists nothing.</summary>
public static class SuiteEquipHelper
{
    /// <summary>Whether the suite stays on when the piece is put on.</summary>
    public static bool CheckSuiteEquip(SuiteItemConfig? suite, WardrobeSingleItemConfig changedItem) =>
        suite?.Items != null && !suite.Items.Any(entry =>
            entry.ItemConfig.Type == changedItem.Type && entry.EquipType != SuiteItemEquipType.Optional && entry.ItemConfig != changedItem);

    /// <summary>
    /// A free slot is not optional: its lookup gives null, which equals no SuiteItemEquipType.
    /// </summary>
    public static bool IsItemTypeOptionalInSuite(SuiteItemConfig? suite, WardrobeItemType itemType) =>
        FirstOfSlot(suite, itemType)?.EquipType == SuiteItemEquipType.Optional;

    public static bool IsItemTypeForbiddenOrRequiredInSuite(SuiteItemConfig? suite, WardrobeItemType itemType) =>
        FirstOfSlot(suite, itemType)?.EquipType is SuiteItemEquipType.Required or SuiteItemEquipType.Forbidden;

    public static bool IsItemTypeAnyPartOfSuite(SuiteItemConfig? suite, WardrobeItemType itemType) => FirstOfSlot(suite, itemType) != null;

    public static bool IsItemRequiredPartOfSuite(SuiteItemConfig? suite, WardrobeSingleItemConfig item) =>
        IsItemPartOfSuite(suite, item, SuiteItemEquipType.Required);

    public static bool IsItemForbiddenPartOfSuite(SuiteItemConfig? suite, WardrobeSingleItemConfig item) =>
        IsItemPartOfSuite(suite, item, SuiteItemEquipType.Forbidden);

    /// <summary>
    /// Compares the piece itself, not its slot: another piece of the same type gives false.
    /// </summary>
    static bool IsItemPartOfSuite(SuiteItemConfig? suite, WardrobeSingleItemConfig item, SuiteItemEquipType equipType)
    {
        foreach (var entry in suite?.Items ?? [])
            if (entry.ItemConfig == item)
                return entry.EquipType == equipType;
        return false;
    }

    /// <summary>
    /// Null for a free slot as well as for a missing suite or null Items.
    /// </summary>
    static SuiteItemData? FirstOfSlot(SuiteItemConfig? suite, WardrobeItemType itemType) =>
        suite?.Items?.FirstOrDefault(entry => entry.ItemConfig.Type == itemType);
}
