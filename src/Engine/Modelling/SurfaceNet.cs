/*
 * Samples a field on a regular grid and turns the places where its sign changes into triangles;
 * negative values count as inside. Extract first gives each crossed cell a vertex, then joins the
 * four cells around each crossed grid edge with two triangles, so the vertex pass must be complete
 * before the quads. Sample and Relax call the field from several threads at once, so it must bear
 * that.
 */
namespace Dova.Engine.Modelling;

/// <summary>Extracts the zero surface of a field: one vertex per crossed cell, one quad per crossed grid edge.</summary>
static class SurfaceNet
{
    /// <summary>Cells that are judged together: far from the surface one sample stands for all of them.</summary>
    const int Block = 8;

    public static Model Extract(Field field, Vector3 low, Vector3 high, float cell)
    {
        // An extent of 1 with cells of 0.25 gives 4 + 2 = 6 samples, the last at 1.25: the grid
        // reaches at least one cell past the high corner.
        var nx = (int)MathF.Ceiling((high.X - low.X) / cell) + 2;
        var ny = (int)MathF.Ceiling((high.Y - low.Y) / cell) + 2;
        var nz = (int)MathF.Ceiling((high.Z - low.Z) / cell) + 2;
        var samples = Sample(field, low, cell, nx, ny, nz);
        // Holds the vertex number plus one, so that the zeros of a new array mean cells without a
        // vertex.
        var vertexOfCell = new int[samples.Length];
        var model = new Model();

        int Index(int x, int y, int z) => (z * ny + y) * nx + x;

        Span<float> cube = stackalloc float[8];
        for (var z = 0; z < nz - 1; z++)
            for (var y = 0; y < ny - 1; y++)
                for (var x = 0; x < nx - 1; x++)
                {
                    var insideCorners = 0;
                    for (var corner = 0; corner < 8; corner++)
                    {
                        cube[corner] = samples[Index(x + (corner & 1), y + (corner >> 1 & 1), z + (corner >> 2))];
                        if (cube[corner] < 0)
                            insideCorners++;
                    }
                    if (insideCorners is 0 or 8)
                        continue;
                    var sum = Vector3.Zero;
                    var crossings = 0;
                    foreach (var (a, b) in CellEdges)
                    {
                        if (cube[a] < 0 == cube[b] < 0)
                            continue;
                        // The field is taken as linear along the edge: values of -1 and 3 cross at
                        // -1 / -4 = 0.25 of the way. The signs differ, so the divisor can't be
                        // zero.
                        sum += Vector3.Lerp(Corner(a), Corner(b), cube[a] / (cube[a] - cube[b]));
                        crossings++;
                    }
                    var place = low + (new Vector3(x, y, z) + sum / crossings) * cell;
                    vertexOfCell[Index(x, y, z)] = model.AddVertex(place, Vector3.UnitY) + 1;
                }

        void AddQuad(bool outwardAlongAxis, int a, int b, int c, int d)
        {
            var (va, vb, vc, vd) = (vertexOfCell[a] - 1, vertexOfCell[b] - 1, vertexOfCell[c] - 1, vertexOfCell[d] - 1);
            if (va < 0 || vb < 0 || vc < 0 || vd < 0)
                return;
            // The cells come counterclockwise as seen from the positive end of the axis. When the
            // inside lies at that end the order is reversed, so that by the right-hand rule both
            // windings face outwards.
            model.Indices.AddRange(outwardAlongAxis ? [va, vb, vc, va, vc, vd] : [vd, vc, vb, vd, vb, va]);
        }

        // Starts at 1 because a quad looks back one cell on two axes. Edges that start at index 0
        // get no quad, so a surface closes only if it stays more than one cell inside the low
        // faces.
        for (var z = 1; z < nz - 1; z++)
            for (var y = 1; y < ny - 1; y++)
                for (var x = 1; x < nx - 1; x++)
                {
                    var inside = samples[Index(x, y, z)] < 0;
                    if (inside != samples[Index(x + 1, y, z)] < 0)
                        AddQuad(inside, Index(x, y - 1, z - 1), Index(x, y, z - 1), Index(x, y, z), Index(x, y - 1, z));
                    if (inside != samples[Index(x, y + 1, z)] < 0)
                        AddQuad(inside, Index(x - 1, y, z - 1), Index(x - 1, y, z), Index(x, y, z), Index(x, y, z - 1));
                    if (inside != samples[Index(x, y, z + 1)] < 0)
                        AddQuad(inside, Index(x - 1, y - 1, z), Index(x, y - 1, z), Index(x, y, z), Index(x - 1, y, z));
                }
        Relax(model, field, cell);
        return model;
    }

    /// <summary>Pairs of cube corners; the bits of a corner are its x, y and z.</summary>
    static readonly (int A, int B)[] CellEdges =
        [(0, 1), (2, 3), (4, 5), (6, 7), (0, 2), (1, 3), (4, 6), (5, 7), (0, 4), (1, 5), (2, 6), (3, 7)];

    static Vector3 Corner(int corner) => new(corner & 1, corner >> 1 & 1, corner >> 2);

    static float[] Sample(Field field, Vector3 low, float cell, int nx, int ny, int nz)
    {
        var samples = new float[nx * ny * nz];
        var blocksX = (nx + Block - 1) / Block;
        var blocksY = (ny + Block - 1) / Block;
        var blocksZ = (nz + Block - 1) / Block;
        // From its middle to a corner a block measures 0.87 of its side. With cells of 0.1 the
        // reach is 0.8 * 0.87 * 1.5 = 1.044: if the field changes by at most 1.5 per unit of
        // length, a larger value in the middle rules out a zero anywhere in the block.
        var reach = Block * cell * 0.87f * 1.5f;
        Parallel.For(0, blocksX * blocksY * blocksZ, block =>
        {
            var x0 = block % blocksX * Block;
            var y0 = block / blocksX % blocksY * Block;
            var z0 = block / blocksX / blocksY * Block;
            var middle = field(low + new Vector3(x0 + Block / 2f, y0 + Block / 2f, z0 + Block / 2f) * cell);
            var empty = MathF.Abs(middle) > reach;
            for (var z = z0; z < Math.Min(z0 + Block, nz); z++)
                for (var y = y0; y < Math.Min(y0 + Block, ny); y++)
                    for (var x = x0; x < Math.Min(x0 + Block, nx); x++)
                        samples[(z * ny + y) * nx + x] = empty ? middle : field(low + new Vector3(x, y, z) * cell);
        });
        return samples;
    }

    /// <summary>Evens out the triangles while the vertices stay on the surface.</summary>
    static void Relax(Model model, Field field, float cell)
    {
        var sums = new Vector3[model.Vertices.Count];
        var counts = new int[model.Vertices.Count];
        for (var round = 0; round < 3; round++)
        {
            Array.Clear(sums);
            Array.Clear(counts);
            var vertices = model.Span;
            for (var i = 0; i < model.Indices.Count; i++)
            {
                var from = model.Indices[i];
                var to = model.Indices[i % 3 == 2 ? i - 2 : i + 1];
                sums[from] += vertices[to].Position;
                sums[to] += vertices[from].Position;
                counts[from]++;
                counts[to]++;
            }
            // The sums are complete before a vertex moves, and each task writes its own vertex
            // alone, so the result doesn't depend on the order of the threads.
            Parallel.For(0, sums.Length, i =>
            {
                if (counts[i] == 0)
                    return;
                ref var vertex = ref model.Span[i];
                var p = Vector3.Lerp(vertex.Position, sums[i] / counts[i], 0.5f);
                for (var step = 0; step < 2; step++)
                {
                    var gradient = field.Gradient(p, cell * 0.25f);
                    // A Newton step along the gradient: a value of 0.2 where the gradient has
                    // length 1 moves the point by 0.2. The next line limits the step to one cell,
                    // so that a weak gradient can't throw the vertex far away.
                    var correction = gradient * (field(p) / gradient.LengthSquared());
                    p -= correction * MathF.Min(1, cell / MathF.Max(correction.Length(), 1e-9f));
                }
                vertex.Position = p;
            });
        }
    }
}
