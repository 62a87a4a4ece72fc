using Dova.CarPhysics;
using Dova.Common;

namespace Dova.Core.Cars;

/// <summary>Whether a car's nitro burns, and its speed.</summary>
public sealed class CarSpeedDebugInfoProvider(CarController car, CarNitroSystem nitro) : IDebugEditorInfoProvider
{
    public string Info => FormattableString.Invariant($" n={nitro.IsBoosting.Value}, v={car.ForwardSpeed:0.0}");
}
