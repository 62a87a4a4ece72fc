using System.Diagnostics.CodeAnalysis;
using Dova.Engine;

namespace Dova.Subscenes;

public static class SceneUtils
{
    /// <summary>Looks at the scene's top-level objects only.</summary>
    public static bool TryGetRootComponent<T>(Scene? scene, [NotNullWhen(true)] out T? component) where T : class
    {
        component = null;
        if (scene is { IsLoaded: true })
            foreach (var root in scene.Roots)
                if ((component = root.GetComponent<T>()) != null)
                    return true;
        return false;
    }
}
