using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;

namespace Dova.UI.Components;

/// <summary>Finds where in an image the model is seen that a camera has drawn into its texture.</summary>
public sealed class RenderImageClipArea : Component
{
    public enum UpdateMode : byte { Manually, OnEnable, EveryFrame }

    public RenderTexture? sourceRT;
    public RawImage? rawImage;
    public float alphaThreshold = 0.02f;

    /// <summary>Pixels between two that are looked at.</summary>
    public int sampleStep = 4;
    public UpdateMode updateMode;

    /// <summary>Doesn't hold up the frame for the picture, which then comes a little later.</summary>
    public bool async = true;

    readonly Vector3[] rawWorldCorners = new Vector3[4];
    PixelTexture? pixels;
    bool isHandledSinceEnable;
    Vector2 min, max;

    /// <summary>Raised in every frame, always with the same array.</summary>
    public event Action<Vector3[]>? ClipAreaWorldCornersChanged;

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public Vector3[] ClipAreaWorldCorners { get; } = new Vector3[4];

    public void UpdateClipArea(bool waitCompletion)
    {
        if (sourceRT == null || rawImage == null)
            return;
        if (pixels?.Width != sourceRT.Width || pixels.Height != sourceRT.Height)
            pixels = new PixelTexture(sourceRT.Width, sourceRT.Height);
        if (!waitCompletion)
            ReadBackAsync(sourceRT, pixels).Forget(this);
        else if (sourceRT.Read(pixels))
            Analyse(pixels);
    }

    /// <summary>Takes the bounds of what is opaque enough, widened by what the sampling may have missed.</summary>
    public void Analyse(PixelTexture picture)
    {
        var threshold = (byte)(int)MathF.Round(alphaThreshold * 255);
        var (step, size) = (Math.Max(1, sampleStep), new Vector2(picture.Width, picture.Height));
        var (least, most) = (size, new Vector2(-1));
        for (var y = 0; y < picture.Height; y += step)
            for (var x = 0; x < picture.Width; x += step)
                if (picture.Pixels[(y * picture.Width + x) * 4 + 3] > threshold)
                    (least, most) = (Vector2.Min(least, new(x, y)), Vector2.Max(most, new(x, y)));
        min = Vector2.Max(least - new Vector2(step - 1), Vector2.Zero) / size;
        max = Vector2.Min(most + new Vector2(step), size) / size;
    }

    protected override void OnEnable() => isHandledSinceEnable = false;

    protected override void OnLateUpdate()
    {
        var isDue = updateMode == UpdateMode.EveryFrame || updateMode == UpdateMode.OnEnable && !isHandledSinceEnable;
        if (isDue && sourceRT is { Handle: not 0 })
        {
            isHandledSinceEnable = true;
            UpdateClipArea(!async);
        }
        if (rawImage == null)
            return;
        rawImage.Transform.Rectangle!.GetWorldCorners(rawWorldCorners);
        ClipAreaWorldCorners[0] = PointAt(min.X, min.Y);
        ClipAreaWorldCorners[1] = PointAt(min.X, max.Y);
        ClipAreaWorldCorners[2] = PointAt(max.X, max.Y);
        ClipAreaWorldCorners[3] = PointAt(max.X, min.Y);
        ClipAreaWorldCornersChanged?.Invoke(ClipAreaWorldCorners);
    }

    async Task ReadBackAsync(RenderTexture source, PixelTexture picture)
    {
        if (await source.ReadAsync(picture, DestroyToken))
            Analyse(picture);
    }

    Vector3 PointAt(float u, float v)
    {
        var (corners, up) = (rawWorldCorners, Math.Clamp(v, 0, 1));
        return Vector3.Lerp(Vector3.Lerp(corners[0], corners[1], up), Vector3.Lerp(corners[3], corners[2], up), Math.Clamp(u, 0, 1));
    }
}
