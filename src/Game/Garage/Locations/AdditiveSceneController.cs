using Dova.Engine;
using Dova.Engine.Injection;
using Dova.EntryPoint;

namespace Dova.Subscenes;

/// <summary>Loads a location while the game starts and keeps it hidden until it is wanted.</summary>
public abstract class AdditiveSceneController<TScene>(SceneConfig sceneConfig) : IGameEntryPointLoadable where TScene : class
{
    [Inject] readonly Scope parentScope = null!;
    [Inject] readonly AdditiveScenesActivityManager activityManager = null!;
    [Inject] readonly SceneActivator sceneActivator = null!;

    Scene? scene;

    /// <summary>The location's root, once it is loaded.</summary>
    public TScene? Scene { get; private set; }

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    /// <summary>Loaded and hidden within one call, so that no frame ever draws it.</summary>
    public Task OnEntryPointLoading()
    {
        scene = Scenes.Load(sceneConfig.SceneName, SceneLoadMode.Additive, parentScope, builder => builder.AddInstance(sceneConfig));
        Scene = SceneUtils.TryGetRootComponent<TScene>(scene, out var root) ? root : null;
        sceneActivator.SetSceneActive(scene, false);
        return Task.CompletedTask;
    }

    public void SetActive(bool active)
    {
        if (scene == null)
            return;
        if (active)
            activityManager.ActivateScene(scene);
        else
            activityManager.DeactivateScene(scene);
    }
}
