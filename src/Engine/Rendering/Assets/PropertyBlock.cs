namespace Dova.Engine.Rendering;

/// <summary>Values for shaders by name. A renderer's block overrides its materials for this one object.</summary>
public sealed class PropertyBlock
{
    Entry[] entries = [];
    int count;

    /// <summary>Counts up with each change.</summary>
    internal int Version { get; private set; } = 1;

    public bool IsEmpty => count == 0;

    public void Set(ShaderProperty property, float value) => Write(property, new Vector4(value, 0, 0, 0));
    public void Set(ShaderProperty property, Vector2 value) => Write(property, new Vector4(value, 0, 0));
    public void Set(ShaderProperty property, Vector3 value) => Write(property, new Vector4(value, 0));
    public void Set(ShaderProperty property, Vector4 value) => Write(property, value);

    /// <summary>A screen colour; shaders get it as light.</summary>
    public void Set(ShaderProperty property, Color value) => Write(property, value.ToLight());

    /// <summary>Null gives the shader plain white.</summary>
    public void Set(ShaderProperty property, Texture? value)
    {
        ref var entry = ref Place(property);
        entry.Texture = value;
        Version++;
    }

    /// <summary>How often a texture repeats and how far it is moved.</summary>
    public void SetPlacement(ShaderProperty texture, Vector2 scale, Vector2 offset) =>
        Write(texture.Placement, new Vector4(scale, offset.X, offset.Y));

    public float GetFloat(ShaderProperty property) => GetVector(property).X;

    public Vector4 GetVector(ShaderProperty property) => TryGet(property.Id, out var value, out _) ? value : default;

    public Texture? GetTexture(ShaderProperty property) => TryGet(property.Id, out _, out var texture) ? texture : null;

    public bool Has(ShaderProperty property) => TryGet(property.Id, out _, out _);

    /// <summary>The materials' own value counts again.</summary>
    public void Remove(ShaderProperty property)
    {
        for (var at = 0; at < count; at++)
            if (entries[at].Id == property.Id)
            {
                entries[at] = entries[--count];
                entries[count] = default;
                Version++;
                return;
            }
    }

    public void Clear()
    {
        Array.Clear(entries, 0, count);
        count = 0;
        Version++;
    }

    public void CopyFrom(PropertyBlock other)
    {
        entries = other.entries.AsSpan(0, other.count).ToArray();
        count = other.count;
        Version++;
    }

    internal bool TryGet(int id, out Vector4 value, out Texture? texture)
    {
        for (var i = 0; i < count; i++)
            if (entries[i].Id == id)
            {
                value = entries[i].Value;
                texture = entries[i].Texture;
                return true;
            }
        value = default;
        texture = null;
        return false;
    }

    void Write(ShaderProperty property, Vector4 value)
    {
        ref var entry = ref Place(property);
        if (entry.Value == value && entry.Texture == null && entry.IsSet)
            return;
        entry.Value = value;
        entry.IsSet = true;
        Version++;
    }

    ref Entry Place(ShaderProperty property)
    {
        for (var i = 0; i < count; i++)
            if (entries[i].Id == property.Id)
                return ref entries[i];
        if (count == entries.Length)
            Array.Resize(ref entries, Math.Max(4, count * 2));
        entries[count].Id = property.Id;
        return ref entries[count++];
    }

    struct Entry
    {
        public int Id;
        public bool IsSet;
        public Vector4 Value;
        public Texture? Texture;
    }
}
