namespace Dova.Engine;

/// <summary>
/// Values that follow a target like a critically damped spring. The caller keeps one velocity for each value it smooths.
/// </summary>
public static class Smooth
{
    const float ShortestTime = 0.0001f;

    /// <summary>One step toward the target, which is reached in about <paramref name="smoothTime"/> seconds.</summary>
    public static float Damp(float current, float target, ref float velocity, float smoothTime, float deltaTime,
        float maxSpeed = float.PositiveInfinity)
    {
        var (omega, decay) = Spring(ref smoothTime, deltaTime);
        var reach = maxSpeed * smoothTime;
        var change = Math.Clamp(current - target, -reach, reach);
        var step = (velocity + omega * change) * deltaTime;
        var result = current - change + (change + step) * decay;
        if ((target > current) == (result > target))
        {
            velocity = 0;
            return target;
        }
        velocity = (velocity - omega * step) * decay;
        return result;
    }

    /// <inheritdoc cref="Damp(float, float, ref float, float, float, float)"/>
    public static Vector3 Damp(Vector3 current, Vector3 target, ref Vector3 velocity, float smoothTime, float deltaTime,
        float maxSpeed = float.PositiveInfinity)
    {
        // The speed is limited along the way; each axis stops at its own target.
        var reach = maxSpeed * Math.Max(ShortestTime, smoothTime);
        var goal = Vectors.MoveTowards(current, target, reach);
        return new Vector3(
            Damp(current.X, goal.X, ref velocity.X, smoothTime, deltaTime),
            Damp(current.Y, goal.Y, ref velocity.Y, smoothTime, deltaTime),
            Damp(current.Z, goal.Z, ref velocity.Z, smoothTime, deltaTime));
    }

    /// <inheritdoc cref="Damp(float, float, ref float, float, float, float)"/>
    public static Vector2 Damp(Vector2 current, Vector2 target, ref Vector2 velocity, float smoothTime, float deltaTime,
        float maxSpeed = float.PositiveInfinity)
    {
        var velocity3 = new Vector3(velocity, 0);
        var result = Damp(new Vector3(current, 0), new Vector3(target, 0), ref velocity3, smoothTime, deltaTime, maxSpeed);
        velocity = new Vector2(velocity3.X, velocity3.Y);
        return new Vector2(result.X, result.Y);
    }

    /// <summary>The same for degrees, along the shorter way round.</summary>
    public static float DampAngle(float current, float target, ref float velocity, float smoothTime, float deltaTime,
        float maxSpeed = float.PositiveInfinity) =>
        Damp(current, current + Angles.Delta(current, target), ref velocity, smoothTime, deltaTime, maxSpeed);

    static (float Omega, float Decay) Spring(ref float smoothTime, float deltaTime)
    {
        smoothTime = Math.Max(ShortestTime, smoothTime);
        var omega = 2 / smoothTime;
        var x = omega * deltaTime;
        return (omega, 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x));
    }
}
