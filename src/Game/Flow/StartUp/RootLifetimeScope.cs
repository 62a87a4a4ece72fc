using Dova.Engine.Injection;

namespace Dova.EntryPoint;

/// <summary>Stands above the game scope and holds nothing of its own.</summary>
public sealed class RootLifetimeScope : ScopeComponent
{
    protected override void Configure(ScopeBuilder builder) { }
}
