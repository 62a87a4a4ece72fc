namespace Dova.Core.Cars;

/// <summary>Kinds of vehicles. Saves and remote sections hold the names.</summary>
public enum VehicleType : byte { None, Bike, Skateboard, Wing, Scooter }
