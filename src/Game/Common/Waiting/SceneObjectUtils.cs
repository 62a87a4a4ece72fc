using Dova.Engine;

namespace Dova.Common;

public static class SceneObjectUtils
{
    /// <summary>Puts the object and everything below it on the layer.</summary>
    public static void SetLayerRecursively(this SceneObject sceneObject, int layer)
    {
        sceneObject.Layer = layer;
        foreach (var child in sceneObject.Children)
            child.SetLayerRecursively(layer);
    }

    /// <summary>Moves what is on the old layer to the new one, for the object and everything below it.</summary>
    public static void ReplaceLayerRecursively(this SceneObject sceneObject, int oldLayer, int newLayer)
    {
        if (sceneObject.Layer == oldLayer)
            sceneObject.Layer = newLayer;
        foreach (var child in sceneObject.Children)
            child.ReplaceLayerRecursively(oldLayer, newLayer);
    }
}
