using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;

namespace Vell;

// Binders of this folder show observables with the component that stands beside them. A component keeps the last value when
// its binder is switched off.

/// <summary>For every graphic; the binders of the single kinds add what they show.</summary>
public class GraphicBinder : ComponentBinder
{
    public BindingInfo color = BindingInfo.Variable<Color>();
    public BindingInfo material = BindingInfo.Variable<Material>();
    public BindingInfo raycastTarget = BindingInfo.Variable<bool>();

    protected override void OnCreate()
    {
        base.OnCreate();
        if (GetComponent<Graphic>() is not { } graphic)
        {
            Log.Error("GraphicBinder requires a Graphic to work.", this);
            return;
        }
        RegisterVariable<Color>(color).OnChanged(value => graphic.Color = value);
        RegisterVariable<Material?>(material).OnChanged(value => graphic.Material = value);
        RegisterVariable<bool>(raycastTarget).OnChanged(value => graphic.RaycastTarget = value);
    }
}

/// <summary>Shows a sprite in place of the image's own, and fills the image.</summary>
[Companion(typeof(Image))]
public sealed class ImageBinder : GraphicBinder
{
    public BindingInfo sourceImage = BindingInfo.Variable<Sprite>();
    public BindingInfo fillAmount = BindingInfo.Variable<float>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var image = GetComponent<Image>()!;
        RegisterVariable<Sprite?>(sourceImage).OnChanged(value => image.OverrideSprite = value);
        RegisterVariable<float>(fillAmount).OnChanged(value => image.FillAmount = value);
    }
}

/// <summary>Shows a texture.</summary>
[Companion(typeof(RawImage))]
public sealed class RawImageBinder : GraphicBinder
{
    public BindingInfo texture = BindingInfo.Variable<Texture>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var image = GetComponent<RawImage>()!;
        RegisterVariable<Texture?>(texture).OnChanged(value => image.Texture = value);
    }
}

/// <summary>Writes any value in its own words.</summary>
[Companion(typeof(RichText))]
public sealed class TextBinder : GraphicBinder
{
    /// <summary>Any value; null is written as nothing.</summary>
    public BindingInfo text = BindingInfo.Variable<object>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var label = GetComponent<RichText>()!;
        RegisterVariable<object?>(text).OnChanged(value => label.Text = value?.ToString() ?? "");
    }
}

/// <summary>Writes any value in its own words, and sets the colour and the look of the letters.</summary>
public abstract class LabelBinder<T> : ComponentBinder where T : Component, IRichText
{
    /// <summary>Any value; null is written as nothing.</summary>
    public BindingInfo text = BindingInfo.Variable<object>();
    public BindingInfo color = BindingInfo.Variable<Color>();
    public BindingInfo fontMaterial = BindingInfo.Variable<TextLook>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var label = GetComponent<T>()!;
        RegisterVariable<object?>(text).OnChanged(value => label.Text = value?.ToString() ?? "");
        RegisterVariable<Color>(color).OnChanged(value => label.Color = value);
        RegisterVariable<TextLook?>(fontMaterial).OnChanged(value => label.FontMaterial = value ?? TextLook.Plain);
    }
}

/// <summary>For a text in the world.</summary>
[Companion(typeof(WorldText))]
public sealed class RichTextBinder : LabelBinder<WorldText>;

/// <summary>For a text of the interface.</summary>
[Companion(typeof(RichText))]
public sealed class RichTextUIBinder : LabelBinder<RichText>;

/// <summary>Sets an outline or a shadow.</summary>
public abstract class ShapeEffectBinder<T> : ComponentBinder where T : ShapeEffect
{
    public BindingInfo effectColor = BindingInfo.Variable<Color>();
    public BindingInfo effectDistance = BindingInfo.Variable<System.Numerics.Vector2>();
    public BindingInfo useGraphicAlpha = BindingInfo.Variable<bool>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var effect = GetComponent<T>()!;
        RegisterVariable<Color>(effectColor).OnChanged(value => effect.EffectColor = value);
        RegisterVariable<System.Numerics.Vector2>(effectDistance).OnChanged(value => effect.EffectDistance = value);
        RegisterVariable<bool>(useGraphicAlpha).OnChanged(value => effect.UseGraphicAlpha = value);
    }
}

/// <summary>Sets an outline.</summary>
[Companion(typeof(Outline))]
public sealed class OutlineBinder : ShapeEffectBinder<Outline>;

/// <summary>Sets a shadow.</summary>
[Companion(typeof(Shadow))]
public sealed class ShadowBinder : ShapeEffectBinder<Shadow>;
