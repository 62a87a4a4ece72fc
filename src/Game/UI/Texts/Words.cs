using System.Linq.Expressions;
using System.Text.RegularExpressions;
using Dova.Common.VellExtensions;
using Dova.Engine.Interface;
using Dova.Localization;
using Vell;

namespace Dova.UI.Style;

/// <summary>
/// What a text says: an entry of the string tables by its key ("garage.title"), a bound value, or signs that are the same in every
/// language ("!", "/").
/// </summary>
public readonly partial struct Words
{
    readonly string? signs;
    readonly LocalizedString entry;
    readonly Bound? value;

    Words(string? signs, LocalizedString entry, Bound? value) => (this.signs, this.entry, this.value) = (signs, entry, value);

    /// <summary>What an element that says it may be called.</summary>
    public string Name => signs ?? (entry.IsEmpty ? "Text" : entry.Key);

    public static implicit operator Words(string text) => KeyForm().IsMatch(text) ? new(null, text, null) : new(text, default, null);

    public static implicit operator Words(LocalizedString entry) => new(null, entry, null);

    public static implicit operator Words(Bound value) => new(null, default, value is Bound<int> number ? number.Grouped() : value);

    internal Element WriteOn(Element text)
    {
        var (entry, value, signs) = (this.entry, this.value, this.signs);
        if (value?.ValueType == typeof(LocalizedString))
            return text.With<LocalizedTextBinder>(binder => value.Bind(binder.localizedString));
        if (value != null)
            return text.With<TextBinder>(binder => value.Bind(binder.text));
        return entry.IsEmpty
            ? text.With<RichText>(label => label.Text = signs ?? "")
            : text.With<LocalizedText>(label => label.StringReference = entry);
    }

    [GeneratedRegex(@"^[a-z][\w-]*(\.[\w-]+)+$")]
    private static partial Regex KeyForm();
}

/// <summary>Texts that are made of a view model's values.</summary>
public static class BoundWords
{
    /// <summary>An entry with variables or formulas for its {0}, {1} and so on.</summary>
    public static Bound<string> Say<T>(this Model<T> model, LocalizedString entry, params Expression<Func<T, object?>>[] arguments)
        where T : class, IViewModel
    {
        var values = Array.ConvertAll(arguments, model.Any);
        var sentence = model.Component.Owner.AddComponent<LocalizedStringOperator>(text => text.localizedString = entry);
        foreach (var value in values)
        {
            sentence.parameters.AddElement();
            value.Bind(sentence.parameters.BindingInfos[^1]);
        }
        return new(sentence, nameof(OperatorVariableViewModel<>.Value), typeof(string));
    }

    /// <summary>12480 as 12 480.</summary>
    internal static Bound<string> Grouped(this Bound<int> number) => number.Through<IntToThousandSeparatorFormatOperator, string>();

    /// <summary>12480 as 12.4K.</summary>
    public static Bound<string> Compact(this Bound<int> number) => number.Through<IntToCompactFormatOperator, string>();

    /// <summary>An amount of real money with its currency's code.</summary>
    public static Bound<string> Money(this Bound<Tuple<float, string>> price) => price.Through<PriceISOToFormattedStringOperator, string>();
}
