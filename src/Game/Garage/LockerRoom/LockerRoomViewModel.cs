using Dova.CharacterMeta;
using Dova.Customization;
using Dova.Engine;
using Dova.ResourcesManagement;
using Vell;

namespace Dova.UI;

/// <summary>The rider who stands in the locker room.</summary>
public sealed class LockerRoomViewModel : ViewModel
{
    /// <summary>What he wears, which may be something that is only being tried on.</summary>
    public ObservableVariable<CharacterViewModel> CurrentCharacter { get; } = new(new CharacterViewModel());

    /// <summary>The template of his body.</summary>
    public ObservableVariable<ResourceReference<SceneObject>?> Character { get; } = new();

    public WardrobeScene? WardrobeScene { get; set; }

    protected override void OnEnable()
    {
        ShowBody(CurrentCharacter.Value.Body.Value);
        CurrentCharacter.Value.Body.Changed += ShowBody;
    }

    protected override void OnDisable() => CurrentCharacter.Value.Body.Changed -= ShowBody;

    void ShowBody(WardrobeItemConfig? body) => Character.Value = (body as CharacterBodyItemConfig)?.LockerRoomBodyResourceReference;
}
