using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Subscenes;
using Panto;

namespace Dova.UI;

/// <summary>The room behind the locker room's screen.</summary>
public sealed class LockerRoomScene : MusicalLocationScene<LockerRoomViewModel>;

public sealed class LockerRoomSceneController(UIFrame uiFrame, SceneConfig sceneConfig)
    : WindowSceneController<LockerRoomScene, LockerRoomScreen>(uiFrame, sceneConfig);

public sealed class LockerRoomScope : ScopeComponent
{
    public SceneObject wardrobeScene = null!;

    protected override void Configure(ScopeBuilder builder)
    {
        builder.AddComponentInHierarchy<LockerRoomScene>().AsInterfaces().AsSelf();
        builder.AddComponentInHierarchy<WardrobeScene>(wardrobeScene).AsInterfaces().AsSelf();
    }
}
