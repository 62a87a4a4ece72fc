/*
 * Wraps a framebuffer with its size, either one made here with a colour texture and optional
 * depth, or one that belongs to someone else. Bind directs drawing to it and sets the viewport to
 * match. Texture tells the two kinds apart: it is 0 for a foreign framebuffer, which Dispose
 * leaves alone. Dispose calls OpenGL directly, so it belongs on the OpenGL thread.
 */
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>A picture in graphics memory that can be drawn into.</summary>
sealed unsafe class RenderTarget : IDisposable
{
    readonly GL gl;
    readonly uint framebuffer, depth;

    /// <summary>
    /// Leaves the new framebuffer bound. It throws if the driver refuses the combination of format,
    /// samples and depth.
    /// </summary>
    public RenderTarget(GL gl, int width, int height, InternalFormat format, int samples = 1, bool hasDepth = false)
    {
        // OpenGL can't draw into a picture without area, so 0 x 300 becomes 1 x 300. The
        // parameters are set again so that the storage below agrees with the properties.
        this.gl = gl;
        (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
        (width, height) = (Width, Height);
        framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);

        Texture = gl.GenTexture();
        var target = samples > 1 ? TextureTarget.Texture2DMultisample : TextureTarget.Texture2D;
        gl.BindTexture(target, Texture);
        if (samples > 1)
        {
            // The last argument fixes the sample places, which OpenGL demands when a texture and a
            // renderbuffer share a framebuffer.
            gl.TexImage2DMultisample(target, (uint)samples, format, (uint)width, (uint)height, true);
            // The driver may give more than it was asked for.
            gl.GetTexLevelParameter(target, 0, GLEnum.TextureSamples, out samples);
        }
        else
        {
            // No pixels are given, so the content is undefined until something is drawn or
            // cleared.
            gl.TexImage2D(target, 0, format, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
            gl.TexParameter(target, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
            gl.TexParameter(target, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
            gl.TexParameter(target, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
            gl.TexParameter(target, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        }
        Samples = samples;
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, target, Texture, 0);

        if (hasDepth)
        {
            depth = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depth);
            // Uses the count that the driver really gave, because colour and depth must have
            // equally many samples. 0 means ordinary storage.
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples > 1 ? (uint)samples : 0, InternalFormat.DepthComponent32f,
                (uint)width, (uint)height);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depth);
        }
        // Checked only now, when everything is attached.
        var status = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (status != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"The graphics driver can't draw into a {width} x {height} picture of {format}: {status}");
    }

    /// <summary>One that lies elsewhere, such as the window.</summary>
    public RenderTarget(GL gl, uint framebuffer, int width, int height)
    {
        this.gl = gl;
        this.framebuffer = framebuffer;
        (Width, Height, Samples) = (width, height, 1);
    }

    /// <summary>0 for one that lies elsewhere.</summary>
    public uint Texture { get; }
    public int Width { get; }
    public int Height { get; }
    public int Samples { get; }

    public void Bind()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        // The viewport isn't part of the framebuffer; without this the last target's size would
        // still apply.
        gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    public void Dispose()
    {
        if (Texture == 0)
            return;
        gl.DeleteFramebuffer(framebuffer);
        gl.DeleteTexture(Texture);
        // Stays 0 for a target made without depth.
        if (depth != 0)
            gl.DeleteRenderbuffer(depth);
    }
}
