/*
 * Registers recordings of one looping silent part, written to a temporary file, and makes sound
 * events that play them, each with a mixer of its own.
 */
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Game.Tests;

/// <summary>Recordings that play on and on without a sound.</summary>
static class SilentRecording
{
    public static SoundEvent Event(bool isMusic = false)
    {
        var name = isMusic ? "silent music" : "silence";
        if (Recording.Find(name) == null)
            Register(name, isMusic);
        return new SoundEvent { Mixer = new AudioMixer(), Recording = name };
    }

    /// <summary>
    /// Waits for the opening, so the recording is ready to play when this returns.
    /// </summary>
    public static void Register(string name, bool isMusic = false) => Recording.Register(name, isMusic, () => new(WriteFile())).OpenAsync().Wait();

    static string WriteFile()
    {
        var path = Path.GetTempFileName();
        using var file = File.Create(path);
        RecordingFile.Write(file, [new RecordedPart("1", new Wave(Units.Rate), Loops: true)]);
        return path;
    }
}
