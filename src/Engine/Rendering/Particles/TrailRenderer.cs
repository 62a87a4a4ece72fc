namespace Dova.Engine.Rendering;

/// <summary>A ribbon along the way that its object has come. Hidden or put somewhere else, it forgets that way.</summary>
[ExecutionOrder(UpdateOrder.Following)]
public sealed class TrailRenderer : Renderer
{
    const int MostPoints = 256;

    /// <summary>Seconds after which a point of the way has gone.</summary>
    public float TrailTime = 0.5f;

    /// <summary>The way has a new point after so many metres.</summary>
    public float PointDistance = 0.1f;

    /// <summary>Metres.</summary>
    public float Width = 0.2f;

    /// <summary>From the object, 0, to where the trail ends, 1.</summary>
    public AnimationCurve WidthAlong = AnimationCurve.Linear(0, 1, 1, 0);

    /// <summary>From the object, 0, to where the trail ends, 1.</summary>
    public Gradient ColorAlong = new(Color.White, Color.White.WithAlpha(0));

    /// <summary>Switched off, the trail runs out behind its object.</summary>
    public bool IsEmitting = true;

    /// <summary>From the oldest to the newest. The newest follows the object.</summary>
    readonly Point[] points = new Point[MostPoints];
    int count;
    bool isAttached;

    public TrailRenderer() => Shadows = ShadowCasting.Off;

    /// <summary>Of the way that it remembers.</summary>
    public int PointCount => count;

    internal override Mesh? DrawnMesh => count > 1 ? QuadMesh.Shared : null;

    internal override bool WritesOwnInstances => true;

    /// <summary>Forgets the way.</summary>
    public void Clear()
    {
        count = 0;
        isAttached = false;
    }

    /// <summary>Lengthens the way by a place where the object never was.</summary>
    public void AddPosition(Vector3 position)
    {
        Add(position);
        isAttached = true;
        Measure();
    }

    protected internal override void OnEnable()
    {
        Clear();
        base.OnEnable();
    }

    protected internal override void OnLateUpdate()
    {
        Forget(Time.DeltaTime);
        if (IsEmitting)
            Follow(Transform.Position);
        else
            isAttached = false;
        Measure();
    }

    internal override void RefreshBounds() { }

    /// <summary>Two records a point, and one point more at each end, from which the shader takes the direction.</summary>
    internal override int WriteInstances(ObjectStream objects)
    {
        var records = objects.Take((count + 2) * 2);
        for (var i = -1; i <= count; i++)
        {
            ref readonly var point = ref points[Math.Clamp(i, 0, count - 1)];
            var part = Math.Min(point.Age / TrailTime, 1);
            records[(i + 1) * 2] = new Vector4(point.Position, Width * 0.5f * WidthAlong.Evaluate(part));
            records[(i + 1) * 2 + 1] = ColorAlong.Evaluate(part).ToVector();
        }
        return count - 1;
    }

    void Forget(float seconds)
    {
        for (var i = 0; i < count; i++)
            points[i].Age += seconds;
        // The last point that is too old still ends the piece that begins with the next.
        var gone = 0;
        while (gone + 1 < count && points[gone + 1].Age > TrailTime)
            gone++;
        if (count > 0 && points[count - 1].Age > TrailTime)
            gone = count;
        if (gone == 0)
            return;
        Array.Copy(points, gone, points, 0, count - gone);
        count -= gone;
    }

    void Follow(Vector3 position)
    {
        if (isAttached && count > 0 && Vector3.DistanceSquared(points[count - 1].Position, position)
            > ParticleSystem.TeleportDistance * ParticleSystem.TeleportDistance)
            Clear();
        if (!isAttached)
        {
            // A trail that begins anew doesn't join the end of the last one.
            count = 0;
            isAttached = true;
            Add(position);
            Add(position);
            return;
        }
        if (count < 2)
            Add(position);
        points[count - 1] = new Point { Position = position };
        if (count < 2 || Vector3.DistanceSquared(points[count - 2].Position, position) >= PointDistance * PointDistance)
            Add(position);
    }

    void Add(Vector3 position)
    {
        if (count == MostPoints)
            Array.Copy(points, 1, points, 0, --count);
        points[count++] = new Point { Position = position };
    }

    void Measure()
    {
        if (count == 0)
            return;
        var bounds = Bounds.Empty;
        for (var i = 0; i < count; i++)
            bounds.Include(points[i].Position);
        worldBounds = new Bounds(bounds.Min - new Vector3(Width), bounds.Max + new Vector3(Width));
    }

    struct Point
    {
        public Vector3 Position;
        public float Age;
    }
}
