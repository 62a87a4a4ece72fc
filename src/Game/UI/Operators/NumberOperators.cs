/*
 * Converters for bindings: each turns a number, or a price paired with a text, into a flag, a
 * formatted text or a length in canvas units.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Localization;
using Vell;

namespace Dova.Common.VellExtensions;

public sealed class IntIsEvenOperator : ToOperator<int, bool>
{
    /// <summary>
    /// Holds for negative numbers too: -3 % 2 is -1, which is not 0, so -3 is odd.
    /// </summary>
    protected override bool Convert(int value) => value % 2 == 0;
}

public sealed class IntToBoolOperator : ToOperator<int, bool>
{
    protected override bool Convert(int value) => value != 0;
}

public sealed class IntToCompactFormatOperator : ToOperator<int, string>
{
    protected override string Convert(int value) => CompactNumberFormatter.Format(value, 1);
}

public sealed class IntToThousandSeparatorFormatOperator : ToOperator<int, string>
{
    protected override string Convert(int value) => Strings.Selected.Group(value);
}

public sealed class PriceISOToFormattedStringOperator : ToOperator<Tuple<float, string>, string>
{
    /// <summary>
    /// Keeps at most two decimals and drops trailing zeros: 4.50 and "EUR" give "4.5 EUR" where the
    /// language uses a point.
    /// </summary>
    protected override string Convert(Tuple<float, string>? price) => price == null ? ""
        : $"{price.Item1.ToString("0.##", Strings.Selected.Culture)} {price.Item2}";
}

/// <summary>Pixels of the screen as units of the canvas around it; 0 outside of any.</summary>
public sealed class PixelsToUIUnitsOperator : ToOperator<float, float>
{
    public Transform? canvasParentSearchRoot;

    Canvas? canvas;

    protected override float Convert(float pixels)
    {
        canvas ??= (canvasParentSearchRoot ??= Transform).Owner.GetComponentInParent<Canvas>();
        // The canvas is kept once found; until then each call searches again. At a scale factor of
        // 2, 100 pixels are 50 units.
        return canvas == null ? 0 : pixels / canvas.ScaleFactor;
    }
}

public sealed class LocalizedStringConstantOperator : ConstantOperator<LocalizedString>;

public sealed class LocalizedStringDecorateCommandOperator : DecorateCommandOperator<LocalizedString>;
