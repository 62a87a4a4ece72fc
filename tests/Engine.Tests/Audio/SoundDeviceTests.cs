using System.Diagnostics;
using System.Runtime.InteropServices;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using Dova.Engine.Tests.Rendering;
using SDL;
using static SDL.SDL3;

namespace Dova.Engine.Tests.Audio;

public sealed class SoundDeviceTests
{
    const uint MostDevices = 200;

    /// <summary>As some sound servers end: without a word.</summary>
    [GraphicsFact]
    public void A_device_plays_on_until_it_asks_for_nothing_any_more()
    {
        const int Seconds = 10, RealMilliseconds = 150;

        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "dummy"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        using var test = new TestWindow(withWorld: false);
        using var device = new SoundDevice(test.Window);
        Assert.True(Sounds.IsHeard);
        var isAnother = false;
        Sounds.Heard += () => isAnother = true;
        for (var i = 0; i < Seconds; i++)
        {
            Thread.Sleep(RealMilliseconds);
            FrameLoop.RunFrames(1, 1);
        }
        Assert.False(isAnother);

        Hush();
        for (var watch = Stopwatch.StartNew(); !isAnother && watch.Elapsed.TotalSeconds < 5; Thread.Sleep(1))
            FrameLoop.RunFrames(1, 1);
        Assert.True(isAnother);
    }

    /// <summary>It plays for a while before the game hears of it.</summary>
    [GraphicsFact]
    public void The_next_device_fades_in()
    {
        const int MillisecondsUntilHeard = 60, Wave = Units.Rate / 300;

        var file = Path.Combine(Scratch.NewFolder(), "played.raw");
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "disk"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        var hum = new Studio().Event("hum");
        using var test = new TestWindow(withWorld: false);
        using (new SoundDevice(test.Window))
        {
            var isAnother = false;
            Sounds.Heard += () => isAnother = true;
            hum.Play();
            Thread.Sleep(MillisecondsUntilHeard);
            Hush();
            for (var watch = Stopwatch.StartNew(); !isAnother && watch.Elapsed.TotalSeconds < 5; Thread.Sleep(MillisecondsUntilHeard))
                FrameLoop.RunFrames(1, 1);
            Thread.Sleep(MillisecondsUntilHeard);
        }
        // Each device begins the file anew. Its last wave may be cut.
        var waves = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(file)).ToArray().Chunk(2 * Wave).Select(wave => wave.Max()).ToArray()[..^1];
        Assert.InRange(waves[0], 0, 0.02f);
        Assert.DoesNotContain(waves.Zip(waves.Skip(1)), pair => pair.Second < pair.First - 0.02f);
        Assert.InRange(waves[^1], 0.1f, 1);
    }

    static void Hush()
    {
        for (var id = 1u; id < MostDevices; id++)
            SDL_PauseAudioDevice((SDL_AudioDeviceID)id);
    }
}
