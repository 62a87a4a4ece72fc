using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tweening;

namespace Dova.Tutorial.UI;

/// <summary>A fade that several can share, for tutorials in code: it stays until the last has let it go.</summary>
public sealed class HighlighterFadeScreen : Component
{
    const float Opacity = 0.6f, Seconds = 0.5f;

    static HighlighterFadeScreen? instance;
    static int refCount;

    public Image image = null!;

    Tween? tweener;

    public static void Use()
    {
        if (refCount++ == 0)
            instance.OrNull()?.Show(true);
    }

    public static void Unuse()
    {
        refCount = Math.Max(0, refCount - 1);
        if (refCount == 0)
            instance.OrNull()?.Show(false);
    }

    protected override void OnCreate() => (instance, refCount) = (this, 0);

    void Show(bool isShown)
    {
        tweener?.Kill();
        tweener = image.TweenColor(image.Color.WithAlpha(isShown ? Opacity : 0), Seconds).SetUnscaled();
        image.RaycastTarget = isShown;
    }
}
