/*
 * Moves the particles of one system through a frame and keeps them packed at the front of their
 * array, oldest first. Advance ages and moves the living, closes the gaps of the dead, emits new
 * ones and then measures the bounds. New particles come from the rates, spread over the frame, and
 * from bursts tied to the time of the round. Positions are in the object's space if IsLocal is
 * set, otherwise in the world's.
 */
using System.Runtime.InteropServices;

namespace Dova.Engine.Rendering;

/// <summary>How particles are born, fly and die.</summary>
public sealed partial class ParticleSystem
{
    /// <summary>
    /// The part of the particles that is really born; Thicken makes up for the rest. At a share of
    /// 0.5 an alpha of 0.5 becomes 1 - 0.5² = 0.75, as much as two such particles cover one over
    /// the other.
    /// </summary>
    float Share => IsThick ? Quality.Current.ThickShare : 1;

    void Advance(float seconds)
    {
        if (seconds <= 0)
            return;
        var kept = 0;
        // Survivors move down in order, which WriteInstances relies on to draw the youngest first.
        // If 1 and 3 of five die, 0, 2 and 4 end up at 0, 1 and 2.
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            Move(ref particle, seconds);
            if (particle.Age >= particle.Lifetime)
                continue;
            if (kept < i)
                particles[kept] = particle;
            kept++;
        }
        // Has to come before emission, so that the places of the dead are free for the newborn.
        count = kept;
        EmitAlongTheWay(seconds);
        Measure();
    }

    void Move(ref Particle particle, float seconds)
    {
        // Whoever stops the time may set the longest step to nothing.
        var longest = Time.MaximumParticleDeltaTime > 0 ? Time.MaximumParticleDeltaTime : seconds;
        // Long frames are cut up: 0.05 seconds with a longest step of 0.03 make steps of 0.03 and
        // 0.02. With no seconds left nothing moves.
        for (; seconds > 0; seconds -= longest)
        {
            var step = Math.Min(seconds, longest);
            particle.Age += step;
            particle.Turn += particle.Spin * step;
            particle.Velocity -= Vector3.UnitY * (Gravity * step);
            if (Turbulence > 0)
                particle.Velocity += Whirl(particle.Position, particle.Seed) * (Turbulence * step);
            // Dividing slows a particle without ever turning it round, however long the step: a
            // Drag of 2 over half a second halves the speed.
            particle.Velocity /= 1 + Drag * step;
            particle.Position += particle.Velocity * step;
        }
    }

    /// <summary>
    /// Spreads the frame's particles over its time and the emitter's way in it: a bike makes half a metre a frame, and its smoke would
    /// come in lumps.
    /// </summary>
    void EmitAlongTheWay(float seconds)
    {
        var (position, rotation) = (Transform.Position, Transform.Rotation);
        // On the first frame and after a jump the way counts as zero, so no trail is laid across
        // the gap.
        var way = position - lastPosition;
        if (!hasPosition || way.LengthSquared() > TeleportDistance * TeleportDistance)
            (lastPosition, lastRotation, way, hasPosition) = (position, rotation, Vector3.Zero, true);
        if (IsEmitting && Emits)
        {
            var born = (RateOverTime * seconds + RateOverDistance * way.Length()) * Share;
            // The fraction left over from earlier frames brings the first birth forward. With 0.5
            // owed and 2 born, particles come at 0.25 and 0.75 of the frame, and 0.5 stays owed.
            var next = 1 - owed;
            for (owed += born; owed >= 1; owed--, next++)
                Emit(Math.Clamp(next / born, 0, 1), seconds);
        }
        if (IsEmitting)
            EndRound(seconds);
        (lastPosition, lastRotation) = (position, rotation);
    }

    /// <summary>
    /// With a Duration of 1, a time of 0.9 and a step of 0.3, the bursts after 0.9 come first, then
    /// time wraps to 0.2 and the new round's bursts up to there follow.
    /// </summary>
    void EndRound(float seconds)
    {
        EmitBursts(time, time + seconds);
        time += seconds;
        if (time < Duration)
            return;
        IsEmitting = IsLooping;
        // The check of Duration keeps the remainder from becoming NaN.
        time = IsLooping && Duration > 0 ? time % Duration : 0;
        if (IsLooping)
            EmitBursts(float.NegativeInfinity, time);
    }

    /// <summary>
    /// The start is left out and the end included, so a burst on the border of two frames comes
    /// once. Negative infinity takes in those at time 0.
    /// </summary>
    void EmitBursts(float after, float until)
    {
        if (!Emits)
            return;
        // Rounding up keeps small bursts alive: 3 at a share of 0.5 give 2, and 1 still gives 1.
        foreach (var burst in Bursts)
            if (burst.Time > after && burst.Time <= until && burst.Time < Duration)
                Emit((int)MathF.Ceiling(burst.Count * Share));
    }

    /// <summary>A particle that was born at a part of the frame and has flown since.</summary>
    void Emit(float part, float seconds)
    {
        // When the array is full the new particle is dropped and the living stay.
        if (count >= particles.Length)
            return;
        var (position, rotation) = hasPosition
            ? (Vector3.Lerp(lastPosition, Transform.Position, part), Quaternion.Slerp(lastRotation, Transform.Rotation, part))
            : (Transform.Position, Transform.Rotation);
        var offset = new Vector3(Dice.Range(-Area.X, Area.X), Dice.Range(-Area.Y, Area.Y), Dice.Range(-Area.Z, Area.Z));
        var velocity = Direction() * Dice.Range(StartSpeed.X, StartSpeed.Y);
        // Local particles stay in the object's space until WriteInstances transforms them.
        if (!IsLocal)
        {
            offset = position + Vector3.Transform(offset, rotation);
            velocity = Vector3.Transform(velocity, rotation);
            // Bursts pass zero seconds, so they take along none of the object's speed.
            if (hasPosition && seconds > 0)
                velocity += (Transform.Position - lastPosition) / seconds * InheritedSpeed;
        }
        ref var particle = ref particles[count++];
        particle = new Particle
        {
            Position = offset,
            Velocity = velocity,
            Lifetime = Math.Max(0.01f, Dice.Range(StartLifetime.X, StartLifetime.Y)),
            Size = Dice.Range(StartSize.X, StartSize.Y),
            Turn = Dice.Range(0, MathF.Tau),
            Spin = float.DegreesToRadians(Dice.Range(Spin.X, Spin.Y)),
            Color = Thicken(StartColor * Palette[Dice.Range(0, Palette.Length)]),
            Seed = Dice.Range(0f, 1f),
        };
        // Flies the rest of the frame: born at 0.25 of 0.02 seconds, it moves on for 0.015.
        // Advance has moved the others before, so none moves twice.
        Move(ref particle, (1 - part) * seconds);
    }

    /// <summary>Fewer particles shall cover or light up as much.</summary>
    Color Thicken(in Color color) => Share == 1 ? color : color.WithAlpha(
        Materials is [{ Shader.Blend: BlendMode.Add }, ..] ? color.A / Share : 1 - MathF.Pow(1 - color.A, 1 / Share));

    /// <summary>Evenly over the cap around forward.</summary>
    Vector3 Direction()
    {
        // Equal steps in z cover equal areas of a sphere, so an even draw of z doesn't crowd the
        // middle. An Angle of 0 gives straight forward, 180 the whole sphere.
        var z = Dice.Range(MathF.Cos(float.DegreesToRadians(Angle)), 1);
        var around = Dice.Range(0, MathF.Tau);
        // Rounding could otherwise put a tiny negative number under the root.
        var radius = MathF.Sqrt(Math.Max(0, 1 - z * z));
        return new Vector3(MathF.Cos(around) * radius, MathF.Sin(around) * radius, z);
    }

    /// <summary>
    /// A smooth field of sines, so a particle's push changes gradually along its way. The seed
    /// shifts the phases, so particles at the same place drift apart.
    /// </summary>
    static Vector3 Whirl(Vector3 at, float seed)
    {
        var phase = seed * 9;
        return new Vector3(
            MathF.Sin(at.Y * 1.7f + at.Z * 1.1f + phase), MathF.Sin(at.Z * 1.9f + at.X * 1.3f + phase * 2) * 0.6f,
            MathF.Sin(at.X * 1.6f + at.Y * 1.2f + phase * 3));
    }

    /// <summary>
    /// Widens the box around the centres by the largest size plus streak. With no particles the old
    /// bounds stay, but then DrawnMesh is null.
    /// </summary>
    void Measure()
    {
        if (count == 0)
            return;
        var (bounds, reach) = (Bounds.Empty, 0f);
        for (var i = 0; i < count; i++)
        {
            ref readonly var particle = ref particles[i];
            bounds.Include(particle.Position);
            reach = Math.Max(reach, particle.Size + particle.Velocity.Length() * Stretch);
        }
        // Curves make particles grow, three times as large at most in what we draw.
        reach *= 3;
        bounds = new Bounds(bounds.Min - new Vector3(reach), bounds.Max + new Vector3(reach));
        worldBounds = IsLocal ? bounds.Transformed(Transform.LocalToWorld) : bounds;
    }

    /// <summary>
    /// The runtime may reorder the fields, as WriteInstances copies them one by one and not as raw
    /// memory.
    /// </summary>
    [StructLayout(LayoutKind.Auto)]
    struct Particle
    {
        public Vector3 Position, Velocity;
        /// <summary>
        /// Age and Lifetime are in seconds, Turn in radians, Spin in radians a second. Lifetime is
        /// at least 0.01, because WriteInstances divides by it.
        /// </summary>
        public float Age, Lifetime, Size, Turn, Spin, Seed;
        public Color Color;
    }
}
