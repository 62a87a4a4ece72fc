using System.Reflection;

namespace Dova.Common.EnumExtensions;

public static class EnumExtensions
{
    /// <summary>The text of the member's <see cref="EnumStringAttribute"/>, null without one.</summary>
    public static string? ToStringAttribute(this Enum value) =>
        value.GetType().GetField(value.ToString())?.GetCustomAttribute<EnumStringAttribute>(false)?.StringValue;
}
