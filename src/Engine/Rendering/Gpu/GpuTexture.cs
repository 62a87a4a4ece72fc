/*
 * Holds one OpenGL texture, filled either with pixels from a PixelTexture or with empty storage
 * for a RenderTexture. Fill uploads the levels, sets filter and wrap through Sample, and records
 * the version and whether the largest level was left out. Allocate reserves storage and leaves the
 * version alone. Dispose, which the finalizer also reaches, only queues the name in GpuMemory, so
 * it may run on any thread.
 */
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>A texture in graphics memory.</summary>
sealed class GpuTexture : IDisposable
{
    /// <summary>
    /// Counted from 0, so at most five levels are uploaded.
    /// </summary>
    public const int SmallestUsefulLevel = 4;

    bool isFreed;

    public GpuTexture(GL gl, GpuMemory memory)
    {
        Memory = memory;
        Handle = gl.GenTexture();
        memory.Took();
    }

    ~GpuTexture() => Dispose();

    public uint Handle { get; }

    public GpuMemory Memory { get; }

    /// <summary>The version of the pixels that it holds.</summary>
    public int Version { get; private set; }

    public bool IsHalved { get; private set; }

    /// <summary>When it was last drawn, as <see cref="GpuAssets.LookAnew"/> counts.</summary>
    public int LastLook { get; set; }

    public unsafe void Fill(GL gl, PixelTexture source, bool isHalved)
    {
        gl.BindTexture(TextureTarget.Texture2D, Handle);
        // These settings belong to the whole context and may have been changed elsewhere. Rows
        // follow each other without gaps.
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        // Colours are turned into linear light when a shader reads them; data is read as it
        // stands.
        var format = source.IsData ? InternalFormat.Rgba8 : InternalFormat.Srgb8Alpha8;
        // Storage is made anew at first and when halving changes the size. Otherwise the pixels
        // are replaced in place, which relies on unchanged sizes.
        var isNew = Version == 0 || isHalved != IsHalved;
        // A software driver takes longer to learn how smaller copies are made than it takes to make them here.
        PixelTexture[] levels = source.HasLevels ? source.Levels ?? source.WithSmaller() : [source];
        // Without the largest copy, the second becomes level 0.
        if (isHalved)
            levels = levels[1..];
        // Tells OpenGL not to look for levels beyond those uploaded, without which the texture
        // would count as incomplete.
        if (source.HasLevels)
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, SmallestUsefulLevel);
        for (var i = 0; i < Math.Min(levels.Length, SmallestUsefulLevel + 1); i++)
            fixed (byte* pixels = levels[i].Pixels)
                if (isNew)
                    gl.TexImage2D(TextureTarget.Texture2D, i, format, (uint)levels[i].Width, (uint)levels[i].Height, 0,
                        PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
                else
                    gl.TexSubImage2D(TextureTarget.Texture2D, i, 0, 0, (uint)levels[i].Width, (uint)levels[i].Height,
                        PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        Sample(gl, source, source.HasLevels);
        (Version, IsHalved) = (source.Version, isHalved);
        // Comes last, since the loop above reads the pixels.
        source.ForgetPixels();
    }

    public unsafe void Allocate(GL gl, RenderTexture source)
    {
        gl.BindTexture(TextureTarget.Texture2D, Handle);
        gl.TexImage2D(TextureTarget.Texture2D, 0, source.Format.ToOpenGl(), (uint)source.Width, (uint)source.Height, 0, PixelFormat.Rgba,
            PixelType.UnsignedByte, null);
        Sample(gl, source, hasLevels: false);
    }

    static void Sample(GL gl, Texture source, bool hasLevels)
    {
        var near = source.Filter == TextureFilter.Nearest ? GLEnum.Nearest : GLEnum.Linear;
        // OpenGL's default filter expects smaller levels, so a texture without them must be given
        // a plain one. Enlarging never uses levels.
        var far = hasLevels ? GLEnum.LinearMipmapLinear : near;
        var wrap = source.Wrap == TextureWrap.Clamp ? GLEnum.ClampToEdge : GLEnum.Repeat;
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)far);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)near);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)wrap);
    }

    public void Dispose()
    {
        if (isFreed)
            return;
        isFreed = true;
        Memory.Free(GpuMemory.Kind.Texture, Handle);
        GC.SuppressFinalize(this);
    }
}
