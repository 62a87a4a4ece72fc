using Dova.Engine;
using Dova.Localization;

namespace Dova.Customization;

/// <summary>Something to own for its looks: a piece of clothing, an avatar, a paint.</summary>
public abstract class CustomizationItemConfig : Asset
{
    [Authored] string id = "";

    public bool IsOwnedByDefault;
    public new LocalizedString Name;

    /// <summary>The key of the item in its store and in the save.</summary>
    public string Id { get => id; init => id = value; }
}
