namespace Dova.Engine.Interface;

/// <summary>
/// Writes an interface template so that it reads like its picture: what an element is, where it lies, and in brackets what it holds.
/// What stands before the brackets is made first, so that the parts can refer to it.
/// <code>
/// Group("Wallet").With&lt;Wallet&gt;().Get(out Wallet wallet)
/// [
///     Row(gap: 24).At(Anchor.TopRight, 64, 40)
///     [
///         Icon("coin", 84),
///         Text("0", Letters.Value).With&lt;AmountLabel&gt;(label => label.Source = wallet)
///     ]
/// ]
/// </code>
/// </summary>
public sealed class Element
{
    SceneObject? slot;

    /// <summary>An empty element of 100 by 100 in the middle of its parent.</summary>
    public Element(string name)
    {
        Object = new SceneObject(name);
        Rectangle = Object.AddComponent<RectTransform>();
    }

    /// <summary>What is being built.</summary>
    public SceneObject Object { get; }

    public RectTransform Rectangle { get; }

    /// <summary>Where what follows in brackets goes.</summary>
    public SceneObject Content => slot ?? Object;

    /// <summary>Puts other elements into this one; later ones lie in front. Null stands for an element that isn't there.</summary>
    public Element this[params ReadOnlySpan<Element?> children]
    {
        get
        {
            foreach (var child in children)
                child?.Object.SetParent(Content, keepWorldPose: false);
            return this;
        }
    }

    public static implicit operator SceneObject(Element element) => element.Object;

    /// <summary>Gives it the name by which logs and searches know it.</summary>
    public Element Named(string name)
    {
        Object.Name = name;
        return this;
    }

    /// <summary>What follows in brackets goes into a part of the element: a button's face, a list's column.</summary>
    public Element Into(Element part)
    {
        _ = this[part];
        slot = part.Content;
        return this;
    }

    /// <summary>Pins the element to a point of its parent, by the same point of its own. Distances lead away from the sides.</summary>
    public Element At(Anchor anchor, float x = 0, float y = 0)
    {
        var point = anchor.ToPoint();
        Rectangle.AnchorMin = Rectangle.AnchorMax = Rectangle.Pivot = point;
        Rectangle.AnchoredPosition = new Vector2(point.X > 0.5f ? -x : x, point.Y > 0.5f ? -y : y);
        return this;
    }

    /// <summary>Its size where no row, column or grid decides.</summary>
    public Element Size(float width, float height)
    {
        Rectangle.SizeDelta = new Vector2(width, height);
        return this;
    }

    /// <summary>Covers the parent up to a margin.</summary>
    public Element Fill(Edges margin = default)
    {
        (Rectangle.AnchorMin, Rectangle.AnchorMax) = (Vector2.Zero, Vector2.One);
        Rectangle.OffsetMin = new Vector2(margin.Left, margin.Bottom);
        Rectangle.OffsetMax = -new Vector2(margin.Right, margin.Top);
        return Unfitted();
    }

    /// <summary>Spans the parent along the side on which the anchor lies: a band on top or at the bottom, a column left or right.</summary>
    public Element Along(Anchor side, float thickness, float distance = 0)
    {
        var point = side.ToPoint();
        var isColumn = point.Y == 0.5f;
        Rectangle.AnchorMin = isColumn ? point with { Y = 0 } : point with { X = 0 };
        Rectangle.AnchorMax = isColumn ? point with { Y = 1 } : point with { X = 1 };
        Rectangle.Pivot = point;
        Rectangle.SizeDelta = isColumn ? new Vector2(thickness, 0) : new Vector2(0, thickness);
        Rectangle.AnchoredPosition = isColumn ? new Vector2(point.X > 0.5f ? -distance : distance, 0)
            : new Vector2(0, point.Y > 0.5f ? -distance : distance);
        return Unfitted();
    }

    /// <summary>Ties the corners to parts of the parent.</summary>
    public Element Between(Vector2 anchorMin, Vector2 anchorMax)
    {
        (Rectangle.AnchorMin, Rectangle.AnchorMax) = (anchorMin, anchorMax);
        Rectangle.OffsetMin = Rectangle.OffsetMax = Vector2.Zero;
        return this;
    }

    /// <summary>What it asks of the row, column or grid around it; negative values leave the answer to its content.</summary>
    public Element Wants(float width = -1, float height = -1, float flexibleWidth = -1, float flexibleHeight = -1) =>
        With<LayoutElement>(wish =>
        {
            (wish.PreferredWidth, wish.PreferredHeight) = (width, height);
            (wish.MinWidth, wish.MinHeight) = (width, height);
            (wish.FlexibleWidth, wish.FlexibleHeight) = (flexibleWidth, flexibleHeight);
        });

    /// <summary>Takes the width that its row or column has left.</summary>
    public Element Grows(float height = -1) => Unfitted().Wants(-1, height, flexibleWidth: 1);

    /// <summary>Lies where it is put, whatever the row, column or grid around it does.</summary>
    public Element Free() => With<LayoutElement>(wish => wish.IgnoreLayout = true);

    /// <summary>Becomes as large as its content.</summary>
    public Element Fitted(bool width = true, bool height = true) => With<ContentFitter>(fitter =>
    {
        fitter.Width = width ? FitMode.Preferred : FitMode.Free;
        fitter.Height = height ? FitMode.Preferred : FitMode.Free;
    });

    /// <summary>Adds a component, or goes on with the one that is there.</summary>
    public Element With<T>(Action<T>? configure = null) where T : Component, new()
    {
        var component = Object.GetComponent<T>() ?? Object.AddComponent<T>();
        configure?.Invoke(component);
        return this;
    }

    /// <summary>Gives a component a name for the rest of the template, for those that refer to it.</summary>
    public Element Get<T>(out T component) where T : class
    {
        component = Object.GetComponentInChildren<T>(includeInactive: true)
            ?? throw new InvalidOperationException($"{Object.Name} carries no {typeof(T).Name}.");
        return this;
    }

    /// <summary>Begins switched off.</summary>
    public Element Hidden()
    {
        Object.SetActive(false);
        return this;
    }

    /// <summary>Its size comes from its parent now, not from its content.</summary>
    public Element Unfitted() => Object.GetComponent<ContentFitter>() == null ? this : Fitted(false, false);
}
