using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tasks;

namespace Dova.UI.Components;

/// <summary>The player can write into the field beside it as soon as it appears.</summary>
public sealed class ActivateInputOnEnable : Component
{
    protected override void OnEnable() => GetComponent<InputField>()?.Activate();
}

/// <summary>Becomes smaller as a whole when it is wider than its parent.</summary>
public sealed class ShrinksToFit : Component
{
    protected override void OnEnable()
    {
        Transform.Rectangle!.SizeChanged += Fit;
        Fit();
    }

    protected override void OnDisable() => Transform.Rectangle!.SizeChanged -= Fit;

    void Fit()
    {
        var (width, room) = (Transform.Rectangle!.Size.X, Transform.Rectangle.Parent!.Size.X);
        Transform.LocalScale = new Vector3(width > room ? room / width : 1);
    }
}

/// <summary>
/// On a screen that is higher than 16:9, becomes larger as a whole: as large as on one of 16:9 whose height is the shorter side, as far as its
/// part of the width allows.
/// </summary>
public sealed class GrowsWithScreen : Component
{
    const float MadeFor = 1080;

    /// <summary>What has to find room, where it isn't the element itself.</summary>
    public RectTransform? content;

    /// <summary>Of the parent's width.</summary>
    public float part = 1;

    RectTransform Content => content ?? Transform.Rectangle!;

    RectTransform Room => Transform.Rectangle!.Parent!;

    protected override void OnEnable()
    {
        Content.SizeChanged += Fit;
        Room.SizeChanged += Fit;
        Fit();
    }

    protected override void OnDisable()
    {
        Content.SizeChanged -= Fit;
        Room.SizeChanged -= Fit;
    }

    void Fit()
    {
        var room = Room.Size;
        var growth = Math.Min(Math.Min(room.X, room.Y) / MadeFor, room.X * part / Math.Max(1, Content.Size.X));
        Transform.LocalScale = new Vector3(Math.Max(1, growth));
    }
}

/// <summary>Arranges its element once more in the frame after it appears.</summary>
public sealed class LayoutRebuildTrigger : Component
{
    public void Rebuild() => Layout.Rebuild(Transform.Rectangle!);

    protected override void OnEnable() => RebuildNextFrame().Forget(this);

    async Task RebuildNextFrame()
    {
        await Wait.NextFrame(DestroyToken);
        Rebuild();
    }
}

/// <summary>Stays at one place among its siblings, whatever a list adds around it.</summary>
public sealed class SiblingDivider : Component
{
    public int siblingIndex;

    protected override void OnLateUpdate()
    {
        if (Owner.SiblingIndex != Math.Min(siblingIndex, Owner.Parent!.Children.Count - 1))
            Owner.SiblingIndex = siblingIndex;
    }
}
