using Dova.Engine;

namespace Vell.Utils;

/// <summary>Helpers for those who put views together.</summary>
public static class SceneObjectExtensions
{
    /// <summary>The object's component of the type, added when it has none.</summary>
    public static T GetOrAddComponent<T>(this SceneObject sceneObject) where T : Component, new() =>
        sceneObject.GetComponent<T>() ?? sceneObject.AddComponent<T>();
}
