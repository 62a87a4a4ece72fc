using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>
/// The sun's view of what stands around the camera: the first map holds all of it, each further one fewer metres more sharply. They
/// move in whole texels, so that edges don't crawl.
/// </summary>
sealed unsafe class ShadowMaps
{
    public const int Most = 3;

    /// <summary>How far towards the sun things are searched whose shadows fall into a map.</summary>
    const float CasterReach = 260;

    /// <summary>Each map is this many times as fine as the one before it.</summary>
    const float Growth = 6;

    /// <summary>Holds no place.</summary>
    static readonly Vector4 Nowhere = new(0, 2, 2, 0);

    readonly GL gl;
    readonly uint framebuffer;
    readonly Matrix4x4[] matrices = new Matrix4x4[Most];
    readonly Frustum[] frustums = new Frustum[Most];
    readonly Vector4[] sections = new Vector4[Most];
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

    /// <summary>Where a map lies in the first one: the factor and the shift that lead from a place there to one here, and its texel in metres.</summary>
    public Vector4 Section(int index) => index < Count ? sections[index] : Nowhere;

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
        Aim(camera, sun!.TowardsLight, settings.ShadowDistance / 2);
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

    void Aim(CameraComponent camera, Vector3 towardsLight, float widest)
    {
        var view = Matrix4x4.CreateLookAtLeftHanded(Vector3.Zero, -towardsLight, MathF.Abs(towardsLight.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY);
        // Under a low sun the ground runs far away from it within the map.
        var slope = MathF.Sqrt(1 - towardsLight.Y * towardsLight.Y) / Math.Max(MathF.Abs(towardsLight.Y), 0.1f);
        var first = default(Vector3);
        var radius = widest;
        for (var i = 0; i < Count; i++, radius /= Growth)
        {
            var place = Vector3.Transform(camera.Transform.Position + camera.Transform.Forward * radius * 0.82f, view);
            var texel = 2 * radius / size;
            place.X = MathF.Round(place.X / texel) * texel;
            place.Y = MathF.Round(place.Y / texel) * texel;
            if (i == 0)
                first = place;
            matrices[i] = view * Matrix4x4.CreateOrthographicOffCenterLeftHanded(place.X - radius, place.X + radius, place.Y - radius, place.Y + radius,
                first.Z - CasterReach, first.Z + widest * Math.Max(1.5f, slope * 1.2f)) * CameraComponent.FullDepth;
            frustums[i] = new Frustum(matrices[i]);
            sections[i] = new Vector4(widest / radius, (first.X - place.X) / radius, (first.Y - place.Y) / radius, texel);
        }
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
