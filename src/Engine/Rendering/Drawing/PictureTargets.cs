using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>The pictures that a view of one size goes through on its way to the screen.</summary>
sealed class PictureTargets : IDisposable
{
    const int BloomLevels = 6;

    readonly GL gl;
    RenderTarget[]? bloom;
    RenderTarget? shafts, shaftsSmeared, blurred;

    /// <param name="isFinished">Cameras draw colours into it, not light.</param>
    public PictureTargets(GL gl, int width, int height, int samples, bool isFinished)
    {
        this.gl = gl;
        (SamplesAsked, IsFinished) = (samples, isFinished);
        var format = isFinished ? InternalFormat.Rgba8 : InternalFormat.Rgba16f;
        Light = new RenderTarget(gl, width, height, format, samples, hasDepth: true);
        Resolved = samples > 1 ? new RenderTarget(gl, width, height, format) : Light;
    }

    /// <summary>The window itself.</summary>
    public PictureTargets(GL gl, RenderTarget window) =>
        (this.gl, Light, Resolved, SamplesAsked, IsFinished) = (gl, window, window, 1, true);

    public bool IsFinished { get; }

    /// <summary>The driver may have given more.</summary>
    public int SamplesAsked { get; }

    /// <summary>Its edges are smoothed when the window shows it, which takes far less there than more samples would.</summary>
    public bool HasSteps { get; set; }

    /// <summary>What the cameras draw into.</summary>
    public RenderTarget Light { get; }

    /// <summary>One sample a pixel.</summary>
    public RenderTarget Resolved { get; }

    /// <summary>Half the size, a quarter, and so on; made when bloom is first used.</summary>
    public RenderTarget[] Bloom => bloom ??= [.. Enumerable.Range(1, BloomLevels).Select(level => Part(level))];

    public RenderTarget Shafts => shafts ??= Part(2);

    public RenderTarget ShaftsSmeared => shaftsSmeared ??= Part(2);

    /// <summary>What speed smears, at half the size.</summary>
    public RenderTarget Blurred => blurred ??= Part(1);

    public long LastUsed { get; set; }

    public void Dispose()
    {
        Light.Dispose();
        if (Resolved != Light)
            Resolved.Dispose();
        foreach (var level in bloom ?? [])
            level.Dispose();
        shafts?.Dispose();
        shaftsSmeared?.Dispose();
        blurred?.Dispose();
    }

    RenderTarget Part(int halvings) => new(gl, Light.Width >> halvings, Light.Height >> halvings, InternalFormat.Rgba16f);
}
