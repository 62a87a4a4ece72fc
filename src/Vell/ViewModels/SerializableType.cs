using Dova.Engine;
using Newtonsoft.Json;

namespace Vell;

/// <summary>A type that can be stored: as its assembly-qualified name.</summary>
public sealed class SerializableType : IStoredForm
{
    [Authored] string typeReference = "";
    [Authored, JsonIgnore] Type? type; // copied too, so that only stored data must look the name up

    public SerializableType() { }

    public SerializableType(Type? type) => this.type = type;

    /// <summary>A name that means no type gives none.</summary>
    public SerializableType(string assemblyQualifiedName) => type = Type.GetType(assemblyQualifiedName);

    /// <summary>Null also when the stored name means no type any more.</summary>
    [JsonIgnore]
    public Type? Type
    {
        get => type;
        set
        {
            type = value;
            typeReference = "";
        }
    }

    public static implicit operator SerializableType(Type? type) => new(type);

    void IStoredForm.BeforeStore()
    {
        if (type != null && typeReference.Length == 0)
            typeReference = type.AssemblyQualifiedName ?? "";
    }

    void IStoredForm.AfterRestore()
    {
        if (type != null || string.IsNullOrEmpty(typeReference))
            return;
        type = Type.GetType(typeReference);
        if (type == null)
            Log.Error($"Serialized type \"({typeReference})\" is not a valid Type.");
    }
}
