using System.Diagnostics;
using Dova.Engine.Audio;
using Dova.Engine.Tests.Rendering;
using SDL;
using static SDL.SDL3;

namespace Dova.Engine.Tests.Audio;

public sealed class SoundDeviceTests
{
    /// <summary>As some sound servers end: without a word.</summary>
    [GraphicsFact]
    public void A_device_plays_on_until_it_asks_for_nothing_any_more()
    {
        const uint MostDevices = 200;
        const int Seconds = 10, RealMilliseconds = 150;

        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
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

        for (var id = 1u; id < MostDevices; id++)
            SDL_PauseAudioDevice((SDL_AudioDeviceID)id);
        for (var watch = Stopwatch.StartNew(); !isAnother && watch.Elapsed.TotalSeconds < 5; Thread.Sleep(1))
            FrameLoop.RunFrames(1, 1);
        Assert.True(isAnother);
    }
}
