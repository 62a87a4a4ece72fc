using Dova.Engine.Injection;

namespace Dova.Debugging;

/// <summary>A place for a developer's trials that need the life of the game scope. The game has none.</summary>
public sealed class RuntimeDebugSystem : IInitializable, IDisposable
{
    public void Initialize() { }

    public void Dispose() { }
}
