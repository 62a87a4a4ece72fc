using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>The switches of OpenGL that drawing changes. Others draw in the same context, so nothing is remembered between pictures.</summary>
sealed class GpuState(GL gl)
{
    const uint TextureUnits = 16;

    BlendMode blend;
    bool isTwoSided, writesDepth, isMirrored, isUnseen;

    /// <summary>Cube maps are drawn upside down, which turns every triangle round.</summary>
    public bool IsFlipped { get; set; }

    /// <summary>Windows aren't see-through, whatever is drawn into them.</summary>
    public bool KeepsOpacity { get; private set; }

    /// <summary>Holds colours, to which light can't simply be added.</summary>
    public bool IsFinished { get; private set; }

    /// <summary>Names the picture that the next passes draw; none is one of light.</summary>
    public void Prepare(PictureTargets? picture) => (IsFinished, KeepsOpacity) = (picture is { IsFinished: true }, picture is { Light.Texture: 0 });

    /// <summary>Software drivers keep what all draws need until a later pass takes its room. After this the next one may have it.</summary>
    public void MakeRoom()
    {
        if (Machine.DrawsOnProcessors)
            gl.Finish();
    }

    /// <summary>Software drivers keep megabytes of what they compile with, and make it again when they need it.</summary>
    public void ForgetCompiler()
    {
        // Younger than the version that the game asks for.
        if (Machine.DrawsOnProcessors && gl.Context.TryGetProcAddress("glReleaseShaderCompiler", out _))
            gl.ReleaseShaderCompiler();
    }

    /// <summary>Begins a pass of solid things.</summary>
    public void BeginWorld()
    {
        BeginScreen();
        ShowColours(true);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(true);
        gl.Enable(EnableCap.CullFace);
        gl.CullFace(TriangleFace.Back);
        Face();
        (isTwoSided, writesDepth, isMirrored) = (false, true, false);
    }

    /// <summary>Begins passes that fill the picture.</summary>
    public void BeginScreen()
    {
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.ScissorTest);
        gl.Disable(EnableCap.StencilTest);
        gl.Disable(EnableCap.FramebufferSrgb);
        // The interface switches it off; software drivers have other shaders with it and without.
        gl.Disable(EnableCap.Dither);
        gl.Enable(EnableCap.Multisample);
        gl.ColorMask(true, true, true, true);
        gl.BlendEquation(BlendEquationModeEXT.FuncAdd);
        // A sampler that is left on a unit overrides the texture's own settings, the shadow map's comparison among them.
        for (var unit = 0u; unit < TextureUnits; unit++)
            gl.BindSampler(unit, 0);
        blend = BlendMode.Off;
        isMirrored = false;
    }

    /// <param name="opacity">Below 1 even a solid shader lets some of what is behind through. At 0 it only covers what comes after.</param>
    public void Set(Shader shader, bool mirrored, float opacity = 1)
    {
        if (shader.IsTwoSided != isTwoSided)
        {
            isTwoSided = shader.IsTwoSided;
            if (isTwoSided)
                gl.Disable(EnableCap.CullFace);
            else
                gl.Enable(EnableCap.CullFace);
        }
        if (shader.WritesDepth != writesDepth)
        {
            writesDepth = shader.WritesDepth;
            gl.DepthMask(writesDepth);
        }
        if (mirrored != isMirrored)
        {
            isMirrored = mirrored;
            Face();
        }
        var isSolid = shader.Blend == BlendMode.Off;
        if ((isSolid && opacity <= 0) != isUnseen)
            ShowColours(isUnseen);
        var wanted = isSolid && opacity is > 0 and < 1 ? BlendMode.Fade : shader.Blend;
        if (wanted == BlendMode.Fade)
            gl.BlendColor(0, 0, 0, opacity);
        if (wanted != blend)
            SetBlend(wanted);
    }

    /// <summary>The picture's opacity tells where the sky is open, so blending keeps it in proportion.</summary>
    public void SetBlend(BlendMode mode)
    {
        blend = mode;
        if (mode == BlendMode.Off)
        {
            gl.Disable(EnableCap.Blend);
            return;
        }
        gl.Enable(EnableCap.Blend);
        switch (mode)
        {
            case BlendMode.Alpha:
                gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.Zero, BlendingFactor.OneMinusSrcAlpha);
                break;
            case BlendMode.Fade:
                gl.BlendFuncSeparate(BlendingFactor.ConstantAlpha, BlendingFactor.OneMinusConstantAlpha,
                    BlendingFactor.Zero, BlendingFactor.OneMinusConstantAlpha);
                break;
            case BlendMode.Add:
                gl.BlendFuncSeparate(IsFinished ? BlendingFactor.OneMinusDstColor : BlendingFactor.One,
                    BlendingFactor.One, BlendingFactor.Zero, BlendingFactor.One);
                break;
            case BlendMode.Multiply:
                gl.BlendFuncSeparate(BlendingFactor.DstColor, BlendingFactor.Zero, BlendingFactor.Zero, BlendingFactor.One);
                break;
        }
    }

    void ShowColours(bool isSeen)
    {
        isUnseen = !isSeen;
        gl.ColorMask(isSeen, isSeen, isSeen, isSeen && !KeepsOpacity);
    }

    // Seen from outside, a triangle's corners run clockwise.
    void Face() => gl.FrontFace(isMirrored != IsFlipped ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
}
