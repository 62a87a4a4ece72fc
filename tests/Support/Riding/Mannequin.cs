/*
 * Shows a dressed character outside any vehicle, so that its pose and clothes can be inspected.
 * Wearing builds an outfit from item ids, and the constructor puts it in a view model on a holder
 * object and creates the body below that. Hold and Worn then work on whatever hangs under the
 * holder.
 */
using Dova.CharacterMeta;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Animation;
using Vell;

namespace Dova.Riding;

/// <summary>A rider on his own feet, as the locker room has him.</summary>
sealed class Mannequin
{
    public Mannequin(CharacterViewModel outfit, SceneObject? parent = null)
    {
        Outfit = outfit;
        Holder = new SceneObject("Mannequin", parent);
        Holder.AddComponent<ViewModelComponent>(holder => holder.expectedType = typeof(Room)).ViewModel = new Room(outfit);
        // The outfit must already have a body item: an empty slot or another kind of config throws
        // here.
        Templates.Instantiate(((CharacterBodyItemConfig)outfit.Body.Value!).LockerRoomBodyResourceReference.Load()!, Holder);
    }

    public CharacterViewModel Outfit { get; }

    public SceneObject Holder { get; }

    public Animator Animator => Holder.GetComponentInChildren<Animator>()!;

    public static WardrobeItemConfig Item(string id) => Assets.Require<WardrobeItemConfig>($"configs/cars/wardrobe/{id}");

    public static CharacterViewModel Wearing(params IEnumerable<string> ids)
    {
        var outfit = new CharacterViewModel();
        // Each item goes to the slot of its own type, so of two ids with the same type the later
        // one stays.
        foreach (var item in ids.Select(Item))
            outfit.GetItemVariable(item.Type).Value = item;
        return outfit;
    }

    /// <summary>
    /// Replaces the whole controller with a single looping state, so no other state can take the
    /// pose away.
    /// </summary>
    public void Hold(Posture posture) =>
        Animator.Controller = new AnimatorController { Layers = [new("Held", new AnimatorState("Held", RiderClip.Loop("Held", 1, posture)))] };

    /// <summary>The name of the piece in a slot's socket.</summary>
    public string? Worn(string slot) =>
        Holder.GetComponentsInChildren<CharacterItemSocket>().Find(socket => socket.Owner.Name == $"{slot} socket")?.Owner.Children
            .SingleOrDefault(child => child.IsAlive())?.Name;

    sealed class Room(CharacterViewModel outfit) : ViewModel
    {
        public ObservableVariable<CharacterViewModel> CurrentCharacter { get; } = new(outfit);
    }
}
