namespace Dova.Engine.Rendering;

/// <summary>Draws a ribbon along the way that its object has taken.</summary>
public sealed class TrailRenderer : Renderer
{
    /// <summary>Whether it adds to the ribbon as it moves.</summary>
    public bool IsEmitting = true;

    /// <summary>Seconds that each piece of the ribbon stays.</summary>
    public float TrailTime = 0.5f;

    /// <summary>Metres between points.</summary>
    public float PointDistance = 0.1f;
    public int MaxPoints = 64;
    public float Width = 0.2f;

    /// <summary>From the newest end, 0, to the oldest, 1.</summary>
    public AnimationCurve? WidthAlong;
    public Gradient? ColorAlong;
    public bool DestroysWhenEmpty;

    readonly Mesh mesh = new() { Name = "Trail" };
    (Vector3 Place, float Age)[] points = [];
    int count;
    bool wasShown;

    public int PointCount => count;

    internal override Mesh? DrawnMesh => count > 1 ? mesh : null;

    internal override bool IsInWorldSpace => true;

    public void Clear() => count = 0;

    /// <summary>Adds a point of the world as the newest one.</summary>
    public void AddPoint(Vector3 place)
    {
        if (points.Length != MaxPoints)
            Array.Resize(ref points, Math.Max(2, MaxPoints));
        count = Math.Min(count, points.Length - 1);
        Array.Copy(points, 0, points, 1, count);
        points[0] = (place, 0);
        count++;
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }

    protected internal override void OnDestroy() => mesh.Dispose();

    protected internal override void OnLateUpdate()
    {
        for (var i = 0; i < count; i++)
            points[i].Age += Time.DeltaTime;
        while (count > 0 && points[count - 1].Age > TrailTime)
            count--;
        if (IsEmitting)
            Follow(Transform.Position);
        wasShown |= count > 1;
        if (count > 1)
            Show();
        else if (DestroysWhenEmpty && wasShown && !IsEmitting)
            Owner.Destroy();
    }

    internal override void RefreshBounds() => worldBounds = mesh.Bounds;

    /// <summary>The newest point stays on the object; once it is far enough from the one before, it is let go.</summary>
    void Follow(Vector3 place)
    {
        if (count < 2 || Vector3.DistanceSquared(points[1].Place, place) >= PointDistance * PointDistance)
            AddPoint(place);
        else
            points[0] = (place, 0);
    }

    void Show()
    {
        var most = points.Length;
        if (mesh.Vertices.Length != most * 2)
            Allocate(most);
        for (var i = 0; i < most; i++)
        {
            // Points that aren't there lie on the last one and span nothing.
            var at = Math.Min(i, count - 1);
            var along = at / (count - 1f);
            var way = points[Math.Max(at - 1, 0)].Place - points[Math.Min(at + 1, count - 1)].Place;
            var direction = way.LengthSquared() > 1e-10f ? Vector3.Normalize(way) : Vector3.UnitZ;
            var half = Width / 2 * (WidthAlong?.Evaluate(along) ?? 1);
            var color = ColorAlong?.Evaluate(along) ?? Color.White.WithAlpha(1 - along);
            for (var side = 0; side < 2; side++)
            {
                mesh.Vertices[i * 2 + side] = points[at].Place;
                mesh.Normals[i * 2 + side] = direction;
                mesh.Uv[i * 2 + side] = new Vector2(along, side);
                mesh.Uv2[i * 2 + side] = new Vector2(side == 0 ? -half : half, 0);
                mesh.Colors[i * 2 + side] = color;
            }
        }
        mesh.Changed();
        mesh.Bounds = new Bounds(mesh.Bounds.Min - new Vector3(Width), mesh.Bounds.Max + new Vector3(Width));
    }

    void Allocate(int most)
    {
        mesh.Vertices = new Vector3[most * 2];
        mesh.Normals = new Vector3[most * 2];
        mesh.Uv = new Vector2[most * 2];
        mesh.Uv2 = new Vector2[most * 2];
        mesh.Colors = new Color[most * 2];
        var triangles = new int[(most - 1) * 6];
        for (var i = 0; i < most - 1; i++)
        {
            var (a, b, c, d) = (i * 2, i * 2 + 1, i * 2 + 3, i * 2 + 2);
            (triangles[i * 6], triangles[i * 6 + 1], triangles[i * 6 + 2]) = (a, b, c);
            (triangles[i * 6 + 3], triangles[i * 6 + 4], triangles[i * 6 + 5]) = (a, c, d);
        }
        mesh.Submeshes = [triangles];
    }
}
