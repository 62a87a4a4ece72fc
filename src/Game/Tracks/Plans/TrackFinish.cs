/*
 * Marks an object as the finish and gives access to its RacetrackRelative.
 */
using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>The finish line.</summary>
[Companion(typeof(RacetrackRelative))]
public sealed class TrackFinish : Component
{
    RacetrackRelative? racetrackRelative;

    /// <summary>
    /// Looked up on first use, then kept.
    /// </summary>
    public RacetrackRelative RacetrackRelative => racetrackRelative ??= GetComponent<RacetrackRelative>()!;
}
