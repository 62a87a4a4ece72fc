using Dova.Engine.Injection;
using Vell;
using Vell.Utils;

namespace Dova.Core.Cars;

/// <summary>What is shown on and above a car.</summary>
[Path("Car")]
public sealed class CarViewModel : ViewModel
{
    [Inject] readonly CarHealth health = null!;

    public ObservableVariable<bool> IsNitroBoostActive { get; } = new(false);

    public ObservableVariable<bool> IsDemolished { get; } = new(false);

    public ObservableVariable<bool> IsInvincible { get; } = new(false);

    /// <summary>What floats over a rival in the race.</summary>
    public ObservableVariable<IViewModel> RaceWidget { get; set; } = new();

    /// <summary>One for each vehicle that the car can ride.</summary>
    public ObservableCollection<VehicleRigViewModel> VehicleRigs { get; } = [];

    protected override void OnEnable()
    {
        health.Exploded += OnExploded;
        health.Recovered += OnRecovered;
    }

    protected override void OnDisable()
    {
        health.Exploded -= OnExploded;
        health.Recovered -= OnRecovered;
    }

    void OnExploded(DamageData damage) => IsDemolished.Value = true;

    void OnRecovered() => IsDemolished.Value = false;
}
