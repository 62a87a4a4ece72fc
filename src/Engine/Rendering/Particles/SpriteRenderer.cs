using Dova.Engine.Canvas2D;

namespace Dova.Engine.Rendering;

/// <summary>A sprite that stands in the world, facing against its object's forward axis.</summary>
public sealed class SpriteRenderer : Renderer
{
    static readonly ShaderProperty BaseMap = "_BaseMap", BaseColor = "_BaseColor";

    [Authored] Sprite? sprite;
    [Authored] Color color = Color.White;

    /// <summary>Mirrors it left to right.</summary>
    public bool FlipX;

    /// <summary>Turns it upside down.</summary>
    public bool FlipY;

    /// <summary>Metres; a new sprite on an object without a size gets one metre of height.</summary>
    public Vector2 Size;

    public SpriteRenderer() => (Shadows, Materials) = (ShadowCasting.Off, [new Material("sprite")]);

    /// <summary>Without one nothing is drawn.</summary>
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            sprite = value;
            Show();
        }
    }

    /// <summary>Multiplies the sprite's own.</summary>
    public Color Color
    {
        get => color;
        set
        {
            color = value;
            Show();
        }
    }

    internal override Mesh? DrawnMesh => sprite == null ? null : QuadMesh.Shared;

    internal override bool WritesOwnInstances => true;

    protected internal override void OnEnable()
    {
        Show();
        base.OnEnable();
    }

    internal override void RefreshBounds() =>
        worldBounds = new Bounds(new Vector3(-Size / 2, 0), new Vector3(Size / 2, 0)).Transformed(Transform.LocalToWorld);

    internal override int WriteInstances(ObjectStream objects)
    {
        var scale = new Vector3(FlipX ? -Size.X : Size.X, FlipY ? -Size.Y : Size.Y, 2) / 2;
        objects.Add(Matrix4x4.CreateScale(scale) * Transform.LocalToWorld);
        return 1;
    }

    void Show()
    {
        if (sprite == null)
            return;
        if (Size == Vector2.Zero)
            Size = new Vector2(sprite.Size.X / sprite.Size.Y, 1);
        Properties.Set(BaseMap, sprite.Texture);
        Properties.Set(BaseColor, color);
    }
}
