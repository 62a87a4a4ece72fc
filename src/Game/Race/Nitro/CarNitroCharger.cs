using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>Charges the nitro of cars that touch the trigger on its object.</summary>
public sealed class CarNitroCharger : Component
{
    public ChargeHolderType chargerType;
    public bool overrideChargeValue;
    public float chargeValue;
    public bool isPlayerOnly = true;

    RaceNitroSystem? nitroSystem;
    ICarPhysicalTrigger carPhysicalTrigger = null!;

    public void Initialize(RaceNitroSystem nitroSystem) => this.nitroSystem = nitroSystem;

    protected override void OnCreate() => carPhysicalTrigger = GetComponent<ICarPhysicalTrigger>()!;

    protected override void OnEnable() => carPhysicalTrigger.TriggerEntered += OnEntered;

    protected override void OnDisable() => carPhysicalTrigger.TriggerEntered -= OnEntered;

    void OnEntered(CarIdentityData car)
    {
        if (car.IsPlayer || !isPlayerOnly)
            nitroSystem?.AddCharge(car, new ChargeData(chargerType, overrideChargeValue, chargeValue));
    }
}
