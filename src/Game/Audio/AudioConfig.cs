using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Audio;

/// <summary>The mixers and the names of the parameters that carry their volumes.</summary>
[NeedsItsFile]
public sealed class AudioConfig : Asset
{
    public string UiVolumeExposedVarableName = "";
    public string SoundsVolumeExposedVarableName = "";
    public string MusicVolumeExposedVarableName = "";
    [NotEmpty] public AudioMixer[] AudioMixers = [];
}
