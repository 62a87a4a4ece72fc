using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Dova.Engine.Windowing;

/// <summary>
/// Shows finished pictures from a thread of its own. A driver that draws on the processors finishes a picture only when it is shown;
/// so the game makes the next frame while this thread waits for the last.
/// </summary>
sealed unsafe class Presenter : IDisposable
{
    /// <summary>
    /// One in the making, one that is drawn and one on its way to the screen. Where the screen sets the pace, a third would only wait, and
    /// show the player older frames.
    /// </summary>
    const int Pictures = 3, SyncedPictures = 2;

    const ulong Forever = ulong.MaxValue;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly GL gl;
    readonly bool verticalSync;
    readonly Thread thread;
    readonly uint stencil;
    readonly uint[] textures;
    readonly nint[] arrivals;
    readonly bool[] haveSteps;
    readonly SemaphoreSlim free, finished = new(0), started = new(0);
    (int Width, int Height) size;
    int next;
    bool isBegun;
    volatile bool isRunning, isClosing;

    Presenter(SDL_Window* window, SDL_GLContextState* context, GL gl, bool verticalSync)
    {
        this.window = window;
        this.context = context;
        (this.gl, this.verticalSync) = (gl, verticalSync);
        Framebuffer = gl.GenFramebuffer();
        stencil = gl.GenRenderbuffer();
        var pictures = verticalSync ? SyncedPictures : Pictures;
        (textures, arrivals, haveSteps, free) = (new uint[pictures], new nint[pictures], new bool[pictures], new(pictures));
        for (var i = 0; i < pictures; i++)
            textures[i] = gl.GenTexture();
        thread = new Thread(Show) { IsBackground = true, Name = "Presenter" };
        thread.Start();
    }

    /// <summary>What is drawn into in place of the window.</summary>
    public uint Framebuffer { get; }

    /// <summary>Null where the graphics card works on its own, or the system allows one context a window only.</summary>
    /// <param name="main">The context that is current now, and stays so.</param>
    public static Presenter? For(SDL_Window* window, SDL_GLContextState* main, GL gl, bool verticalSync)
    {
        if (!Machine.DrawsOnProcessors)
            return null;
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
        var context = SDL_GL_CreateContext(window);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
        SDL_GL_MakeCurrent(window, main);
        if (context == null)
            return null;
        var presenter = new Presenter(window, context, gl, verticalSync);
        presenter.started.Wait();
        if (presenter.isRunning)
            return presenter;
        presenter.thread.Join();
        SDL_GL_DestroyContext(context);
        return null;
    }

    /// <summary>Makes room for the next picture.</summary>
    public void Begin(int width, int height)
    {
        if (isBegun)
            return;
        isBegun = true;
        AwaitFree();
        if (size != (width, height))
            Resize(width, height);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, textures[next], 0);
    }

    /// <summary>Shows the picture as soon as it is drawn.</summary>
    /// <param name="hasSteps">Its edges are still to be smoothed.</param>
    public void End(bool hasSteps)
    {
        if (!isBegun)
            return;
        (isBegun, haveSteps[next]) = (false, hasSteps);
        arrivals[next] = gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        gl.Flush();
        next = (next + 1) % textures.Length;
        finished.Release();
    }

    public void Dispose()
    {
        isClosing = true;
        finished.Release();
        thread.Join();
        SDL_GL_DestroyContext(context);
    }

    void AwaitFree()
    {
        const int MillisecondsBetweenLooks = 100;

        while (!free.Wait(MillisecondsBetweenLooks))
            DisplayLoss.Check();
    }

    void Resize(int width, int height)
    {
        // The others may still be on their way.
        for (var i = 1; i < textures.Length; i++)
            AwaitFree();
        size = (width, height);
        foreach (var texture in textures)
        {
            gl.BindTexture(TextureTarget.Texture2D, texture);
            // In the order of the window's own bytes, so that showing it is plain copying.
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba, (uint)width, (uint)height, 0, PixelFormat.Bgra, PixelType.UnsignedInt8888Rev, null);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
        }
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, stencil);
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Depth24Stencil8, (uint)width, (uint)height);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, stencil);
        free.Release(textures.Length - 1);
    }

    void Show()
    {
        isRunning = SDL_GL_MakeCurrent(window, context);
        started.Release();
        if (!isRunning)
            return;
        SDL_GL_SetSwapInterval(verticalSync ? 1 : 0);
        var framebuffer = gl.GenFramebuffer();
        using var smoother = new EdgeSmoother();
        uint[] pixels = [];
        for (var shown = 0; ; shown = (shown + 1) % textures.Length)
        {
            finished.Wait();
            if (isClosing)
                break;
            gl.ClientWaitSync(arrivals[shown], SyncObjectMask.Bit, Forever);
            gl.DeleteSync(arrivals[shown]);
            var (width, height) = size;
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, framebuffer);
            gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, textures[shown], 0);
            if (haveSteps[shown])
            {
                if (pixels.Length != width * height)
                    pixels = GC.AllocateUninitializedArray<uint>(width * height, pinned: true);
                fixed (uint* from = pixels)
                {
                    gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Bgra, PixelType.UnsignedInt8888Rev, from);
                    gl.BindTexture(TextureTarget.Texture2D, textures[shown]);
                    gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, 0, (uint)width, (uint)height, PixelFormat.Bgra, PixelType.UnsignedInt8888Rev,
                        smoother.Smooth(from, width, height));
                }
            }
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
            // Pictures that were begun before the window changed its size still fill it.
            gl.BlitFramebuffer(0, 0, width, height, 0, 0, Screen.Width, Screen.Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
            SDL_GL_SwapWindow(window);
            free.Release();
        }
        SDL_GL_MakeCurrent(null, null);
    }
}
