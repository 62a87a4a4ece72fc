using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Play;

/// <summary>Takes down what would be heard, in step with the game's time.</summary>
sealed class SoundRecorder : IDisposable
{
    readonly List<float> left = [], right = [];

    public SoundRecorder() => Sounds.Recorder = block =>
    {
        left.AddRange(block.Left);
        right.AddRange(block.Right);
    };

    public int Frames => left.Count;

    public Wave Wave
    {
        get
        {
            var wave = new Wave(left.Count);
            left.CopyTo(wave.Left);
            right.CopyTo(wave.Right);
            return wave;
        }
    }

    /// <summary>Forgets what it has taken down so far.</summary>
    public void Clear()
    {
        left.Clear();
        right.Clear();
    }

    public void Dispose() => (Sounds.Recorder, Sounds.VoiceRecorder) = (null, null);
}
