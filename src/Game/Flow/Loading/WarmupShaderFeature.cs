using Dova.Engine;
using Dova.Prewarm;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Readies a level for drawing while the load screen covers it. The very first one waits until the graphics are chosen.</summary>
public sealed class WarmupShaderFeature(ShaderPrewarmSystem prewarmSystem) : ILevelPostLoadFeature
{
    public Task LoadAsync(Scene levelScene)
    {
        if (levelScene.Roots.Select(root => root.GetComponent<Racetrack>()).FirstOrDefault(found => found != null) is not { } track)
            return Task.CompletedTask;
        prewarmSystem.SetWarmupRacetrack(track);
        return prewarmSystem.IsPrewarmCompleted ? prewarmSystem.WarmupLevel() : Task.CompletedTask;
    }
}
