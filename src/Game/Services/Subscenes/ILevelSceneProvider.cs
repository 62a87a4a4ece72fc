using Dova.Engine;

namespace Dova.Core.Levels;

public interface ILevelSceneProvider
{
    /// <summary>The level that is loaded, or was loaded last.</summary>
    Scene? Scene { get; }
}
