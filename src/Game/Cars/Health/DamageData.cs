namespace Dova.Core.Cars;

/// <summary>Who was wrecked, and by what.</summary>
public readonly record struct DamageData(CarIdentityData CarId, object? DamageSource);
