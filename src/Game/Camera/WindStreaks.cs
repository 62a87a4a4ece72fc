/*
 * Runs a fixed pool of 64 streaks that start around the object and then fly on in world space,
 * whatever the object does next. OnCreate gives the slots their scene objects; each late update
 * ages the running streaks, frees expired ones, starts as many as Rate allows and moves those
 * alive. Age tells a free slot from a running one, so Start and Hide change it together with the
 * object's visibility.
 */
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;

namespace Dova.Camera;

/// <summary>Thin streaks of light that start on a ring ahead and fly along the object's forward axis.</summary>
public sealed class WindStreaks : Component
{
    const int Most = 64;

    public float Lifetime = 0.4f;

    /// <summary>Metres ahead at which they start.</summary>
    public Vector2 Distance = new(14, 34);

    /// <summary>Metres from the axis.</summary>
    public Vector2 Radius = new(2.2f, 9);
    public float Length = 3.5f;
    public float Width = 0.03f;
    public Color Color = new(1, 1, 1);

    /// <summary>0 to 1.</summary>
    public float Glow = 0.2f;

    readonly Streak[] streaks = new Streak[Most];
    /// <summary>
    /// Streaks owed but not yet started, fractions included: at a Rate of 30 and frames of 1/60 s
    /// it grows by 0.5, so one starts every second frame.
    /// </summary>
    float due;
    bool isPlaying;

    /// <summary>Along the forward axis, in m/s.</summary>
    [NotAuthored] public float StartSpeed;

    /// <summary>A second.</summary>
    [NotAuthored] public float Rate;

    public int AliveCount { get; private set; }

    public void Play() => isPlaying = true;

    public void Stop() => isPlaying = false;

    /// <summary>
    /// Leaves isPlaying alone, so during play new streaks can appear with the next update.
    /// </summary>
    public void Clear()
    {
        foreach (ref var streak in streaks.AsSpan())
            Hide(ref streak);
        AliveCount = 0;
    }

    protected override void OnCreate()
    {
        // Without a renderer the slots keep a null Object, hence the ?. wherever it is used; ages
        // and counts still run.
        if (WorldRenderer.Current == null)
            return;
        // Shared by all slots and built once: Length, Width, Color and Glow have no effect when
        // changed later.
        var mesh = BuildMesh();
        var material = new Material("glow", "Wind");
        for (var i = 0; i < Most; i++)
        {
            streaks[i].Object = new SceneObject("Streak", Owner, active: false);
            streaks[i].Object!.AddComponent<MeshRenderer>(r => (r.Mesh, r.Materials, r.Shadows) = (mesh, [material], ShadowCasting.Off));
        }
    }

    protected override void OnLateUpdate()
    {
        var frame = Time.DeltaTime;
        due = isPlaying ? due + Rate * frame : 0;
        AliveCount = 0;
        foreach (ref var streak in streaks.AsSpan())
        {
            // Comes before the start test, so that an expired slot can be used again in the same
            // frame.
            if (streak.Age > 0 && (streak.Age += frame) > Lifetime)
                Hide(ref streak);
            if (streak.Age == 0 && due >= 1)
            {
                due--;
                Start(ref streak);
            }
            if (streak.Age == 0)
                continue;
            AliveCount++;
            streak.Position += streak.Velocity * frame;
            streak.Object?.Transform.SetPose(streak.Position, streak.Rotation);
        }
        // Drops what found no free slot, or a full pool would pile up a debt and pay it in a
        // burst. With a Lifetime of 0.4 s that begins near 160 a second.
        due = Math.Min(due, 1);
    }

    void Start(ref Streak streak)
    {
        var random = RandomSource.Shared;
        var (sin, cos) = MathF.SinCos(random.Range(0, MathF.Tau));
        var radius = random.Range(Radius.X, Radius.Y);
        // Above 0 marks the slot as taken, while adding nothing noticeable to its lifetime.
        streak.Age = float.Epsilon;
        streak.Position = Transform.TransformPoint(new Vector3(cos * radius, sin * radius, random.Range(Distance.X, Distance.Y)));
        streak.Rotation = Transform.Rotation;
        streak.Velocity = Transform.Forward * StartSpeed;
        streak.Object?.SetActive(true);
    }

    /// <summary>Two crossed ribbons, so that it shows from all sides; they fade toward their end.</summary>
    Mesh BuildMesh()
    {
        const int FadingBeam = 2;
        var paint = new Paint(Color, new Finish(1, 0, 0, Glow), new Vector2(FadingBeam, 0));
        var model = new Model();
        // Width counts to either side of the axis: 0.03 makes a ribbon 0.06 across.
        foreach (var side in (ReadOnlySpan<Vector3>)[Vector3.UnitX * Width, Vector3.UnitY * Width])
        {
            var tail = Vector3.UnitZ * Length;
            model.Quad(model.AddVertex(-side, Vector3.UnitY, paint), model.AddVertex(side, Vector3.UnitY, paint, Vector2.UnitX),
                model.AddVertex(side + tail, Vector3.UnitY, paint, Vector2.One), model.AddVertex(tail - side, Vector3.UnitY, paint, Vector2.UnitY));
        }
        return model.ToMesh();
    }

    static void Hide(ref Streak streak)
    {
        streak.Age = 0;
        streak.Object?.SetActive(false);
    }

    struct Streak
    {
        public SceneObject? Object;
        public Vector3 Position;
        public Quaternion Rotation;
        public Vector3 Velocity;

        /// <summary>0 for one that waits.</summary>
        public float Age;
    }
}
