using System.Collections;

namespace Dova.Engine;

/// <summary>What has been copied so far, so that two references to one thing stay two references to one copy.</summary>
sealed class CopyContext
{
    public Dictionary<object, object> Copies { get; } = new(256, ReferenceEqualityComparer.Instance);

    public object? Copy(object? source)
    {
        switch (source)
        {
            case null:
                return null;
            case Transform transform:
                return Copies.TryGetValue(transform.Owner, out var owner) ? ((SceneObject)owner).Transform : transform;
        }
        if (Copies.TryGetValue(source, out var known))
            return known;
        var type = source.GetType();
        // An object or component that isn't known by now belongs to another tree.
        if (source is SceneObject or Component || AuthoredFields.IsShared(type))
            return source;
        if (source is Array array)
            return CopyArray(array, type.GetElementType()!);
        if (source is IList list && type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return CopyList(list, type);
        if (source is IDictionary dictionary && type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>))
            return CopyDictionary(dictionary, type);
        if (type.IsValueType)
            return AuthoredFields.Of(type).CopyValue(source, this);
        if (type.Namespace?.StartsWith("System", StringComparison.Ordinal) == true)
            return source;

        var fields = AuthoredFields.Of(type);
        var copy = fields.Create();
        Copies.Add(source, copy);
        fields.Copy(source, copy, this);
        return copy;
    }

    Array CopyArray(Array source, Type element)
    {
        var copy = (Array)source.Clone();
        Copies.Add(source, copy);
        if (!AuthoredFields.IsShared(element))
            for (var i = 0; i < copy.Length; i++)
                copy.SetValue(Copy(copy.GetValue(i)), i);
        return copy;
    }

    IList CopyList(IList source, Type type)
    {
        var element = type.GetGenericArguments()[0];
        var isShared = AuthoredFields.IsShared(element);
        var copy = (IList)AuthoredFields.Of(type).Create();
        Copies.Add(source, copy);
        foreach (var item in source)
            copy.Add(isShared ? item : Copy(item));
        return copy;
    }

    IDictionary CopyDictionary(IDictionary source, Type type)
    {
        var copy = (IDictionary)AuthoredFields.Of(type).Create();
        Copies.Add(source, copy);
        foreach (DictionaryEntry entry in source)
            copy.Add(Copy(entry.Key)!, Copy(entry.Value));
        return copy;
    }
}

/// <summary>A type whose working form is rebuilt from its stored fields: JSON and copying call both steps.</summary>
public interface IStoredForm
{
    /// <summary>Writes the working form into the stored fields.</summary>
    void BeforeStore();

    /// <summary>Builds the working form from the stored fields.</summary>
    void AfterRestore();
}
