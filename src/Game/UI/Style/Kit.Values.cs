using System.Linq.Expressions;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.UI.Components;
using Vell;
using static Dova.Engine.Interface.Elements;

namespace Dova.UI.Style;

/// <summary>Prices, times, models, and the names of controls.</summary>
public static partial class Kit
{
    static readonly PlateStyle KeyStyle =
        new(Tones.White) { Radius = Metrics.SmallRadius, Depth = Depth.Low, Light = 1, Outline = 3.5f, OutlineColor = Palette.Navy };

    /// <summary>An amount behind the sign of its currency.</summary>
    public static Element Price(Symbol currency, Words amount, TextStyle? style = null) => Row(Gap.Tight, Anchor.Center).Named("Price")
        [Icon(currency, (style ?? Letters.Value).Size * 1.25f), Text(amount, style ?? Letters.Value).Named("Amount")];

    /// <summary>Pays with a currency. It pales while the player is too poor, and can still be pressed.</summary>
    public static Element PriceButton(Symbol currency, Bound<int> amount, Bound<bool>? isAffordable = null, float width = 360,
        float height = 120)
    {
        var button = PriceButton(currency, amount, ButtonColors.Primary, width, height);
        return isAffordable == null ? button : button.Colored(isAffordable.As(can => can ? ButtonColors.Primary : ButtonColors.TooPoor));
    }

    /// <summary>A button takes these colours, and so does what is written on it.</summary>
    public static Element Colored(this Element button, Bound<ButtonColors> colors) =>
        button.Sets(colors, (ButtonFace face, ButtonColors now) => face.Recolor(now));

    /// <summary>Pales while the flag is true, as what is done or used up.</summary>
    public static Element FadedBy(this Element element, Bound<bool> flag) =>
        element.With<CanvasGroup>().Sets(flag, (CanvasGroup group, bool isFaded) => group.Alpha = isFaded ? 0.55f : 1);

    /// <summary>Asks for attention while the flag is true, at the upper right corner of what it lies in.</summary>
    public static Element Alert(Bound<bool> flag) => Row(0, Anchor.Center, new Edges(13, 3)).Named("Badge")
        .With<Plate>(plate => plate.Style = PlateStyle.Badge)
        .With<LayoutElement>(wish => (wish.IgnoreLayout, wish.MinWidth, wish.MinHeight) = (true, 46, 46))
        .At(Anchor.TopRight, -12, -16)[Text("!", Letters.Body with { Size = 34 })]
        .When(flag);

    /// <summary>A clock and the seconds that are left.</summary>
    public static Element Countdown(Bound<float> seconds, TextStyle? style = null) =>
        Countdown(style).Sets(seconds, (CountdownText text, float left) => text.Show(left));

    public static Element Countdown(Bound<TimeSpan> time, TextStyle? style = null) =>
        Countdown(style).Sets(time, (CountdownText text, TimeSpan left) => text.Show(left.TotalSeconds));

    /// <summary>Counts down to a local time by itself.</summary>
    public static Element Countdown(Bound<DateTime> end, TextStyle? style = null) =>
        Countdown(style).Sets(end, (CountdownText text, DateTime time) => text.End = time);

    /// <summary>
    /// A model that turns before a camera of its own. The value is a template, a component of one, or a resource reference to either;
    /// the copy gets the view model.
    /// </summary>
    public static Element Preview<T>(Model<T> model, Expression<Func<T, object?>> template, float width, float height,
        Expression<Func<T, object?>>? viewModel = null) where T : class, IViewModel =>
        new Element("Preview").Size(width, height).Wants(width, height).With<ModelPreview>(preview =>
        {
            model.Any(template).Bind(preview.template);
            if (viewModel != null)
                model.Any(viewModel).Bind(preview.viewModel);
        });

    /// <summary>Shows the one of three elements that is for the device in the player's hands.</summary>
    public static Element ByDevice(Func<InputDevice, Element?> element) => Stack().Named("By device").With<DeviceSwitch>(choice =>
    {
        choice.elements = [.. Enum.GetValues<InputDevice>().Select(device => element(device)?.Unfitted().Object)];
        foreach (var one in choice.elements)
            one?.SetParent(choice.Owner, keepWorldPose: false);
    });

    /// <summary>A text that names a control: the entry KEY.keys, KEY.pointer or KEY.gamepad.</summary>
    public static Element DeviceText(string key, TextStyle style) =>
        ByDevice(device => Text($"{key}.{NameOf(device)}", style));

    /// <summary>As it ends the keys of texts that name a control.</summary>
    internal static string NameOf(InputDevice device) => device.ToString().ToLowerInvariant();

    /// <summary>A key or a gamepad's button.</summary>
    public static Element KeyCap(Words label) => Row(0, Anchor.Center, new Edges(22, 0)).Named("Key").On(KeyStyle)
        .With<LayoutElement>(wish => (wish.MinWidth, wish.MinHeight) = (72, 60))[Text(label, Letters.Label.In(Palette.Navy))];

    static Element Countdown(TextStyle? style)
    {
        style ??= Letters.Body;
        return Row(Gap.Tight, Anchor.Center).Named("Countdown")
            [Icon("glyph-clock", style.Size, style.Color), Text("", style).Named("Time").With<CountdownText>()];
    }
}
