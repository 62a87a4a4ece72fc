/*
 * Turns the state of one car into sound. OnEnable starts the loops and, if wanted, the engine;
 * OnLateUpdate then feeds speed, flight and wreck into their live parameters, and OnDisable stops
 * them. The player gets wind, a road mix and a PlayerEngine, a rival only a RivalEngine.
 * IsEngineRunning keeps the wish of the vehicle's effects, which SwitchEngine carries out only
 * while the component is active.
 */
using Dova.Audio.Engines;
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Injection;

namespace Dova.Audio;

/// <summary>
/// What is heard of a car whatever it rides: the air that it cuts, its wreck on the road, and the engine if its vehicle has one.
/// </summary>
public sealed class CarVoice : Component
{
    /// <summary>Seconds off the ground that are more than a bump.</summary>
    const float ShortestJump = 0.1f;

    /// <summary>The load of an engine whose wheel spins in the air.</summary>
    const float AirLoad = 0.45f;

    public CarVoiceConfig Config = null!;
    public CarEngineEmulator emulator = null!;

    [Inject] readonly CarController car = null!;
    [Inject] readonly CarTrackController track = null!;
    [Inject] readonly CarIdentityData identity = null!;
    [Inject] readonly CarHealth health = null!;
    [Inject] readonly CarRespawnTrigger respawn = null!;
    [Inject] readonly CarNitroSystem nitro = null!;

    readonly IntensityParameter wind = new(0, isLive: true), scrape = new(0, isLive: true), strength = new();
    DriveTrain drive = null!;
    RoadMix? road;
    PlayerEngine? ownEngine;
    RivalEngine? rivalEngine;
    int gear;
    float airTime;

    /// <summary>The vehicle's effects switch it.</summary>
    public bool IsEngineRunning
    {
        get;
        set
        {
            // Kept even while the component is off, so that OnEnable can start the engine later.
            field = value;
            SwitchEngine(value && IsActiveAndEnabled);
        }
    }

    /// <summary>Where nobody listens it stays off.</summary>
    protected override void OnCreate()
    {
        Enabled = Sounds.IsHeard;
        drive = new DriveTrain(Config.Drive, car, emulator, (uint)identity.Index);
        // Held until OnDestroy rather than OnDisable, for it is the disabled component that Begin
        // has to wake.
        Sounds.Heard += Begin;
    }

    protected override void OnDestroy() => Sounds.Heard -= Begin;

    void Begin() => Enabled = true;

    protected override void OnEnable()
    {
        // Set before anything plays, since this parameter isn't made live as wind and scrape are.
        strength.Value = identity.IsPlayer ? 1 : Config.RivalIntensity;
        respawn.Respawned += OnRespawned;
        Config.Scrape.Play(Owner, scrape, strength);
        if (identity.IsPlayer)
            Config.Wind.Play(Owner, wind);
        SwitchEngine(IsEngineRunning);
    }

    protected override void OnDisable()
    {
        respawn.Respawned -= OnRespawned;
        Config.Scrape.Stop(Owner);
        Config.Wind.Stop(Owner);
        SwitchEngine(false);
        road?.End();
    }

    protected override void OnLateUpdate()
    {
        var isWrecked = health.IsExploded;
        scrape.Value = isWrecked && car.IsGrounded ? Config.ScrapeBySpeed.Evaluate(car.Speed) : 0;
        // Comes before Moment, which reads the airTime that this brings up to date.
        HearJump(!car.IsGrounded && !isWrecked && !track.UseFreeFly);
        // Rpm, Effort and IsChanging below are those of this frame only after this call.
        drive.Follow(Time.DeltaTime);
        if (identity.IsPlayer)
        {
            road ??= new RoadMix(Config.Road);
            // Here gear is still that of the frame before, so a shift counts as a change for one
            // frame.
            var isChanging = !emulator.GasPedalPressing || emulator.CurrentGear != gear || emulator.Aggressivness > 0.05f || drive.IsChanging;
            road.Follow(Moment(), isChanging, Time.DeltaTime);
            wind.Value = Config.WindBySpeed.Evaluate(car.Speed) * road.Wind;
        }

        // On the ground the loads add up to 1 at most: 0.1 cruising, 0.2 effort and 0.3 engine
        // load make 0.6. Without gas the next line drops it to 0.
        var pull = car.IsGrounded ? Numbers.Clamp01(Config.CruisingLoad + drive.Effort + emulator.EngineLoad + emulator.Aggressivness) : AirLoad;
        var (rpm, load) = isWrecked ? (0, 0) : (drive.Rpm, emulator.GasPedalPressing ? pull : 0);
        if (rivalEngine != null)
            (rivalEngine.Rpm, rivalEngine.Load) = (rpm, load);
        if (ownEngine != null)
            (ownEngine.Rpm, ownEngine.Load) = (rpm, load);
        // The engine gets the difference in gears, so 2 to 3 gives 1 and no shift gives 0. It must
        // be taken before gear is overwritten.
        ownEngine?.Shift(isWrecked ? 0 : emulator.CurrentGear - gear);
        gear = emulator.CurrentGear;
    }

    /// <summary>
    /// The first match wins, so nitro inside a tunnel still sounds as the tunnel. Null means that
    /// nothing special is going on.
    /// </summary>
    RideMoment? Moment() =>
        health.IsExploded ? Config.Road.Wreck
        : airTime >= ShortestJump ? Config.Road.Air
        : track.CurrentTrackPoint.Segment?.Curve?.ReverbPreset == ReverbPreset.Tunnel ? Config.Road.Tunnel
        : nitro.IsBoosting.Value ? Config.Road.Nitro
        : null;

    void SwitchEngine(bool isOn)
    {
        if (!isOn)
        {
            ownEngine?.Stop();
            rivalEngine?.Stop();
        }
        else if (identity.IsPlayer)
        {
            (ownEngine ??= new PlayerEngine(EngineSpec.Player)).Play(Config.Mixer, Owner);
        }
        else
        {
            // Made once and kept over restarts. The remainder lets any number of rivals share the
            // specs: with three of them, index 4 takes spec 1.
            rivalEngine ??= new RivalEngine(EngineSpec.Rivals[identity.Index % EngineSpec.Rivals.Length], (uint)identity.Index);
            rivalEngine.Play(Config.Mixer, Owner);
        }
    }

    void HearJump(bool isAirborne)
    {
        var before = airTime;
        airTime = isAirborne ? airTime + Time.DeltaTime : 0;
        // True only in the frame that crosses the limit: 0.09 to 0.11 seconds plays the sound,
        // 0.11 to 0.13 doesn't. So a flight is heard once.
        if (before < ShortestJump && airTime >= ShortestJump && car.Speed > Config.JumpSpeed)
            Config.Jump.Play(Owner, strength);
    }

    void OnRespawned(CarIdentityData car) => Config.Respawn.Play(Owner, strength);
}
