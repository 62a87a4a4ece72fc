using System.Text;

namespace Vell;

/// <summary>
/// Shows seconds in the few units that matter: "1d 4h", "2m 5s". Each unit has a format of its own; one without a format takes no part
/// and carries nothing into its neighbours.
/// </summary>
public sealed class FloatToSmartTimeFormatOperator : VariableOperator<string>
{
    const int UnitCount = 5;

    /// <summary>The time; below zero it counts as zero.</summary>
    public BindingInfo fromSeconds = BindingInfo.Variable<float>();

    /// <summary>How many units the text shows at most.</summary>
    public int valuesToShow = 3;

    /// <summary>"45s" instead of "0m 45s".</summary>
    public bool trimLeadingZeros;

    /// <summary>Follows every unit's text; white space at the end is trimmed.</summary>
    public string separator = " ";

    /// <summary>Such as "{0}d".</summary>
    public ConstantBindingInfo<string> daysFormat = new();

    /// <summary>The hours of the day, such as "{0}h".</summary>
    public ConstantBindingInfo<string> hoursFormat = new();

    /// <summary>The minutes of the hour, such as "{0}m".</summary>
    public ConstantBindingInfo<string> minutesFormat = new();

    /// <summary>The seconds of the minute, such as "{0}s".</summary>
    public ConstantBindingInfo<string> secondsFormat = new();

    /// <summary>The milliseconds of the second, such as "{0}ms".</summary>
    public ConstantBindingInfo<string> millisecondsFormat = new();

    readonly StringBuilder stringBuilder = new(32);
    readonly FormatGuard guard = new();
    readonly int[] amounts = new int[UnitCount];

    /// <summary>From days to milliseconds.</summary>
    VariableBinding<string>[] formatBindings = [];

    protected override void OnCreate()
    {
        base.OnCreate();
        ConstantBindingInfo<string>[] formats = [daysFormat, hoursFormat, minutesFormat, secondsFormat, millisecondsFormat];
        formatBindings = Array.ConvertAll(formats, format => RegisterVariable<string>(format).OnChanged(OnFormatChanged).GetBinding());
        RegisterVariable<float>(fromSeconds).OnChanged(OnTimerChanged);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Array.Clear(amounts);
        exposedVariable.Clear();
    }

    void OnFormatChanged(string format) => RefreshExposedValue();

    /// <summary>A timer changes every frame, its text once a second.</summary>
    void OnTimerChanged(float seconds)
    {
        var time = Seconds.ToTimeSpan(MathF.Max(0, seconds));
        ReadOnlySpan<int> newAmounts = [time.Days, time.Hours, time.Minutes, time.Seconds, time.Milliseconds];
        var isDifferent = !exposedVariable.HasValue;
        for (var unit = 0; unit < UnitCount; unit++)
        {
            isDifferent |= newAmounts[unit] != amounts[unit] && HasFormat(unit);
            amounts[unit] = newAmounts[unit];
        }
        if (isDifferent)
            RefreshExposedValue();
    }

    void RefreshExposedValue()
    {
        var (formatCount, first, smallest) = (0, -1, -1);
        for (var unit = 0; unit < UnitCount; unit++)
        {
            if (!HasFormat(unit))
                continue;
            formatCount++;
            smallest = unit;
            if (first < 0 && amounts[unit] != 0)
                first = unit;
        }
        var count = Math.Min(Math.Clamp(valuesToShow, 1, UnitCount), formatCount);

        // When only the smallest unit has something to show, larger ones come before it: "0m 45s".
        var isZero = first < 0;
        if (isZero || first == smallest)
            first = FindLast(count);
        if (Compose(first, count, isZero) is { } text)
            exposedVariable.Value = text;
    }

    /// <summary>Null when a format is faulty.</summary>
    string? Compose(int first, int count, bool isZero)
    {
        stringBuilder.Clear();
        var hasBegun = isZero || !trimLeadingZeros;
        for (var unit = first; count > 0 && unit < UnitCount; unit++)
        {
            if (!HasFormat(unit))
                continue;
            count--;
            hasBegun |= amounts[unit] != 0 || count == 0;
            if (!hasBegun)
                continue;
            if (guard.Format(formatBindings[unit].Property.Value, this, amounts[unit]) is not { } text)
                return null;
            stringBuilder.Append(text);
            if (!isZero)
                stringBuilder.Append(separator);
        }
        return isZero ? stringBuilder.ToString() : stringBuilder.ToString().Trim();
    }

    /// <summary>The unit with which the last so many that have a format begin.</summary>
    int FindLast(int count)
    {
        var unit = UnitCount;
        while (count > 0)
            if (HasFormat(--unit))
                count--;
        return unit;
    }

    bool HasFormat(int unit) => !string.IsNullOrEmpty(formatBindings[unit].Property.Value);
}
