/*
 * Checks on creation whether the texture's format supports the wanted usages, and if not, switches
 * it to the first entry of colorFormatFallbacks that does. Enabling asks Quality to hold the full
 * render scale for this component, and disabling ends that hold and can release the texture.
 */
using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Common;

/// <summary>Gives a texture that cameras draw into a format that can be used, and the picture all its pixels while it is enabled.</summary>
public sealed class RenderTextureInitializer : Component
{
    const string Tag = "[RenderTextureInitializer]";

    public RenderTexture? renderTexture;

    /// <summary>The most wanted first.</summary>
    public TextureFormat[] colorFormatFallbacks = [];

    /// <summary>
    /// A format has to support each of these. An empty array accepts any format.
    /// </summary>
    public FormatUsage[] colorFormatUsages = [FormatUsage.Render];
    public bool releaseOnDisable = true;
    public bool ignoreRenderScale = true;

    public static bool IsFormatUsagesSupported(TextureFormat graphicsFormat, FormatUsage[] usages)
    {
        // A null array throws, even though an empty one passes.
        ArgumentNullException.ThrowIfNull(usages);
        foreach (var usage in usages)
            if (!graphicsFormat.Supports(usage))
            {
                Log.Info($"{Tag} Unsupported graphics format: {graphicsFormat}, usage: {usage}");
                return false;
            }
        return true;
    }

    protected override void OnCreate()
    {
        if (renderTexture != null)
            FallbackFormat(renderTexture);
    }

    // The scale itself is left alone: the player may choose another one meanwhile.
    protected override void OnEnable() => Quality.HoldFullScale(this, ignoreRenderScale);

    protected override void OnDisable()
    {
        if (releaseOnDisable)
            renderTexture?.Release();
        // Passes false whatever ignoreRenderScale says, so that the hold ends even if the field
        // was changed while the component was enabled.
        Quality.HoldFullScale(this, false);
    }

    void FallbackFormat(RenderTexture texture)
    {
        Log.Info($"{Tag} Check fallback format. Format: {texture.Format}, graphics formats: {texture.Format}, None");
        if (IsFormatUsagesSupported(texture.Format, colorFormatUsages))
        {
            Log.Info($"{Tag} Skip fallback format");
            return;
        }
        Log.Info($"{Tag} Fallback color format...");
        // Order decides, as the search ends at the first supported format. If none is supported,
        // the texture is neither released nor changed and keeps the format it had.
        foreach (var format in colorFormatFallbacks)
            if (IsFormatUsagesSupported(format, colorFormatUsages))
            {
                texture.Release();
                Log.Info($"{Tag} Fallback to graphicsFormat format: {format}");
                texture.Format = format;
                return;
            }
    }
}
