using Dova.Configs;
using Dova.Core.Cars;
using Dova.Engine.Canvas2D;
using Dova.Localization;
using Dova.ResourcesManagement;
using Dova.Restrictions;

namespace Dova.Vehicles;

/// <summary>In the order in which the garage looks for a tab to open.</summary>
public sealed class VehiclesConfig : ConfigsAsset<VehicleConfig>;

/// <summary>One kind of vehicle that the player can ride.</summary>
public sealed class VehicleConfig : ConfigAsset
{
    public VehicleType VehicleType { get; init; }

    public LocalizedString ShortName { get; init; }

    public LocalizedString FullName { get; init; }

    /// <summary>No screen shows it yet.</summary>
    public LocalizedString CategoryName { get; init; }

    public ResourceReference<VehiclePreview> Preview { get; init; } = new();

    public Sprite? Icon { get; init; }

    /// <summary>Shown while it is locked.</summary>
    public Sprite? InactiveIcon { get; init; }

    /// <summary>Without one it is unlocked from the start.</summary>
    public IRestriction? UnlockRestriction;

    public VehicleUpgradeParameterConfig[] UpgradeParameters = [];
}
