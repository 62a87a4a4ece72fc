using System.Runtime.InteropServices;

namespace Dova.Engine.Rendering;

/// <summary>The name of a value that shaders read. Names begin with an underscore; keep the property where one is set each frame.</summary>
public readonly record struct ShaderProperty
{
    static readonly Dictionary<string, int> Ids = [];
    static readonly List<string> Names = [""];

    ShaderProperty(int id) => Id = id;

    internal int Id { get; }

    public string Name => Names[Id];

    /// <summary>Scale (xy) and offset (zw) of a texture property.</summary>
    internal ShaderProperty Placement => Of(Name + "Placement");

    public static ShaderProperty Of(string name)
    {
        ref var id = ref CollectionsMarshal.GetValueRefOrAddDefault(Ids, name, out var known);
        if (!known)
        {
            id = Names.Count;
            Names.Add(name);
        }
        return new ShaderProperty(id);
    }

    public static implicit operator ShaderProperty(string name) => Of(name);

    public override string ToString() => Name;
}
