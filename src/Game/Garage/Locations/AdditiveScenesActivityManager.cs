using Dova.Camera;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Inputs;

namespace Dova.Subscenes;

/// <summary>Lets one location at a time stand in for the level, which rests meanwhile with its camera and its inputs.</summary>
public sealed class AdditiveScenesActivityManager(SceneActivator sceneActivator, GameCamera gameCamera,
    RaceInputsController raceInputsController, ILevelSceneProvider levelScene)
{
    Scene? currentScene;

    public void ActivateScene(Scene scene)
    {
        if (scene == currentScene)
            return;
        if (currentScene == null)
            SetRaceActive(false);
        sceneActivator.SetSceneActive(currentScene ?? levelScene.Scene, false);
        sceneActivator.SetSceneActive(scene, true);
        currentScene = scene;
    }

    /// <summary>Does nothing when another location has taken its place.</summary>
    public void DeactivateScene(Scene scene)
    {
        if (scene != currentScene)
            return;
        sceneActivator.SetSceneActive(scene, false);
        sceneActivator.SetSceneActive(levelScene.Scene, true);
        SetRaceActive(true);
        currentScene = null;
    }

    void SetRaceActive(bool active)
    {
        gameCamera.SetActive(active);
        raceInputsController.SetLevelSceneActive(active);
    }
}
