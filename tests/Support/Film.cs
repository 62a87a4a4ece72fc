using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Windowing;
using SkiaSharp;

namespace Dova.Testing;

/// <summary>
/// The player's whole frame, in a window that nobody sees. Only asked frames are drawn, because that is what takes the time.
/// </summary>
/// <param name="folder">Where the pictures go.</param>
sealed class Film(string folder, int height = 720, float aspect = 16 / 9f) : IDisposable
{
    GameWindow? window;
    WorldRenderer? renderer;
    InterfaceLayer? layer;

    public bool DrawsEveryFrame { set => window!.DrawsOnlyCaptures = !value; }

    /// <summary>Opens a real window where there is a display: showing a frame takes time too.</summary>
    public bool UsesDisplay { get; init; }

    /// <summary>A film into the folder that a scenario was given; none without one.</summary>
    public static Film? For(string[] args, int height = 540) => args is [var folder, ..] ? new Film(folder, height) : null;

    /// <summary>To be called between a reset and the start of the game.</summary>
    public void Open()
    {
        var settings = new WindowSettings(Width: (int)MathF.Round(height * aspect), Height: height)
            { Offscreen = !UsesDisplay || !GameWindow.HasDisplay, VerticalSync = false };
        window ??= new GameWindow(settings) { DrawsOnlyCaptures = true };
        renderer ??= new WorldRenderer(window);
        layer ??= new InterfaceLayer(window);
    }

    /// <summary>What the next frame shows.</summary>
    public SKBitmap Take(float frame = TestGame.Frame)
    {
        SKBitmap? picture = null;
        window!.CaptureFrame(bitmap =>
        {
            // Its own way to copy leaves another copy of the pixels behind for the collector.
            picture = new SKBitmap(bitmap.Info);
            bitmap.GetPixelSpan().CopyTo(picture.GetPixelSpan());
        });
        FrameLoop.RunFrames(1, frame);
        return picture!;
    }

    public void WaitForDriver() => window!.Gl.Finish();

    /// <summary>Keeps the next frame, whoever lets it pass.</summary>
    public void SaveNext(string name) => window!.CaptureFrame(picture => Save(name, picture));

    public void Save(string name, SKBitmap picture)
    {
        Directory.CreateDirectory(folder);
        using var file = File.Create(Path.Combine(folder, name + ".png"));
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    /// <summary>All pictures on one sheet, row by row.</summary>
    public void SaveStrip(string name, IReadOnlyList<SKBitmap> pictures, int columns)
    {
        const int Gap = 4, Wide = 480, High = 270;
        using var sheet = new SKBitmap(columns * (Wide + Gap) - Gap, (pictures.Count + columns - 1) / columns * (High + Gap) - Gap);
        using (var canvas = new SKCanvas(sheet))
            for (var i = 0; i < pictures.Count; i++)
                canvas.DrawBitmap(pictures[i], SKRect.Create(i % columns * (Wide + Gap), i / columns * (High + Gap), Wide, High),
                    new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        Save(name, sheet);
    }

    public void Dispose()
    {
        layer?.Dispose();
        renderer?.Dispose();
        window?.Dispose();
    }
}
