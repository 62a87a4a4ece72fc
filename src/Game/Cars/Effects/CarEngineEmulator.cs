using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Core.Cars;

/// <summary>A gear of the engine that is heard. Revolutions a minute, and metres a second.</summary>
public sealed class GearData
{
    public float StartRpm = 800;
    public float EndRpm = 7000;

    /// <summary>Gained in a second.</summary>
    public float RpmChangeSpeed = 3000;

    /// <summary>From this speed on the gear is left upwards; below it, without drive, downwards.</summary>
    public float SpeedThresh;
}

/// <summary>Makes up revolutions, gears and load from what a car does: its physics have no engine.</summary>
public sealed class CarEngineEmulator : Component
{
    public float maxRpm;

    /// <summary>How much a slope slows the revolutions' rise.</summary>
    public float rpmLoadSpeedGain;
    public float gearShiftTime;

    /// <summary>Revolutions lost in a second without drive: with the throttle held, and let go.</summary>
    public float idleRpmDropSpeed, stopRpmDropSpeed;
    public float loadFluctuation, maxGravityLoad;
    public float nitroLoadDamping, addNitroRpmSpeedMultiplier, maxNitroLoadAgressivness, maxNitroLoad;
    public int nitroMaxGear;
    public GearData[] gears = [new()];

    [Inject] readonly CarController car = null!;
    [Inject] readonly CarNitroSystem nitro = null!;

    int engagedGear;
    float shiftTimer, lastAccelerationRpm;
    float nitroLoad, nitroLoadVelocity;

    /// <summary>A shift begins.</summary>
    public event Action? GearShiftNeutral;

    /// <summary>The new gear grips.</summary>
    public event Action? GearShifted;

    public float Rpm { get; private set; }

    public float MaxRpm => maxRpm;

    public float EngineLoad { get; private set; }

    public float Aggressivness { get; private set; }

    /// <summary>0 is the first. During a shift it is the one to come.</summary>
    public int CurrentGear { get; private set; }

    public bool GasPedalPressing { get; private set; }

    GearData Gear => gears[engagedGear];

    protected override void OnEnable() => nitro.IsBoosting.Changed += OnNitro;

    protected override void OnDisable() => nitro.IsBoosting.Changed -= OnNitro;

    protected override void OnUpdate()
    {
        var (frame, isAccelerating, slope) = (Time.DeltaTime, car.AccelerationInput > 0, car.Transform.Forward.Y);
        nitroLoad = Smooth.Damp(nitroLoad, nitro.IsBoosting.Value ? 1 : 0, ref nitroLoadVelocity, nitroLoadDamping, frame);
        EngineLoad = (car.IsGrounded ? (slope + 1) / 2 * maxGravityLoad : 0) + loadFluctuation * (float)Math.Sin(Time.Now)
            + nitroLoad * maxNitroLoad;
        Aggressivness = nitroLoad * maxNitroLoadAgressivness;
        if (isAccelerating && car.IsGrounded && shiftTimer <= 0)
            Drive(slope, frame);
        else
            Coast((isAccelerating ? idleRpmDropSpeed : stopRpmDropSpeed) * frame);
        if (shiftTimer > 0 && (shiftTimer -= frame) <= 0)
            Engage();
        GasPedalPressing = isAccelerating && shiftTimer <= 0;
    }

    void Drive(float slope, float frame)
    {
        var gain = Gear.RpmChangeSpeed * (1 + nitroLoad * addNitroRpmSpeedMultiplier - slope * rpmLoadSpeedGain);
        Rpm = Math.Min(Rpm + gain * frame, Gear.EndRpm);
        lastAccelerationRpm = Math.Min(maxRpm, Rpm);
        var highest = nitro.IsBoosting.Value ? Math.Min(nitroMaxGear, gears.Length - 1) : gears.Length - 1;
        if (CurrentGear < highest && Rpm >= Gear.EndRpm && car.Speed >= Gear.SpeedThresh)
            Shift(CurrentGear + 1);
    }

    void Coast(float drop)
    {
        if (shiftTimer <= 0 && CurrentGear > 0 && (car.Speed < Gear.SpeedThresh || lastAccelerationRpm < Gear.StartRpm))
            Shift(CurrentGear - 1);
        Rpm = lastAccelerationRpm = Math.Max(lastAccelerationRpm - drop, gears[0].StartRpm);
    }

    void Shift(int gear)
    {
        // A shift of no length must still end.
        (CurrentGear, shiftTimer) = (gear, Math.Max(gearShiftTime, float.Epsilon));
        GearShiftNeutral?.Invoke();
    }

    void Engage()
    {
        Rpm = CurrentGear > engagedGear ? gears[CurrentGear].StartRpm : lastAccelerationRpm;
        engagedGear = CurrentGear;
        GearShifted?.Invoke();
    }

    void OnNitro(bool isBoosting)
    {
        if (isBoosting)
            Shift(0);
    }
}
