using Dova.Engine.Interface;
using Vell;

namespace Panto;

/// <summary>The topmost elements of view templates.</summary>
public static class ViewElements
{
    const float FadeSeconds = 0.2f;

    /// <summary>A window or panel over the whole screen that fades in and out; what lies in it is bound to its model.</summary>
    public static Element View<T>(out ViewModelComponent model, float fadeSeconds = FadeSeconds) where T : Widget, new()
    {
        var element = new Element(typeof(T).Name).Fill().With<CanvasGroup>().With<T>().Get(out model);
        if (fadeSeconds > 0)
            element.With<T>(view =>
            {
                view.ShowTransition = Fade(FadeCanvasGroupTransition.FadeType.In);
                view.HideTransition = Fade(FadeCanvasGroupTransition.FadeType.Out);
            });
        return element;

        FadeCanvasGroupTransition Fade(FadeCanvasGroupTransition.FadeType type) =>
            element.Object.AddComponent<FadeCanvasGroupTransition>(fade => (fade.fadeType, fade.duration) = (type, fadeSeconds));
    }
}
