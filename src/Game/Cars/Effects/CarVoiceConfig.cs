using Dova.Engine;
using Dova.Engine.Audio;
using Dova.ResourcesManagement;

namespace Dova.Audio;

/// <summary>The sounds of a car and what makes them strong. Speeds are metres a second.</summary>
[NeedsItsFile]
public sealed class CarVoiceConfig : Asset
{
    /// <summary>Of engines.</summary>
    public AudioMixer Mixer = null!;

    public RoadMixConfig Road = new();

    public DriveTrainConfig Drive = new();

    /// <summary>Of an engine at an even speed, before slope, nitro and a change of speed add theirs.</summary>
    public float CruisingLoad = 0.1f;

    public SoundEvent Wind = null!;
    public AnimationCurve WindBySpeed = null!;

    public SoundEvent Jump = null!;

    /// <summary>A slower bike that leaves the ground falls.</summary>
    public float JumpSpeed;

    public SoundEvent Respawn = null!;

    /// <summary>A wreck on the road.</summary>
    public SoundEvent Scrape = null!;
    public AnimationCurve ScrapeBySpeed = null!;

    /// <summary>How strong the sounds of other riders are beside the player's.</summary>
    public float RivalIntensity = 0.6f;
}

/// <summary>
/// Names a rich and a cheap engine voice for scenes that bring their own. Races give the player the one and rivals the other.
/// </summary>
public sealed class CarEngineSoundConfig : Asset
{
    public ResourceReference<CarVoice> HighQuality = new(), LowQuality = new();
}
