using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Audio;

/// <summary>The sounds of a car and what makes them strong. Speeds are metres a second.</summary>
[NeedsItsFile]
public sealed class CarVoiceConfig : Asset
{
    public AudioMixer Mixer = null!;

    /// <summary>The highest speed of each gear.</summary>
    [NotEmpty] public float[] GearSpeeds = [];

    public SoundEvent Wind = null!;
    public AnimationCurve WindBySpeed = null!;

    public SoundEvent Slip = null!;

    public SoundEvent Jump = null!;

    /// <summary>A slower bike that leaves the ground falls.</summary>
    public float JumpSpeed;

    public SoundEvent SoftLanding = null!;
    public SoundEvent HardLanding = null!;

    /// <summary>Nobody hears how bikes are set down on the grid.</summary>
    public AnimationCurve LandingBySpeed = null!;

    /// <summary>From this speed on a landing is a hard one.</summary>
    public float HardLandingSpeed;

    /// <summary>Takes the speed of the hit as its intensity.</summary>
    public SoundEvent Collision = null!;

    public SoundEvent Boost = null!;
    public SoundEvent Explosion = null!;
    public SoundEvent Respawn = null!;

    /// <summary>A wreck on the road.</summary>
    public SoundEvent Scrape = null!;
    public AnimationCurve ScrapeBySpeed = null!;

    /// <summary>How strong the sounds of other riders are beside the player's.</summary>
    public float RivalIntensity = 0.6f;
}
