using Vell;

namespace Dova.Core.Cars;

public enum ChargeHolderType { Pad, Jump, Drift, Collectible, Other, Trick }

/// <summary>The nitro of a car. Its meter stays empty until something charges it.</summary>
public sealed class CarNitroSystem
{
    public event Action<ChargeHolderType, float>? ChargeAdded;

    public ObservableVariable<bool> IsBoosting { get; } = new(false);

    public ObservableVariable<bool> Enabled { get; } = new(false);

    public float Charge { get; private set; }

    public float FullCharge => 100;

    /// <summary>Charge that a boost uses in a second.</summary>
    public float ChargeDrainRate => 1;

    public bool IsFullyCharged => Charge >= FullCharge;

    public void Start() { }

    /// <param name="charge">Share of a full meter to start with.</param>
    public void StartWithParams(float charge, bool isEarly) { }

    public void StartEarly(float normalizedCharge, bool recoverCharge) { }

    public void Stop(bool isPurge) { }

    public void AddCharge(ChargeHolderType type, float amount)
    {
        if (!Enabled.Value)
            return;
        Charge = Math.Min(Charge + amount, FullCharge);
        ChargeAdded?.Invoke(type, amount);
    }
}
