namespace Weftline;

/// <summary>
/// A short straight piece of the path: the frame at its start and the changes up to the next. Places lie in the racetrack's space.
/// </summary>
public sealed class RacetrackSegment
{
    /// <summary>Beyond this a sheared frame would stretch without end.</summary>
    public const float maxShearAngle = 89;

    const float ToRadians = MathF.PI / 180;

    public Vector3 Position;
    public Vector3 PositionDelta;

    /// <summary>Pitch, heading and bank in degrees.</summary>
    public Vector3 Direction;
    public Vector3 DirectionDelta;
    public float BankPivotX;
    public float BankPivotXDelta;
    public RacetrackWidening Widening;
    public RacetrackWidening WideningDelta;
    public float Length;
    public RacetrackCurve Curve = null!;

    /// <summary>From (across, up, <paramref name="segZ"/>) into the racetrack's space.</summary>
    public Matrix4x4 GetSegmentToTrack(float segZ)
    {
        var c = segZ / Length;
        var direction = Direction + c * DirectionDelta;
        var pivot = BankPivotX + c * BankPivotXDelta;
        var heading = Matrix4x4.CreateFromYawPitchRoll(direction.Y * ToRadians, direction.X * ToRadians, 0);
        var matrix = Matrix4x4.CreateTranslation(-pivot, 0, -segZ) * Matrix4x4.CreateRotationZ(direction.Z * ToRadians);
        matrix.M41 += pivot;
        matrix *= heading;
        matrix.Translation += Position + c * PositionDelta;
        return matrix;
    }

    /// <summary>The same surface, with every vertical line of the cross-section left vertical.</summary>
    public Matrix4x4 GetShearSegmentToTrack(float segZ)
    {
        var c = segZ / Length;
        var direction = Direction + c * DirectionDelta;
        var pivot = BankPivotX + c * BankPivotXDelta;
        var bankShear = Matrix4x4.Identity;
        bankShear.M12 = (float)Math.Tan(ClampShearAngle(direction.Z) * Math.PI / 180);
        var pitchShear = Matrix4x4.Identity;
        pitchShear.M32 = (float)Math.Tan(ClampShearAngle(direction.X) * Math.PI / 180);
        var matrix = Matrix4x4.CreateTranslation(-pivot, 0, -segZ) * bankShear;
        matrix.M41 += pivot;
        matrix = matrix * pitchShear * Matrix4x4.CreateRotationY(direction.Y * ToRadians);
        matrix.Translation += Position + c * PositionDelta;
        return matrix;
    }

    public RacetrackWidening GetWidening(float segZ) => Widening + WideningDelta * (segZ / Length);

    /// <summary>Leaves out place and heading: a stretch stays the same stretch wherever the track before it leads.</summary>
    public void CalcHash(IHasher hasher)
    {
        hasher.RoundedFloat(Length)
            .RoundedFloat(RacetrackUtil.LocalAngle(Direction.X))
            .RoundedFloat(RacetrackUtil.LocalAngle(Direction.Z))
            .RoundedFloat(BankPivotX)
            .RoundedFloat(BankPivotXDelta)
            .Vector3(DirectionDelta);
        Widening.CalcHash(hasher);
        WideningDelta.CalcHash(hasher);
    }

    internal RacetrackSegment Copy() => (RacetrackSegment)MemberwiseClone();

    static float ClampShearAngle(float angle) => Math.Clamp(angle, -maxShearAngle, maxShearAngle);
}
