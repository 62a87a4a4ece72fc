using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>Where the middle of some colliders lies and how hard they are to turn about it, as if all were of one stuff.</summary>
readonly record struct MassProperties(Vector3 Center, JSymmetricMatrix Inertia)
{
    /// <summary>Of a ball with a radius of a metre: for bodies without a volume.</summary>
    const float BallInertia = 0.4f;

    public static MassProperties Of(List<Collider> colliders, float mass)
    {
        var inertia = JSymmetricMatrix.Zero;
        var moment = JVector.Zero;
        var volume = 0f;
        foreach (var collider in colliders)
        {
            if (collider.IsTrigger)
                continue;
            foreach (var shape in collider.Shapes)
            {
                if (shape is not ConvexPart)
                    continue;
                shape.CalculateMassInertia(out var partInertia, out var partCenter, out var partVolume);
                inertia += partInertia;
                moment += partCenter * partVolume;
                volume += partVolume;
            }
        }
        if (volume <= 0)
            return new MassProperties(Vector3.Zero, JSymmetricMatrix.Identity * (BallInertia * mass));
        var center = moment * (1 / volume);
        inertia -= volume * (JSymmetricMatrix.Identity * center.LengthSquared() - JSymmetricMatrix.Outer(center));
        return new MassProperties(center, inertia * (mass / volume));
    }
}
