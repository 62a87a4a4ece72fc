using Dova.CarPhysics;
using Dova.Core.Gameplay.Obstacles;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;
using Vell;

namespace Dova.Core.Cars;

/// <summary>The nitro of a car: a meter that fills by itself and by daring, and a boost that empties it.</summary>
public sealed class CarNitroSystem(NitroDataManager nitroDataManager) : IInitializable, ITickable, IFixedTickable, IDisposable
{
    /// <summary>The wheels need a moment to leave the ramp.</summary>
    const float AirChargeDelay = 0.1f;
    const float MinPenetrationCheckRayLength = 2;
    const float Empty = 1e-6f;

    [Inject] readonly CarViewModel carViewModel = null!;
    [Inject] readonly CarController carController = null!;
    [Inject] readonly CarTrackController trackController = null!;
    [Inject] readonly CarHealth carHealth = null!;
    [Inject] readonly CarRespawnTrigger respawnTrigger = null!;
    [Inject] readonly CarCollisionsProcessor collisionsProcessor = null!;
    [Inject] readonly SpeedModifySystem speedBoostSystem = null!;

    readonly NitroConfig config = nitroDataManager.Config;
    readonly RaycastHit[] hits = new RaycastHit[10];
    NitroConfigOverrideData? configOverride;
    float currentSpeedBoost;
    float currentAcceleration;
    float recoverChargeValue;
    bool isJumpChargeActive;
    float airChargeStartTimer;
    bool isRetired;

    /// <summary>With the amount. What comes by itself is not told.</summary>
    public event Action<ChargeHolderType, float>? ChargeAdded;
    public event Action? JumpChargeStarted;

    /// <summary>In every step in which something to break through lies right ahead.</summary>
    public event Action? NitroObstacleHit;

    public ObservableVariable<bool> IsBoosting { get; } = new(false);

    /// <summary>From the start of a race with nitro. Switching it off cuts the boost's camera without a blend.</summary>
    public ObservableVariable<bool> Enabled { get; } = new(false);

    public float Charge { get; private set; }

    /// <summary>The meter doesn't fill by itself: before the start, and while the car is wrecked.</summary>
    public bool IsChargePaused { get; set; } = true;

    public float ChargeCooldownTimer { get; private set; }

    public float ChargePerSecondMultiplier { get; set; } = 1;

    public bool IsEarlyNitroActivated { get; private set; }

    /// <summary>Charge that the boost uses in a second, known once it has begun.</summary>
    public float ChargeDrainRate { get; private set; } = 1;

    public float SpeedBoost => configOverride?.SpeedBoost ?? config.SpeedBoost;

    public float Acceleration => configOverride?.Acceleration ?? config.Acceleration;

    public float FullCharge => config.FullCharge;

    public bool IsFullyCharged => Charge >= FullCharge;

    /// <summary>
    /// Whether a charge could be fired now, and not while the race waits for a player who was away. Ask before taking a price for one.
    /// </summary>
    public bool CanStart => IsInUse && !IsBoosting.Value && !carHealth.IsExploded && !App.IsPaused;

    bool IsInUse => Enabled.Value && !isRetired;

    bool IsChargeBlocked => IsBoosting.Value && !config.ChargeWhenBoosting;

    float ChargeRate => IsBoosting.Value ? config.ChargeWhenBoostingRate : 1;

    public void Initialize()
    {
        carHealth.Exploded += OnExploded;
        respawnTrigger.Respawned += OnRespawned;
        ChargeCooldownTimer = config.Cooldown;
    }

    public void Dispose()
    {
        carHealth.Exploded -= OnExploded;
        respawnTrigger.Respawned -= OnRespawned;
    }

    /// <summary>Fires what is in the meter.</summary>
    public void Start() => TryStart(isEarly: false);

    /// <param name="normalizedCharge">Share of a full meter to start with; more than 1 lasts longer.</param>
    /// <param name="recoverCharge">What is in the meter now comes back when the boost has burnt out.</param>
    public void StartWithParams(float normalizedCharge, bool recoverCharge) => StartFrom(normalizedCharge, recoverCharge, isEarly: false);

    /// <summary>Fires a boost that was bought.</summary>
    public void StartEarly(float normalizedCharge, bool recoverCharge) => StartFrom(normalizedCharge, recoverCharge, isEarly: true);

    /// <param name="isPurge">What is left in the meter is lost.</param>
    public void Stop(bool isPurge)
    {
        if (!IsBoosting.Value)
            return;
        if (isPurge)
            Charge = recoverChargeValue;
        recoverChargeValue = 0;
        speedBoostSystem.RemoveBoost(currentSpeedBoost, currentAcceleration);
        currentSpeedBoost = 0;
        collisionsProcessor.DestroyObstacles = false;
        collisionsProcessor.CurrentPenetrationBodyId = 0;
        IsEarlyNitroActivated = false;
        SetBoosting(false);
    }

    /// <summary>For a car that has finished: ends its boost, and it neither charges nor fires again.</summary>
    public void Retire()
    {
        isRetired = true;
        Stop(isPurge: true);
    }

    public void AddCharge(ChargeData chargeData)
    {
        var type = chargeData.TypeOfCharge;
        if (IsChargeBlocked || !IsInUse || carHealth.IsExploded || type == ChargeHolderType.Drift)
            return;
        if (type == ChargeHolderType.Jump)
        {
            StartJumpCharge();
            return;
        }
        var gain = (chargeData.IsOverrideDefault ? chargeData.OverrideCharge : ChargeOf(type)) * ChargeRate;
        Fill(gain);
        ChargeAdded?.Invoke(type, gain);
    }

    /// <summary>With none the configuration holds again.</summary>
    public void OverrideConfigData(NitroConfigOverrideData? overrideData) => configOverride = overrideData;

    public void ResetConfigOverride() => configOverride = null;

    public void Tick()
    {
        if (!IsInUse)
            return;
        var frame = Time.DeltaTime;
        if (IsBoosting.Value)
            Drain(frame);
        else
            ChargeCooldownTimer = Math.Max(0, ChargeCooldownTimer - frame);
        if (IsChargeBlocked)
            return;

        if (ChargeCooldownTimer <= 0 && !IsChargePaused)
            Fill(frame * config.ChargePerSecond * ChargePerSecondMultiplier * ChargeRate);
        if (carController.IsDrifting)
            Earn(ChargeHolderType.Drift, frame * config.ChargePerDriftSecond);
        if (isJumpChargeActive && airChargeStartTimer > AirChargeDelay)
        {
            Earn(ChargeHolderType.Jump, frame * config.ChargePerJumpSecond);
            isJumpChargeActive = !carController.IsFullyGrounded && !trackController.UseFreeFly;
        }
        airChargeStartTimer += frame;
    }

    /// <summary>Finds what the car will break in this step, so that the impact doesn't slow it.</summary>
    public void FixedTick()
    {
        if (!IsBoosting.Value || !collisionsProcessor.DestroyObstacles)
            return;
        var body = carController.RigidBody;
        var way = body.Velocity * Time.FixedDeltaTime;
        var count = PhysicsWorld.SphereCast(body.Position, config.PenetrationDetectionRadius, Vectors.Normalize(way),
            Math.Max(way.Length(), MinPenetrationCheckRayLength), config.PenetrationMask, hits);
        RigidBody? nearest = null;
        var distance = float.PositiveInfinity;
        foreach (var hit in hits.AsSpan(0, count))
            if (hit.Distance < distance && hit.Body?.GetComponent<IDestructibleDeathObstacle>() != null)
                (nearest, distance) = (hit.Body, hit.Distance);
        if (nearest == null)
            return;
        collisionsProcessor.CurrentPenetrationBodyId = nearest.Id;
        NitroObstacleHit?.Invoke();
    }

    void StartFrom(float normalizedCharge, bool recoverCharge, bool isEarly)
    {
        if (carHealth.IsExploded)
            return;
        var before = Charge;
        Charge = FullCharge * normalizedCharge;
        if (TryStart(isEarly) && recoverCharge)
            recoverChargeValue = before;
    }

    bool TryStart(bool isEarly)
    {
        if (!CanStart || Charge < Empty)
            return false;
        currentSpeedBoost = SpeedBoost * Factor(config.EarlySpeedBoostMultiplier);
        currentAcceleration = Acceleration * Factor(config.EarlyAccelerationMultiplier);
        ChargeDrainRate = config.ChargeDrainRate;
        IsEarlyNitroActivated = isEarly;
        collisionsProcessor.DestroyObstacles = config.ObstaclesDestructionMode == NitroObstaclesDestructionMode.OnAnyNitro;
        speedBoostSystem.AddBoost(currentSpeedBoost, currentAcceleration);
        SetBoosting(true);
        return true;

        float Factor(float early) => isEarly && early > 0 ? early : 1;
    }

    void SetBoosting(bool isBoosting)
    {
        ChargeCooldownTimer = config.Cooldown;
        IsBoosting.Value = isBoosting;
        carViewModel.IsNitroBoostActive.Value = isBoosting;
    }

    void Drain(float frame)
    {
        Charge = Math.Max(0, Charge - frame * ChargeDrainRate);
        if (Charge == 0)
            Stop(isPurge: true);
    }

    void StartJumpCharge()
    {
        if (isJumpChargeActive || airChargeStartTimer <= AirChargeDelay)
            return;
        isJumpChargeActive = true;
        airChargeStartTimer = 0;
        JumpChargeStarted?.Invoke();
    }

    void Earn(ChargeHolderType type, float amount)
    {
        var gain = amount * ChargeRate;
        if (gain <= 0 || carHealth.IsExploded)
            return;
        Fill(gain);
        ChargeAdded?.Invoke(type, gain);
    }

    /// <summary>An early boost may hold more than the meter: a gain must not cut it down.</summary>
    void Fill(float gain) => Charge = Math.Min(Charge + gain, Math.Max(Charge, FullCharge));

    float ChargeOf(ChargeHolderType holderType) => holderType switch
    {
        ChargeHolderType.Pad => config.ChargePerPad,
        ChargeHolderType.Collectible => config.ChargePerCollectible,
        ChargeHolderType.Trick => config.ChargePerTrick,
        _ => throw new ArgumentOutOfRangeException(nameof(holderType), holderType, "This kind of charge has to bring its own amount."),
    };

    void OnExploded(DamageData damage)
    {
        IsChargePaused = true;
        Stop(isPurge: false);
    }

    void OnRespawned(CarIdentityData car)
    {
        IsChargePaused = false;
        ChargeCooldownTimer = config.Cooldown;
    }
}
