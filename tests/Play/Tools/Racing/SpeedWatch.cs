using Dova.Common.Physics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Play.Racing;

/// <summary>Notes each moment in which the road itself does something to a rider that he can't understand.</summary>
sealed class SpeedWatch
{
    /// <summary>Frames in which half the speed mustn't go, and those in which nobody may be thrown up.</summary>
    const int Moment = 24, Instant = 6;

    /// <summary>Seconds for which a wreck, a hit or a coming back explains what follows, and for which one fault is noted once.</summary>
    const float Excuse = 0.6f, Once = 1.5f;

    /// <summary>Metres a second: slower ones have nothing to lose; a landing shakes as much; and a slope makes faster.</summary>
    const float Riding = 12, Shaken = 4, Downhill = 12;

    /// <summary>Metres up for each metre along that the steepest ramp lifts a rider.</summary>
    const float SteepestRamp = 0.4f;

    /// <summary>Metres in a frame beyond what his speed explains.</summary>
    const float Jump = 0.6f;

    readonly CarRaceData rider;
    readonly RigidBody body;

    /// <summary>Metres a second that a boost gives at once to who flies, while his top speed has yet to follow.</summary>
    readonly float kick;

    readonly Action<string> note;
    readonly Vector3[] velocities = new Vector3[Moment];
    Vector3 lastPlace;
    int frames;
    float excused = Excuse, noted, topSpeed;

    public SpeedWatch(CarScope car, CarRaceData rider, Action<string> note)
    {
        (this.rider, body, this.note) = (rider, rider.CarController.RigidBody, note);
        kick = car.Resolve<SpeedModifySystem>().Config.DefaultSpeedBoost;
        var touches = car.Resolve<CollisionsHandler>();
        touches.CollisionEntered += OnTouched;
        touches.CollisionStayed += OnTouched;
        rider.CarRespawnTrigger.Respawned += _ => Forget();
    }

    public void Look()
    {
        // Nobody sees a rival who is carried to the player's back, and behind the line all roll out.
        if (rider.CarHealth.IsExploded || rider.IgnoreNextMoveDelta || !rider.IsActive)
            Forget();
        var (velocity, place) = (body.Velocity, body.Position);
        topSpeed = Math.Max(rider.CarController.InstantMaxSpeed, topSpeed - TestGame.Frame);
        (excused, noted) = (excused - TestGame.Frame, noted - TestGame.Frame);
        if (frames > Moment && excused <= 0 && noted <= 0 && Judge(velocity, Vector3.Distance(place, lastPlace)) is { } fault)
        {
            var at = rider.Car.TrackPosition;
            note(FormattableString.Invariant(
                $"{(rider.CarIdentityData.IsPlayer ? "player" : $"rival {rider.CarIdentityData.Index}")} {fault} at {at.Z:0} m, {at.X:0.0} across, {at.Y:0.0} high"));
            noted = Once;
        }
        velocities[frames++ % Moment] = velocity;
        lastPlace = place;
    }

    string? Judge(Vector3 velocity, float way)
    {
        var (speed, before) = (velocity.Length(), velocities[frames % Moment].Length());
        if (before > Riding && speed < before / 2)
            return FormattableString.Invariant($"stops from {before * 3.6f:0} to {speed * 3.6f:0} km/h");
        if (way > Math.Max(speed, velocities[(frames - 1) % Moment].Length()) * TestGame.Frame * 2 + Jump)
            return FormattableString.Invariant($"jumps {way:0.0} m");
        var up = Vector3.TransformNormal(Vector3.UnitY, rider.Car.CurrentTrackPoint.WorldFromSegment);
        // Whoever falls from a leap falls as fast as he likes.
        var level = Vectors.ProjectOnPlane(velocity, up).Length();
        var isKicked = !rider.CarController.IsGrounded && rider.CarSpeedModifySystem.IsBoosting.Value;
        if (level > topSpeed + Downhill + (isKicked ? kick : 0))
            return FormattableString.Invariant($"rides {level * 3.6f:0} km/h and can {topSpeed * 3.6f:0}");
        var (rise, earlier) = (Vector3.Dot(velocity, up), Vector3.Dot(velocities[(frames - Instant) % Moment], up));
        return rise > Math.Max(0, earlier) + Shaken && rise > SteepestRamp * speed ? FormattableString.Invariant($"is thrown up with {rise:0} m/s") : null;
    }

    void OnTouched(in Contact contact)
    {
        if (contact.OtherBody != null)
            excused = Excuse;
    }

    void Forget() => (excused, frames) = (Excuse, 0);
}
