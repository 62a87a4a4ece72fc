using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Common.ContainerExtensions;

/// <summary>Registrations that are kept as an object, to be added to a scope when it is made.</summary>
public interface IInstaller
{
    void Install(ScopeBuilder builder);
}

public static class LifetimeScopeExtensions
{
    /// <summary>
    /// Copies the template into play with a scope of its own under this one. A template without such a scope component gets one,
    /// and keeps it.
    /// </summary>
    public static TScope CreateChildFromTemplate<TScope, TTemplate>(this Scope parentScope, TTemplate template,
        Action<ScopeBuilder>? installation = null) where TScope : ScopeComponent, new() where TTemplate : Component =>
        ScopeComponent.Create(parentScope, template.GetComponent<TScope>() ?? template.Owner.AddComponent<TScope>(), installation);

    public static TScope CreateChildFromTemplate<TScope, TTemplate>(this Scope parentScope, TTemplate template, IInstaller installer)
        where TScope : ScopeComponent, new() where TTemplate : Component =>
        parentScope.CreateChildFromTemplate<TScope, TTemplate>(template, installer.Install);
}
