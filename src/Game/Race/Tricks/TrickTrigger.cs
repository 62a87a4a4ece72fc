/*
 * Forwards cars that enter the CarPhysicalTrigger on the same object to the RaceTricksSystem,
 * while this component is enabled.
 */
using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>A ramp from which riders do a trick.</summary>
[Companion(typeof(CarPhysicalTrigger))]
public sealed class TrickTrigger : Component
{
    CarPhysicalTrigger trigger = null!;
    RaceTricksSystem? raceTricksSystem;

    public void Initialize(RaceTricksSystem raceTricksSystem) => this.raceTricksSystem = raceTricksSystem;

    protected override void OnCreate() => trigger = GetComponent<CarPhysicalTrigger>()!;

    protected override void OnEnable() => trigger.TriggerEntered += OnEntered;

    protected override void OnDisable() => trigger.TriggerEntered -= OnEntered;

    /// <summary>
    /// Entries before Initialize has handed over a system are ignored.
    /// </summary>
    void OnEntered(CarIdentityData car) => raceTricksSystem?.OnTrickTriggered(car);
}
