using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Engine.Tests.Audio;

/// <summary>Plays sounds without loudspeakers and measures what would be heard.</summary>
sealed class Studio
{
    static readonly string Folder = Scratch.NewFolder();

    readonly List<float> heard = [];

    static Studio()
    {
        Register("tone", isMusic: false, new RecordedPart("1", Tone(1000, 0.5f))).OpenAsync().Wait();
        Register("hum", isMusic: false, new RecordedPart("1", Tone(300, 1), Loops: true)).OpenAsync().Wait();
        Register("takes", isMusic: false, new RecordedPart("1", Tone(500, 0.1f)), new RecordedPart("2", Tone(4000, 0.1f))).OpenAsync().Wait();
        Register("song", isMusic: true, new RecordedPart("low", Tone(200, 1), Loops: true),
            new RecordedPart("high", Tone(3000, 1), Loops: true)).OpenAsync().Wait();
        Register("hum-music", isMusic: true, new RecordedPart("1", Tone(300, 1), Loops: true)).OpenAsync().Wait();
        Register("opening", isMusic: true, new RecordedPart("low", Tone(700, 1)) { Length = Units.Rate / 2 }).OpenAsync().Wait();
    }

    public Studio()
    {
        App.Reset();
        Sounds.Recorder = block => heard.AddRange(block.Left);
    }

    public AudioMixer Mixer { get; } = new() { VolumeParameter = "Volume" };

    public SoundEvent Event(string recording) => new() { Mixer = Mixer, Recording = recording, Room = -80 };

    /// <summary>Lets time pass and gives what sounded in it.</summary>
    public float[] Listen(double seconds)
    {
        heard.Clear();
        FrameLoop.RunFrames((int)Math.Round(seconds * 60));
        return [.. heard];
    }

    /// <summary>How strong one frequency is; a full tone gives 1.</summary>
    public static float Strength(ReadOnlySpan<float> sound, float hertz)
    {
        var sum = Vector2.Zero;
        for (var i = 0; i < sound.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (float)((double)hertz * i / Units.Rate % 1));
            sum += sound[i] * new Vector2(cos, sin);
        }
        return sum.Length() * 2 / sound.Length;
    }

    public static Wave Tone(float hertz, float seconds) => Wave.Mono(seconds, t => 0.4f * MathF.Sin(MathF.Tau * (float)((double)hertz * t % 1)));

    public static Recording Register(string name, bool isMusic, params RecordedPart[] parts)
    {
        var file = Path.Combine(Folder, name);
        using (var stream = File.Create(file))
            RecordingFile.Write(stream, parts);
        return Recording.Register(name, isMusic, () => new(file));
    }
}
