using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>The pictures that a view of one size goes through on its way to the screen.</summary>
sealed class PictureTargets : IDisposable
{
    const int BloomLevels = 6;

    readonly GL gl;
    RenderTarget[]? bloom;
    RenderTarget? shafts, shaftsSmeared, colours;

    public PictureTargets(GL gl, int width, int height, int samples)
    {
        this.gl = gl;
        Light = new RenderTarget(gl, width, height, InternalFormat.Rgba16f, samples, hasDepth: true);
        Resolved = samples > 1 ? new RenderTarget(gl, width, height, InternalFormat.Rgba16f) : Light;
    }

    /// <summary>What the cameras draw into.</summary>
    public RenderTarget Light { get; }

    /// <summary>One sample a pixel.</summary>
    public RenderTarget Resolved { get; }

    /// <summary>Half the size, a quarter, and so on; made when bloom is first used.</summary>
    public RenderTarget[] Bloom => bloom ??= [.. Enumerable.Range(1, BloomLevels).Select(level => Part(level))];

    public RenderTarget Shafts => shafts ??= Part(2);

    public RenderTarget ShaftsSmeared => shaftsSmeared ??= Part(2);

    /// <summary>The finished picture, before it is enlarged to the window.</summary>
    public RenderTarget Colours => colours ??= new RenderTarget(gl, Light.Width, Light.Height, InternalFormat.Rgba8);

    public long LastUsed { get; set; }

    public void Dispose()
    {
        Light.Dispose();
        if (Resolved != Light)
            Resolved.Dispose();
        foreach (var level in bloom ?? [])
            level.Dispose();
        colours?.Dispose();
        shafts?.Dispose();
        shaftsSmeared?.Dispose();
    }

    RenderTarget Part(int halvings) => new(gl, Light.Width >> halvings, Light.Height >> halvings, InternalFormat.Rgba16f);
}
