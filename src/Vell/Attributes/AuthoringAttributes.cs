namespace Vell;

/// <summary>Tells authoring tools that a field must not be changed while the game runs.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DisableAtRuntimeAttribute : Attribute;

/// <summary>Tells authoring tools under which label to show a field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RenameAttribute(string propertyLookupName) : Attribute
{
    /// <summary>The property of the same object that gives the label.</summary>
    public string PropertyLookupName => propertyLookupName;
}

/// <summary>Tells authoring tools which types a <see cref="SerializableType"/> field may hold.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TypeConstraintAttribute(Type baseType, bool forceInstantiableType) : Attribute
{
    /// <summary>The type that they must derive from or implement.</summary>
    public Type BaseType => baseType;

    /// <summary>Whether abstract classes and interfaces are left out.</summary>
    public bool ForceInstantiableType => forceInstantiableType;
}
