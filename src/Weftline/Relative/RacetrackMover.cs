/*
 * Advances a distance by speed and frame time, clamps it to the track above and passes it to the
 * RacetrackRelative on the same object, which does the placing. At the ends it reverses both speed
 * and heading.
 */
namespace Weftline;

/// <summary>Moves its object up and down the track at a steady speed.</summary>
public sealed class RacetrackMover : Component
{
    static readonly Quaternion AboutTurn = Rotations.Euler(0, 180, 0);

    public float speed = 10;
    public RacetrackRelative? racetrackRelative;
    public float distanceAlongTrack;
    public bool reverseDirection;

    protected override void OnCreate() =>
        racetrackRelative = Owner.GetComponent<RacetrackRelative>() ?? Owner.AddComponent<RacetrackRelative>();

    protected override void OnUpdate()
    {
        distanceAlongTrack += speed * Time.DeltaTime;
        if (Owner.GetComponentInParent<Racetrack>() is { } track)
        {
            var length = track.RacetrackLength;
            // The direction is checked so that each end turns the object once: at 100.1 of 100 it
            // turns and is clamped to 100, and the next frame leads back.
            if (distanceAlongTrack >= length && !reverseDirection)
                TurnAbout(-MathF.Abs(speed));
            else if (distanceAlongTrack <= 0 && reverseDirection)
                TurnAbout(MathF.Abs(speed));
            distanceAlongTrack = Math.Clamp(distanceAlongTrack, 0, length);
        }
        racetrackRelative!.position.Z = distanceAlongTrack;
        racetrackRelative.PositionOnRacetrack();
    }

    void TurnAbout(float newSpeed)
    {
        reverseDirection = !reverseDirection;
        speed = newSpeed;
        racetrackRelative!.rotation = AboutTurn * racetrackRelative.rotation;
    }
}
