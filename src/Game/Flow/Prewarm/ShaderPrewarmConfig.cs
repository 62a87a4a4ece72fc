using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Prewarm;

/// <summary>What is drawn behind the load screen. Templates are named by their paths.</summary>
public sealed class ShaderPrewarmConfig : Asset
{
    public string PrewarmCameraTemplate = "";
    public int RacetrackShotsNumber;
    public string[] VfxWarmup = [];
    public string[] TrailsWarmup = [];
    public string[] OtherWarmup = [];
    public ShaderVariants ShaderPrecompile = new();
}
