using Dova.Engine;
using Dova.Prewarm;

namespace Dova.Core.Levels;

/// <summary>Readies a level for drawing while the load screen covers it.</summary>
public sealed class WarmupShaderFeature(ShaderPrewarmSystem prewarmSystem) : ILevelPostLoadFeature
{
    public Task LoadAsync(Scene levelScene) => prewarmSystem.WarmupLevel();
}
