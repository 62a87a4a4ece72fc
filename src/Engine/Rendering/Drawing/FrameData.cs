using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>What every shader may know of the picture being taken, laid out as the block in frame.glsl.</summary>
[StructLayout(LayoutKind.Sequential)]
struct FrameData
{
    public Matrix4x4 ViewProjection, InverseViewProjection, ShadowMatrix;
    public ShadowSections ShadowSections;
    public Vector3 CameraPosition;
    public float Time;
    public Vector3 SunDirection;
    public float UnscaledTime;
    public Vector3 VisibleSun;
    public float ShadowBorder;
    public Vector3 SunColour;
    public float ShadowCount;
    public Vector3 AmbientAbove;
    public float HazeDensity;
    public Vector3 AmbientSide;
    public float HazeFalloff;
    public Vector3 AmbientBelow;
    public float HazeDistance;
    public Vector3 SunGlow;
    public float Brightest;
    public Vector4 ScreenSize;

    /// <summary>For shaders that paint the screen's colours at once.</summary>
    public float Exposure, Saturation, Vignette;

    /// <summary>Blocks end with a whole vector.</summary>
    readonly float unused;
}

[InlineArray(ShadowMaps.Most)]
struct ShadowSections
{
    Vector4 first;
}

/// <summary>Hands <see cref="FrameData"/> to the shaders.</summary>
sealed class FrameBlock
{
    readonly GL gl;
    readonly uint buffer;

    public FrameBlock(GL gl)
    {
        this.gl = gl;
        buffer = gl.GenBuffer();
    }

    public void Set(in FrameData data)
    {
        gl.BindBuffer(BufferTargetARB.UniformBuffer, buffer);
        gl.BufferData(BufferTargetARB.UniformBuffer, new ReadOnlySpan<FrameData>(in data), BufferUsageARB.StreamDraw);
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, buffer);
    }
}
