using System.Diagnostics;
using System.Text.RegularExpressions;
using Dova.Engine.Canvas2D;
using Dova.Engine.Tasks;
using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Dova.Engine.Windowing;

/// <summary>How a window opens.</summary>
public sealed record WindowSettings(string Title = "Dova", int Width = 1280, int Height = 720)
{
    public bool VerticalSync { get; init; } = true;

    /// <summary>Draws into memory even when there is a display.</summary>
    public bool Offscreen { get; init; }
}

/// <summary>The places in <see cref="FramePhase.Drawing"/> at which a frame's layers are drawn.</summary>
public static class DrawOrder
{
    public const int World = 0;

    /// <summary>The 2D layer, untouched by the world's effects.</summary>
    public const int Interface = 100;

    public const int Present = 1000;
}

/// <summary>
/// The window and its OpenGL 3.3 context. While it is open, each frame begins with its events and ends with its picture. Without a
/// display it draws into memory. Whoever draws changes any OpenGL state and expects none.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    const float PointsPerInch = 96;
    const int LeastWidth = 320, LeastHeight = 180;
    const string FullScreenKey = "full_screen";

    SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly bool verticalSync;
    readonly FramePacer pacer = new();
    readonly Presenter? presenter;
    Action<SKBitmap>? capture;

    // Fences behind the last two pictures.
    nint last, lastButOne;

    public GameWindow(WindowSettings settings)
    {
        Memory.ShareHeaps();
        IsOffscreen = settings.Offscreen || !HasDisplay;
        // Without a display, players may have named a driver of their own. The last window may have lain in memory.
        if (IsOffscreen)
            SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "offscreen"u8,
                settings.Offscreen ? SDL_HintPriority.SDL_HINT_OVERRIDE : SDL_HintPriority.SDL_HINT_NORMAL);
        else
            SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
        // A finger on a touch screen arrives as a touch, never as a second, made-up mouse press.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new WindowException(WindowFault.NoWindow, SDL_GetError());

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        if (OperatingSystem.IsMacOS())
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);

        const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        var (width, height) = IsOffscreen ? (settings.Width, settings.Height) : FitToDisplay(settings.Width, settings.Height);
        var wasFullScreen = !IsOffscreen && Preferences.GetInt(FullScreenKey) == 1;
        window = SDL_CreateWindow(settings.Title, width, height, wasFullScreen ? Flags | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN : Flags);
        context = window == null ? null : SDL_GL_CreateContext(window);
        if (context == null)
        {
            var reason = SDL_GetError();
            Close();
            throw new WindowException(WindowFault.OldGraphics, reason);
        }

        DisplayLoss.Watch(window);
        if (!IsOffscreen)
            SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
        Gl = GL.GetApi(ProcAddress);
        Machine.Graphics = (Gl.GetStringS(StringName.Renderer), Gl.GetStringS(StringName.Vendor), Gl.GetStringS(StringName.Version));
        if (Machine.DrawsOnProcessors)
            Memory.KeepForDriver();
        verticalSync = !IsOffscreen && settings.VerticalSync && SDL_GL_SetSwapInterval(1);
        if (!verticalSync)
            SDL_GL_SetSwapInterval(0);
        if (!IsOffscreen)
            presenter = Presenter.For(window, context, Gl, verticalSync);
        MeasureScreen();
        Screen.RefreshRate = verticalSync ? FastestRate() : 0;
        // Some shaders are used once before the first frame.
        BeginPicture();
        Attach();
        App.Resetting += Attach;
        SessionEnd.Watch(window);
    }

    /// <summary>Whether there is a display to open windows on.</summary>
    public static bool HasDisplay => !OperatingSystem.IsLinux()
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    /// <summary>Every event of the system, as it comes.</summary>
    internal event Action<SDL_Event>? EventReceived;

    /// <summary>The context's functions. It is current on the thread that opened the window.</summary>
    public GL Gl { get; }

    /// <summary>The OpenGL framebuffer that a frame is drawn into.</summary>
    internal uint Framebuffer => presenter?.Framebuffer ?? 0;

    /// <summary>Whether it does what <see cref="HasSteps"/> asks for.</summary>
    internal bool SmoothsEdges => presenter != null || (IsOffscreen && Machine.DrawsOnProcessors);

    /// <summary>Edges of the picture that is drawn now are still to be smoothed. The interface leaves opacity where it draws; the world leaves none.</summary>
    internal bool HasSteps { get; set; }

    /// <summary>True when there is no display and frames are drawn into memory.</summary>
    public bool IsOffscreen { get; }

    /// <summary>Size in the system's points, in which the mouse is measured.</summary>
    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(window, &width, &height);
            return (width, height);
        }
        set => SDL_SetWindowSize(window, value.Width, value.Height);
    }

    /// <summary>Size of the picture.</summary>
    public (int Width, int Height) PixelSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (Math.Max(1, width), Math.Max(1, height));
        }
    }

    /// <summary>The part of the picture that no notch or rounded corner covers, in pixels with y up.</summary>
    public Rect SafeArea
    {
        get
        {
            SDL_Rect area;
            var (width, height) = PixelSize;
            if (!SDL_GetWindowSafeArea(window, &area))
                return new Rect(0, 0, width, height);
            var density = PixelDensity;
            return new Rect(area.x * density, height - (area.y + area.h) * density, area.w * density, area.h * density);
        }
    }

    /// <summary>Pixels to a point: 2 on many high-density screens.</summary>
    public float PixelDensity => Math.Max(0.5f, SDL_GetWindowPixelDensity(window));

    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(window, value);
    }

    /// <summary>False while it is minimised, hidden or wholly covered. Nothing is drawn then.</summary>
    public bool IsSeen => DrawsOnlyCaptures ? capture != null : IsOffscreen || (SDL_GetWindowFlags(window)
        & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) == 0;

    internal SDL_Window* Handle => window;

    /// <summary>The address of an OpenGL function, or 0.</summary>
    public nint ProcAddress(string name) => SDL_GL_GetProcAddress(name);

    /// <summary>Runs frames until the program quits.</summary>
    public void Run()
    {
        while (!App.HasQuit)
            RunFrame();
    }

    /// <summary>Runs a frame and waits until the next is due.</summary>
    public void RunFrame()
    {
        FrameLoop.RunFrame();
        pacer.Wait(App.TargetFrameRate);
    }

    /// <summary>Lets a window that nobody watches skip all frames that nobody has asked for.</summary>
    public bool DrawsOnlyCaptures { get; set; }

    /// <summary>Hands the next frame, interface included, to the caller before it is shown. The bitmap is only valid inside the call.</summary>
    public void CaptureFrame(Action<SKBitmap> use) => capture += use;

    /// <summary>What the system shows for the window in its bars and lists. It is drawn on another thread and comes a little later.</summary>
    public void SetIcon(Sprite icon) => Task.Run(() =>
    {
        const int Size = 128;

        var bitmap = new SKBitmap(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            icon.Draw(canvas, new Vector2(Size / 2), Size, Color.White);
        }
        MainThread.Run(() => ShowIcon(bitmap));
    }).Forget(this);

    void ShowIcon(SKBitmap icon)
    {
        using (icon)
        {
            if (window == null)
                return;
            var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, icon.GetPixels(), icon.RowBytes);
            SDL_SetWindowIcon(window, surface);
            SDL_DestroySurface(surface);
        }
    }

    public void Dispose()
    {
        App.Resetting -= Attach;
        Detach();
        presenter?.Dispose();
        Gl.Dispose();
        Close();
    }

    /// <summary>Also called after a reset, which forgets all steps.</summary>
    void Attach()
    {
        FrameLoop.Add(FramePhase.Events, ReceiveEvents, EventOrder.Window);
        FrameLoop.Add(FramePhase.Drawing, BeginPicture, DrawOrder.World - 1);
        FrameLoop.Add(FramePhase.Drawing, Present, DrawOrder.Present);
        App.Quitting += RememberFullScreen;
    }

    void Detach()
    {
        FrameLoop.Remove(FramePhase.Events, ReceiveEvents);
        FrameLoop.Remove(FramePhase.Drawing, BeginPicture);
        FrameLoop.Remove(FramePhase.Drawing, Present);
        App.Quitting -= RememberFullScreen;
    }

    /// <summary>The next start opens the window as it was left.</summary>
    void RememberFullScreen()
    {
        if (!IsOffscreen)
            Preferences.SetInt(FullScreenKey, IsFullScreen ? 1 : 0);
    }

    void ReceiveEvents()
    {
        // With nothing to show, sleep until something happens, but look after background work now and then.
        const int UnseenWaitMilliseconds = 100;

        // Waiting before the events are read and not after, steering is as fresh as it can be. Processors that draw can't be kept waiting.
        if (!Machine.DrawsOnProcessors)
            AwaitLastButOne();
        DisplayLoss.Check();
        SDL_Event next;
        if (!DrawsOnlyCaptures && !IsSeen && SDL_WaitEventTimeout(&next, UnseenWaitMilliseconds))
            Handle(next);
        while (SDL_PollEvent(&next))
            Handle(next);
        MeasureScreen();

        void Handle(in SDL_Event e)
        {
            React(e);
            EventReceived?.Invoke(e);
        }
    }

    void MeasureScreen()
    {
        var (width, height) = PixelSize;
        Screen.Set(width, height, SafeArea);
        Screen.Dpi = PointsPerInch * SDL_GetWindowDisplayScale(window);
        Screen.DisplaySize = DisplaySize();
        Screen.Visibility = DrawsOnlyCaptures ? ScreenVisibility.None : IsSeen ? ScreenVisibility.Seen : ScreenVisibility.Covered;
    }

    void React(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                App.Quit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                App.SetFocus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                App.SetFocus(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                App.SetPaused(true, this);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
            case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                App.SetPaused(false, this);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !e.key.repeat && IsFullScreenKey(e.key):
                // Some systems take their time: two quick presses must not ask for the same.
                SDL_SyncWindow(window);
                IsFullScreen = !IsFullScreen;
                break;
        }
    }

    internal static bool IsFullScreenKey(in SDL_KeyboardEvent key) => key.key == SDL_Keycode.SDLK_F11
        || (key.key == SDL_Keycode.SDLK_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);

    void BeginPicture()
    {
        AwaitLastButOne();
        if (IsSeen)
            presenter?.Begin(Screen.Width, Screen.Height);
    }

    void Present()
    {
        DisplayLoss.Check();
        var isSeen = IsSeen;
        if (capture != null)
            Capture();
        if (presenter != null)
            presenter.End(HasSteps);
        else if (isSeen)
            SDL_GL_SwapWindow(window);
        (lastButOne, last) = (last, Gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None));
        Gl.Flush();
    }

    /// <summary>
    /// Lets the driver have two pictures in the making. With each further one steering would show later, and a software driver takes much more
    /// memory from the system, which holds a frame up.
    /// </summary>
    void AwaitLastButOne()
    {
        if (lastButOne == 0)
            return;
        Gl.ClientWaitSync(lastButOne, SyncObjectMask.Bit, ulong.MaxValue);
        Gl.DeleteSync(lastButOne);
        lastButOne = 0;
    }

    void Capture()
    {
        var (width, height) = PixelSize;
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        Gl.BindBuffer(BufferTargetARB.PixelPackBuffer, 0);
        Gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        Gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        // OpenGL counts rows from below.
        for (var y = 0; y < height; y++)
            Gl.ReadPixels(0, height - 1 - y, (uint)width, 1, PixelFormat.Rgba, PixelType.UnsignedByte, (byte*)bitmap.GetPixels() + y * bitmap.RowBytes);
        if (HasSteps)
        {
            using var smoother = new EdgeSmoother();
            var length = (long)width * height * sizeof(uint);
            System.Buffer.MemoryCopy(smoother.Smooth((uint*)bitmap.GetPixels(), width, height), (void*)bitmap.GetPixels(), length, length);
        }
        var use = capture;
        capture = null;
        use?.Invoke(bitmap);
    }

    void Close()
    {
        if (context != null)
            SDL_GL_DestroyContext(context);
        if (window != null)
            SDL_DestroyWindow(window);
        window = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>The window may be moved to any of the displays.</summary>
    static float FastestRate()
    {
        int count;
        var displays = SDL_GetDisplays(&count);
        var fastest = 0f;
        for (var i = 0; displays != null && i < count; i++)
            if (SDL_GetCurrentDisplayMode(displays[i]) is var mode && mode != null)
                fastest = Math.Max(fastest, mode->refresh_rate);
        SDL_free(displays);
        return fastest;
    }

    Vector2 DisplaySize()
    {
        var mode = IsOffscreen ? null : SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(window));
        return mode == null ? default : new Vector2(mode->w, mode->h) * mode->pixel_density;
    }

    /// <summary>Some systems measure windows in pixels, however small those are; and no window should open larger than its screen.</summary>
    static (int Width, int Height) FitToDisplay(int width, int height)
    {
        const float MostOfScreen = 0.9f;

        var display = SDL_GetPrimaryDisplay();
        var scale = Math.Max(1, SDL_GetDisplayContentScale(display));
        SDL_Rect room;
        if (SDL_GetDisplayUsableBounds(display, &room))
            scale = Math.Min(scale, MostOfScreen * Math.Min(room.w / (float)width, room.h / (float)height));
        return ((int)(width * scale), (int)(height * scale));
    }
}

/// <summary>What the machine lacks for a window.</summary>
public enum WindowFault { NoWindow, OldGraphics }

/// <summary>No window can be opened on this machine.</summary>
public sealed class WindowException(WindowFault fault, string? reason) : Exception(reason)
{
    public WindowFault Fault => fault;

    /// <summary>Shows a message in a box of the system's own, where it has one, and on the console.</summary>
    public static unsafe void Show(string title, string message)
    {
        Console.Error.WriteLine(message);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, Fit(message), null);
    }

    /// <summary>Ends the program together with the box that it shows, which some Linux desktops have a program of their own for.</summary>
    public static void Hide()
    {
        if (OperatingSystem.IsLinux())
            foreach (var child in File.ReadAllText($"/proc/self/task/{Environment.ProcessId}/children").Split(' ', StringSplitOptions.RemoveEmptyEntries))
                Process.GetProcessById(int.Parse(child)).Kill();
        Environment.Exit(1);
    }

    /// <summary>Some boxes grow as wide as their longest line, beyond the screen, and show another sign for a curved apostrophe.</summary>
    internal static string Fit(string message) => Regex.Replace(message, "(?=.{81})(.{1,80}) ", "$1\n").Replace('’', '\'');
}
