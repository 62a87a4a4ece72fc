using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Play;

/// <summary>Hears what the interface plays: not the music, nothing of the road, and no group that is muted.</summary>
sealed class Ear
{
    /// <summary>Of the strongest sample. The music between races is ten times as strong.</summary>
    const float Faintest = 0.01f;

    readonly List<(string Sound, double Time)> heard = [];

    /// <summary>To be called before each start of the game.</summary>
    public void Open()
    {
        Sounds.Recorder = _ => { };
        Sounds.VoiceRecorder = Listen;
    }

    /// <summary>What played in a group that was muted.</summary>
    public SortedSet<string> Missed { get; } = [];

    public bool HearsNow => heard.Count > 0 && heard[^1].Time >= Time.RealNow - 2 * TestGame.Frame;

    /// <summary>What was heard between two moments of <see cref="Time.RealNow"/>.</summary>
    public string[] Between(double start, double end) => [.. heard.Where(entry => entry.Time > start && entry.Time <= end).Select(entry => entry.Sound).Distinct()];

    void Listen(SoundEvent? sound, SceneObject? owner, SoundBlock block)
    {
        if (sound == null || owner != null || Recording.Find(sound.Recording)!.IsMusic)
            return;
        sound.Mixer.TryGetParameter(sound.Mixer.VolumeParameter, out var decibels);
        var gain = Units.Gain(decibels);
        var peak = Math.Max(block.Left.Max(MathF.Abs), block.Right.Max(MathF.Abs));
        if (peak * gain >= Faintest)
            heard.Add((sound.Name, Time.RealNow));
        else if (peak >= Faintest && gain < Faintest)
            Missed.Add(sound.Name);
    }
}
