using Dova.Engine;

namespace Dova.Subscenes;

/// <summary>
/// Hides whole scenes without unloading them: while a scene is hidden, everything in it hangs under one object that is switched off
/// and stands where the world begins.
/// </summary>
public sealed class SceneActivator
{
    const string HolderName = "SceneRoot";

    /// <summary>By the names of the hidden scenes. A holder that went with its scene is forgotten when it is met.</summary>
    readonly Dictionary<string, SceneObject> deactivatedScenesRoots = [];

    /// <summary>Shows a loaded scene, which also makes it the active one, or hides it.</summary>
    public void SetSceneActive(Scene? scene, bool active)
    {
        if (scene is not { IsLoaded: true })
            return;
        if (active)
            ActivateScene(scene);
        else
            DeactivateScene(scene);
    }

    void DeactivateScene(Scene scene)
    {
        if (deactivatedScenesRoots.TryGetValue(scene.Name, out var known) && known.IsAlive())
            return;
        SceneObject[] roots = [.. scene.Roots];
        var holder = new SceneObject(HolderName, active: false);
        Scenes.Move(holder, scene);
        deactivatedScenesRoots[scene.Name] = holder;
        foreach (var root in roots)
            root.SetParent(holder, keepWorldPose: false);
    }

    void ActivateScene(Scene scene)
    {
        Scenes.Active = scene;
        if (!deactivatedScenesRoots.Remove(scene.Name, out var holder) || !holder.IsAlive())
            return;
        while (holder.Children.Count > 0)
            holder.Children[0].SetParent(null, keepWorldPose: false);
        holder.Destroy();
    }
}
