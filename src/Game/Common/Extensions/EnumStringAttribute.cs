namespace Dova.Common.EnumExtensions;

/// <summary>The text that stands for an enum member outside the program.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumStringAttribute(string value) : Attribute
{
    public string StringValue { get; } = value;
}
