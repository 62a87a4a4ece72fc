using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>The pictures in the making, by size. A size that is no longer drawn in is given back.</summary>
/// <param name="smoothsEdges">Whether the window does so, when it shows its picture.</param>
sealed class PictureStore(GL gl, Func<uint> window, Func<bool> smoothsEdges) : IDisposable
{
    /// <summary>So many pictures after its last use.</summary>
    const int KeepFor = 120;

    static readonly (int, int) OfWindow = (0, 0);

    readonly Dictionary<(int Width, int Height), PictureTargets> targets = [];
    readonly int mostSamples = Math.Max(1, Math.Min(gl.GetInteger(GLEnum.MaxSamples), gl.GetInteger(GLEnum.MaxColorTextureSamples)));

    public int Count => targets.Count;

    /// <summary>A window whose corner is dragged has another size each frame: only its last is kept.</summary>
    public PictureTargets For(RenderTexture? output, PipelineSettings settings)
    {
        var size = output == null ? WorldRenderer.ScreenSize * Math.Clamp(Quality.RenderScale, 0.1f, 4) : new Vector2(output.Width, output.Height);
        var (width, height, samples) = (Math.Max(1, (int)size.X), Math.Max(1, (int)size.Y), Math.Clamp(settings.Samples, 1, mostSamples));
        var isFinished = !settings.HasEffects;
        // It does so as well as two samples would, for far less. Nobody does it for other pictures.
        var isSmoothed = output == null && smoothsEdges();
        if (isSmoothed && (isFinished || samples == 2))
            samples = 1;
        ref var found = ref CollectionsMarshal.GetValueRefOrAddDefault(targets, output == null ? OfWindow : (width, height), out _);
        if (found == null || (found.Light.Width, found.Light.Height, found.SamplesAsked, found.IsFinished) != (width, height, samples, isFinished))
        {
            found?.Dispose();
            // Nothing is left to do with a finished picture of the window's size.
            found = output == null && isFinished && samples == 1 && new Vector2(width, height) == WorldRenderer.ScreenSize
                ? new PictureTargets(gl, new RenderTarget(gl, window(), width, height))
                : new PictureTargets(gl, width, height, samples, isFinished);
        }
        found.HasSteps = isSmoothed && found.Light.Samples == 1;
        found.LastUsed = WorldRenderer.Pictures;
        return found;
    }

    public void GiveBackUnused()
    {
        foreach (var (key, target) in targets)
            if (WorldRenderer.Pictures - target.LastUsed > KeepFor)
            {
                target.Dispose();
                targets.Remove(key);
            }
    }

    public void Dispose()
    {
        foreach (var target in targets.Values)
            target.Dispose();
        targets.Clear();
    }
}
