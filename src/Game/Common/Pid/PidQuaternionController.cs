namespace VellPhysics.Common;

/// <summary>Gives the angular acceleration that turns a body toward an orientation.</summary>
public sealed class PidQuaternionController
{
    /// <summary>One for each component of a quaternion.</summary>
    readonly PidController[] internalController;

    public PidQuaternionController(float kp, float ki, float kd)
    {
        PidController.Require(kp, nameof(kp), nameof(kp));
        PidController.Require(ki, nameof(ki), nameof(ki));
        PidController.Require(kd, nameof(kd), nameof(kd));
        internalController = [new(kp, ki, kd), new(kp, ki, kd), new(kp, ki, kd), new(kp, ki, kd)];
    }

    /// <summary>Gains as configurations keep them: kp, ki, kd.</summary>
    public PidQuaternionController(Vector3 gains) : this(gains.X, gains.Y, gains.Z) { }

    public float Kp
    {
        get => internalController[0].Kp;
        set
        {
            foreach (var controller in internalController)
                controller.Kp = value;
        }
    }

    public float Ki
    {
        get => internalController[0].Ki;
        set
        {
            foreach (var controller in internalController)
                controller.Ki = value;
        }
    }

    public float Kd
    {
        get => internalController[0].Kd;
        set
        {
            foreach (var controller in internalController)
                controller.Kd = value;
        }
    }

    /// <summary>Radians a second squared; the angular velocity is in radians a second.</summary>
    public Vector3 ComputeRequiredAngularAcceleration(Quaternion currentOrientation, Quaternion desiredOrientation,
        Vector3 currentAngularVelocity, float deltaTime)
    {
        var required = QuaternionExtensions.RequiredRotation(currentOrientation, desiredOrientation);
        var error = Quaternion.Identity.Subtract(required);
        var delta = new Quaternion(currentAngularVelocity, 0) * required;
        var output = new Quaternion(
            internalController[0].ComputeOutput(error.X, delta.X, deltaTime),
            internalController[1].ComputeOutput(error.Y, delta.Y, deltaTime),
            internalController[2].ComputeOutput(error.Z, delta.Z, deltaTime),
            internalController[3].ComputeOutput(error.W, delta.W, deltaTime));
        var turn = MultiplyAsVector(AcrossRotation(required), output).Multiply(-2) * Quaternion.Inverse(required);
        return new Vector3(turn.X, turn.Y, turn.Z);
    }

    /// <summary>The matrix times the quaternion read as (w, x, y, z).</summary>
    public static Quaternion MultiplyAsVector(Matrix4x4 matrix, Quaternion quaternion)
    {
        var vector = new Vector4(quaternion.W, quaternion.X, quaternion.Y, quaternion.Z);
        var result = Vector4.Transform(vector, Matrix4x4.Transpose(matrix));
        return new Quaternion(result.Y, result.Z, result.W, result.X);
    }

    /// <summary>Removes from a quaternion, read as (w, x, y, z), what points along the rotation and so turns nothing.</summary>
    static Matrix4x4 AcrossRotation(Quaternion q)
    {
        float xx = q.X * q.X, yy = q.Y * q.Y, zz = q.Z * q.Z, ww = q.W * q.W;
        float wx = q.W * q.X, wy = q.W * q.Y, wz = q.W * q.Z, xy = q.X * q.Y, xz = q.X * q.Z, yz = q.Y * q.Z;
        return new Matrix4x4(
            xx + yy + zz, -wx, -wy, -wz,
            -wx, ww + yy + zz, -xy, -xz,
            -wy, -xy, ww + xx + zz, -yz,
            -wz, -xz, -yz, ww + xx + yy);
    }
}
