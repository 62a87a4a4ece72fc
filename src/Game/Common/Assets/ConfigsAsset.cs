using Dova.Engine;

namespace Dova.Configs;

/// <summary>A catalogue of all items of one kind.</summary>
public abstract class ConfigsAsset<T> : Asset where T : ConfigAsset
{
    [Authored] T[] configs = [];

    /// <summary>The catalogue's own array: whoever replaces an element replaces it for all.</summary>
    public T[] Configs { get => configs; init => configs = value; }
}
