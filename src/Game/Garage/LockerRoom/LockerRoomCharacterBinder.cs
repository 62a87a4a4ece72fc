using Dova.Engine;
using Dova.Engine.Animation;
using Dova.ResourcesManagement;
using Vell;

namespace Dova.UI;

/// <summary>Stands a body on the turntable. It dresses itself.</summary>
public sealed class LockerRoomCharacterBinder : ComponentBinder
{
    public string characterInstanceName = "Character";
    public BindingInfo character = BindingInfo.Variable<ResourceReference<SceneObject>>();
    public SceneObject socket = null!;

    SceneObject? instantiatedCharacter;

    public void Rejoice() => instantiatedCharacter?.GetComponentInChildren<Animator>()?.SetTrigger("Joy");

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<ResourceReference<SceneObject>?>(character).OnChanged(Show);
    }

    void Show(ResourceReference<SceneObject>? body)
    {
        instantiatedCharacter?.SetActive(false);
        instantiatedCharacter?.Destroy();
        instantiatedCharacter = body?.Load() is { } template ? Templates.Instantiate(template, socket) : null;
        instantiatedCharacter?.Name = characterInstanceName;
    }
}
