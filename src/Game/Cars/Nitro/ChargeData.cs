namespace Dova.Core.Cars;

/// <summary>Where a charge of nitro comes from.</summary>
public enum ChargeHolderType : byte { Pad, Jump, Drift, Collectible, Other, Trick }

/// <summary>A charge of nitro: as much as its kind is worth, unless it brings its own amount.</summary>
public readonly record struct ChargeData(ChargeHolderType TypeOfCharge, bool IsOverrideDefault = false, float OverrideCharge = 0)
{
    public static ChargeData Of(float amount) => new(ChargeHolderType.Other, IsOverrideDefault: true, amount);
}
