namespace Dova.Engine;

/// <summary>What the vector types lack.</summary>
public static class Vectors
{
    const float Tiny = 1e-15f;

    /// <summary>The part of the vector along the direction; zero when there is no direction.</summary>
    public static Vector3 Project(Vector3 vector, Vector3 direction)
    {
        var square = direction.LengthSquared();
        return square < Tiny ? Vector3.Zero : direction * (Vector3.Dot(vector, direction) / square);
    }

    /// <summary>The part of the vector that lies in the plane with this normal.</summary>
    public static Vector3 ProjectOnPlane(Vector3 vector, Vector3 normal) => vector - Project(vector, normal);

    /// <summary>Length 1, or zero for a vector too short to have a direction.</summary>
    public static Vector3 Normalize(Vector3 vector)
    {
        var length = vector.Length();
        return length > 1e-5f ? vector / length : Vector3.Zero;
    }

    /// <summary>The same direction, at most this long.</summary>
    public static Vector3 ClampLength(Vector3 vector, float longest)
    {
        var square = vector.LengthSquared();
        return square > longest * longest ? vector * (longest / MathF.Sqrt(square)) : vector;
    }

    /// <summary>At most so far toward the target, and never past it.</summary>
    public static Vector3 MoveTowards(Vector3 current, Vector3 target, float farthest)
    {
        var way = target - current;
        var length = way.Length();
        return length <= farthest || length == 0 ? target : current + way * (farthest / length);
    }

    /// <inheritdoc cref="MoveTowards(Vector3, Vector3, float)"/>
    public static Vector2 MoveTowards(Vector2 current, Vector2 target, float farthest)
    {
        var way = target - current;
        var length = way.Length();
        return length <= farthest || length == 0 ? target : current + way * (farthest / length);
    }
}
