namespace Vell;

/// <summary>Tells authoring tools which kinds of observables a field may choose from.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AllowedBindingTypesAttribute : Attribute
{
    /// <summary>Lists the kinds outright.</summary>
    public AllowedBindingTypesAttribute(params BindingType[] allowedTypes) => AllowedTypes = [.. allowedTypes.Distinct()];

    /// <summary>Names the member of the component that lists the kinds.</summary>
    public AllowedBindingTypesAttribute(string descriptor) => Descriptor = descriptor;

    /// <summary>Each kind once; null when a member is named instead.</summary>
    public BindingType[]? AllowedTypes { get; }

    /// <summary>The member that lists the kinds; null when they are given outright.</summary>
    public string? Descriptor { get; }
}
