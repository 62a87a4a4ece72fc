using Dova.Engine.Tasks;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dova.Engine.Rendering;

public enum TextureWrap { Repeat, Clamp }

public enum TextureFilter { Smooth, Nearest }

/// <summary>A picture that shaders read. Graphics memory is filled when it is first drawn and freed with the texture.</summary>
public abstract class Texture : Asset, IDisposable
{
    public abstract int Width { get; }
    public abstract int Height { get; }

    public TextureWrap Wrap = TextureWrap.Repeat;
    public TextureFilter Filter = TextureFilter.Smooth;

    public bool IsDisposed { get; private set; }

    /// <summary>The texture in graphics memory, made by the renderer.</summary>
    internal GpuTexture? Gpu { get; set; }

    public virtual void Dispose()
    {
        IsDisposed = true;
        Gpu?.Dispose();
        Gpu = null;
    }
}

/// <summary>A texture of pixels in main memory, the lowest row first. Call <see cref="Changed"/> after writing into them.</summary>
public sealed class PixelTexture : Texture
{
    /// <summary>Those of which nobody knows yet whether they will be drawn.</summary>
    static readonly List<PixelTexture> Expected = [];

    readonly int width, height;
    readonly Func<PixelTexture>? make;
    Task<PixelTexture[]>? making;
    byte[]? pixels;

    public PixelTexture(int width, int height)
    {
        this.width = width;
        this.height = height;
        pixels = new byte[width * height * 4];
    }

    /// <summary>
    /// A picture that never changes and can be had again, of this size. Main memory lets go of it once graphics memory has it.
    /// </summary>
    public PixelTexture(int width, int height, Func<PixelTexture> make)
    {
        this.width = width;
        this.height = height;
        this.make = make;
    }

    public override int Width => width;
    public override int Height => height;

    /// <summary>Red, green, blue and opacity of each pixel.</summary>
    public byte[] Pixels => pixels ??= Levels?[0].Pixels ?? make!().Pixels;

    /// <summary>Smaller copies for the distance. Off for pictures whose pixels must stay sharp or that change each frame.</summary>
    public bool HasLevels = true;

    /// <summary>Holds numbers, not colours: shaders get the bytes as they are.</summary>
    public bool IsData;

    internal int Version { get; private set; } = 1;

    /// <summary>Itself and its smaller copies, each half as wide as the one before, if they were made ahead.</summary>
    internal PixelTexture[]? Levels => making?.GetAwaiter().GetResult();

    /// <summary>Whether other threads still make pictures that were asked for ahead.</summary>
    internal static bool IsAnyComing => Expected.Exists(texture => texture.making is { IsCompleted: false });

    public void Changed() => Version++;

    /// <summary>Begins to make a picture on another thread that is about to be drawn. What makes it must bear that.</summary>
    public PixelTexture MakeAhead()
    {
        if (make != null && pixels == null && making == null && Gpu == null && WorldRenderer.Current != null)
        {
            making = Task.Run(() => HasLevels ? make().WithSmaller() : [make()]);
            Expected.Add(this);
        }
        return this;
    }

    /// <summary>Lets go of all that was made ahead and not drawn by now.</summary>
    internal static void ForgetExpected()
    {
        foreach (var texture in Expected)
            texture.making = null;
        Expected.Clear();
    }

    /// <summary>Only of a texture that can make them again.</summary>
    internal void ForgetPixels()
    {
        if (make != null)
            (pixels, making) = (null, null);
    }

    public static PixelTexture FromBitmap(SKBitmap bitmap)
    {
        var texture = new PixelTexture(bitmap.Width, bitmap.Height);
        using var plain = new SKBitmap(bitmap.Width, bitmap.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var pixels = bitmap.PeekPixels();
        if (pixels == null || !pixels.ReadPixels(plain.Info, plain.GetPixels(), plain.RowBytes))
            throw new ArgumentException("The bitmap's pixels can't be read.", nameof(bitmap));
        var rows = plain.GetPixelSpan();
        for (var y = 0; y < texture.height; y++)
            rows.Slice((texture.height - 1 - y) * plain.RowBytes, texture.width * 4).CopyTo(texture.Pixels.AsSpan(y * texture.width * 4));
        return texture;
    }

    /// <summary>One more than are drawn, for pictures that are halved first.</summary>
    internal PixelTexture[] WithSmaller()
    {
        var levels = new PixelTexture[GpuTexture.SmallestUsefulLevel + 2];
        levels[0] = this;
        for (var i = 1; i < levels.Length; i++)
            levels[i] = levels[i - 1].Halved();
        return levels;
    }

    /// <summary>A copy in which each four pixels are one. Colours are mixed as light is, which grows with about their square.</summary>
    internal PixelTexture Halved()
    {
        var half = new PixelTexture(Math.Max(1, width / 2), Math.Max(1, height / 2)) { IsData = IsData };
        var (right, above) = (width > 1 ? 4 : 0, height > 1 ? width * 4 : 0);
        var (whole, result, colours) = (Pixels, half.pixels!, IsData ? 0 : 3);
        for (var y = 0; y < half.height; y++)
            for (var x = 0; x < half.width; x++)
            {
                var (from, to) = (y * width * 8 + x * 8, (y * half.width + x) * 4);
                for (var i = 0; i < 4; i++, from++)
                {
                    var (a, b, c, d) = (whole[from], whole[from + right], whole[from + above], whole[from + above + right]);
                    result[to + i] = (byte)(i < colours ? MathF.Sqrt((a * a + b * b + c * c + d * d) / 4f) + 0.5f : (a + b + c + d + 2) / 4);
                }
            }
        return half;
    }

    /// <summary>A copy for the interface. The texture keeps its lowest row first, a picture its highest.</summary>
    public SKImage ToImage()
    {
        var row = Width * 4;
        var turned = new byte[Pixels.Length];
        for (var y = 0; y < Height; y++)
            Pixels.AsSpan(y * row, row).CopyTo(turned.AsSpan((Height - 1 - y) * row));
        return SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), turned);
    }
}

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(int width, int height)
    {
        Width = width;
        Height = height;
        Wrap = TextureWrap.Clamp;
    }

    public override int Width { get; }
    public override int Height { get; }

    /// <summary>Counts from the next time that it takes graphics memory. The interface shows 8-bit colours only.</summary>
    public TextureFormat Format { get; set; }

    /// <summary>The OpenGL texture, the lowest row first; 0 until a camera has drawn into it.</summary>
    public uint Handle => Gpu?.Handle ?? 0;

    /// <summary>Copies what was last drawn into a texture of the same size; false while there is no picture.</summary>
    public bool Read(PixelTexture target)
    {
        if (FindReader(target) is not { } renderer)
            return false;
        renderer.Read(Handle, target.Pixels);
        target.Changed();
        return true;
    }

    /// <summary>The same without holding up the frame: the picture of now arrives a few frames later.</summary>
    public async Task<bool> ReadAsync(PixelTexture target, CancellationToken cancellation = default)
    {
        if (FindReader(target) is not { } renderer)
            return false;
        using var copy = renderer.BeginRead(Handle, target.Pixels.Length);
        await Wait.Until(() => copy.IsReady, cancellation);
        copy.MoveTo(target.Pixels);
        target.Changed();
        return true;
    }

    /// <summary>Gives its graphics memory back until a camera draws into it again.</summary>
    public void Release()
    {
        Gpu?.Dispose();
        Gpu = null;
    }

    internal void Allocate(GL gl, GpuMemory memory)
    {
        if (Gpu?.Memory == memory)
            return;
        Gpu = new GpuTexture(gl, memory);
        Gpu.Allocate(gl, this);
    }

    WorldRenderer? FindReader(PixelTexture target)
    {
        if (target.Width != Width || target.Height != Height)
            throw new ArgumentException($"{target} is not {Width} x {Height} pixels.", nameof(target));
        return Handle == 0 ? null : WorldRenderer.Current;
    }
}
