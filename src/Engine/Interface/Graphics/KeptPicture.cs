using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>The pixels of a graphic, or of several that look alike. They are freed when the last one lets go.</summary>
sealed class KeptPicture
{
    // Texts change their width with each digit: a little room to spare keeps the same memory in use.
    const int SizeStep = 32;

    readonly SKSizeI size;
    int users = 1;

    KeptPicture(SKSurface surface, SKSizeI size, object home) => (Surface, Canvas, this.size, Home) = (surface, surface.Canvas, size, home);

    public SKSurface Surface { get; }

    public SKCanvas Canvas { get; }

    public object Home { get; }

    public static KeptPicture? Create(SKSizeI least, object home)
    {
        var size = new SKSizeI(RoundUp(least.Width), RoundUp(least.Height));
        return Painter.CreateSurface(size) is { } surface ? new KeptPicture(surface, size, home) : null;

        static int RoundUp(int length) => (length + SizeStep - 1) / SizeStep * SizeStep;
    }

    /// <summary>Whether its only user may draw something of this size into it.</summary>
    public bool CanTake(SKSizeI wanted, object home)
    {
        return users == 1 && Home == home && IsFitting(wanted.Width, size.Width) && IsFitting(wanted.Height, size.Height);

        static bool IsFitting(int length, int room) => length <= room && room - length < Math.Max(SizeStep * 2, length / 2);
    }

    public KeptPicture Share()
    {
        users++;
        return this;
    }

    public void Release()
    {
        if (--users == 0)
            Surface.Dispose();
    }
}
