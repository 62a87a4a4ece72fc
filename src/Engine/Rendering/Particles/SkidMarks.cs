namespace Dova.Engine.Rendering;

/// <summary>The strips that tyres leave on the ground, all in one draw. They fade with time, and the oldest make way for new ones.</summary>
[ExecutionOrder(UpdateOrder.Following)]
public sealed class SkidMarks : Renderer
{
    /// <summary>Given in place of a piece, it begins a strip.</summary>
    public const int NewStrip = -1;

    /// <summary>Fainter marks aren't laid.</summary>
    const float Faintest = 0.02f;

    /// <summary>A tyre that has come further since its last mark was put somewhere else.</summary>
    const float LongestPiece = 6;

    /// <summary>Keeps them clear of the ground's own surface.</summary>
    const float Lift = 0.02f;

    /// <summary>Pieces; read when it is switched on.</summary>
    public int Capacity = 1024;

    /// <summary>Seconds until a mark has gone.</summary>
    public float Lifetime = 12;

    Piece[] pieces = [];
    int next;

    public SkidMarks() => Shadows = ShadowCasting.Off;

    /// <summary>The one that was switched on last, while it is on.</summary>
    public static SkidMarks? Current { get => field is { IsActiveAndEnabled: true } ? field : null; private set; }

    /// <summary>Of the pieces that are seen.</summary>
    public int Count { get; private set; }

    /// <summary>Metres of all strips, each counted by how strong it was laid.</summary>
    public float Length
    {
        get
        {
            var length = 0f;
            for (var i = 0; i < Count; i++)
                length += Vector3.Distance(Oldest(i).From.Position, Oldest(i).To.Position)
                    * (Oldest(i).From.Intensity + Oldest(i).To.Intensity) / 2;
            return length;
        }
    }

    internal override Mesh? DrawnMesh => Count > 0 ? QuadMesh.Shared : null;

    internal override bool WritesOwnInstances => true;

    /// <summary>
    /// Draws a strip on to a place; gives its last piece, for the next call. A piece grows until it has the given length, so a strip has
    /// as many pieces at any frame rate.
    /// </summary>
    public int Add(Vector3 position, Vector3 normal, Color color, float width, float intensity, float maxSegmentLengthSquared, int lastIndex)
    {
        if (intensity < Faintest)
            return NewStrip;
        var end = new End(position + normal * Lift, Vector3.Zero, Math.Min(intensity, 1));
        if (lastIndex < 0 || Vector3.Distance(pieces[lastIndex].To.Position, end.Position) > LongestPiece)
            return Append(new Piece(end, end, color, Time.Now));

        ref var last = ref pieces[lastIndex];
        var isGrown = Vector3.DistanceSquared(last.From.Position, last.To.Position) >= Math.Max(maxSegmentLengthSquared, width * width);
        var start = isGrown ? last.To : last.From;
        end.Side = Vectors.Normalize(Vector3.Cross(normal, end.Position - start.Position)) * (width / 2);
        if (start.Side == Vector3.Zero)
            start.Side = end.Side;
        if (isGrown)
            return Append(new Piece(start, end, color, Time.Now));
        (last.From, last.To) = (start, end);
        return lastIndex;
    }

    protected internal override void OnEnable()
    {
        if (pieces.Length != Capacity)
            pieces = new Piece[Capacity];
        (Count, next, Current) = (0, 0, this);
        base.OnEnable();
    }

    protected internal override void OnLateUpdate()
    {
        while (Count > 0 && Time.Now - Oldest(0).Laid > Lifetime)
            Count--;
    }

    internal override void RefreshBounds() { }

    internal override int WriteInstances(ObjectStream objects)
    {
        const int Records = 5;
        var records = objects.Take(Count * Records);
        for (var i = 0; i < Count; i++)
        {
            ref readonly var piece = ref Oldest(i);
            var left = Numbers.Clamp01(3 * (1 - (float)(Time.Now - piece.Laid) / Lifetime));
            records[i * Records] = new Vector4(piece.From.Position, piece.From.Intensity * left);
            records[i * Records + 1] = new Vector4(piece.From.Side, 0);
            records[i * Records + 2] = new Vector4(piece.To.Position, piece.To.Intensity * left);
            records[i * Records + 3] = new Vector4(piece.To.Side, 0);
            records[i * Records + 4] = piece.Color.ToVector();
        }
        return Count;
    }

    ref Piece Oldest(int place) => ref pieces[(next - Count + place + pieces.Length) % pieces.Length];

    int Append(in Piece piece)
    {
        if (Count == 0)
            worldBounds = Bounds.Empty;
        worldBounds.Include(new Bounds(piece.To.Position - new Vector3(LongestPiece), piece.To.Position + new Vector3(LongestPiece)));
        var index = next;
        pieces[index] = piece;
        (next, Count) = ((next + 1) % pieces.Length, Math.Min(Count + 1, pieces.Length));
        return index;
    }

    record struct End(Vector3 Position, Vector3 Side, float Intensity);

    record struct Piece(End From, End To, Color Color, double Laid);
}
