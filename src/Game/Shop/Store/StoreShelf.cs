using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Components;
using Dova.UI.Style;

namespace Dova.UI;

/// <summary>Scrolls the store to a section, which is the child of the list that has the category's name.</summary>
[Companion(typeof(ScrollRect), typeof(KeysSetOut))]
public sealed class StoreShelf : Component
{
    StoreScreenCategory? wanted;

    public void TurnTo(StoreScreenCategory category) => wanted = category;

    /// <summary>Not before the sections have their cards.</summary>
    protected override void OnLateUpdate()
    {
        if (wanted is not { } category)
            return;
        wanted = null;
        Layout.Update();
        var scroll = GetComponent<ScrollRect>()!;
        scroll.StopMovement();
        scroll.HorizontalPosition = 0;
        var section = scroll.Content!.Owner.Children.FirstOrDefault(child => child.IsActive && child.Name == category.ToString());
        GetComponent<KeysSetOut>()!.Part = section;
        if (section == null)
            return;
        // From the far end, so that it comes to lie at the left.
        scroll.HorizontalPosition = 1;
        scroll.Show(section.Transform.Rectangle!, new System.Numerics.Vector2(Metrics.ScreenMargin.Left, 0));
    }
}
