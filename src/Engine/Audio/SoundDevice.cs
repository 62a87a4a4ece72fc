using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Dova.Engine.Audio.Synthesis;
using Dova.Engine.Tasks;
using Dova.Engine.Windowing;
using SDL;
using static SDL.SDL3;

namespace Dova.Engine.Audio;

/// <summary>The loudspeakers. They take the mix on a thread of their own and follow the system when it changes its device.</summary>
public sealed class SoundDevice : IDisposable
{
    static readonly SoundBlock Block = new();
    static readonly float[] Interleaved = new float[2 * SoundBlock.Frames];
    static volatile bool hasAsked;

    /// <summary>Seconds from one look for a device to the next. A sound server that starts anew is back by then.</summary>
    const double Patience = 2;

    /// <summary>Seconds without a request for sound that end a device, and the most when one after the other makes none.</summary>
    const int ShortSilence = 3, LongSilence = 30;

    /// <summary>For what the main thread is to hear, while it waits for the end.</summary>
    const int MillisecondsBetweenLooks = 10;

    /// <summary>Of the last sounds on their way out: those that fade, and those that the system has taken already.</summary>
    static readonly TimeSpan LongestFade = TimeSpan.FromSeconds(0.4), OnTheWay = TimeSpan.FromSeconds(0.05);

    /// <summary>A sound server that hangs must not hold a program that ends.</summary>
    static readonly TimeSpan LongestEnd = TimeSpan.FromSeconds(1);

    readonly CancellationTokenSource end = new();
    readonly GameWindow window;
    Task<bool> attempt;
    unsafe SDL_AudioStream* stream;
    bool isLooking, hasLostDevice, hasDriver;

    /// <summary>Opens the system's usual device. Without one the game plays on in silence until somebody plugs one in.</summary>
    public SoundDevice(GameWindow window)
    {
        this.window = window;
        window.EventReceived += React;
        HushSystemLibrary();
        attempt = Task.FromResult(Open());
        WatchAsync().Forget(this);
        if (Sounds.HasDevice = attempt.Result)
            return;
        Log.Info($"[SoundDevice] No sound: {SDL_GetError()}");
        LookAsync().Forget(this);
    }

    static SDL_AudioSpec Format => new() { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Units.Rate };

    /// <summary>Lets the last sounds fade first.</summary>
    public void Dispose()
    {
        window.EventReceived -= React;
        end.Cancel();
        if (App.HasQuit && Sounds.HasDevice && SpinWait.SpinUntil(() => Sounds.HasFaded, LongestFade))
            Thread.Sleep(OnTheWay);
        Sounds.HasDevice = false;
        var closing = attempt.ContinueWith(_ => Close(), TaskScheduler.Default);
        for (var clock = Stopwatch.StartNew(); !closing.Wait(MillisecondsBetweenLooks) && clock.Elapsed < LongestEnd;)
        {
            DisplayLoss.Check();
            SDL_PumpEvents();
        }
    }

    void React(SDL_Event e)
    {
        if (e.Type != SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED || e.adevice.recording)
            return;
        hasLostDevice = true;
        if (!isLooking)
            LookAsync().Forget(this);
    }

    /// <summary>Some sound servers end without a word. Looks are counted, not seconds, of which a machine that was asleep has missed many.</summary>
    async Task WatchAsync()
    {
        for (var (silence, longest) = (0, ShortSilence); ;)
        {
            await Wait.Seconds(1, TimeKind.Real, end.Token);
            if (hasAsked)
                longest = ShortSilence;
            silence = hasAsked || isLooking ? 0 : silence + 1;
            hasAsked = false;
            if (silence < longest)
                continue;
            longest = Math.Min(2 * longest, LongSilence);
            LookAsync().Forget(this);
        }
    }

    /// <summary>
    /// Always begins anew. Not every system tells of a device that comes later, and none of a sound server that was started anew. When a device
    /// goes, the library may leave the sound with it and ask on for more. No second device can try whether the others work: when the sound moves
    /// beside it, the library goes on using it after it was closed.
    /// </summary>
    async Task LookAsync()
    {
        isLooking = true;
        do
        {
            await Wait.Seconds(Patience, TimeKind.Real, end.Token);
            hasLostDevice = false;
            // Sounds go on unheard: a server that hangs may keep us for long.
            Sounds.HasDevice = false;
            // Systems take their time, which no frame has.
            attempt = Task.Run(Open);
            Sounds.HasDevice = await attempt;
        }
        while (!Sounds.HasDevice || hasLostDevice);
        isLooking = false;
    }

    unsafe bool Open()
    {
        if (stream != null)
            Close();
        var hasOutput = PulseServer.HasOutput();
        if (hasOutput == false)
            return false;
        if (hasOutput == true)
        {
            // A sound server that has come since has a driver of its own.
            Close();
            // Without the server, the next best way to the loudspeakers would keep them from it once it is back. PipeWire answers as PulseAudio, too;
            // the driver for its own way crashes or hangs when the usual device changes while one opens.
            if (SDL_GetHint(SDL_HINT_AUDIO_DRIVER) == null)
                SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pulseaudio"u8);
        }
        if (!(hasDriver = hasDriver || SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)))
            return false;
        var format = Format;
        Sounds.BeginSilent();
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        return stream != null && SDL_ResumeAudioStreamDevice(stream);
    }

    unsafe void Close()
    {
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        stream = null;
        if (hasDriver)
        {
            AwaitMainThread();
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
        hasDriver = false;
    }

    /// <summary>
    /// The library tells the main thread of each lost device, and crashes there if it has forgotten the device by then. When it ends, it stops looking
    /// for losses, destroys the streams that are left, and forgets all devices, in this order. So one more stream waits for the main thread.
    /// </summary>
    static unsafe void AwaitMainThread()
    {
        var format = Format;
        var last = SDL_GetAudioStreamProperties(SDL_CreateAudioStream(&format, &format));
        SDL_SetPointerPropertyWithCleanup(last, "last"u8, 1, &Await, 0);

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void Await(nint state, nint value) => SDL_RunOnMainThread(&Ignore, 0, true);

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void Ignore(nint state) { }
    }

    /// <summary>Without a sound card, the one of Linux writes eight lines of errors into the player's terminal.</summary>
    static unsafe void HushSystemLibrary()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void Ignore() { }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static unsafe void Fill(nint state, SDL_AudioStream* stream, int missing, int total)
    {
        hasAsked = true;
        for (; missing > 0; missing -= Interleaved.Length * sizeof(float))
        {
            if (Sounds.Recorder == null)
                Sounds.Render(Block);
            else
                Block.Clear();
            for (var i = 0; i < SoundBlock.Frames; i++)
                (Interleaved[2 * i], Interleaved[2 * i + 1]) = (Block.Left[i], Block.Right[i]);
            fixed (float* data = Interleaved)
                SDL_PutAudioStreamData(stream, (nint)data, Interleaved.Length * sizeof(float));
        }
    }
}
