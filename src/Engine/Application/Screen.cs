namespace Dova.Engine;

/// <summary>Whether frames reach anybody.</summary>
public enum ScreenVisibility
{
    /// <summary>There is no window that draws its frames.</summary>
    None,

    /// <summary>The window is minimised or behind others, and draws nothing for now.</summary>
    Covered,
    Seen,
}

/// <summary>The picture that the player sees, in pixels.</summary>
public static class Screen
{
    const float UsualDpi = 96;

    static Screen() => App.Resetting += () =>
    {
        Set(1920, 1080);
        Dpi = UsualDpi;
        DisplaySize = default;
        Visibility = ScreenVisibility.None;
    };

    /// <summary>The size or the safe area is another one.</summary>
    public static event Action? Changed;

    /// <summary>In pixels; 1920 without a window.</summary>
    public static int Width { get; private set; } = 1920;

    /// <summary>In pixels; 1080 without a window.</summary>
    public static int Height { get; private set; } = 1080;

    /// <summary>Width over height.</summary>
    public static float AspectRatio => Width / (float)Height;

    /// <summary>The part that no notch or rounded corner covers; y runs up.</summary>
    public static Rect SafeArea { get; private set; } = new(0, 0, 1920, 1080);

    /// <summary>Pixels of the whole display that the window stands on. Full screen has them all.</summary>
    public static Vector2 DisplaySize { get; set; }

    /// <summary>Dots per inch, as far as the system tells.</summary>
    public static float Dpi { get; set; } = UsualDpi;

    /// <summary>Pictures a second of the fastest display, where displays set the pace of the frames; otherwise 0.</summary>
    public static float RefreshRate { get; set; }

    /// <summary>As the window found it when the frame began.</summary>
    public static ScreenVisibility Visibility { get; set; }

    /// <summary>Keeps the display from dimming while the game runs. Without a window it does nothing.</summary>
    public static void NeverSleep()
    {
        if (SDL.SDL3.SDL_WasInit(SDL.SDL_InitFlags.SDL_INIT_VIDEO) != 0)
            SDL.SDL3.SDL_DisableScreenSaver();
    }

    /// <summary>Called by whoever owns the picture: the window, or a test that draws without one.</summary>
    public static void Set(int width, int height, Rect? safeArea = null)
    {
        var area = safeArea ?? new Rect(0, 0, width, height);
        if (Width == width && Height == height && SafeArea == area)
            return;
        (Width, Height, SafeArea) = (Math.Max(1, width), Math.Max(1, height), area);
        Changed?.Invoke();
    }
}
