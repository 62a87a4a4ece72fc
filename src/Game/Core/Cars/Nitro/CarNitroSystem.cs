using Vell;

namespace Dova.Core.Cars;

/// <summary>The nitro of a car. Its meter stays empty until something charges it.</summary>
public sealed class CarNitroSystem
{
    public ObservableVariable<bool> IsBoosting { get; } = new(false);

    public bool IsFullyCharged => false;

    public void Start() { }

    public void Stop(bool isPurge) { }
}
