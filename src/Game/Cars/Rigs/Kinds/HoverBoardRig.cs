namespace Dova.Core.Cars;

/// <summary>A board without wheels. Its features move it.</summary>
public sealed class HoverBoardRig : VehicleRig;
