using Dova.Engine;
using Newtonsoft.Json.Linq;

namespace Dova.Core.Cars;

/// <summary>The tuned values of a template's components and features, by their type or a name of their own.</summary>
[NeedsItsFile]
public sealed class PartValues : Asset
{
    const string Folder = "configs/cars/rigs";

    /// <summary>Values that these lie over.</summary>
    public PartValues? Base;
    public Dictionary<string, JObject> Parts = [];

    public static PartValues Of(string name) => Assets.Require<PartValues>($"{Folder}/{name}");

    public T Fill<T>(T part, string? key = null) where T : class
    {
        key ??= typeof(T).Name;
        Base?.Fill(part, key);
        if (Parts.TryGetValue(key, out var values))
            Assets.Fill(part, values, $"{Folder}/{Name}");
        return part;
    }

    /// <summary>Adds a component with its values.</summary>
    public T Add<T>(SceneObject owner, Action<T>? connect = null, string? key = null) where T : Component, new() =>
        owner.AddComponent<T>(component =>
        {
            Fill(component, key);
            connect?.Invoke(component);
        });
}
