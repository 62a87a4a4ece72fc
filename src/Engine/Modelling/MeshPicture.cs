/*
 * Renders meshes into a bitmap on the processor, triangle by triangle against a depth buffer. Draw
 * turns all points into the camera's view, fits them to an oversized square and fills each
 * triangle pixel by pixel, passing the blended colour, texture and normal to Shade. Shrunk then
 * scales the result down over a dark ring made of its own silhouette. The colour and depth arrays
 * belong to one call of Draw and are shared with its local function.
 */
using SkiaSharp;

namespace Dova.Engine.Modelling;

/// <summary>Draws meshes by their vertex colours, without a graphics card: for icons that are baked.</summary>
public static class MeshPicture
{
    /// <summary>It is drawn so many times too large, and shrunk.</summary>
    const int Fineness = 3;

    /// <summary>The share of the picture that the meshes span, and the width of the dark line around them.</summary>
    const float Fill = 0.9f, Border = 0.012f;

    /// <summary>
    /// In camera space, with x to the right, y up and -z towards the viewer: light falls from the
    /// upper left front, however the camera is turned.
    /// </summary>
    static readonly Vector3 ToLight = Vector3.Normalize(new(-0.45f, 0.7f, -0.6f));

    /// <summary>A square picture with a clear background, seen without perspective by a camera that is turned so.</summary>
    /// <param name="texture">Multiplies their colours.</param>
    public static SKBitmap Draw(IReadOnlyList<Mesh> meshes, Quaternion camera, int pixels, SKBitmap? texture = null)
    {
        var (size, turn) = (pixels * Fineness, Quaternion.Conjugate(camera));
        var box = Bounds.Around([.. meshes.SelectMany(mesh => mesh.Vertices).Select(point => Vector3.Transform(point, turn))]);
        // One factor for both axes keeps the proportions; y is negated because bitmap rows run
        // downwards. For 100 pixels the size is 300 and the longer side spans 270, so points lie
        // within 15 to 285 and Triangle can index the arrays without clipping.
        var scale = new Vector3(1, -1, 1) * (size * Fill / Math.Max(box.Size.X, box.Size.Y));
        var (colours, depths) = (new SKColor[size * size], new float[size * size]);
        Array.Fill(depths, float.MaxValue);
        foreach (var mesh in meshes)
        {
            var points = Array.ConvertAll(mesh.Vertices, point =>
                (Vector3.Transform(point, turn) - box.Center) * scale + new Vector3(size / 2f));
            foreach (var corners in mesh.Submeshes)
                for (var i = 0; i < corners.Length; i += 3)
                    Triangle(mesh, points, corners[i], corners[i + 1], corners[i + 2]);
        }
        using var large = new SKBitmap(size, size) { Pixels = colours };
        return Shrunk(large, pixels);

        void Triangle(Mesh mesh, Vector3[] points, int a, int b, int c)
        {
            var area = Side(points[a], points[b], points[c]);
            var span = Bounds.Around([points[a], points[b], points[c]]);
            for (var y = (int)span.Min.Y; y <= span.Max.Y; y++)
                for (var x = (int)span.Min.X; x <= span.Max.X; x++)
                {
                    var p = new Vector3(x + 0.5f, y + 0.5f, 0);
                    // Each weight belongs to the corner opposite the measured side. Dividing by
                    // the signed area makes all three positive inside for either winding, so
                    // triangles show from both sides.
                    var w = new Vector3(Side(points[b], points[c], p), Side(points[c], points[a], p), Side(points[a], points[b], p)) / area;
                    var depth = points[a].Z * w.X + points[b].Z * w.Y + points[c].Z * w.Z;
                    // Negated as a whole so that NaN, which an area of 0 leads to, also skips the
                    // pixel. A smaller depth is nearer.
                    if (!(w.X >= 0 && w.Y >= 0 && w.Z >= 0 && depth < depths[y * size + x]))
                        continue;
                    depths[y * size + x] = depth;
                    var paint = mesh.Colors[a].ToVector() * w.X + mesh.Colors[b].ToVector() * w.Y + mesh.Colors[c].ToVector() * w.Z;
                    if (texture != null)
                        paint *= Sample(texture, mesh.Uv[a] * w.X + mesh.Uv[b] * w.Y + mesh.Uv[c] * w.Z);
                    colours[y * size + x] = Shade(paint,
                        Vector3.Transform(mesh.Normals[a] * w.X + mesh.Normals[b] * w.Y + mesh.Normals[c] * w.Z, turn), mesh.Finishes[a]);
                }
        }
    }

    static Vector4 Sample(SKBitmap texture, Vector2 uv)
    {
        // Rows count from the top but v from the bottom, hence 1 - uv.Y. Clamping means the
        // texture does not repeat.
        var colour = texture.GetPixel((int)(Numbers.Clamp01(uv.X) * (texture.Width - 1)),
            (int)(Numbers.Clamp01(1 - uv.Y) * (texture.Height - 1)));
        return new Vector4(colour.Red, colour.Green, colour.Blue, 255) / 255;
    }

    static float Side(Vector3 a, Vector3 b, Vector3 p) => (b.X - a.X) * (p.Y - a.Y) - (b.Y - a.Y) * (p.X - a.X);

    static SKColor Shade(Vector4 paint, Vector3 normal, Vector4 finish)
    {
        normal = Vectors.Normalize(normal);
        var (colour, gloss) = (paint.AsVector3(), 1 - finish.X);
        // paint.W is the vertex's openness, which ToMesh stores as alpha; it darkens and does not
        // make transparent. The factor runs from 0.62 * 0.55 = 0.34 to 1.1.
        var light = (0.62f + 0.48f * Math.Max(0, Vector3.Dot(normal, ToLight))) * (0.55f + 0.45f * paint.W);
        var glint = MathF.Pow(Math.Max(0, Vector3.Dot(normal, Vector3.Normalize(ToLight - Vector3.UnitZ))),
            8 + 70 * gloss) * gloss * gloss * 0.7f;
        // Strongest where the surface turns edge-on to the viewer, and only where normal.X is
        // above -0.3, which leaves out the side nearest the light.
        var rim = MathF.Pow(1 - MathF.Abs(normal.Z), 3) * Math.Max(0, normal.X + 0.3f) * 0.3f;
        var seen = finish.W > 0 ? colour * 1.15f : colour * light + new Vector3(glint) + new Vector3(0.6f, 0.8f, 1) * rim;
        seen = Vector3.Clamp(seen, Vector3.Zero, Vector3.One) * 255;
        return new SKColor((byte)seen.X, (byte)seen.Y, (byte)seen.Z);
    }

    static SKBitmap Shrunk(SKBitmap large, int pixels)
    {
        var small = new SKBitmap(pixels, pixels);
        using var canvas = new SKCanvas(small);
        using var image = SKImage.FromBitmap(large);
        using var dark = SKColorFilter.CreateBlendMode(new SKColor(0x0E, 0x12, 0x30), SKBlendMode.SrcIn);
        using var line = new SKPaint { ColorFilter = dark };
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        canvas.Clear();
        // Twelve dark copies, shifted round a circle, stick out from under the picture drawn last
        // and form its line. At 256 pixels the shift is about 3, well inside the 5% margin that
        // Fill leaves.
        for (var step = 0; step < 12; step++)
        {
            var (sin, cos) = MathF.SinCos(step * MathF.Tau / 12);
            canvas.DrawImage(image, SKRect.Create(cos * Border * pixels, sin * Border * pixels, pixels, pixels), smooth, line);
        }
        canvas.DrawImage(image, SKRect.Create(pixels, pixels), smooth);
        return small;
    }
}
