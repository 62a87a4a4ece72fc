using System.Collections.Concurrent;

namespace Dova.Engine.Physics;

/// <summary>Members of the physics package that it shows nobody, and that save time here. Another version may lack them.</summary>
static class PackageInsides
{
    static readonly ConcurrentDictionary<string, bool> Told = [];

    /// <summary>Warns once of each.</summary>
    public static void TellMissing(string member, string consequence)
    {
        if (Told.TryAdd(member, true))
            Log.Warning($"[Physics] This version of the physics package has no {member}: {consequence}.");
    }
}
