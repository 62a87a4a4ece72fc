using Dova.Engine.Injection;

namespace Dova.Common.ContainerExtensions;

/// <summary>A scope that gets all its registrations from whoever creates it.</summary>
public sealed class LifetimeScope : ScopeComponent
{
    protected override void Configure(ScopeBuilder builder) { }
}
