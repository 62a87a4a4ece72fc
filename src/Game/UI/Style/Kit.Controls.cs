using System.Linq.Expressions;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Interface;
using Dova.Engine.Tweening;
using Vell;
using static Dova.Engine.Interface.Elements;

namespace Dova.UI.Style;

/// <summary>What the player sets: switches, sliders, fields, choices.</summary>
public static partial class Kit
{
    /// <summary>For what is filled in: fields, lists to choose from.</summary>
    static readonly PlateStyle Sunken =
        new(Tone.Of(0x060A22, 0x121A4A)) { Slant = 0, Depth = Depth.Flat, Light = 0.2f, Outline = 2, OutlineColor = Palette.Line };

    static readonly Edges FieldMargin = new(28, 0);

    public static Element Switch(bool isOn = false) => new Element("Switch").Size(156, 68).Wants(156, 68)
        .With<SwitchFace>().Get(out SwitchFace face)
        .Sounds().With<Toggle>(toggle => (toggle.CheckMark, toggle.IsOn) = (face, isOn));

    /// <summary>Shows the flag; each press executes the command, which is to turn it.</summary>
    public static Element Switch<T>(Model<T> model, Expression<Func<T, IReadOnlyObservableVariable<bool>?>> isOn,
        Expression<Func<T, IObservableCommand?>> turn) where T : class, IViewModel => Switch()
        .Sets(model.Get(isOn), (Toggle toggle, bool on) => toggle.SetWithoutNotify(on))
        .With<CommandBinder>(binder => model.Bind(binder.command, TypedElements.Untyped(turn))).Get(out CommandBinder command)
        .With<Toggle>(toggle => toggle.OnValueChanged.Add(command, (binder, _) => binder.ExecuteCommand()));

    /// <summary>Shows the number, 0 to 1 unless it <see cref="Ranges"/> otherwise, and executes the command as it is slid.</summary>
    public static Element Slide<T>(Model<T> model, Expression<Func<T, IReadOnlyObservableVariable<float>?>> value,
        Expression<Func<T, IObservableCommand<float>?>> change, float width = 360) where T : class, IViewModel =>
        Slide(0, width).With<SliderBinder>(binder =>
        {
            model.Get(value).Bind(binder.value);
            model.Bind(binder.onValueChanged, TypedElements.Untyped(change));
        });

    public static Element Ranges(this Element slide, Bound<float> min, Bound<float> max) => slide.With<SliderBinder>(binder =>
    {
        min.Bind(binder.minValue);
        max.Bind(binder.maxValue);
    });

    /// <summary>Shows the text, and executes the command when the writing ends, or on wish with every letter.</summary>
    public static Element Field<T>(Model<T> model, Expression<Func<T, IReadOnlyObservableVariable<string?>?>> text,
        Expression<Func<T, IObservableCommand<string>?>> change, Words placeholder, int limit = 0, float width = 560,
        bool sendsEveryLetter = false) where T : class, IViewModel => Field(placeholder, limit, width).With<InputFieldBinder>(binder =>
    {
        model.Get(text).Bind(binder.text);
        model.Bind(binder.onValueChanged, TypedElements.Untyped(change));
        binder.sendOnValueChanged = sendsEveryLetter;
    });

    /// <summary>A field takes what is typed as soon as it appears.</summary>
    public static Element BeginsWriting(this Element field) => field.With<Components.ActivateInputOnEnable>();

    /// <summary>Says so when it won't take a letter.</summary>
    public static Element ShakesWhenRefused(this Element field) => field.With<TweenAnimation>(shake =>
        (shake.Kind, shake.End, shake.IsRelative, shake.Duration, shake.Loops, shake.IsBackAndForth, shake.IsUnscaled) =
            (TweenKind.Rotate, new Vector3(0, 0, 1.6f), true, 0.05f, 4, true, true))
        .With<InputField>(input => input.OnRefused.Add(input.GetComponent<TweenAnimation>()!, shake =>
        {
            shake.CreateTween();
            shake.Restart();
            Assets.Require<SoundEvent>("audio/effects/denied").Play();
        }));

    public static Element Slide(float value, float width = 360) => new Element("Slide").Size(width, 82).Wants(width, 82)
        .With<TouchArea>()
        [
            Bar(value, width, 32).Along(Anchor.Left, 0).Fill(new Edges(0, 25)).Get(out Bar bar),
            new Element("Way").Fill(new Edges(42, 0))[Knob().Get(out Plate knob)]
        ]
        .Sounds().With<Slider>(slider =>
        {
            (slider.Fill, slider.Handle) = (bar.Transform.Rectangle, knob.Transform.Rectangle);
            (slider.TargetGraphic, slider.Value) = (knob, value);
        });

    /// <summary>A line for the player to write in.</summary>
    public static Element Field(Words placeholder, int limit = 0, float width = 560) => new Element("Field").Size(width, 96)
        .Wants(width, 96)
        .With<Plate>(plate => plate.Style = Sunken)
        [
            Text(placeholder, Letters.Label.In(Palette.DisabledText), Anchor.Left).Named("Placeholder")
                .Fill(FieldMargin).Get(out RichText hint),
            Group("Window").Fill(new Edges(12, 0)).With<RectMask>()
            [
                Text("", Letters.Label, Anchor.Left).With<RichText>(line => line.SmallestSize = 0).Fill(new Edges(16, 0)).Get(out RichText text)
            ]
        ]
        .Sounds().With<InputField>(field => (field.TextComponent, field.Placeholder, field.CharacterLimit) = (text, hint, limit));

    /// <summary>One choice of several, from a list that opens below it.</summary>
    public static Element Choice(float width = 360, params ReadOnlySpan<string> options)
    {
        var choice = new Element("Choice").Size(width, 80).Wants(width, 80)
            .With<Plate>(plate => plate.Style = Sunken)
            [
                Text("", Letters.Label, Anchor.Left).Fill(FieldMargin).Get(out RichText label),
                Icon("glyph-next", 40, Palette.Yellow).At(Anchor.Right).With<RectTransform>(icon =>
                {
                    (icon.Pivot, icon.AnchoredPosition) = (new Vector2(0.5f), new Vector2(-48, 0));
                    icon.Transform.LocalEulerAngles = new Vector3(0, 0, -90);
                }),
                Column(0, Anchor.Top, new Edges(10)).Named("List").At(Anchor.Top, 0, 88).Hidden()
                    .With<Plate>(plate => plate.Style = PlateStyle.PopUp with { Slant = 0 })
                [
                    new Element("Item").Wants(width - 20, Selectable.SmallestTouchArea).With<TabFace>(face => face.HasDivider = false)
                        .Sounds().With<Button>()[Text("", Letters.Label).Fill()].Hidden().Get(out Button item)
                ].Get(out Plate list)
            ]
            .Sounds()
            .With<Dropdown>(dropdown => (dropdown.Label, dropdown.Item, dropdown.List) = (label, item, list.Transform.Rectangle));
        foreach (var option in options)
            choice.Object.GetComponent<Dropdown>()!.AddOption(option);
        return choice;
    }

    static Element Knob() => new Element("Knob").Size(84, 0).Between(Vector2.Zero, new Vector2(0, 1))
        .With<RectTransform>(knob => knob.SizeDelta = new Vector2(84, 0))
        .With<Plate>(plate => plate.Style = new PlateStyle(Tones.White) { Light = 1, Outline = 2 });
}
