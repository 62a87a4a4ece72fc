/*
 * Pairs open mesh edges that coincide and tells both triangles which way the surface beyond their
 * edge faces. Place only notes a collider; Join, called before each simulation step, makes its
 * edges and looks for partners. Edges wait in cells, a grid keyed by their middles, and edgesOf
 * lists them by collider so that Remove can undo the pairing. An edge keeps the corners it was
 * made with, so a collider that moves has to go through Place again.
 */
namespace Dova.Engine.Physics;

/// <summary>
/// Joins the open edges of meshes that stand against each other, such as pieces of road, so that things slide over the seam as
/// over any other edge.
/// </summary>
sealed class MeshSeams
{
    /// <summary>How far apart the corners of two edges may lie.</summary>
    const float Gap = 0.01f;
    const float CellSize = 0.5f;

    readonly Dictionary<(int, int, int), List<Edge>> cells = [];
    readonly Dictionary<Collider, List<Edge>> edgesOf = [];
    readonly List<Collider> changed = [];

    public void Clear()
    {
        cells.Clear();
        edgesOf.Clear();
        changed.Clear();
    }

    /// <summary>The collider stands somewhere new; its seams are looked for before the next simulation.</summary>
    public void Place(Collider collider)
    {
        if (collider.Shapes is not [MeshPart, ..])
            return;
        // Drops the old edges and an earlier note, so a collider placed twice before Join is
        // listed once and edgesOf.Add meets no existing key.
        Remove(collider);
        changed.Add(collider);
    }

    public void Remove(Collider collider)
    {
        changed.Remove(collider);
        if (!edgesOf.Remove(collider, out var edges))
            return;
        foreach (var edge in edges)
        {
            var neighbours = cells[edge.Cell];
            neighbours.Remove(edge);
            if (neighbours.Count == 0)
                cells.Remove(edge.Cell);
            // The neighbour stays in its cell without a partner, so an edge added later can join
            // it.
            edge.Other?.Open();
        }
    }

    public void Join()
    {
        if (changed.Count == 0)
            return;
        foreach (var collider in changed)
        {
            var edges = new List<Edge>();
            foreach (var shape in collider.Shapes)
                for (var i = 0; i < 3; i++)
                    if (shape is MeshPart part && part.IsOpen(i))
                        edges.Add(Add(new Edge(part, i)));
            edgesOf.Add(collider, edges);
        }
        changed.Clear();
    }

    Edge Add(Edge edge)
    {
        // Edges of the same collider that were added earlier can be found here too.
        if (FindOther(edge) is { } other)
        {
            edge.Join(other);
            other.Join(edge);
        }
        if (!cells.TryGetValue(edge.Cell, out var neighbours))
            cells.Add(edge.Cell, neighbours = []);
        neighbours.Add(edge);
        return edge;
    }

    Edge? FindOther(Edge edge)
    {
        // Where both ends lie closer than Gap, so do the middles, and this box reaches each cell
        // that can hold a partner. For a middle at X 0.495, 0.485 falls in cell 0 and 0.505 in
        // cell 1: both are searched.
        var (x, y, z) = CellOf(edge.Middle - new Vector3(Gap));
        var (endX, endY, endZ) = CellOf(edge.Middle + new Vector3(Gap));
        for (var i = x; i <= endX; i++)
            for (var j = y; j <= endY; j++)
                for (var k = z; k <= endZ; k++)
                    if (cells.TryGetValue((i, j, k), out var neighbours))
                        foreach (var neighbour in neighbours)
                            if (neighbour.Other == null && neighbour.Meets(edge))
                                return neighbour;
        return null;
    }

    /// <summary>
    /// Rounds down, not towards zero: X -0.1 gives cell -1, while a bare cast would give 0 and make
    /// the cells around zero twice as wide.
    /// </summary>
    static (int, int, int) CellOf(Vector3 point) =>
        ((int)MathF.Floor(point.X / CellSize), (int)MathF.Floor(point.Y / CellSize), (int)MathF.Floor(point.Z / CellSize));

    sealed class Edge
    {
        readonly MeshPart part;
        readonly int index;
        readonly Vector3 from;
        readonly Vector3 to;

        public Edge(MeshPart part, int index)
        {
            this.part = part;
            this.index = index;
            (from, to) = part.GetEdge(index);
            Cell = CellOf(Middle);
        }

        public Vector3 Middle => (from + to) / 2;

        /// <summary>
        /// Fixed at construction, so Remove looks in the list that Add used.
        /// </summary>
        public (int, int, int) Cell { get; }

        public Edge? Other { get; private set; }

        /// <summary>Surfaces that go on into each other run along their common edge in opposite turns.</summary>
        public bool Meets(Edge other) =>
            Vector3.DistanceSquared(from, other.to) < Gap * Gap && Vector3.DistanceSquared(to, other.from) < Gap * Gap;

        public void Join(Edge other)
        {
            Other = other;
            part.SetFacingBeyond(index, other.part.Facing);
        }

        public void Open()
        {
            Other = null;
            part.SetFacingBeyond(index, default);
        }
    }
}
