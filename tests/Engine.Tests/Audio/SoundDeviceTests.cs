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
    public void A_device_that_asks_for_nothing_any_more_gives_way_to_another()
    {
        const uint MostDevices = 200;

        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        using var test = new TestWindow(withWorld: false);
        using var device = new SoundDevice(test.Window);
        Assert.True(Sounds.IsHeard);
        for (var id = 1u; id < MostDevices; id++)
            SDL_PauseAudioDevice((SDL_AudioDeviceID)id);

        var isBack = false;
        Sounds.Heard += () => isBack = true;
        for (var watch = Stopwatch.StartNew(); !isBack && watch.Elapsed.TotalSeconds < 5; Thread.Sleep(1))
            FrameLoop.RunFrames(1, 1);
        Assert.True(isBack);
    }
}
