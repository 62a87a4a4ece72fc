namespace Dova.Engine.Cameras;

/// <summary>The steps in which a virtual camera finds its state.</summary>
public enum CameraStage { Body, Aim, Noise, Finalize }

/// <summary>Where a virtual camera stands and how it looks. Corrections lie on top of the raw pose and are not remembered by it.</summary>
public struct CameraState
{
    public Lens Lens;
    public Vector3 RawPosition;
    public Quaternion RawOrientation;
    public Vector3 PositionCorrection;
    public Quaternion OrientationCorrection;

    /// <summary>The direction that counts as up.</summary>
    public Vector3 ReferenceUp;

    /// <summary>The point looked at; only with <see cref="HasLookAt"/>.</summary>
    public Vector3 ReferenceLookAt;
    public bool HasLookAt;

    public readonly Vector3 CorrectedPosition => RawPosition + PositionCorrection;

    public readonly Quaternion CorrectedOrientation => RawOrientation * OrientationCorrection;

    /// <summary>With the roll of the lens.</summary>
    public readonly Quaternion FinalOrientation => Lens.Dutch == 0
        ? CorrectedOrientation
        : Quaternion.Normalize(CorrectedOrientation * Rotations.Euler(0, 0, Lens.Dutch));

    /// <summary>Between two states. The camera swings around what both look at instead of cutting through it.</summary>
    internal static CameraState Blend(in CameraState a, in CameraState b, float t)
    {
        var state = b;
        state.Lens = Lens.Blend(a.Lens, b.Lens, t);
        state.ReferenceUp = Vectors.Normalize(Vector3.Lerp(a.ReferenceUp, b.ReferenceUp, t));
        state.PositionCorrection = Vector3.Zero;
        state.OrientationCorrection = Quaternion.Identity;
        state.HasLookAt = a.HasLookAt && b.HasLookAt;
        if (!state.HasLookAt)
        {
            state.RawPosition = Vector3.Lerp(a.CorrectedPosition, b.CorrectedPosition, t);
            state.RawOrientation = Quaternion.Slerp(a.CorrectedOrientation, b.CorrectedOrientation, t);
            return state;
        }
        state.ReferenceLookAt = Vector3.Lerp(a.ReferenceLookAt, b.ReferenceLookAt, t);
        var fromA = a.CorrectedPosition - a.ReferenceLookAt;
        var fromB = b.CorrectedPosition - b.ReferenceLookAt;
        var distance = Numbers.Lerp(fromA.Length(), fromB.Length(), t);
        var turn = Quaternion.Slerp(Quaternion.Identity, Rotations.FromTo(fromA, fromB), t);
        state.RawPosition = state.ReferenceLookAt + Vectors.Normalize(Vector3.Transform(fromA, turn)) * distance;

        // Each camera's own look relative to its target is what is mixed, so that the target stays in the picture all the way.
        var lookA = Rotations.Look(-fromA, a.ReferenceUp);
        var lookB = Rotations.Look(-fromB, b.ReferenceUp);
        var aside = Quaternion.Slerp(Quaternion.Inverse(lookA) * a.CorrectedOrientation, Quaternion.Inverse(lookB) * b.CorrectedOrientation, t);
        state.RawOrientation = Quaternion.Normalize(
            Rotations.Look(state.ReferenceLookAt - state.RawPosition, state.ReferenceUp) * aside);
        return state;
    }
}
