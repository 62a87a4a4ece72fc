using Dova.Audio.Engines;
using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Audio;

/// <summary>
/// What a car sounds like from how it rides: engine, wind, tyres, landings, collisions. Whoever moves the car tells it each frame.
/// </summary>
public sealed class CarVoice : Component
{
    /// <summary>Seconds off the ground that are more than a bump.</summary>
    const float ShortestJump = 0.1f;

    public CarVoiceConfig Config = null!;

    /// <summary>The player hears every part of the own engine, and the wind and the tyres.</summary>
    public bool IsPlayer;

    /// <summary>Which of the other riders' engines it has.</summary>
    public int RivalEngine;

    readonly IntensityParameter wind = new(0, isLive: true), slip = new(0, isLive: true), scrape = new(0, isLive: true), strength = new();
    Gearbox gearbox = null!;
    PlayerEngine? ownEngine;
    RivalEngine? rivalEngine;
    float airTime;

    /// <summary>Metres a second.</summary>
    public float Speed { get; set; }

    /// <summary>0 to 1.</summary>
    public float Throttle { get; set; }

    /// <summary>How much the tyres slide, 0 to 1.</summary>
    public float Slip { get; set; }

    public bool IsAirborne { get; set; }

    /// <summary>The engine is dead and metal slides over the road.</summary>
    public bool IsWrecked { get; set; }

    float OwnIntensity => IsPlayer ? 1 : Config.RivalIntensity;

    /// <summary>It comes down on the ground, so many metres a second fast.</summary>
    public void Land(float speed)
    {
        strength.Value = Config.LandingBySpeed.Evaluate(speed) * OwnIntensity;
        if (strength.Value > 0)
            (speed < Config.HardLandingSpeed ? Config.SoftLanding : Config.HardLanding).Play(Owner, strength);
    }

    /// <summary>It hits something, so many metres a second fast.</summary>
    public void Collide(float speed)
    {
        strength.Value = speed * OwnIntensity;
        Config.Collision.Play(Owner, strength);
    }

    public void Boost() => PlayOnce(Config.Boost);

    public void Explode() => PlayOnce(Config.Explosion);

    /// <summary>It is back on the track.</summary>
    public void Respawn() => PlayOnce(Config.Respawn);

    protected override void OnCreate() => gearbox = new Gearbox(Config.GearSpeeds);

    protected override void OnEnable()
    {
        Config.Scrape.Play(Owner, scrape);
        if (!IsPlayer)
        {
            rivalEngine ??= new RivalEngine(EngineSpec.Rivals[RivalEngine % EngineSpec.Rivals.Length], (uint)RivalEngine);
            rivalEngine.Play(Config.Mixer, Owner);
            return;
        }
        ownEngine ??= new PlayerEngine(EngineSpec.Player);
        ownEngine.Play(Config.Mixer, Owner);
        Config.Wind.Play(Owner, wind);
        Config.Slip.Play(Owner, slip);
    }

    protected override void OnDisable()
    {
        ownEngine?.Stop();
        rivalEngine?.Stop();
        Config.Scrape.Stop(Owner);
        if (!IsPlayer)
            return;
        Config.Wind.Stop(Owner);
        Config.Slip.Stop(Owner);
    }

    protected override void OnUpdate()
    {
        var shift = gearbox.Update(Time.DeltaTime, Speed, Throttle, IsAirborne);
        var (rpm, load) = IsWrecked ? (0, 0) : (gearbox.Rpm, gearbox.Load);
        scrape.Value = IsWrecked && !IsAirborne ? Config.ScrapeBySpeed.Evaluate(Speed) * OwnIntensity : 0;
        HearJump();
        if (rivalEngine != null)
            (rivalEngine.Rpm, rivalEngine.Load) = (rpm, load);
        if (ownEngine == null)
            return;
        ownEngine.Shift(IsWrecked ? 0 : shift);
        (ownEngine.Rpm, ownEngine.Load) = (rpm, load);
        wind.Value = Config.WindBySpeed.Evaluate(Speed);
        slip.Value = IsAirborne || IsWrecked ? 0 : Slip;
    }

    void HearJump()
    {
        var before = airTime;
        airTime = IsAirborne && !IsWrecked ? airTime + Time.DeltaTime : 0;
        if (before < ShortestJump && airTime >= ShortestJump && Speed > Config.JumpSpeed)
            PlayOnce(Config.Jump);
    }

    void PlayOnce(SoundEvent sound)
    {
        strength.Value = OwnIntensity;
        sound.Play(Owner, strength);
    }
}
