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

/// <summary>Fits its element anew whenever that or the parent changes its size.</summary>
public abstract class FitsItsRoom : Component
{
    /// <summary>What has to find room.</summary>
    protected virtual RectTransform Content => Transform.Rectangle!;

    protected RectTransform Room => Transform.Rectangle!.Parent!;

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

    protected abstract void Fit();
}

/// <summary>
/// On a screen that is higher than 16:9, becomes larger as a whole: as large as on one of 16:9 whose height is the shorter side, as far as its
/// part of the width allows.
/// </summary>
public sealed class GrowsWithScreen : FitsItsRoom
{
    const float MadeFor = 1080;

    /// <summary>What has to find room, where it isn't the element itself.</summary>
    public RectTransform? content;

    /// <summary>Of the parent's width.</summary>
    public float part = 1;

    protected override RectTransform Content => content ?? Transform.Rectangle!;

    protected override void Fit()
    {
        var room = Room.Size;
        var growth = Math.Min(Math.Min(room.X, room.Y) / MadeFor, room.X * part / Math.Max(1, Content.Size.X));
        Transform.LocalScale = new Vector3(Math.Max(1, growth));
    }
}

/// <summary>
/// On an upright screen lies at another place in its parent and becomes larger as a whole, as far as its parts of the parent allow.
/// </summary>
public sealed class StandsUpright : FitsItsRoom
{
    /// <summary>Height to width. What is hardly higher than wide has no room below what lies side by side.</summary>
    public const float LeastHeight = 1.3f;

    /// <summary>About as large as on a lying screen whose height is this one's width.</summary>
    const float MostGrowth = 1.66f;

    public Placement usual, upright;

    /// <summary>Of the parent's width and height.</summary>
    public Vector2 part;

    /// <summary>Height to width of the screen from which it does so.</summary>
    public float from = LeastHeight;

    /// <summary>Whether the screen is more than so many times as high as wide.</summary>
    public static bool IsUpright(float from = LeastHeight) => Screen.Height > Screen.Width * from;

    protected override void OnEnable()
    {
        base.OnEnable();
        // The parent may be of one size on every screen.
        Screen.Changed += Fit;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Screen.Changed -= Fit;
    }

    protected override void Fit()
    {
        var (element, room) = (Transform.Rectangle!, Room.Size);
        var isUpright = IsUpright(from);
        (isUpright ? upright : usual).Give(element);
        var growth = room * part / Vector2.Max(Vector2.One, element.Size);
        Transform.LocalScale = new Vector3(isUpright ? Math.Clamp(Math.Min(growth.X, growth.Y), 1, MostGrowth) : 1);
    }
}

/// <summary>Where an element lies in its parent.</summary>
public readonly record struct Placement(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 SizeDelta)
{
    public static Placement Of(RectTransform element) =>
        new(element.AnchorMin, element.AnchorMax, element.Pivot, element.AnchoredPosition, element.SizeDelta);

    /// <summary>An element that spans nothing keeps the size that its content has given it.</summary>
    public void Give(RectTransform element)
    {
        (element.AnchorMin, element.AnchorMax, element.Pivot) = (AnchorMin, AnchorMax, Pivot);
        if (AnchorMin != AnchorMax)
            element.SizeDelta = SizeDelta;
        element.AnchoredPosition = Position;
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
