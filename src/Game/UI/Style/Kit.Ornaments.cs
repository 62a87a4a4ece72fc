using Dova.Common.VellExtensions.Binders;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Tweening;
using Dova.UI.Components;
using Vell;
using static Dova.Engine.Interface.Elements;

namespace Dova.UI.Style;

/// <summary>What makes a screen lively: sparks, spinners, flags, things that come in as they are scrolled to.</summary>
public static partial class Kit
{
    const int SpinnerDots = 8;

    /// <summary>Sparks fly from the end of a bar while it fills. The marker glides along with that end.</summary>
    public static Element Sparks(this Element bar, Element? marker = null)
    {
        var end = new Element("End").Size(0, 0).With<UIParticle>(sparks =>
        {
            (sparks.Sprite, sparks.Colors) = (Sprite.Load("ui/icons/glyph-confetti"), [Palette.Yellow, Palette.Text]);
            (sparks.Burst, sparks.Rate, sparks.Direction, sparks.Spread) = (6, 50, 130, 90);
            (sparks.Lifetime, sparks.Size) = (new Vector2(0.3f, 0.6f), new Vector2(10, 20));
        }).Get(out UIParticle particles);
        if (marker != null)
            _ = end[new Element("Marker").Size(0, 0).With<UISmoothFollow>(follow => follow.lerpSpeed = 14)[marker]];
        return bar[end].Get(out Image image)
            .With<HorizontalBarHandlerAnchor>(anchor => anchor.anchoredTransform = end.Rectangle)
            .With<ImageFillParticleEmitter>(emitter => (emitter.bar, emitter.particleSystems) = (image, [particles]));
    }

    /// <summary>A ring of marks that turns while the player has to wait.</summary>
    public static Element Spinner(float size = 120)
    {
        var ring = Group("Ring").With<SpinLayoutGroup>(circle => circle.Radius = size * 0.34f).With<TweenAnimation>(turn =>
        {
            (turn.Kind, turn.End, turn.IsRelative, turn.Duration) = (TweenKind.Rotate, new Vector3(0, 0, -360), true, 1.1f);
            (turn.Ease, turn.Loops, turn.IsUnscaled, turn.PlaysOnEnable) = (Ease.Linear, -1, true, true);
        });
        for (var i = 1; i <= SpinnerDots; i++)
            _ = ring[Icon("glyph-next", size * 0.4f, Palette.Yellow.WithAlpha(0.15f + 0.85f * i / SpinnerDots))];
        return new Element("Spinner").Size(size, size).Wants(size, size)[ring];
    }

    /// <summary>A chequered flag's pattern, leaning like the letters.</summary>
    public static Element Chequers(float square = 28)
    {
        var pattern = new PixelTexture(2, 2) { Filter = TextureFilter.Nearest, HasLevels = false };
        byte[] light = [0xF4, 0xF6, 0xFF, 0xFF], dark = [0x0E, 0x15, 0x38, 0xFF];
        ((byte[])[.. light, .. dark, .. dark, .. light]).CopyTo(pattern.Pixels, 0);
        return new Element("Chequers")
            .With<RawImage>(image => image.Texture = pattern)
            .With<RawImageAdaptiveTiling>(tiles => tiles.tiling = new Vector2(square * 2))
            .With<Skew>(skew => skew.Amount = new Vector2(Metrics.Slant, 0));
    }

    /// <summary>A preview shows its model as a shadow, which fills with colour from below: 0 to 1 of the model's own height.</summary>
    public static Element Reveals(this Element preview, Bound<float> part) => preview
        .With<RawImage>(shadow => shadow.Color = Palette.Well).Get(out RawImage image)
        .With<RenderImageClipArea>(area => (area.rawImage, area.updateMode) = (image, RenderImageClipArea.UpdateMode.OnEnable))
        .Get(out RenderImageClipArea clipArea)
        [
            Group("Revealed").With<RectMask>()
                .With<RenderImageClipAreaRectMask>(mask =>
                {
                    (mask.clipArea, mask.fillDirection) = (clipArea, FillDirection.BottomToTop);
                    mask.clipLeft = mask.clipRight = mask.clipBottom = false;
                })
                .With<RenderImageClipAreaRectMaskBinder>(binder => part.Bind(binder.fillAmount))
                [Group("Colours").With<RawImage>()]
        ]
        .With<ModelPreview>(model => model.sway = 0);

    /// <summary>A scroll view tells the parts that <see cref="PopsIntoView"/> when they are scrolled to.</summary>
    public static Element Watches(this Element scroll) => scroll.With<RectVisibilityChecker>().Get(out RectVisibilityChecker checker)
        .With<ScrollRect>(view => view.OnValueChanged.Add(checker, (watcher, _) => watcher.UpdateVisibility()));

    /// <summary>Springs to its size each time it is scrolled into a view that <see cref="Watches"/>.</summary>
    public static Element PopsIntoView(this Element element) => element.With<RectVisibilityTrigger>(trigger =>
        trigger.BecameVisible.Add(trigger, shown =>
            Tween.To(() => 0.8f, size => shown.Transform.LocalScale = new Vector3(size), 1, 0.3f).SetEase(Ease.OutBack).SetUnscaled().SetTarget(shown)));
}
