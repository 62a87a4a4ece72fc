/*
 * Two conditions on the player's vehicles, each a plain record of settings with a processor that
 * checks it. The processors read the current state from the data managers at each check and store
 * nothing.
 */
using Dova.Restrictions;

namespace Dova.Vehicles;

/// <summary>The skin is owned; inverted, it isn't. Never passes without a skin.</summary>
public sealed class IsVehicleSkinOwnedRestriction : IRestriction
{
    public VehicleSkinConfig? Skin { get; init; }

    public bool Invert { get; init; }
}

public sealed class IsVehicleSkinOwnedRestrictionProcessor(VehiclesSkinsDataManager skins)
    : RestrictionProcessor<IsVehicleSkinOwnedRestriction>
{
    /// <summary>
    /// The pattern is evaluated before the comparison. An id that isn't in the catalogue counts as
    /// not owned, so it fails normally and passes when inverted.
    /// </summary>
    protected override bool IsPassedInternal(IsVehicleSkinOwnedRestriction restriction) =>
        restriction.Skin != null && skins.Skins.GetValueOrDefault(restriction.Skin.Id) is { IsOwned.Value: true } != restriction.Invert;
}

/// <summary>The upgrades of this one vehicle add up to so much power.</summary>
public sealed class VehicleCombatPowerRestriction : IRestriction
{
    public int CombatPower { get; init; }

    public VehicleConfig? Vehicle { get; init; }
}

public sealed class VehicleCombatPowerRestrictionProcessor(VehiclesDataManager vehicles) : RestrictionProcessor<VehicleCombatPowerRestriction>
{
    /// <summary>
    /// A missing vehicle or an unknown type fails. Tracks with 3 and 2 bought steps give 5, which
    /// passes a demand of 5 but not of 6.
    /// </summary>
    protected override bool IsPassedInternal(VehicleCombatPowerRestriction restriction) =>
        restriction.Vehicle != null
        && vehicles.Data.TryGetValue(restriction.Vehicle.VehicleType, out var vehicle)
        && vehicle.CombatPower >= restriction.CombatPower;
}
