using Dova.Engine;

namespace Dova.Configs;

/// <summary>Configuration of one item among many of its kind.</summary>
public class ConfigAsset : Asset
{
    [Authored] string id = "";

    public string Id
    {
        get => id;
        set
        {
            if (!string.Equals(id, value, StringComparison.Ordinal))
                id = value;
        }
    }
}
