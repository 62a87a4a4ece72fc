using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Audio;

/// <summary>The sounds of a car and what makes them strong. Speeds are metres a second.</summary>
public sealed class CarVoiceConfig : Asset
{
    public AudioMixer Mixer = null!;

    public SoundEvent Wind = null!;
    public AnimationCurve WindBySpeed = null!;

    public SoundEvent Slip = null!;

    public SoundEvent SoftLanding = null!;
    public SoundEvent HardLanding = null!;
    public AnimationCurve LandingBySpeed = null!;

    /// <summary>From this speed on a landing is a hard one.</summary>
    public float HardLandingSpeed = 9;

    /// <summary>Takes the speed of the hit as its intensity.</summary>
    public SoundEvent Collision = null!;

    /// <summary>How strong the sounds of other riders are beside the player's.</summary>
    public float RivalIntensity = 0.6f;
}
