/*
 * Holds a car's timed boosts and slowdowns in two lists and passes their sizes and rates to
 * SpeedModifySystem, which works out the change in top speed. Start checks the switch and the
 * cooldown, then stores a SpeedModifyData and adds it to the sums. Tick runs the times down and
 * takes expired ones out of the sums, but advances a list only while its flag, IsBoosting or
 * IsSlowing, is true. A car in the air also gets a direct push from Advance.
 */
using System.Runtime.InteropServices;
using Dova.CarPhysics;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;
using Vell;

namespace Dova.Core.Cars;

/// <summary>Boosts and slowdowns that a car picks up on the track, each for its time.</summary>
public sealed class CarSpeedModifySystem(CarSpeedBoostConfig config) : IInitializable, ITickable, IDisposable
{
    [Inject] readonly CarController car = null!;
    [Inject] readonly CarRespawnTrigger respawnTrigger = null!;
    [Inject] readonly SpeedModifySystem speedModify = null!;

    readonly List<SpeedModifyData> boostModifiers = new(capacity: 8);
    readonly List<SpeedModifyData> slowdownModifiers = new(capacity: 8);

    public CarSpeedBoostConfig Config => config;

    public ObservableVariable<bool> IsBoosting { get; } = new(false);

    public ObservableVariable<bool> IsSlowing { get; } = new(false);

    /// <summary>Nothing starts while it is off.</summary>
    public ObservableVariable<bool> Enabled { get; } = new(true);

    /// <summary>
    /// Runs down only while no boost runs: with a Cooldown of 1, a boost of 3 seconds keeps the
    /// next one off for about 4. Boosts can therefore overlap only when Cooldown is zero or less.
    /// </summary>
    public float BoostCooldownTimer { get; private set; }

    public float SlowdownCooldownTimer { get; private set; }

    public bool IsBoostReady => BoostCooldownTimer <= 0;

    public bool IsSlowdownReady => SlowdownCooldownTimer <= 0;

    /// <summary>Who started the newest one.</summary>
    public string LastSpeedModifierTag { get; private set; } = "";

    public void Initialize() => respawnTrigger.Respawned += OnRespawned;

    public void Dispose() => respawnTrigger.Respawned -= OnRespawned;

    /// <summary>Starts one unless its kind has just started. Without a configuration it is a default boost.</summary>
    public void Start(SpeedModifierConfig? modifierConfig, string tag)
    {
        var mode = modifierConfig?.Mode ?? SpeedModifyMode.Accelerate;
        if (!Enabled.Value || !(mode == SpeedModifyMode.Slowdown ? IsSlowdownReady : IsBoostReady))
            return;
        BoostCooldownTimer = SlowdownCooldownTimer = config.Cooldown;
        LastSpeedModifierTag = tag;
        var charge = modifierConfig?.Charge ?? config.Charge;
        // The factor counts the boosts that run before this one is added: with a multiplier of 0.5
        // and two running, a change of 10 becomes 2.5, while a first boost keeps its full 10.
        var modifier = new SpeedModifyData
        {
            SpeedChange = (modifierConfig?.SpeedChange ?? config.DefaultSpeedBoost)
                * MathF.Pow(config.SequentialBoostMultiplier, boostModifiers.Count),
            Acceleration = modifierConfig?.Acceleration ?? config.DefaultAcceleration,
            Charge = StackCharge(charge),
            TotalCharge = charge,
            Mode = mode,
            Tag = tag,
        };
        if (mode == SpeedModifyMode.Slowdown)
        {
            slowdownModifiers.Add(modifier);
            speedModify.AddSlowdown(modifier.SpeedChange, modifier.Acceleration);
            IsSlowing.SetValueForceNotification(true);
        }
        else
        {
            boostModifiers.Add(modifier);
            speedModify.AddBoost(modifier.SpeedChange, modifier.Acceleration);
            IsBoosting.SetValueForceNotification(true);
        }
    }

    public bool IsBoostedBy(string tag)
    {
        foreach (var modifier in boostModifiers)
            if (modifier.Tag == tag)
                return true;
        return false;
    }

    /// <summary>Ends what was started under the tag.</summary>
    public void Stop(string tag)
    {
        // The flags stay true until the next Tick finds the lists empty.
        Remove(boostModifiers, tag);
        Remove(slowdownModifiers, tag);
    }

    public void Tick()
    {
        if (IsBoosting.Value)
        {
            Advance(boostModifiers, 1, car.MaxSpeed + config.MaxTotalBoost);
            IsBoosting.Value = boostModifiers.Count > 0;
        }
        else
        {
            BoostCooldownTimer -= Time.DeltaTime;
        }
        if (IsSlowing.Value)
        {
            Advance(slowdownModifiers, -1, config.MaxTotalSlowdown);
            IsSlowing.Value = slowdownModifiers.Count > 0;
        }
        else
        {
            SlowdownCooldownTimer -= Time.DeltaTime;
        }
    }

    void OnRespawned(CarIdentityData identity)
    {
        if (!IsBoosting.Value)
            return;
        Remove(boostModifiers);
        Remove(slowdownModifiers);
        IsBoosting.Value = IsSlowing.Value = false;
    }

    /// <summary>
    /// Under Continious the time left of the running boosts is added: with 2 and 3 seconds left, a
    /// new one of 4 lasts 9. The other two ways return the charge as it came.
    /// </summary>
    float StackCharge(float charge)
    {
        var total = charge;
        // The span gives references to the structs inside the list, so the new time is kept. The
        // list must not grow or shrink meanwhile, and Start adds the new modifier only afterwards.
        foreach (ref var running in CollectionsMarshal.AsSpan(boostModifiers))
            if (config.ChargeStacking == SpeedBoostChargeStackType.UpdateAll)
                running.Charge = charge;
            else if (config.ChargeStacking == SpeedBoostChargeStackType.Continious)
                total += running.Charge;
        return total;
    }

    void Remove(List<SpeedModifyData> modifiers, string? tag = null)
    {
        for (var i = modifiers.Count - 1; i >= 0; i--)
            if (tag == null || modifiers[i].Tag == tag)
                RemoveAt(modifiers, i);
    }

    /// <summary>
    /// Hands back the very numbers that Start added, so SpeedChange and Acceleration must not
    /// change while a modifier runs, or the sums would no longer cancel out.
    /// </summary>
    void RemoveAt(List<SpeedModifyData> modifiers, int index)
    {
        var modifier = modifiers[index];
        modifiers.RemoveAt(index);
        if (modifier.Mode == SpeedModifyMode.Slowdown)
            speedModify.RemoveSlowdown(modifier.SpeedChange, modifier.Acceleration);
        else
            speedModify.RemoveBoost(modifier.SpeedChange, modifier.Acceleration);
    }

    /// <summary>Runs the times down, and pushes a flying car once for each that is new to it.</summary>
    void Advance(List<SpeedModifyData> modifiers, int direction, float limit)
    {
        var velocity = car.RigidBody.Velocity;
        var speed = velocity.Length();
        var capped = speed;
        // Goes backwards because RemoveAt shifts the entries behind the removed one.
        for (var i = modifiers.Count - 1; i >= 0; i--)
        {
            var modifier = modifiers[i];
            modifier.Charge -= Time.DeltaTime;
            if (modifier.Charge <= 0)
            {
                RemoveAt(modifiers, i);
                continue;
            }
            // A boost that starts on the ground keeps its push for the first tick in which the car
            // is off it.
            if (!modifier.IsAirBoostApplied && !car.IsGrounded)
            {
                // A boost's push shrinks with its time left: at speed 30 and a limit of 50, a
                // boost of 10 with 1.5 of 2 seconds left pushes by 7.5. At speed 45 the limit cuts
                // that to 5, and beyond the limit it is 0.
                var wanted = capped + modifier.SpeedChange * modifier.Charge / modifier.TotalCharge;
                capped = direction > 0 ? Math.Min(wanted, limit) : Math.Max(wanted, limit);
                var push = Math.Max(0, Math.Min(modifier.SpeedChange, capped - speed));
                car.RigidBody.AddForce(Vectors.Normalize(velocity) * (direction * push), ForceMode.VelocityChange);
                speed += direction * modifier.SpeedChange;
                modifier.IsAirBoostApplied = true;
            }
            // The modifier is a copy, so its new time and its push flag would be lost without
            // this.
            modifiers[i] = modifier;
        }
    }
}
