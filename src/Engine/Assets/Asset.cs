namespace Dova.Engine;

/// <summary>Something that many objects share: copies of a template refer to the same one. Configuration, meshes, materials, sounds.</summary>
public abstract class Asset
{
    /// <summary>The name it was loaded or made under.</summary>
    [Newtonsoft.Json.JsonIgnore] public string Name = "";

    public override string ToString() => $"{GetType().Name} '{Name}'";
}
