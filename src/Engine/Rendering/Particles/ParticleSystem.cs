namespace Dova.Engine.Rendering;

/// <summary>Many particles at one moment of each round.</summary>
public record struct Burst(float Time, int Count);

/// <summary>
/// Many small things that fly out of one place, along its forward axis: smoke, sparks, flames, confetti. All are one draw. It plays
/// with everything below it that is a particle system too. Pairs of numbers are ranges from which each particle draws its own value.
/// </summary>
public sealed partial class ParticleSystem : Renderer
{
    /// <summary>An emitter that moves farther in a frame was put somewhere else.</summary>
    internal const float TeleportDistance = 15;

    // Their own dice: decoration must not change how a race repeats.
    static readonly RandomSource Dice = new(1);
    static readonly List<ParticleSystem> Family = [];

    /// <summary>A race has hundreds, of which a few play at a time.</summary>
    static readonly List<ParticleSystem> Playing = [];

    /// <summary>More are not born; read when it is switched on.</summary>
    public int MaxParticles = 200;

    /// <summary>Length of a round in seconds.</summary>
    public float Duration = 1;

    /// <summary>One round follows the other.</summary>
    public bool IsLooping = true;

    /// <summary>Begins when it is switched on.</summary>
    public bool PlaysOnEnable;

    /// <summary>Switched off, it plays on without new particles.</summary>
    public bool Emits = true;

    /// <summary>Particles a second.</summary>
    public float RateOverTime = 10;

    /// <summary>Particles a metre that the object moves.</summary>
    public float RateOverDistance;

    /// <summary>In every round.</summary>
    public Burst[] Bursts = [];

    /// <summary>
    /// Many large particles lie over each other in it, and each takes the time of its pixels. Lower qualities have fewer, which are less
    /// transparent for it.
    /// </summary>
    public bool IsThick;

    /// <summary>Half the size of the box in which particles are born.</summary>
    public Vector3 Area;

    /// <summary>How far particles stray from forward, in degrees.</summary>
    public float Angle = 15;

    /// <summary>Particles move with the object instead of staying behind in the world.</summary>
    public bool IsLocal;

    /// <summary>Seconds.</summary>
    public Vector2 StartLifetime = new(1, 1);

    /// <summary>Metres a second.</summary>
    public Vector2 StartSpeed = new(1, 1);

    /// <summary>Metres.</summary>
    public Vector2 StartSize = new(0.2f, 0.2f);

    /// <summary>Multiplied with one of <see cref="Palette"/>.</summary>
    public Color StartColor = Color.White;

    /// <summary>Each particle takes one.</summary>
    public Color[] Palette = [Color.White];

    /// <summary>Degrees a second.</summary>
    public Vector2 Spin;

    /// <summary>Share of the object's own speed that particles take along.</summary>
    public float InheritedSpeed;

    /// <summary>Pull downwards in metres a second, each second; negative lets them rise.</summary>
    public float Gravity;

    /// <summary>Share of the speed that the air takes in a second.</summary>
    public float Drag;

    /// <summary>How strongly the air whirls them about, in metres a second, each second.</summary>
    public float Turbulence;

    /// <summary>Over the life of a particle, 0 to 1; null leaves it as it began.</summary>
    public Gradient? ColorOverLife;

    /// <summary>Multiplies the size over the life of a particle; null leaves it.</summary>
    public AnimationCurve? SizeOverLife;

    /// <summary>Draws particles out along their way, by so many seconds of it.</summary>
    public float Stretch;

    /// <summary>By length. Effects come and go in a race, and those that go leave room for those that come.</summary>
    static readonly Dictionary<int, Stack<Particle[]>> SpareArrays = [];

    Particle[] particles = [];
    int count;
    float time, owed;
    Vector3 lastPosition;
    Quaternion lastRotation;
    bool hasPosition, isListed;

    static ParticleSystem()
    {
        Attach();
        App.Resetting += () =>
        {
            Playing.Clear();
            Attach();
        };

        // After the riders' limbs, which some come out of.
        static void Attach() => FrameLoop.Add(FramePhase.InverseKinematics, AdvanceAll, order: 1);
    }

    public ParticleSystem() => Shadows = ShadowCasting.Off;

    /// <summary>The last particle has gone and no new one will come.</summary>
    public event Action? Stopped;

    /// <summary>Whether new particles come out or old ones still live.</summary>
    public bool IsPlaying => IsEmitting || count > 0;

    /// <summary>Whether a round is running.</summary>
    public bool IsEmitting { get; private set; }

    /// <summary>Of this system alone.</summary>
    public int ParticleCount => count;

    internal override Mesh? DrawnMesh => count > 0 ? QuadMesh.Shared : null;

    internal override bool WritesOwnInstances => true;

    /// <summary>Begins a round, with all particle systems below unless told otherwise.</summary>
    public void Play(bool withChildren = true)
    {
        if (withChildren)
        {
            ForFamily(static system => system.Play(withChildren: false));
            return;
        }
        if (!IsActiveAndEnabled)
            return;
        IsEmitting = true;
        time = 0;
        Enlist();
        EmitBursts(float.NegativeInfinity, 0);
    }

    /// <summary>No new particles; those that live finish their life unless they are cleared.</summary>
    public void Stop(bool withChildren = true, bool clears = false)
    {
        if (withChildren)
        {
            ForFamily(clears ? static system => system.Stop(withChildren: false, clears: true) : static system => system.Stop(withChildren: false));
            return;
        }
        IsEmitting = false;
        if (clears)
            count = 0;
    }

    /// <summary>Takes away all that live; new ones still come.</summary>
    public void Clear(bool withChildren = true)
    {
        if (withChildren)
            ForFamily(static system => system.Clear(withChildren: false));
        else
            count = 0;
    }

    /// <summary>Lets out so many at once.</summary>
    public void Emit(int amount)
    {
        for (; amount > 0; amount--)
            Emit(1, 0);
        Measure();
        Enlist();
    }

    /// <summary>Runs ahead as if the seconds had gone by.</summary>
    public void Simulate(float seconds)
    {
        const float Step = 0.1f;
        for (; seconds > 0; seconds -= Step)
            Advance(Math.Min(Step, seconds));
    }

    protected internal override void OnEnable()
    {
        if (particles.Length != MaxParticles)
            particles = SpareArrays.TryGetValue(MaxParticles, out var spare) && spare.TryPop(out var room) ? room : new Particle[MaxParticles];
        (count, owed, hasPosition) = (0, 0, false);
        base.OnEnable();
        if (PlaysOnEnable)
            Play(withChildren: false);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        IsEmitting = false;
        count = 0;
        if (!SpareArrays.TryGetValue(particles.Length, out var spare))
            SpareArrays.Add(particles.Length, spare = new());
        spare.Push(particles);
        particles = [];
    }

    internal override void RefreshBounds() { }

    internal override int WriteInstances(ObjectStream objects)
    {
        var records = objects.Take(count * 4);
        var toWorld = IsLocal ? Transform.LocalToWorld : Matrix4x4.Identity;
        // The youngest first: what was left behind lies nearer to a camera that follows.
        for (int i = count - 1, at = 0; i >= 0; i--, at += 4)
        {
            ref readonly var particle = ref particles[i];
            var life = particle.Age / particle.Lifetime;
            var size = SizeOverLife == null ? particle.Size : particle.Size * SizeOverLife.Evaluate(life);
            var color = ColorOverLife == null ? particle.Color : particle.Color * ColorOverLife.Evaluate(life);
            records[at] = new Vector4(Vector3.Transform(particle.Position, toWorld), size);
            records[at + 1] = new Vector4(Vector3.TransformNormal(particle.Velocity, toWorld) * Stretch, particle.Turn);
            records[at + 2] = color.ToVector();
            records[at + 3] = new Vector4(life, particle.Seed, 0, 0);
        }
        return count;
    }

    static void AdvanceAll()
    {
        for (var i = 0; i < Playing.Count; i++)
            try
            {
                Playing[i].AdvanceFrame();
            }
            catch (Exception e)
            {
                Log.Exception(e, Playing[i]);
            }
        Playing.RemoveAll(static system => system.HasEnded());
    }

    bool HasEnded()
    {
        if (IsPlaying)
            return false;
        isListed = hasPosition = false;
        return true;
    }

    void Enlist()
    {
        if (isListed)
            return;
        isListed = true;
        Playing.Add(this);
    }

    void AdvanceFrame()
    {
        // Switched off since.
        if (!IsPlaying)
            return;
        Advance(Time.DeltaTime);
        if (!IsPlaying)
            Stopped?.Invoke();
    }

    void ForFamily(Action<ParticleSystem> call)
    {
        // A handler may play another family, so each call works on its own end of the list.
        var start = Family.Count;
        Owner.GetComponentsInChildren(Family, includeInactive: true);
        var end = Family.Count;
        for (var i = start; i < end; i++)
            call(Family[i]);
        Family.RemoveRange(start, end - start);
    }
}
