/*
 * Keeps a picture of all directions as the six square sides of one OpenGL texture, with the axes
 * to draw each side along. To fill it, Begin makes a side from 0 to 5 the drawing target,
 * CubeFace.All at the same index gives the matching view, and Finish then sets how the whole is
 * sampled. Soften repaints the smaller levels, which Finish must have made before. The calls leave
 * their own framebuffer, texture and viewport set, so whoever draws next must set theirs.
 */
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>The axes that OpenGL expects for a side of a cube map.</summary>
readonly record struct CubeFace(Vector3 Right, Vector3 Up, Vector3 Forward)
{
    /// <summary>
    /// The order is that of OpenGL's side targets, +X, -X, +Y, -Y, +Z, -Z, since the index is also
    /// added to TextureCubeMapPositiveX.
    /// </summary>
    public static readonly CubeFace[] All =
    [
        new(-Vector3.UnitZ, -Vector3.UnitY, Vector3.UnitX),
        new(Vector3.UnitZ, -Vector3.UnitY, -Vector3.UnitX),
        new(Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY),
        new(Vector3.UnitX, -Vector3.UnitZ, -Vector3.UnitY),
        new(Vector3.UnitX, -Vector3.UnitY, Vector3.UnitZ),
        new(-Vector3.UnitX, -Vector3.UnitY, -Vector3.UnitZ),
    ];

    public Matrix4x4 ViewProjection(Vector3 eye)
    {
        // The axes stand in columns because vectors multiply from the left. With the eye at (10,
        // 0, 0), side 0 takes the point (15, 0, 0) to 15 - 10 = 5 straight ahead.
        var view = new Matrix4x4(
            Right.X, Up.X, Forward.X, 0,
            Right.Y, Up.Y, Forward.Y, 0,
            Right.Z, Up.Z, Forward.Z, 0,
            -Vector3.Dot(Right, eye), -Vector3.Dot(Up, eye), -Vector3.Dot(Forward, eye), 1);
        // A right angle at aspect 1 lets the six views meet without gap or overlap.
        return view * Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(MathF.PI / 2, 1, 1, 4000) * CameraComponent.FullDepth;
    }
}

/// <summary>A picture of all directions.</summary>
sealed unsafe class CubeMap : IDisposable
{
    readonly GL gl;
    readonly uint framebuffer, depth;
    (int Size, InternalFormat Format) made;

    public CubeMap(GL gl, int size, bool hasDepth = false)
    {
        this.gl = gl;
        Texture = gl.GenTexture();
        framebuffer = gl.GenFramebuffer();
        depth = hasDepth ? gl.GenRenderbuffer() : 0;
        // Comes after the names are made and before the rest: it binds the texture for the filter
        // below and gives the depth buffer its storage before that is attached.
        Allocate(size);
        gl.TexParameter(TextureTarget.TextureCubeMap, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        if (!hasDepth)
            return;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depth);
    }

    public uint Texture { get; }

    /// <param name="size">Pixels along each side of the cube.</param>
    public void Allocate(int size, InternalFormat format = InternalFormat.Rgba16f)
    {
        // An unchanged size and format keep the pixels, but then nothing is bound either.
        if (made == (size, format))
            return;
        made = (size, format);
        gl.BindTexture(TextureTarget.TextureCubeMap, Texture);
        for (var side = 0; side < 6; side++)
            gl.TexImage2D(TextureTarget.TextureCubeMapPositiveX + side, 0, format, (uint)size, (uint)size, 0,
                PixelFormat.Rgba, PixelType.Float, null);
        if (depth == 0)
            return;
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depth);
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.DepthComponent32f, (uint)size, (uint)size);
    }

    public void Begin(int side)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
            TextureTarget.TextureCubeMapPositiveX + side, Texture, 0);
        gl.Viewport(0, 0, (uint)made.Size, (uint)made.Size);
        if (depth == 0)
            return;
        // Clearing obeys the depth mask, and all sides share one depth buffer. Colour isn't
        // cleared here.
        gl.DepthMask(true);
        gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    public void Dispose()
    {
        gl.DeleteTexture(Texture);
        gl.DeleteFramebuffer(framebuffer);
        if (depth != 0)
            gl.DeleteRenderbuffer(depth);
    }

    /// <param name="isMirrored">Rough surfaces mirror it blurred, for which it needs smaller forms.</param>
    public void Finish(bool isMirrored)
    {
        gl.BindTexture(TextureTarget.TextureCubeMap, Texture);
        gl.TexParameter(TextureTarget.TextureCubeMap, TextureParameterName.TextureMinFilter, (int)(isMirrored ? GLEnum.LinearMipmapLinear : GLEnum.Linear));
        if (isMirrored)
            gl.GenerateMipmap(TextureTarget.TextureCubeMap);
    }

    /// <summary>Paints the smaller forms anew, each a soft picture of the last: one magnified shows its squares otherwise.</summary>
    public void Soften(ScreenPass pass, Shader soften)
    {
        const int AllLevels = 1000;

        var program = pass.Use(soften);
        program.SetTexture("source", (int)TextureSlot.FirstOfMaterial, Texture, TextureTarget.TextureCubeMap);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        // Each level is made from the one before, so the order matters: 256 gives 128 at level 1
        // and ends with 1 at level 8.
        for (var (level, size) = (1, made.Size / 2); size > 0; level++, size /= 2)
        {
            // Only the level above may be read, as the one being painted belongs to the same
            // texture.
            Show(level - 1, level - 1);
            program.Set("pixel", 2f / size);
            gl.Viewport(0, 0, (uint)size, (uint)size);
            for (var side = 0; side < 6; side++)
            {
                program.Set(CubeFace.All[side]);
                gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
                    TextureTarget.TextureCubeMapPositiveX + side, Texture, level);
                pass.Draw();
            }
        }
        // Otherwise later reads would see only the last source level.
        Show(0, AllLevels);

        void Show(int from, int to)
        {
            gl.TexParameter(TextureTarget.TextureCubeMap, TextureParameterName.TextureBaseLevel, from);
            gl.TexParameter(TextureTarget.TextureCubeMap, TextureParameterName.TextureMaxLevel, to);
        }
    }
}
