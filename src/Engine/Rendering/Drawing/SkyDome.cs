using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>
/// Gradient and clouds, painted once into a cube map whenever the look or the sun changes, and the colours of the horizon, into
/// which haze fades.
/// </summary>
sealed unsafe class SkyDome
{
    const int HorizonSteps = 64;

    readonly GL gl;
    readonly ScreenPass pass;
    readonly Shader paint = Shader.Find("sky-paint"), show = Shader.Find("sky");
    readonly CubeMap cube;
    readonly Vector4[] horizon = new Vector4[HorizonSteps];
    Colours painted;

    public SkyDome(GL gl, ScreenPass pass)
    {
        this.gl = gl;
        this.pass = pass;
        cube = new CubeMap(gl, 1);
        Horizon = gl.GenTexture();
    }

    public uint Texture => cube.Texture;

    /// <summary>Light at the horizon, from away from the sun to towards it.</summary>
    public uint Horizon { get; }

    /// <summary>Paints it anew when it is out of date; true when it did.</summary>
    public bool Refresh(SkyLook look, Vector3 visibleSun, int resolution)
    {
        var wanted = new Colours(look, visibleSun, resolution);
        if (wanted == painted)
            return false;
        painted = wanted;
        cube.Resize(Math.Clamp(resolution, 1, 4096));
        PaintHorizon(look);
        var program = pass.Use(paint);
        program.SetTexture("horizon", (int)TextureSlot.Horizon, Horizon);
        program.Set("sunPlace", visibleSun);
        program.Set("clouds", look.Clouds);
        program.Set("veils", look.Wisps);
        program.Set("overcast", look.Overcast);
        program.Set("aurora", look.Aurora);
        program.Set("rainbow", look.Rainbow);
        Set("middleAway", look.MiddleAway);
        Set("middleSunward", look.MiddleSunward);
        Set("zenith", look.Zenith);
        Set("cloudShadeAway", look.CloudShadeAway);
        Set("cloudShadeSunward", look.CloudShadeSunward);
        Set("cloudLitAway", look.CloudLitAway);
        Set("cloudLitSunward", look.CloudLitSunward);
        Set("glow", look.SunGlow);
        for (var side = 0; side < 6; side++)
        {
            var face = CubeFace.All[side];
            program.Set("faceRight", face.Right);
            program.Set("faceUp", face.Up);
            program.Set("faceForward", face.Forward);
            cube.Begin(side);
            pass.Draw();
        }
        cube.Finish();
        return true;

        void Set(string name, Color colour) => program.Set(name, new Vector3(colour.R, colour.G, colour.B));
    }

    /// <summary>Fills what nothing solid covers.</summary>
    public void Draw()
    {
        gl.Disable(EnableCap.CullFace);
        gl.DepthMask(false);
        pass.Use(show, ShaderGlobals.Keywords).SetTexture("sky", (int)TextureSlot.FirstOfMaterial, cube.Texture, TextureTarget.TextureCubeMap);
        pass.Draw();
    }

    void PaintHorizon(SkyLook look)
    {
        for (var i = 0; i < HorizonSteps; i++)
        {
            var sunward = i / (HorizonSteps - 1f);
            var colour = Color.Lerp(look.HorizonAway, look.HorizonAside, Smooth((sunward - 0.25f) / 0.63f));
            horizon[i] = new Vector4(Color.Lerp(colour, look.HorizonSunward, MathF.Pow(sunward, 7)).ToLightBeforeFilm(), 1);
        }
        gl.BindTexture(TextureTarget.Texture2D, Horizon);
        fixed (Vector4* pixels = horizon)
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba16f, HorizonSteps, 1, 0, PixelFormat.Rgba, PixelType.Float, pixels);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);

        static float Smooth(float t)
        {
            t = Math.Clamp(t, 0, 1);
            return t * t * (3 - 2 * t);
        }
    }

    /// <summary>All that the picture depends on, to notice changes of any of it.</summary>
    readonly record struct Colours(Color A, Color B, Color C, Color D, Color E, Color F, Color G, Color H, Color I, Color J, Color K,
        float Clouds, float Wisps, float Overcast, float Aurora, float Rainbow, Vector3 Sun, int Resolution)
    {
        public Colours(SkyLook look, Vector3 sun, int resolution) : this(look.HorizonAway, look.HorizonAside, look.HorizonSunward, look.MiddleAway, look.MiddleSunward,
            look.Zenith, look.CloudShadeAway, look.CloudShadeSunward, look.CloudLitAway, look.CloudLitSunward, look.SunGlow,
            look.Clouds, look.Wisps, look.Overcast, look.Aurora, look.Rainbow, sun, resolution)
        {
        }
    }
}
