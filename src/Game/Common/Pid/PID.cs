using Dova.Engine;

namespace VellPhysics.Common;

/// <summary>Pushes a value toward where it should be: by the error, by what the error has summed up to, and by how fast it changes.</summary>
public sealed class PID
{
    public float Kp;
    public float Kd;

    [Authored] float ki;
    [Authored] float kiThresh;
    [Authored] float maxAmplitude;

    float prevError;
    float integral;

    public PID(float kp, float ki, float kd)
    {
        Kp = kp;
        Ki = ki;
        Kd = kd;
    }

    /// <summary>Gains as configurations keep them: kp, ki, kd.</summary>
    public PID(Vector3 gains) : this(gains.X, gains.Y, gains.Z) { }

    /// <summary>Another gain forgets the sum: it was gathered for the old one.</summary>
    public float Ki
    {
        get => ki;
        set
        {
            if (MathF.Abs(value - ki) > float.Epsilon)
                integral = 0;
            ki = value;
        }
    }

    public float Update(float error, float deltaTime)
    {
        integral = MathF.Abs(error) <= kiThresh ? 0 : integral + error * deltaTime;
        var output = Kp * error + ki * integral + Kd * (error - prevError) / deltaTime;
        prevError = error;
        return maxAmplitude > 0 ? Math.Clamp(output, -maxAmplitude, maxAmplitude) : output;
    }

    public void Reset()
    {
        prevError = 0;
        integral = 0;
    }
}
