using Dova.Engine.Injection;

namespace Dova.EntryPoint;

/// <summary>Starts the game.</summary>
public sealed class GameEntryPoint(IResolver scope) : IInitializable, IDisposable
{
    public void Initialize() => ContainerProvider.Instance.SetRootContainer(scope);

    public void Dispose() => ContainerProvider.DestroyInstance();
}
