using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Dova.Engine.Windowing;

/// <summary>
/// Shows finished pictures from a thread of its own. A driver that draws on the processors finishes a picture only when it is shown;
/// so the game makes the next frame while this thread waits for the last.
/// <para>
/// Such a driver reads a picture only when all that it was given is drawn. So it gets the next one when the last has been read.
/// </para>
/// </summary>
sealed unsafe class Presenter : IDisposable
{
    /// <summary>One in the making, and one that is drawn.</summary>
    const int Pictures = 2;

    const ulong Forever = ulong.MaxValue;

    /// <summary>Whether the display is still there.</summary>
    const int MillisecondsBetweenLooks = 100;

    readonly SDL_Window* window;

    /// <summary>Of the game's thread: under Wayland a window belongs to one thread only.</summary>
    readonly SDL_Window* unseen;

    readonly SDL_GLContextState* context;
    readonly GL gl;
    readonly bool verticalSync;
    readonly Thread thread;
    readonly uint stencil;
    readonly uint[] textures = new uint[Pictures];
    readonly nint[] arrivals = new nint[Pictures];
    readonly bool[] haveSteps = new bool[Pictures];
    readonly SemaphoreSlim read = new(1), finished = new(0), started = new(0);
    (int Width, int Height) size;
    int next;
    bool isBegun;
    volatile bool isRunning, isClosing;

    Presenter(SDL_Window* window, SDL_Window* unseen, SDL_GLContextState* context, GL gl, bool verticalSync)
    {
        this.window = window;
        this.unseen = unseen;
        this.context = context;
        (this.gl, this.verticalSync) = (gl, verticalSync);
        Framebuffer = gl.GenFramebuffer();
        stencil = gl.GenRenderbuffer();
        for (var i = 0; i < Pictures; i++)
            textures[i] = gl.GenTexture();
        thread = new Thread(Show) { IsBackground = true, Name = "Presenter" };
        thread.Start();
    }

    /// <summary>What is drawn into in place of the window.</summary>
    public uint Framebuffer { get; }

    /// <summary>
    /// Null where the graphics card works on its own, or the system gives no second context. Also where OpenGL is made of Vulkan: that lets this
    /// thread read a picture only when the game has handed over the next, with which the game waits until the last has been read.
    /// </summary>
    /// <param name="main">The context that is current now, and stays so.</param>
    public static Presenter? For(SDL_Window* window, SDL_GLContextState* main, GL gl, bool verticalSync)
    {
        if (!Machine.DrawsOnProcessors || Machine.DrawsByVulkan)
            return null;
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
        var context = SDL_GL_CreateContext(window);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
        var unseen = SDL_CreateWindow("", 1, 1, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        var presenter = context != null && unseen != null && SDL_GL_MakeCurrent(unseen, main)
            ? new Presenter(window, unseen, context, gl, verticalSync) : null;
        presenter?.started.Wait();
        if (presenter is { isRunning: true })
            return presenter;
        presenter?.thread.Join();
        SDL_GL_MakeCurrent(window, main);
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(unseen);
        return null;
    }

    /// <summary>Makes room for the next picture.</summary>
    public void Begin(int width, int height)
    {
        if (isBegun)
            return;
        isBegun = true;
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
        AwaitLast();
        arrivals[next] = gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        gl.Flush();
        next = (next + 1) % Pictures;
        finished.Release();
    }

    public void Dispose()
    {
        isClosing = true;
        finished.Release();
        while (!thread.Join(MillisecondsBetweenLooks))
            DisplayLoss.Check();
        SDL_GL_DestroyContext(context);
        SDL_GL_MakeCurrent(window, SDL_GL_GetCurrentContext());
        SDL_DestroyWindow(unseen);
    }

    void AwaitLast()
    {
        while (!read.Wait(MillisecondsBetweenLooks))
            DisplayLoss.Check();
    }

    void Resize(int width, int height)
    {
        AwaitLast();
        size = (width, height);
        foreach (var texture in textures)
            Allocate(texture, width, height);
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, stencil);
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Depth24Stencil8, (uint)width, (uint)height);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, stencil);
        read.Release();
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
        // A driver writes into a picture that it has shown only when all that is being drawn is done, and lets nobody draw meanwhile. It forgets
        // that it showed one with the next.
        var (smoothed, shownLast, smoothedSize) = (gl.GenTexture(), gl.GenTexture(), (0, 0));
        for (var shown = 0; ; shown = (shown + 1) % Pictures)
        {
            finished.Wait();
            if (isClosing)
                break;
            gl.ClientWaitSync(arrivals[shown], SyncObjectMask.Bit, Forever);
            gl.DeleteSync(arrivals[shown]);
            var (width, height) = size;
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, framebuffer);
            gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, textures[shown], 0);
            // Where the screen sets the pace, a further picture would only wait, and show the player older frames.
            var isHeld = verticalSync || !haveSteps[shown];
            if (haveSteps[shown])
            {
                if (smoothedSize != (width, height))
                {
                    smoothedSize = (width, height);
                    pixels = GC.AllocateUninitializedArray<uint>(width * height, pinned: true);
                    Allocate(smoothed, width, height);
                    Allocate(shownLast, width, height);
                }
                (smoothed, shownLast) = (shownLast, smoothed);
                fixed (uint* from = pixels)
                {
                    gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Bgra, PixelType.UnsignedInt8888Rev, from);
                    if (!isHeld)
                        read.Release();
                    gl.BindTexture(TextureTarget.Texture2D, smoothed);
                    gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, 0, (uint)width, (uint)height, PixelFormat.Bgra, PixelType.UnsignedInt8888Rev,
                        smoother.Smooth(from, width, height));
                }
                gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, smoothed, 0);
            }
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
            // Pictures that were begun before the window changed its size still fill it.
            gl.BlitFramebuffer(0, 0, width, height, 0, 0, Screen.Width, Screen.Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
            SDL_GL_SwapWindow(window);
            if (isHeld)
                read.Release();
        }
        SDL_GL_MakeCurrent(null, null);
    }

    void Allocate(uint texture, int width, int height)
    {
        gl.BindTexture(TextureTarget.Texture2D, texture);
        // In the order of the window's own bytes, so that showing it is plain copying.
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba, (uint)width, (uint)height, 0, PixelFormat.Bgra, PixelType.UnsignedInt8888Rev, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
    }
}
