using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>
/// The sun's view of what stands around the camera: small and sharp for the nearest metres, wider and coarser beyond. Each map
/// moves in whole texels, so that edges don't crawl.
/// </summary>
sealed unsafe class ShadowMaps
{
    public const int Most = 3;

    /// <summary>How far towards the sun things are searched whose shadows fall into a map.</summary>
    const float CasterReach = 260;

    /// <summary>Each map is this many times as wide as the one before it.</summary>
    const float Growth = 6;

    readonly GL gl;
    readonly uint framebuffer;
    readonly Matrix4x4[] matrices = new Matrix4x4[Most];
    readonly Frustum[] frustums = new Frustum[Most];
    readonly float[] texels = new float[Most];
    int size, layers;

    public ShadowMaps(GL gl)
    {
        this.gl = gl;
        framebuffer = gl.GenFramebuffer();
        Texture = gl.GenTexture();
        Allocate(1, 1);
    }

    public uint Texture { get; }

    /// <summary>Maps in use; 0 while shadows are off.</summary>
    public int Count { get; private set; }

    public ref readonly Matrix4x4 Matrix(int index) => ref matrices[index];

    public ref readonly Frustum View(int index) => ref frustums[index];

    public Vector4 Texels => new(texels[0], texels[1], texels[2], 0);

    /// <summary>Places the maps before the camera.</summary>
    public void Aim(CameraComponent camera, SunLight? sun, PipelineSettings settings)
    {
        Count = sun is { CastsShadows: true } && settings.ShadowDistance > 0 ? Math.Clamp(settings.ShadowCascades, 1, Most) : 0;
        if (settings.ShadowDistance <= 0 && size > 1)
            Allocate(1, 1);
        if (Count == 0)
            return;
        if (size != settings.ShadowResolution || layers < Count)
            Allocate(settings.ShadowResolution, Count);
        var radius = settings.ShadowDistance / 2;
        for (var i = Count - 1; i >= 0; i--)
        {
            Aim(i, camera.Transform.Position + camera.Transform.Forward * radius * 0.82f, radius, sun!.TowardsLight);
            radius /= Growth;
        }
    }

    public void Begin(int index)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTextureLayer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, Texture, 0, index);
        gl.Viewport(0, 0, (uint)size, (uint)size);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthMask(true);
        gl.DepthFunc(DepthFunction.Less);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        gl.Clear(ClearBufferMask.DepthBufferBit);
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(1.5f, 2);
    }

    public void End() => gl.Disable(EnableCap.PolygonOffsetFill);

    void Aim(int index, Vector3 centre, float radius, Vector3 towardsLight)
    {
        var view = Matrix4x4.CreateLookAtLeftHanded(Vector3.Zero, -towardsLight, MathF.Abs(towardsLight.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY);
        var place = Vector3.Transform(centre, view);
        var texel = 2 * radius / size;
        place.X = MathF.Round(place.X / texel) * texel;
        place.Y = MathF.Round(place.Y / texel) * texel;
        // Under a low sun the ground runs far away from it within the map.
        var slope = MathF.Sqrt(1 - towardsLight.Y * towardsLight.Y) / Math.Max(MathF.Abs(towardsLight.Y), 0.1f);
        var behind = radius * Math.Max(1.5f, slope * 1.2f);
        matrices[index] = view * Matrix4x4.CreateOrthographicOffCenterLeftHanded(place.X - radius, place.X + radius,
            place.Y - radius, place.Y + radius, place.Z - CasterReach, place.Z + behind) * CameraComponent.FullDepth;
        frustums[index] = new Frustum(matrices[index]);
        texels[index] = texel;
    }

    void Allocate(int newSize, int newLayers)
    {
        (size, layers) = (newSize, newLayers);
        gl.BindTexture(TextureTarget.Texture2DArray, Texture);
        gl.TexImage3D(TextureTarget.Texture2DArray, 0, InternalFormat.DepthComponent32f, (uint)size, (uint)size, (uint)layers, 0,
            PixelFormat.DepthComponent, PixelType.Float, null);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTextureLayer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, Texture, 0, 0);
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
    }
}
