using Dova.Engine.Rendering;
using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>
/// Something an element shows. What it draws is kept as a picture and drawn anew only when it has changed; moving, fading and
/// small changes of scale use the picture.
/// </summary>
[Companion(typeof(RectTransform))]
public abstract class Graphic : Component
{
    AlphaFade fade;

    [Authored] Color color = Color.White;
    [Authored] Material? material;
    [Authored] bool raycastTarget;

    /// <summary>The least size of its kept picture, in units: what grows within it while a race runs needs no new one.</summary>
    public Vector2 PictureReserve;

    /// <summary>
    /// How fine its kept picture is, as a part of the screen's pixels: something large and soft needs few, small letters that swell more.
    /// </summary>
    public float Fineness = 1;

    protected Graphic() => Cache = new PictureCache(this);

    /// <summary>Multiplies what it shows.</summary>
    public Color Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            if (color.WithAlpha(1) != value.WithAlpha(1))
                Repaint();
            color = value;
        }
    }

    /// <summary>Values that the graphic draws by, when it knows them; a change of one draws it again.</summary>
    public Material? Material { get => material; set => Change(ref material, value); }

    /// <summary>Catches the pointer. Off for everything that only decorates, so that touches reach what lies behind.</summary>
    public bool RaycastTarget { get => raycastTarget; set => raycastTarget = value; }

    /// <summary>The opacity with which it is drawn, of a running cross-fade too, without the groups above.</summary>
    public float RenderedAlpha => color.A * fade.Now;

    protected RectTransform Rectangle => Transform.Rectangle!;

    internal PictureCache Cache { get; }

    /// <summary>How far it draws beyond its rectangle.</summary>
    protected virtual float Reach => 0;

    /// <summary>Where it draws, from the upper left corner of its rectangle, y down.</summary>
    protected internal virtual SKRect DrawnArea(Vector2 size) => new(-Reach, -Reach, size.X + Reach, size.Y + Reach);

    /// <summary>True for what is drawn as fast as its kept picture would be.</summary>
    protected internal virtual bool IsPlain => false;

    /// <summary>True for what is drawn without allocating: while a list rolls it past, it gets no picture.</summary>
    protected internal virtual bool IsLight => false;

    /// <summary>True for what draws by nothing but its size and colour, so that any thread may paint it.</summary>
    protected internal virtual bool IsSelfContained => false;

    /// <summary>Whether another graphic of the same type, size and colour draws the same. Then one picture serves both.</summary>
    protected internal virtual bool LooksLike(Graphic other) => false;

    /// <summary>
    /// Draws it. The origin is its upper left corner, y runs down; <paramref name="tint"/> is its colour, faded when it is plain.
    /// </summary>
    protected internal abstract void Paint(SKCanvas canvas, Vector2 size, Color tint);

    /// <summary>Fades what is drawn to an opacity, without touching <see cref="Color"/>.</summary>
    public void CrossFadeAlpha(float alpha, float seconds, bool ignoreTimeScale = true) => fade.Start(alpha, seconds, ignoreTimeScale);

    /// <summary>What it shows has changed.</summary>
    public void Repaint() => Cache.Version++;

    protected internal override void OnEnable() => Rectangle.Graphic = this;

    protected internal override void OnDisable()
    {
        if (Transform.Rectangle is { } element && element.Graphic == this)
            element.Graphic = null;
        Cache.Release();
    }

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Repaint();
    }
}

/// <summary>A fade of drawn opacity that needs no update of its own: it is worked out when asked for.</summary>
struct AlphaFade
{
    float change;
    float target;
    double end;
    float length;
    bool isUnscaled;

    /// <summary>Kept as the difference to 1, so that a new one is opaque.</summary>
    public readonly float Now => 1 + target + (length > 0 ? change * (float)Math.Clamp((end - Clock) / length, 0, 1) : 0);

    readonly double Clock => isUnscaled ? Time.UnscaledNow : Time.Now;

    public void Start(float alpha, float seconds, bool unscaled)
    {
        var from = Now;
        isUnscaled = unscaled;
        target = alpha - 1;
        change = from - alpha;
        length = seconds;
        end = Clock + seconds;
    }
}
