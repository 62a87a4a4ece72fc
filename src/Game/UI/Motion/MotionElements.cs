using System.Linq.Expressions;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tweening;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI.Motion;

/// <summary>The parts of screens that move or count.</summary>
static class MotionElements
{
    static readonly TextStyle ClockStyle = Letters.Title.Outlined(6, 5);

    /// <summary>A text shows a whole number that changes while a race runs.</summary>
    public static Element Counts(this Element text, Bound<int> number, float punch = 0) => text.With<NumberBinder>(binder =>
    {
        number.Bind(binder.number);
        binder.punch = punch;
    });

    /// <summary>Is seen while the flag is true, and fades when it changes.</summary>
    public static Element FadesWith(this Element element, Bound<bool> flag, bool isInverted = false) => element.With<FadeBinder>(binder =>
    {
        flag.Bind(binder.flag);
        binder.isInverted = isInverted;
    });

    /// <summary>Springs to its size each time it appears.</summary>
    public static Element PopsUp(this Element element, float from = 0.4f, float delay = 0) => element.With<TweenAnimation>(tween =>
    {
        tween.Transform.LocalScale = new Vector3(from);
        tween.Delay = delay;
        (tween.Duration, tween.Ease, tween.IsUnscaled, tween.PlaysOnEnable) = (0.3f, Ease.OutBack, true, true);
    });

    /// <summary>Swells for a moment each time the view model raises the event.</summary>
    public static Element Jolts<T>(this Element element, Model<T> model, Expression<Func<T, IObservableEvent?>> raised) where T : class, IViewModel =>
        element.With<TweenAnimation>(tween => (tween.End, tween.Duration, tween.Loops, tween.IsBackAndForth) = (new Vector3(1.13f), 0.09f, 2, true))
            .Answers(model, raised, (TweenAnimation tween) =>
            {
                if (tween.Tween == null)
                    tween.CreateTween();
                tween.Restart();
            });

    /// <summary>Swells and shrinks for as long as it is shown. Comes after what the element holds.</summary>
    public static Element Breathes(this Element element)
    {
        // A kept picture that is stretched all the time needs pixels to spare, or small letters blur.
        foreach (var text in element.Object.GetComponentsInChildren<RichText>(includeInactive: true))
            if (text.FontMaterial.IsPlain)
                text.Fineness = 2;
        return element.With<TweenAnimation>(tween =>
        {
            (tween.End, tween.Duration, tween.Ease) = (new Vector3(1.05f), 0.6f, Ease.InOutSine);
            (tween.Loops, tween.IsBackAndForth, tween.IsUnscaled, tween.PlaysOnEnable) = (-1, true, true, true);
        });
    }

    /// <summary>Shows seconds as 1:23.45.</summary>
    public static Element Clock(Bound<float> time) => Row(14, Anchor.Right).Named("Clock")
    [
        Icon("glyph-clock", 46, Palette.Yellow).With<Outline>(line => (line.EffectColor, line.EffectDistance) = (Palette.Navy, new(4, 4))),
        Row(-1, Anchor.Bottom).Named("Time")
        [
            Text("0", ClockStyle).Get(out RichText minutes),
            Steady(Text(":00", ClockStyle, Anchor.Left), 80).Get(out RichText seconds),
            Steady(Text("", ClockStyle with { Size = 42 }, Anchor.BottomLeft), 58).With<RichText>(text => text.Margin = new Edges(0, 4, 0, 0))
                .Get(out RichText hundredths)
        ]
    ]
    .With<ClockBinder>(clock =>
    {
        time.Bind(clock.time);
        (clock.minutes, clock.seconds, clock.hundredths) = (minutes, seconds, hundredths);
    });

    /// <summary>Digits differ in width; a clock must not tremble.</summary>
    static Element Steady(Element text, float width) => text.Fitted(false, false).Wants(width, ClockStyle.Size * 1.2f);
}
