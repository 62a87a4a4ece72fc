using Dova.Vehicles;

namespace Dova.Core.Levels;

/// <summary>Gives each of a race's rivals colours of his own, which he keeps on everything he rides.</summary>
public sealed class RivalPaints
{
    readonly Dictionary<string, PaintConfig> taken = [];

    public PaintConfig? Take(string rival, PaintConfig[] offered)
    {
        if (taken.TryGetValue(rival, out var own) && offered.Contains(own))
            return own;
        PaintConfig[] free = [.. offered.Except(taken.Values)];
        if (free.Length == 0)
            free = offered;
        // His name chooses: colours must not change how a race goes, as a draw would.
        return free.Length == 0 ? null : taken[rival] = free[rival.Sum(letter => letter) % free.Length];
    }
}
