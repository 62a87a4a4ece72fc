/*
 * Sums proportional, integral and derivative parts into an output between -1000 and 1000. The sum
 * of errors lives on between calls of ComputeOutput, so each controlled value needs its own
 * instance.
 */
namespace VellPhysics.Common;

/// <summary>A controller with bounded output whose caller measures the rate of change itself.</summary>
public sealed class PidController
{
    const float MaxOutput = 1000;

    float integralMax;
    float integral;
    float kp;
    float ki;
    float kd;

    public PidController(float kp, float ki, float kd)
    {
        // Checked ahead of the setters, so that the exception names the constructor's parameter
        // and not "value".
        Require(kp, nameof(kp), nameof(kp));
        Require(ki, nameof(ki), nameof(ki));
        Require(kd, nameof(kd), nameof(kd));
        Kp = kp;
        Ki = ki;
        Kd = kd;
    }

    public float Kp
    {
        get => kp;
        set
        {
            Require(value, nameof(Kp));
            kp = value;
        }
    }

    public float Ki
    {
        get => ki;
        set
        {
            Require(value, nameof(Ki));
            ki = value;
            // Bounds the sum so that the integral part alone can't exceed the output limit: a gain
            // of 2 allows 500. A gain of 0 gives infinity, hence no bound.
            integralMax = MaxOutput / value;
            // The sum survives a change of gain, but has to fit the new bound.
            integral = Math.Clamp(integral, -integralMax, integralMax);
        }
    }

    public float Kd
    {
        get => kd;
        set
        {
            Require(value, nameof(Kd));
            kd = value;
        }
    }

    /// <param name="delta">What the derivative gain works on, over the time since the last call.</param>
    public float ComputeOutput(float error, float delta, float deltaTime)
    {
        // The time step must not be 0, as the derivative part is divided by it.
        integral = Math.Clamp(integral + error * deltaTime, -integralMax, integralMax);
        return Math.Clamp(kp * error + ki * integral + kd * delta / deltaTime, -MaxOutput, MaxOutput);
    }

    internal static void Require(float gain, string name, string parameter = "value")
    {
        if (gain < 0)
            throw new ArgumentOutOfRangeException(parameter, $"{name} must be a non-negative number.");
    }
}
