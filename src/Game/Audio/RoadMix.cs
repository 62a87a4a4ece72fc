using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Audio;

/// <summary>How loud the player's ride is beside all else. Times are seconds.</summary>
public sealed class RoadMixConfig
{
    public MixerSnapshot Usual = null!, Steady = null!, Air = null!;

    /// <summary>Who rides on and on in the same way hears less of it after so long.</summary>
    public float Patience = 2.5f;
    public float StepBack = 2, Return = 0.15f;

    /// <summary>How strong the wind is then.</summary>
    public float SteadyWind = 1, AirWind = 1;
}

/// <summary>Lets engines and road make room for the music while nothing changes, and fall silent in the air, where the wind takes over.</summary>
public sealed class RoadMix(RoadMixConfig config)
{
    MixerSnapshot? now;
    float steady;

    /// <summary>How strong the wind is beside its usual strength.</summary>
    public float Wind { get; private set; } = 1;

    public void Follow(bool isAirborne, bool isChanging, float seconds)
    {
        steady = isChanging || isAirborne ? 0 : steady + seconds;
        var (next, wind) = isAirborne ? (config.Air, config.AirWind)
            : steady > config.Patience ? (config.Steady, config.SteadyWind) : (config.Usual, 1);
        var time = next == config.Steady ? config.StepBack : config.Return;
        Wind = Numbers.MoveTowards(Wind, wind, seconds / time);
        if (next == now)
            return;
        now = next;
        next.TransitionTo(time);
    }
}
