using Dova.Engine.Rendering;

namespace Dova.Postprocessing;

/// <summary>Holds the effects that the whole picture goes through.</summary>
public sealed class PostprocessingVolumeProvider(PostProcessing volume)
{
    public PostProcessing GlobalVolumeProfile => volume;
}
