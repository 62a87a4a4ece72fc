namespace Dova.Core.Cars;

/// <summary>Who was wrecked, and by what.</summary>
public readonly record struct DamageData(CarIdentityData CarId, object? DamageSource);

/// <summary>A source of damage that swallows a car without a bang.</summary>
public interface IDeathZone;
