using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>
/// Gradient and clouds, painted once into a cube map for each look and sun, and the colours of the horizon, into which haze fades.
/// Skies that were shown lately are kept: those who look into the garage come back to their track.
/// </summary>
sealed unsafe class SkyDome
{
    const int HorizonSteps = 64;

    /// <summary>The track's and that of a room, which effects mirror.</summary>
    const int Most = 2;

    /// <summary>A switch, as software drivers run both sides of a condition for each pixel.</summary>
    static readonly ShaderKeywords WithMoon = ShaderKeywords.Of("MOON");

    readonly GL gl;
    readonly ScreenPass pass;
    readonly GpuState state;
    readonly Shader paint = Shader.Find("sky-paint"), show = Shader.Find("sky");
    readonly Vector4[] horizon = new Vector4[HorizonSteps];

    /// <summary>The one that is shown stands last.</summary>
    readonly List<Painting> paintings = [];

    public SkyDome(GL gl, ScreenPass pass, GpuState state)
    {
        this.gl = gl;
        this.pass = pass;
        this.state = state;
        paintings.Add(new Painting(gl));
    }

    public uint Texture => paintings[^1].Cube.Texture;

    /// <summary>Light at the horizon, from away from the sun to towards it.</summary>
    public uint Horizon => paintings[^1].Horizon;

    public bool IsPainted => paintings[^1].Colours != default;

    /// <summary>Shows this sky, and paints it when it isn't there; false when it was shown already.</summary>
    public bool Refresh(SkyLook look, Vector3 visibleSun, int resolution)
    {
        var wanted = new Colours(look, visibleSun, resolution);
        if (wanted == paintings[^1].Colours)
            return false;
        foreach (var kept in paintings)
            if (kept.Colours == wanted)
            {
                Show(kept);
                return true;
            }
        var shown = TakeOldest();
        shown.Colours = wanted;
        var cube = shown.Cube;
        // What nothing mirrors needs no more than the screen can show.
        cube.Allocate(Math.Clamp(resolution, 1, 4096), wanted.IsMirrored ? InternalFormat.Rgba16f : InternalFormat.Rgb10A2);
        PaintHorizon(look);
        var program = pass.Use(paint);
        program.SetTexture("horizon", (int)TextureSlot.Horizon, Horizon);
        program.Set("keepsRoots", wanted.IsMirrored ? 0 : 1);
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
        for (var side = 0; side < 6; side++)
        {
            program.Set(CubeFace.All[side]);
            cube.Begin(side);
            pass.Draw();
            // While a driver remembers that it painted the sky, whatever shows it waits for all that is being drawn.
            state.MakeRoom();
        }
        cube.Finish(wanted.IsMirrored);
        return true;

        void Set(string name, Color colour) => program.Set(name, new Vector3(colour.R, colour.G, colour.B));
    }

    /// <summary>Another track has another sky.</summary>
    public void ForgetOthers()
    {
        // Drivers keep megabytes for it, and without effects only tracks show a sky.
        if (!Quality.Current.HasEffects)
            pass.Forget(paint);
        for (; paintings.Count > 1; paintings.RemoveAt(0))
            paintings[0].Dispose(gl);
    }

    /// <summary>Fills what nothing solid covers. Light that is more blue than red comes from the moon.</summary>
    public void Draw(Vector3 sunColour)
    {
        gl.Disable(EnableCap.CullFace);
        gl.DepthMask(false);
        var program = pass.Use(show, sunColour.Z > sunColour.X ? ShaderGlobals.Keywords | WithMoon : ShaderGlobals.Keywords);
        program.SetTexture("sky", (int)TextureSlot.FirstOfMaterial, Texture, TextureTarget.TextureCubeMap);
        pass.Draw();
    }

    /// <summary>Readies the shader, on one pixel.</summary>
    public void WarmUp(Vector3 sunColour)
    {
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(0, 0, 1, 1);
        Draw(sunColour);
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>To be painted over, unless there is room for one more.</summary>
    Painting TakeOldest()
    {
        var taken = paintings.Count < Most && paintings[0].Colours != default ? new Painting(gl) : paintings[0];
        Show(taken);
        return taken;
    }

    void Show(Painting painting)
    {
        paintings.Remove(painting);
        paintings.Add(painting);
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

    sealed class Painting(GL gl)
    {
        public Colours Colours { get; set; }

        public CubeMap Cube { get; } = new(gl, 1);

        public uint Horizon { get; } = gl.GenTexture();

        public void Dispose(GL gl)
        {
            Cube.Dispose();
            gl.DeleteTexture(Horizon);
        }
    }

    /// <summary>All that the picture depends on, to notice changes of any of it.</summary>
    readonly record struct Colours(Color A, Color B, Color C, Color D, Color E, Color F, Color G, Color H, Color I, Color J,
        float Clouds, float Wisps, float Overcast, float Aurora, float Rainbow, Vector3 Sun, int Resolution, bool IsMirrored)
    {
        public Colours(SkyLook look, Vector3 sun, int resolution) : this(look.HorizonAway, look.HorizonAside, look.HorizonSunward,
            look.MiddleAway, look.MiddleSunward,
            look.Zenith, look.CloudShadeAway, look.CloudShadeSunward, look.CloudLitAway, look.CloudLitSunward,
            look.Clouds, look.Wisps, look.Overcast, look.Aurora, look.Rainbow, sun, resolution,
            // Without effects nothing mirrors it.
            Quality.Current.HasEffects)
        {
        }
    }
}
