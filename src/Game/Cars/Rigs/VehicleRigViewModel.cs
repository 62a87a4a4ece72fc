using Vell;

namespace Dova.Core.Cars;

/// <summary>A vehicle that a car can ride, with its rider.</summary>
public sealed class VehicleRigViewModel : ViewModel;
