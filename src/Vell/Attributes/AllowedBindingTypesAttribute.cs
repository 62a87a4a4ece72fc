namespace Vell;

/// <summary>Tells authoring tools which kinds of observables a field may choose from.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AllowedBindingTypesAttribute : Attribute
{
    public AllowedBindingTypesAttribute(params BindingType[] allowedTypes) => AllowedTypes = [.. allowedTypes.Distinct()];

    /// <summary>Names the member of the component that lists the kinds.</summary>
    public AllowedBindingTypesAttribute(string descriptor) => Descriptor = descriptor;

    public BindingType[]? AllowedTypes { get; }

    public string? Descriptor { get; }
}
