using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Windowing;
using SkiaSharp;

namespace Dova.Play.Filming;

/// <summary>The real game in a window that nobody sees. Only asked frames are drawn, because that is what takes the time.</summary>
sealed class Film : IDisposable
{
    public const float Frame = 1 / 60f;
    const int Height = 720, HeightWithInterface = 1080;

    readonly string folder;
    readonly bool showsInterface;
    readonly int height;
    GameWindow? window;
    WorldRenderer? renderer;
    InterfaceLayer? layer;
    CameraComponent camera = null!;

    /// <param name="folder">Where the pictures go.</param>
    /// <param name="showsInterface">Makes them larger, so that the interface can be read.</param>
    /// <param name="height">Pixels, for a window of another size.</param>
    public Film(string folder, bool showsInterface = false, int? height = null)
    {
        this.height = height ?? (showsInterface ? HeightWithInterface : Height);
        this.showsInterface = showsInterface;
        this.folder = folder;
        Directory.CreateDirectory(folder);
    }

    /// <summary>To be called between a reset and the start of the game.</summary>
    public void Open()
    {
        window = new GameWindow(new WindowSettings { Offscreen = true, Width = height * 16 / 9, Height = height });
        renderer = new WorldRenderer(window);
        layer = showsInterface ? new InterfaceLayer(window) : null;
    }

    /// <summary>Films through this one, and only when asked.</summary>
    public void Use(CameraComponent camera)
    {
        this.camera = camera;
        camera.Enabled = false;
    }

    /// <summary>What the next frame shows.</summary>
    public SKBitmap Take(float frame = Frame)
    {
        SKBitmap? picture = null;
        camera.Enabled = true;
        window!.CaptureFrame(bitmap => picture = bitmap.Copy());
        FrameLoop.RunFrames(1, frame);
        camera.Enabled = false;
        return picture!;
    }

    public void Save(string name, SKBitmap picture)
    {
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
