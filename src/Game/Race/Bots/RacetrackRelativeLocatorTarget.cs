/*
 * Offers an object to the track locators, with authored flags and the position of its
 * RacetrackRelative, which is looked up on first use and then kept.
 */
using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Marks its object as worth riding to.</summary>
[Companion(typeof(RacetrackRelative))]
public sealed class RacetrackRelativeLocatorTarget : Component, ILocatorTarget
{
    RacetrackRelative? racetrackRelative;

    [field: Authored] public LocatorTargetFlags LocatorFlags { get; internal set; }

    public Vector3 TrackPosition => (racetrackRelative ??= GetComponent<RacetrackRelative>()!).position;
}
