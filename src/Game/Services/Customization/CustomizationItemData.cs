using Vell;

namespace Dova.Customization;

/// <summary>How the player stands to one item.</summary>
public abstract class CustomizationItemData<TConfig>(TConfig config) where TConfig : CustomizationItemConfig
{
    public TConfig Config { get; } = config;

    public ObservableVariable<bool> IsOwned { get; } = new(false);

    /// <summary>Received and not yet looked at.</summary>
    public ObservableVariable<bool> IsNew { get; } = new(false);

    public ObservableVariable<bool> IsAffordable { get; } = new(false);
}
