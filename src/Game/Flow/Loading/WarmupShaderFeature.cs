using Dova.Engine;
using Dova.Engine.Tasks;
using Dova.Prewarm;
using Dova.World;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Readies a level for drawing while the load screen covers it. The very first one waits until the graphics are chosen.</summary>
public sealed class WarmupShaderFeature(ShaderPrewarmSystem prewarmSystem, InterfacePrewarm interfacePrewarm) : ILevelPostLoadFeature
{
    public async Task LoadAsync(Scene levelScene)
    {
        if (levelScene.Roots.Select(root => root.GetComponent<Racetrack>()).FirstOrDefault(found => found != null) is not { } track)
            return;
        prewarmSystem.SetWarmupRacetrack(track);
        if (prewarmSystem.IsPrewarmCompleted)
            await prewarmSystem.WarmupLevel();
        else
            await SceneryCells.Shown();
        interfacePrewarm.RunAsync().Forget(this);
    }
}
