namespace Dova.Engine.Rendering;

/// <summary>Where particles come out.</summary>
public enum EmissionShape
{
    Point,

    /// <summary>Forward, out of a disc, spread by the angle.</summary>
    Cone,

    /// <summary>Outward from within a ball.</summary>
    Sphere,

    /// <summary>Forward, from anywhere within a box.</summary>
    Box,
}

/// <summary>Many particles at one moment of each round.</summary>
public record struct Burst(float Time, int Count);

/// <summary>
/// Many short-lived spots: smoke, sparks, flames, streaks of wind. It plays with everything below it that is a particle system too.
/// Pairs of numbers are ranges from which each particle draws its own value.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    public int MaxParticles = 200;

    /// <summary>Length of a round in seconds.</summary>
    public float Duration = 1;
    public bool IsLooping = true;
    public bool PlaysOnEnable;

    /// <summary>Particles move with the object instead of staying behind in the world.</summary>
    public bool IsLocal;

    public Vector2 StartLifetime = new(1, 1);
    public Vector2 StartSpeed = new(1, 1);
    public Vector2 StartSize = new(0.2f, 0.2f);

    /// <summary>In degrees.</summary>
    public Vector2 StartRotation;
    public Color StartColor = Color.White;

    public float RateOverTime = 10;

    /// <summary>Particles a metre that the object moves.</summary>
    public float RateOverDistance;
    public Burst[] Bursts = [];

    public EmissionShape Shape = EmissionShape.Cone;
    public float Radius = 0.1f;
    public float Angle = 15;
    public Vector3 BoxSize = Vector3.One;

    /// <summary>Pull downwards in metres a second, each second; negative lets them rise.</summary>
    public float Gravity;

    /// <summary>Share of the speed that the air takes in a second.</summary>
    public float Drag;

    /// <summary>Share of the object's own speed that particles take along.</summary>
    public float InheritedSpeed;

    /// <summary>Degrees a second.</summary>
    public Vector2 Spin;

    /// <summary>Over the life of a particle, 0 to 1; null leaves it as it began.</summary>
    public Gradient? ColorOverLife;
    public AnimationCurve? SizeOverLife;

    /// <summary>Draws particles out along their way, by so many seconds of it.</summary>
    public float Stretch;

    readonly RandomSource random = new(RandomSource.Shared.Range(1, int.MaxValue));
    Particle[] particles = [];
    ParticleMesh? shown;
    int count;
    float time, owed;
    Vector3 lastPosition;
    bool hasPosition;

    /// <summary>Whether new particles come out or old ones still live.</summary>
    public bool IsPlaying => IsEmitting || count > 0;

    public bool IsEmitting { get; private set; }

    public int ParticleCount => count;

    internal override Mesh? DrawnMesh => count > 0 ? shown?.Mesh : null;

    internal override bool IsInWorldSpace => !IsLocal;

    /// <summary>Begins a round, with all particle systems below unless told otherwise.</summary>
    public void Play(bool withChildren = true)
    {
        IsEmitting = true;
        time = owed = 0;
        hasPosition = false;
        if (withChildren)
            foreach (var child in Below())
                child.Play(withChildren: false);
    }

    /// <summary>No new particles; those that live finish their life unless they are cleared.</summary>
    public void Stop(bool withChildren = true, bool clears = false)
    {
        IsEmitting = false;
        if (clears)
            Clear(withChildren: false);
        if (withChildren)
            foreach (var child in Below())
                child.Stop(withChildren: false, clears);
    }

    public void Clear(bool withChildren = true)
    {
        count = 0;
        if (withChildren)
            foreach (var child in Below())
                child.Clear(withChildren: false);
    }

    /// <summary>Lets out so many at once.</summary>
    public void Emit(int amount)
    {
        for (; amount > 0; amount--)
            Add(Vector3.Zero);
    }

    /// <summary>Runs ahead as if the seconds had gone by.</summary>
    public void Simulate(float seconds)
    {
        for (var step = Math.Max(Time.MaximumParticleDeltaTime, 0.005f); seconds > 0; seconds -= step)
            Advance(Math.Min(step, seconds));
        Show();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        hasPosition = false;
        if (PlaysOnEnable)
            Play(withChildren: false);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        IsEmitting = false;
        count = 0;
    }

    protected internal override void OnDestroy() => shown?.Mesh.Dispose();

    protected internal override void OnLateUpdate()
    {
        if (IsPlaying && Time.DeltaTime > 0)
            Simulate(Time.DeltaTime);
    }

    internal override void RefreshBounds()
    {
        if (shown != null && count > 0)
            worldBounds = IsLocal ? shown.Mesh.Bounds.Transformed(Transform.LocalToWorld) : shown.Mesh.Bounds;
        else
            worldBounds = new Bounds(Transform.Position, Transform.Position);
    }

    List<ParticleSystem> Below()
    {
        var below = Owner.GetComponentsInChildren<ParticleSystem>(includeInactive: true);
        below.Remove(this);
        return below;
    }

    void Advance(float step)
    {
        var position = Transform.Position;
        var moved = hasPosition ? position - lastPosition : Vector3.Zero;
        (lastPosition, hasPosition) = (position, true);
        if (IsEmitting)
            EmitDue(step, moved);

        var slowing = MathF.Exp(-Drag * step);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += step;
            if (particle.Age >= particle.Lifetime)
            {
                particles[i--] = particles[--count];
                continue;
            }
            particle.Velocity = particle.Velocity * slowing - Vector3.UnitY * (Gravity * step);
            particle.Position += particle.Velocity * step;
            particle.Rotation += particle.Spin * step;
        }
    }

    void EmitDue(float step, Vector3 moved)
    {
        owed += RateOverTime * step + RateOverDistance * moved.Length();
        var velocity = moved / step * InheritedSpeed;
        for (; owed >= 1; owed--)
            Add(velocity);

        var end = time + step;
        EmitBursts(time, end);
        if (end >= Duration)
        {
            IsEmitting = IsLooping;
            end = Duration > 0 ? (end - Duration) % Duration : 0;
            if (IsLooping)
                EmitBursts(0, end);
        }
        time = end;
    }

    void EmitBursts(float from, float to)
    {
        foreach (var burst in Bursts)
            if (burst.Time >= from && burst.Time < to)
                Emit(burst.Count);
    }

    void Add(Vector3 velocity)
    {
        if (particles.Length != MaxParticles)
            Array.Resize(ref particles, MaxParticles);
        if (count >= particles.Length)
            return;
        var (place, direction) = Draw();
        if (!IsLocal)
        {
            place = Transform.TransformPoint(place);
            direction = Transform.TransformDirection(direction);
        }
        particles[count++] = new Particle
        {
            Position = place,
            Velocity = direction * Between(StartSpeed) + velocity,
            Lifetime = Math.Max(0.01f, Between(StartLifetime)),
            Size = Between(StartSize),
            Rotation = Between(StartRotation),
            Spin = Between(Spin),
            Color = StartColor,
        };
    }

    float Between(Vector2 range) => range.X == range.Y ? range.X : random.Range(range.X, range.Y);

    (Vector3 Place, Vector3 Direction) Draw()
    {
        switch (Shape)
        {
            case EmissionShape.Cone:
                var spot = random.InsideUnitCircle();
                var spread = MathF.Tan(float.DegreesToRadians(Math.Clamp(Angle, 0, 89)));
                return (new Vector3(spot * Radius, 0), Vector3.Normalize(new Vector3(spot * spread, 1)));
            case EmissionShape.Sphere:
                var place = random.InsideUnitSphere();
                return (place * Radius, place == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(place));
            case EmissionShape.Box:
                return (BoxSize * new Vector3(random.Range(-0.5f, 0.5f), random.Range(-0.5f, 0.5f), random.Range(-0.5f, 0.5f)), Vector3.UnitZ);
            default:
                return (Vector3.Zero, Vector3.UnitZ);
        }
    }

    void Show()
    {
        shown ??= new ParticleMesh();
        shown.Begin(MaxParticles);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var life = particle.Age / particle.Lifetime;
            var color = ColorOverLife == null ? particle.Color : particle.Color * ColorOverLife.Evaluate(life);
            var size = SizeOverLife == null ? particle.Size : particle.Size * SizeOverLife.Evaluate(life);
            shown.Add(particle.Position, particle.Velocity * Stretch, size, particle.Rotation, color);
        }
        shown.Finish();
    }

    struct Particle
    {
        public Vector3 Position, Velocity;
        public float Age, Lifetime, Size, Rotation, Spin;
        public Color Color;
    }
}
