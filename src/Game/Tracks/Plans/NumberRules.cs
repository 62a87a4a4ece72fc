using System.Reflection;
using Dova.Engine;
using static Dova.Core.Levels.LevelRules;

namespace Dova.Core.Levels;

/// <summary>Goes through every value of a plan before the other rules do: no comparison would catch a NaN.</summary>
static class NumberRules
{
    /// <summary>Of the things in one row.</summary>
    const int MostCount = 200;

    public static void Check(LevelPlan plan) => CheckFields(plan, plan, "");

    /// <summary>Other files, such as a song, answer for themselves.</summary>
    static void CheckFields(LevelPlan plan, object owner, string place)
    {
        foreach (var field in owner.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
            if (!field.FieldType.IsAssignableTo(typeof(Asset)) && field.GetValue(owner) is var value && (value != null || !field.FieldType.IsValueType))
                CheckValue(plan, value, place + field.Name);
    }

    static void CheckValue(LevelPlan plan, object? value, string place)
    {
        if (value == null)
            Refuse(plan, "nothing is null", place);
        if (value is float number && !float.IsFinite(number))
            Refuse(plan, "numbers are finite", $"{place} is {number}");
        if (value is ObjectPlan { Count: < 1 or > MostCount } or TrafficPlan { Count: > MostCount })
            Refuse(plan, $"a row has 1 to {MostCount} things", place);
        if (value is Array list)
            for (var i = 0; i < list.Length; i++)
                CheckValue(plan, list.GetValue(i), $"{place} {i + 1}");
        else if (value is not (string or Enum) && !value.GetType().IsPrimitive)
            CheckFields(plan, value, $"{place}, ");
    }
}
