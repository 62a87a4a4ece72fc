namespace Dova.Engine.Modelling;

/// <summary>Cuts a model along the line where a measure changes sign, so that colours and materials meet at a crisp edge.</summary>
public static class ModelCut
{
    /// <summary>A new model of what lies where the measure is positive.</summary>
    public static Model Keep(this Model model, Func<Vector3, float> measure) => model.Split(measure).Positive;

    /// <summary>Two new models; what lies on the line itself goes to the positive one.</summary>
    public static (Model Positive, Model Negative) Split(this Model model, Func<Vector3, float> measure)
    {
        var sides = new float[model.Vertices.Count];
        for (var i = 0; i < sides.Length; i++)
        {
            var value = measure(model.Vertices[i].Position);
            sides[i] = MathF.Abs(value) < 2e-4f ? 0 : value;
        }
        var positive = new Half(model, sides, 1);
        var negative = new Half(model, sides, -1);
        for (var i = 0; i < model.Indices.Count; i += 3)
        {
            var (a, b, c) = (model.Indices[i], model.Indices[i + 1], model.Indices[i + 2]);
            var lowest = MathF.Min(sides[a], MathF.Min(sides[b], sides[c]));
            var highest = MathF.Max(sides[a], MathF.Max(sides[b], sides[c]));
            if (lowest >= 0 || highest > 0)
                positive.Add(a, b, c);
            if (lowest < 0)
                negative.Add(a, b, c);
        }
        return (positive.Model, negative.Model);
    }

    /// <summary>Cuts out a stripe between two values of a measure.</summary>
    public static (Model Stripe, Model Remainder) Stripe(this Model model, Func<Vector3, float> measure, float low, float high)
    {
        var (above, below) = model.Split(p => measure(p) - low);
        var (beyond, stripe) = above.Split(p => measure(p) - high);
        return (stripe, Model.Of(below, beyond));
    }

    /// <summary>
    /// Splits the edges that pass through a place where others end: as soon as the model bends or loses triangles, gaps would open there.
    /// </summary>
    public static Model MeetingAt(this Model model, IReadOnlyCollection<Vector3> places)
    {
        for (var i = 0; i < model.Indices.Count; i += 3)
            foreach (var place in places)
                SplitAt(model, i, place);
        return model;
    }

    static void SplitAt(Model model, int face, Vector3 place)
    {
        const float near = 5e-4f;
        for (var i = 0; i < 3; i++)
        {
            var (a, b, c) = (model.Indices[face + i], model.Indices[face + (i + 1) % 3], model.Indices[face + (i + 2) % 3]);
            var (from, to) = (model.Vertices[a], model.Vertices[b]);
            var way = to.Position - from.Position;
            var along = Vector3.Dot(place - from.Position, way) / way.LengthSquared();
            if (!(along * way.Length() > near && (1 - along) * way.Length() > near)
                || Vector3.Distance(from.Position + way * along, place) > near)
                continue;
            model.Vertices.Add(Vertex.Between(from, to, along) with { Position = place });
            var middle = model.Vertices.Count - 1;
            (model.Indices[face], model.Indices[face + 1], model.Indices[face + 2]) = (a, middle, c);
            model.Indices.AddRange([middle, b, c]);
            return;
        }
    }

    /// <summary>Collects what lies on one side, with new vertices where edges cross over.</summary>
    sealed class Half(Model source, float[] sides, int sign)
    {
        readonly Dictionary<(int, int), int> known = [];

        public Model Model { get; } = new();

        public void Add(int a, int b, int c)
        {
            Span<int> corners = [a, b, c];
            Span<int> polygon = stackalloc int[6];
            var count = 0;
            for (var i = 0; i < 3; i++)
            {
                var (here, next) = (corners[i], corners[(i + 1) % 3]);
                if (sides[here] * sign >= 0)
                    polygon[count++] = Between(here, here);
                if (sides[here] * sides[next] < 0)
                    polygon[count++] = Between(Math.Min(here, next), Math.Max(here, next));
            }
            for (var i = 2; i < count; i++)
                Model.Indices.AddRange([polygon[0], polygon[i - 1], polygon[i]]);
        }

        int Between(int from, int to)
        {
            if (known.TryGetValue((from, to), out var index))
                return index;
            var vertex = from == to
                ? source.Vertices[from]
                : Vertex.Between(source.Vertices[from], source.Vertices[to], sides[from] / (sides[from] - sides[to]));
            Model.Vertices.Add(vertex);
            return known[(from, to)] = Model.Vertices.Count - 1;
        }
    }
}
