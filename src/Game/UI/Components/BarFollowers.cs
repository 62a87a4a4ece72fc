using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.UI.Components;

/// <summary>Keeps a handle at the end of the bar beside it.</summary>
[Companion(typeof(Image))]
public sealed class HorizontalBarHandlerAnchor : Component
{
    public RectTransform? anchoredTransform;

    protected override void OnUpdate()
    {
        var bar = Transform.Rectangle!.Rect;
        anchoredTransform?.AnchoredPosition = new Vector2(bar.X + bar.Width * GetComponent<Image>()!.FillAmount, bar.Center.Y);
    }
}

/// <summary>Keeps a handle at the end of the ring beside it.</summary>
[Companion(typeof(Image))]
public sealed class RadialBarHandlerAnchor : Component
{
    public RectTransform? anchoredTransform;

    /// <summary>In degrees.</summary>
    public float angleOffset;

    /// <summary>1 runs counter-clockwise, -1 clockwise.</summary>
    public int direction = 1;
    public float radiusMultiplier = 1;

    protected override void OnUpdate()
    {
        var ring = Transform.Rectangle!.Rect;
        var (sin, cos) = MathF.SinCos((GetComponent<Image>()!.FillAmount * MathF.Tau + float.DegreesToRadians(angleOffset)) * direction);
        anchoredTransform?.AnchoredPosition = ring.Center + new Vector2(cos, sin) * radiusMultiplier * ring.Width / 2;
    }
}

/// <summary>Lets particles flow while a bar fills.</summary>
public sealed class ImageFillParticleEmitter : Component
{
    public UIParticle[] particleSystems = [];
    public Image? bar;

    float currentValue;

    protected override void OnUpdate()
    {
        var previousValue = currentValue;
        currentValue = bar?.FillAmount ?? 0;
        foreach (var particles in particleSystems)
            if (currentValue <= previousValue)
                particles.Stop();
            else if (!particles.IsPlaying)
                particles.Play();
    }
}
