/*
 * Turns the public members of an object into lines of the panel. AllOf takes a ready list of
 * options as it is, or reads the members by reflection and lets Of choose the record for each. The
 * records hold delegates to the container, so values are read and written when the panel asks. The
 * sequence is lazy and builds new options each time it is enumerated.
 */
using System.ComponentModel;
using System.Reflection;

namespace Dova.Debugging;

/// <summary>One line of the developers' panel.</summary>
public abstract record DebugOption(string Name, string Category)
{
    /// <summary>Properties come first, then methods, each as they are written.</summary>
    public static IEnumerable<DebugOption> AllOf(object container) => container as IEnumerable<DebugOption>
        ?? container.GetType().GetMembers(BindingFlags.Instance | BindingFlags.Public)
            .OrderBy(member => (member is MethodInfo, member.MetadataToken))
            .Select(member => Of(container, member))
            .OfType<DebugOption>();

    /// <summary>0.02, and not the 0.0199999996 that a cast makes of it.</summary>
    static double AsWritten(float number) => double.Parse($"{number}");

    /// <summary>
    /// Null for a member without a category or with an unsupported value; AllOf drops these.
    /// </summary>
    static DebugOption? Of(object container, MemberInfo member)
    {
        if (member.GetCustomAttribute<CategoryAttribute>()?.Category is not { } category)
            return null;
        // The delegate fits only methods without parameters or result; others with a category
        // throw here.
        if (member is MethodInfo method)
            return new ButtonOption(member.Name, category, method.CreateDelegate<Action>(container));
        var property = (PropertyInfo)member;
        var range = property.GetCustomAttribute<NumberRangeAttribute>() ?? new(int.MinValue, int.MaxValue);
        // Chosen by the present value, not the declared type, so the getter runs once here and a
        // null string gives no line. An int is rounded, halves to the even number: 2.5 is set as
        // 2.
        return Get() switch
        {
            bool => new ToggleOption(member.Name, category, () => (bool)Get()!, isOn => Set(isOn)),
            int => new NumberOption(member.Name, category, range, () => (int)Get()!, number => Set((int)Math.Round(number))),
            float => new NumberOption(member.Name, category, range, () => AsWritten((float)Get()!), number => Set((float)number)),
            string => new TextOption(member.Name, category, () => (string)Get()!),
            DropdownOptionData => new DropdownOption(member.Name, category, () => (DropdownOptionData)Get()!),
            _ => null,
        };

        object? Get() => property.GetValue(container);
        // Lets an exception of the setter through as itself, not inside a
        // TargetInvocationException.
        void Set(object value) => property.SetValue(container, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }
}

public sealed record ButtonOption(string Name, string Category, Action Press) : DebugOption(Name, Category);

public sealed record ToggleOption(string Name, string Category, Func<bool> Get, Action<bool> Set) : DebugOption(Name, Category);

public sealed record TextOption(string Name, string Category, Func<string> Get) : DebugOption(Name, Category);

/// <summary>
/// Has no setter, since a choice is made through Choose on the data that Get returns.
/// </summary>
public sealed record DropdownOption(string Name, string Category, Func<DropdownOptionData> Get) : DebugOption(Name, Category);

public sealed record NumberOption(string Name, string Category, NumberRangeAttribute Range, Func<double> Get, Action<double> Write)
    : DebugOption(Name, Category)
{
    /// <summary>What is no number changes nothing; all others are brought into the range.</summary>
    public void Enter(string text)
    {
        // NaN has to be stopped here, because Math.Clamp would let it through; infinity ends at a
        // limit of the range.
        if (double.TryParse(text, out var number) && !double.IsNaN(number))
            Set(number);
    }

    /// <summary>
    /// Negative steps go down. At 9, with a step of 3 and a maximum of 10, one step up gives 10.
    /// </summary>
    public void Step(int steps) => Set(Get() + steps * Range.Step);

    void Set(double number) => Write(Math.Clamp(number, Range.Min, Range.Max));
}
