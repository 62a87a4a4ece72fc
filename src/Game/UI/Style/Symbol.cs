using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Vell;

namespace Dova.UI.Style;

/// <summary>What a picture shows: a file by its name, a sprite, or a bound sprite.</summary>
public readonly struct Symbol
{
    readonly string? name;
    readonly Sprite? sprite;
    readonly Bound? value;

    Symbol(string? name, Sprite? sprite, Bound? value) => (this.name, this.sprite, this.value) = (name, sprite, value);

    /// <summary>What an element that shows it may be called.</summary>
    public string Name => name ?? "Icon";

    public static implicit operator Symbol(string name) => new(name, null, null);

    public static implicit operator Symbol(Sprite sprite) => new(null, sprite, null);

#nullable disable // variables that may be empty and those that may not alike
    public static implicit operator Symbol(Bound<Sprite> value) => new(null, null, value);
#nullable restore

    internal Element DrawOn(Element picture, string folder)
    {
        var value = this.value;
        picture.Get(out Image image);
        image.Sprite = name != null ? Sprite.Load($"{folder}/{name}") : sprite;
        // An image without a sprite is a white block.
        image.NeedsSprite = true;
        return value == null ? picture : picture.With<ImageBinder>(binder => value.Bind(binder.sourceImage));
    }
}
