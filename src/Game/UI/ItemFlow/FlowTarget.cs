using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Inventory;

namespace Dova.UI.ItemFlow;

/// <summary>Where flying icons land. They fly within its parent, to the middle of that.</summary>
[Companion(typeof(ElementId))]
public sealed class FlowTarget : Component
{
    public SceneEvent itemFlowed = new();
    public SoundEvent? landingSound;

    /// <summary>The name of the element that counts this item.</summary>
    public static string IdOf(ItemType item) => $"{item} counter";

    public void OnItemFlow()
    {
        landingSound?.Play();
        itemFlowed.Invoke();
    }
}
