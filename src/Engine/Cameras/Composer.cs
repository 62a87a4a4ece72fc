namespace Dova.Engine.Cameras;

/// <summary>Turns so that a point beside the target stands at a chosen place of the picture.</summary>
public sealed class Composer : CameraStep
{
    /// <summary>From the target to the point looked at, along the target's axes.</summary>
    public Vector3 TrackedObjectOffset;

    /// <summary>Where that point stands: 0 to 1 from the lower left corner.</summary>
    public Vector2 ScreenPosition = new(0.5f, 0.5f);

    /// <summary>Seconds to turn after a point that moves about its target.</summary>
    public float Damping;

    Quaternion last = Quaternion.Identity;

    public override CameraStage Stage => CameraStage.Aim;

    protected internal override void Apply(VirtualCamera camera, ref CameraState state, float deltaTime)
    {
        if (camera.LookAt is not { } target)
            return;
        var rotation = target.Rotation;
        state.ReferenceLookAt = target.Position + Vector3.Transform(TrackedObjectOffset, rotation);
        var way = state.ReferenceLookAt - state.CorrectedPosition;
        if (way.LengthSquared() < 1e-6f)
            return;
        var wanted = Rotations.Look(way, state.ReferenceUp);
        if (ScreenPosition != new Vector2(0.5f, 0.5f))
            wanted *= Quaternion.Inverse(Aside(state.Lens.FieldOfView));

        // Remembered relative to the target, so that a target that turns the whole world, as in a loop, leaves no lag.
        var relative = Quaternion.Inverse(rotation) * wanted;
        last = Quaternion.Slerp(relative, last, Remaining(Damping, deltaTime));
        state.RawOrientation = Quaternion.Normalize(rotation * last);
    }

    /// <summary>The turn from the middle of the picture to the wanted place.</summary>
    Quaternion Aside(float fieldOfView)
    {
        var height = MathF.Tan(fieldOfView / 2 * Angles.ToRadians);
        var place = (ScreenPosition * 2 - Vector2.One) * new Vector2(height * Screen.AspectRatio, height);
        return Rotations.Look(new Vector3(place, 1));
    }
}
