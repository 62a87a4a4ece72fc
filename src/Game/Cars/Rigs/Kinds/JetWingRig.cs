using Dova.Camera;
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.Core.Cars;

/// <summary>A wing on the rider's back. It banks and pitches by how it moves across the track; its features don't run.</summary>
public sealed class JetWingRig : VehicleRig
{
    /// <summary>Degrees; the gains are degrees for each metre a second.</summary>
    public float maxRollAngle, rollGain, maxPitchAngle, pitchGain;
    public float damping;

    /// <summary>Lets the rider's limbs swing. It comes in with this speed, or being set down would throw them about.</summary>
    public Inertia? inertia;
    public float inertiaWeightSpeed = 1;
    public CompositeCarCameraMode trickCameraMode;

    /// <summary>Strapped to the rider's chest, wherever that goes.</summary>
    public Transform[] worn = [];

    Vector2 previousPlace, speed, speedVelocity;
    float inertiaWeightTime;

    Vector2 Place => trackController.TrackPosition.AsVector2();

    public override void OnRespawn(CarIdentityData carIdentityData)
    {
        base.OnRespawn(carIdentityData);
        // Being carried to another place is no flying.
        previousPlace = Place;
        inertiaWeightTime = 0;
        inertia?.ResetBodies();
    }

    protected override void Initialize()
    {
        base.Initialize();
        FilmTricksFrom(trickCameraMode);
    }

    protected override void OnEnable() => (previousPlace, speed, speedVelocity) = (Place, Vector2.Zero, Vector2.Zero);

    protected override void OnDisable() { }

    protected override void OnLateUpdate()
    {
        var frame = Time.DeltaTime;
        var measured = frame > 0 ? (Place - previousPlace) / frame : Vector2.Zero;
        previousPlace = Place;
        inertia?.Weight = Numbers.Clamp01(inertiaWeightTime);
        inertiaWeightTime += frame * inertiaWeightSpeed;
        speed = Smooth.Damp(speed, measured, ref speedVelocity, damping, frame);
        var free = 1 - (tricksController?.TricksLayerWeight ?? 0);
        var pitch = Math.Clamp(-speed.Y * pitchGain, -maxPitchAngle, maxPitchAngle);
        var roll = Math.Clamp(-speed.X * rollGain, -maxRollAngle, maxRollAngle);
        Transform.LocalRotation = Rotations.Euler(pitch * free, 0, roll * free);
        if (characterSocket?.Biped?.Chest is { } chest)
            foreach (var part in worn)
                part.SetPose(chest.Position, chest.Rotation);
    }
}
