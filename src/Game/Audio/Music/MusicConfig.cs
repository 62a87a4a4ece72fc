using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Music;

/// <summary>The music around races, the states of its mixer, and the song of levels that name none of their own.</summary>
[NeedsItsFile]
public sealed class MusicConfig : Asset
{
    public SoundEvent MenuMusicEvent = null!;
    public SoundEvent RaceMusicEvent = null!;
    public SoundEvent FinishMusicEvent = null!;

    public MixerSnapshot DefaultMusic = null!;
    public MixerSnapshot LowpassMusic = null!;
    public MixerSnapshot ReverbMusic = null!;
    public MixerSnapshot NoSoundsMusic = null!;
}
