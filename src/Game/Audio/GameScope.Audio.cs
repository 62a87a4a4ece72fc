/*
 * Registers sound with the scope: AudioManager as an entry point that also resolves by its own
 * type, and MusicManager beside the config instance.
 */
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Music;

namespace Dova.EntryPoint;

public sealed partial class GameScope
{
    [FromContent("audio/AudioConfig")] public AudioConfig audioConfig = null!;
    [FromContent("audio/MusicConfig")] public MusicConfig musicConfig = null!;

    void AddSound(ScopeBuilder builder)
    {
        builder.AddEntryPoint<AudioManager>().AsSelf().With(audioConfig);
        builder.AddInstance(musicConfig);
        builder.Add<MusicManager>();
    }
}
