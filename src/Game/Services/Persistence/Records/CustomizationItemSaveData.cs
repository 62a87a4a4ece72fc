namespace Dova.Customization;

/// <summary>An item that is in the record is owned.</summary>
public struct CustomizationItemSaveData
{
    public bool IsNew;
}
