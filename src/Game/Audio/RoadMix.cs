using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Audio;

/// <summary>How the parts of the mix stand to each other at one moment of a ride.</summary>
public sealed class RideMoment
{
    /// <summary>Of engines, and what the ride makes of the music.</summary>
    public MixerSnapshot Road = null!, Music = null!;

    /// <summary>How strong the wind is beside its usual strength.</summary>
    public float Wind = 1;

    /// <summary>In which it comes.</summary>
    public float Seconds = 0.15f;
}

/// <summary>The moments that sound different.</summary>
public sealed class RoadMixConfig
{
    public RideMoment Usual = new(), Steady = new(), Air = new(), Tunnel = new(), Nitro = new(), Wreck = new();

    /// <summary>Who rides on and on in the same way for so many seconds hears less of it.</summary>
    public float Patience = 2.5f;
}

/// <summary>
/// Lets the mix breathe: engines and road make room for the music while nothing changes, and all that is around it for what happens.
/// </summary>
public sealed class RoadMix(RoadMixConfig config)
{
    RideMoment? now;
    float steady;

    /// <summary>How strong the wind is beside its usual strength.</summary>
    public float Wind { get; private set; } = 1;

    /// <param name="moment">None while the player simply rides.</param>
    public void Follow(RideMoment? moment, bool isChanging, float seconds)
    {
        steady = isChanging || moment != null ? 0 : steady + seconds;
        var next = moment ?? (steady > config.Patience ? config.Steady : config.Usual);
        Wind = Numbers.MoveTowards(Wind, next.Wind, seconds / next.Seconds);
        if (next != now)
            Lead(next);
    }

    /// <summary>The ride is over, and the music its own again.</summary>
    public void End()
    {
        if (now != null)
            Lead(config.Usual);
    }

    void Lead(RideMoment next)
    {
        now = next;
        next.Road.TransitionTo(next.Seconds);
        next.Music.TransitionTo(next.Seconds);
    }
}
