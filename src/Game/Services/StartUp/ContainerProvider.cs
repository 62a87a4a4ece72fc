using Dova.Engine.Injection;
using Vell.Utils.Singleton;

namespace Dova.EntryPoint;

/// <summary>Game-wide services for code that no scope builds.</summary>
public sealed class ContainerProvider : Singleton<ContainerProvider>
{
    IResolver? rootContainer;

    public void SetRootContainer(IResolver resolver) => rootContainer = resolver;

    /// <summary>The service, or nothing while the game scope isn't there.</summary>
    public T? Resolve<T>() => rootContainer == null ? default : rootContainer.Resolve<T>();
}
