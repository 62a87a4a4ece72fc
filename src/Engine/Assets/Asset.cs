namespace Dova.Engine;

/// <summary>
/// Something that many objects share: copies of a template refer to the same one. Configuration, meshes, materials, sounds.
/// </summary>
public abstract class Asset
{
    /// <summary>The name it was loaded or made under.</summary>
    [Newtonsoft.Json.JsonIgnore] public string Name = "";

    public override string ToString() => $"{GetType().Name} '{Name}'";
}

/// <summary>Marks a kind of asset that is of no use with its built-in values: a broken or missing file is a <see cref="ContentException"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsItsFileAttribute : Attribute;
