/*
 * Bends a strip of vertex pairs behind the anchor in each late update that finds one. The anchor's
 * move since the last frame becomes a sideways and upward push, which Push enters at the head of
 * offsets while older ones go one point further down. Bend turns the offsets into vertices. LayOut
 * has to run before both, because it sizes the arrays that they share.
 */
using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.VFX;

/// <summary>
/// An upright ribbon behind an anchor. It doesn't remember the anchor's way: it lies straight, and each move across it runs down its
/// length and dies away.
/// </summary>
[Companion(typeof(MeshRenderer))]
[ExecutionOrder(UpdateOrder.Following)]
public sealed class FakeTrailLine : Component
{
    public Transform? anchor;
    public int pointCount = 24;
    public float segmentLength = 0.5f, halfHeight = 0.5f;
    public Vector3 tailDirectionLocal = -Vector3.UnitZ;

    /// <summary>Share of a push that moves the head; the tail takes all of it.</summary>
    public float headInfluence;
    public float motionSensitivity = 1, maxOffset = 2;

    /// <summary>How fast pushes die away; 0 for never.</summary>
    public float offsetDamping = 1;
    public Gradient? colorOverLength = new(Color.White, Color.White.WithAlpha(0));

    public bool scrollTexture = true;
    public float textureScrollSpeed = 1;
    public string textureName = "_BaseMap";

    MeshRenderer meshRenderer = null!;
    Mesh? mesh;
    ShaderProperty placement;
    Vector2[] offsets = [];
    Vector2 currentOffset;
    /// <summary>
    /// Null after enabling, so the first frame only notes the place and a jump made while disabled
    /// pushes nothing.
    /// </summary>
    Vector3? lastAnchorPosition;

    protected override void OnEnable()
    {
        meshRenderer = GetComponent<MeshRenderer>()!;
        // The mesh outlives disabling and is made before LayOut, which writes to it.
        meshRenderer.Mesh = mesh ??= new Mesh { Name = "FakeTrailLineMesh" };
        (placement, lastAnchorPosition) = (textureName + "Placement", null);
        LayOut();
    }

    protected override void OnDestroy() => mesh?.Dispose();

    protected override void OnLateUpdate()
    {
        if (anchor == null)
            return;
        LayOut();
        var tail = anchor.TransformDirection(tailDirectionLocal) with { Y = 0 };
        // An anchor whose tail points straight up or down leaves no length to normalize, so a
        // fixed direction steps in.
        tail = tail.LengthSquared() < 0.0001f ? -Vector3.UnitZ : Vector3.Normalize(tail);
        // Movement along the tail is dropped. With the tail along -Z, a step of 0.2 towards -X
        // gives the push (0.2, 0).
        if (lastAnchorPosition is { } last && anchor.Position - last is var way)
            Push(new Vector2(Vector3.Dot(way, Vector3.Cross(Vector3.UnitY, tail)), way.Y));
        lastAnchorPosition = anchor.Position;
        // So turned, its own axes are those of the pushes.
        Transform.SetPose(anchor.Position, Rotations.Look(tail));
        Bend();
        if (scrollTexture)
            Scroll();
    }

    void LayOut()
    {
        // A single point would make the divisions by pointCount - 1 divide by zero.
        pointCount = Math.Max(pointCount, 2);
        // Colours are baked in below, so a new gradient shows only once the count changes too.
        if (offsets.Length == pointCount)
            return;
        // Three points give U as 0, 0, 0.5, 0.5, 1, 1, while V alternates between 0 at the bottom
        // and 1 at the top.
        var corners = Enumerable.Range(0, pointCount * 2).Select(i => new Vector2(i / 2 / (pointCount - 1f), i % 2)).ToArray();
        offsets = new Vector2[pointCount];
        (mesh!.Vertices, mesh.Uv) = (new Vector3[corners.Length], corners);
        mesh.Colors = Array.ConvertAll(corners, corner => colorOverLength?.Evaluate(corner.X) ?? Color.White);
        mesh.Submeshes = [[.. Enumerable.Range(0, pointCount - 1)
            .SelectMany(i => (int[])[2 * i, 2 * i + 1, 2 * i + 2, 2 * i + 2, 2 * i + 1, 2 * i + 3])]];
        Bend();
    }

    void Push(Vector2 way)
    {
        var kept = offsetDamping > 0 ? MathF.Exp(-Time.DeltaTime * offsetDamping) : 1;
        // Moving from zero by at most maxOffset caps the length: 3 becomes 2 when the limit is 2.
        currentOffset = Vectors.MoveTowards(Vector2.Zero, currentOffset + way * motionSensitivity, maxOffset) * kept;
        // Runs from the tail up, so that each point takes its neighbour's old value. The other way
        // round the head's offset would fill the whole ribbon at once.
        for (var i = offsets.Length - 1; i >= 0; i--)
            offsets[i] = (i > 0 ? offsets[i - 1] : currentOffset) * kept;
    }

    void Bend()
    {
        for (var i = 0; i < pointCount; i++)
        {
            var along = i / (pointCount - 1f);
            // A smooth step from head to tail: with headInfluence 0.2 the head takes 0.2 of its
            // offset, the middle 0.6 and the end all of it.
            var center = new Vector3(offsets[i] * float.Lerp(along * along * (3 - 2 * along), 1, headInfluence), segmentLength * i);
            (mesh!.Vertices[2 * i], mesh.Vertices[2 * i + 1]) = (center - Vector3.UnitY * halfHeight, center + Vector3.UnitY * halfHeight);
        }
        mesh!.Changed();
    }

    void Scroll()
    {
        // Only the fraction is kept, so 2.75 seconds at speed 1 give 0.75. Materials without the
        // property are left alone.
        if (meshRenderer.OwnMaterials() is [{ } material, ..] && material.Properties.Has(placement))
            material.Set(placement, material.Properties.GetVector(placement) with { Z = (float)(Time.Now * textureScrollSpeed % 1) });
    }
}
