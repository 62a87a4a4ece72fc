using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>How a texture that cameras draw into keeps its colours.</summary>
public enum TextureFormat { Rgba8, Rgba16Float, Rgb9SharedExponent }

/// <summary>What is done with a texture.</summary>
public enum FormatUsage { Sample, Render }

/// <summary>What can be done with each format.</summary>
public static class TextureFormats
{
    /// <summary>Whether every driver of OpenGL 3.3 can.</summary>
    public static bool Supports(this TextureFormat format, FormatUsage usage) =>
        usage == FormatUsage.Sample || format != TextureFormat.Rgb9SharedExponent;

    internal static InternalFormat ToOpenGl(this TextureFormat format) => format switch
    {
        TextureFormat.Rgba16Float => InternalFormat.Rgba16f,
        TextureFormat.Rgb9SharedExponent => InternalFormat.Rgb9E5,
        _ => InternalFormat.Rgba8,
    };
}
