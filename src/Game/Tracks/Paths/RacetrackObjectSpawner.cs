using Dova.Engine;
using Weftline;

namespace Dova.Tracks;

/// <summary>Stands a row of copies onto the track. Places are in track space, from the curve above it if there is one; angles in degrees.</summary>
public sealed class RacetrackObjectSpawner : Component
{
    public SceneObject? template;
    public Vector3 position;
    public Vector3 rotation;
    public int count = 1;

    /// <summary>From each copy to the next.</summary>
    public Vector3 spawnStep = Vector3.UnitZ;
    public Vector3 rotationStep;

    /// <summary>Each copy is off by up to the two ranges, either way, and always the same for the same seed.</summary>
    public bool randomize;
    public int seed;
    public Vector3 positionRandom;
    public Vector3 rotationRandom;

    bool hasSpawned;

    /// <summary>Once only: when it comes alive, unless somebody needs the copies sooner.</summary>
    public void Spawn()
    {
        if (hasSpawned || template == null || !TryFindStart(out var racetrack, out var curveStart))
            return;
        hasSpawned = true;
        for (var i = 0; i < count; i++)
        {
            var place = position + spawnStep * i;
            var turn = Rotations.Euler(rotation + rotationStep * i);
            if (randomize)
            {
                // The race's own chance must not notice what stands on the track.
                var dice = new RandomSource(seed + i);
                place += Draw(dice, positionRandom);
                turn *= Rotations.Euler(Draw(dice, rotationRandom));
            }
            var copy = Templates.Instantiate(template, Owner);
            RacetrackUtil.PositionObjectOnRacetrack(copy, racetrack, place + Vector3.UnitZ * curveStart, turn);
            if (copy.GetComponent<RacetrackRelative>() is { } relative)
                (relative.position, relative.rotation) = (place, turn);
        }
    }

    protected override void OnCreate() => Spawn();

    static Vector3 Draw(RandomSource dice, Vector3 range) =>
        new(dice.Range(-range.X, range.X), dice.Range(-range.Y, range.Y), dice.Range(-range.Z, range.Z));

    bool TryFindStart(out Racetrack racetrack, out float curveStart)
    {
        var curve = Owner.GetComponentInParent<RacetrackCurve>(includeInactive: true);
        racetrack = Owner.GetComponentInParent<Racetrack>(includeInactive: true)!;
        curveStart = 0;
        if (racetrack == null || curve?.Index >= racetrack.Curves.Count)
            return false;
        position.Z = Math.Clamp(position.Z, 0, curve?.Length ?? racetrack.Path.TotalLength);
        curveStart = racetrack.Curves.Take(curve?.Index ?? 0).Sum(before => before.Length);
        return true;
    }
}
