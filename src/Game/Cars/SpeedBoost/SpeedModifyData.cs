namespace Dova.Core.Cars;

/// <summary>A boost or slowdown that runs.</summary>
public struct SpeedModifyData
{
    public float SpeedChange;
    public float Acceleration;

    /// <summary>Seconds left.</summary>
    public float Charge;
    public float TotalCharge;

    /// <summary>A car in the air is pushed once: its wheels can't do it.</summary>
    public bool IsAirBoostApplied;
    public SpeedModifyMode Mode;
    public string Tag;
}
