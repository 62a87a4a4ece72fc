using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>Changes the speed of every car that touches it.</summary>
[Companion(typeof(CarPhysicalTrigger))]
public sealed class SpeedBoosterTrigger : Component, ISpeedBoosterTrigger
{
    public SpeedModifierConfig? speedBoostModifierConfig;
    public string speedModifierTag = "";

    RacetrackBoosterSystem? boosterSystem;
    CarPhysicalTrigger trigger = null!;

    public void InitializeBoosterSystem(RacetrackBoosterSystem boosterSystem) => this.boosterSystem = boosterSystem;

    protected override void OnCreate() => trigger = GetComponent<CarPhysicalTrigger>()!;

    protected override void OnEnable() => trigger.TriggerEntered += OnEntered;

    protected override void OnDisable() => trigger.TriggerEntered -= OnEntered;

    void OnEntered(CarIdentityData car) => boosterSystem?.Start(car, speedBoostModifierConfig, speedModifierTag);
}
