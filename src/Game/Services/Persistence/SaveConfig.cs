using Dova.Engine;

namespace Dova.Persistence;

[NeedsItsFile]
public sealed class SaveConfig : Asset
{
    /// <summary>Two printable characters that the save is scrambled with. Another key makes all earlier saves unreadable.</summary>
    public string ScrambleKey = "";
}
