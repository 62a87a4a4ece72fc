using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>Plays a film from a file over and over, without sound. It knows animated WebP only, whatever the file is called.</summary>
public sealed class VideoPlayer : Graphic
{
    const int LargestSide = 2048;

    /// <summary>Seconds for a frame whose file gives it less.</summary>
    const double ShortestFrame = 0.02;

    SKCodec? codec;
    SKBitmap? pixels;
    SKImage? picture;
    double nextFrameAt;

    /// <summary>The file's path.</summary>
    public string Url = "";

    /// <summary>The file can't be played; the player has stopped.</summary>
    public event Action<VideoPlayer, string>? ErrorReceived;

    /// <summary>From <see cref="Play"/> until it is stopped, switched off or fails.</summary>
    public bool IsPlaying => codec != null;

    /// <summary>The one that is shown, from 0.</summary>
    public int Frame { get; private set; }

    protected internal override bool IsPlain => true;

    /// <summary>Begins at the first frame.</summary>
    public void Play()
    {
        Stop();
        using var file = SKData.Create(Url);
        codec = file == null ? null : SKCodec.Create(file);
        if (codec is not { EncodedFormat: SKEncodedImageFormat.Webp, FrameCount: > 0, Info: { Width: <= LargestSide, Height: <= LargestSide } })
        {
            Fail("is no film that can be played here");
            return;
        }
        pixels = new SKBitmap(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        Show(0);
    }

    /// <summary>Leaves no picture.</summary>
    public void Stop()
    {
        codec?.Dispose();
        pixels?.Dispose();
        picture?.Dispose();
        (codec, pixels, picture) = (null, null, null);
        Repaint();
    }

    protected internal override void OnUpdate()
    {
        if (codec != null && Time.UnscaledNow >= nextFrameAt)
            Show((Frame + 1) % codec.FrameCount);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Stop();
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        if (picture != null)
            canvas.DrawImage(picture, new SKRect(0, 0, size.X, size.Y), new SKSamplingOptions(SKFilterMode.Linear));
    }

    void Show(int frame)
    {
        // A frame may be drawn over the one before it, which the pixels still hold.
        if (codec!.GetPixels(pixels!.Info, pixels.GetPixels(), new SKCodecOptions(frame, frame - 1)) != SKCodecResult.Success)
        {
            Fail($"is damaged at frame {frame}");
            return;
        }
        codec.GetFrameInfo(frame, out var info);
        (Frame, nextFrameAt) = (frame, Time.UnscaledNow + Math.Max(ShortestFrame, info.Duration / 1000.0));
        picture?.Dispose();
        picture = SKImage.FromPixelCopy(pixels.Info, pixels.GetPixels());
        Repaint();
    }

    void Fail(string why)
    {
        Stop();
        ErrorReceived?.Invoke(this, $"{Path.GetFileName(Url)} {why}.");
    }
}
