using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Dova.Engine.Audio.Synthesis;
using Dova.Engine.Tasks;
using SDL;
using static SDL.SDL3;

namespace Dova.Engine.Audio;

/// <summary>The loudspeakers. They take the mix on a thread of their own and follow the system when it changes its device.</summary>
public sealed class SoundDevice : IDisposable
{
    static readonly SoundBlock Block = new();
    static readonly float[] Interleaved = new float[2 * SoundBlock.Frames];

    /// <summary>Seconds from one look for a device to the next.</summary>
    const double Patience = 2;

    readonly CancellationTokenSource end = new();
    unsafe SDL_AudioStream* stream;
    bool? hasDriver;

    /// <summary>Opens the system's usual device. Without one the game plays on in silence until somebody plugs one in.</summary>
    public SoundDevice()
    {
        HushSystemLibrary();
        if (Open())
            return;
        Log.Info($"[SoundDevice] No sound: {SDL_GetError()}");
        AwaitAsync().Forget(this);
    }

    public unsafe void Dispose()
    {
        end.Cancel();
        Sounds.HasDevice = false;
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Not every system tells of a device that comes later.</summary>
    async Task AwaitAsync()
    {
        do
            await Wait.Seconds(Patience, TimeKind.Real, end.Token);
        while (!Open());
    }

    unsafe bool Open()
    {
        if (hasDriver == null && PulseServer.LacksOutput())
            return false;
        if (!(hasDriver ??= SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)))
            return false;
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Units.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream == null)
            return false;
        Sounds.HasDevice = true;
        SDL_ResumeAudioStreamDevice(stream);
        return true;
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
