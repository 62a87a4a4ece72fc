/*
 * Builds a GL object whose functions are found by name in a switch and lead to small unmanaged
 * methods here. The queries get answers that fit together: GetProgram reports a number of
 * uniforms, and GetActiveUniform describes each of them. Generate hands out object names from a
 * shared counter, and whatever has no answer of its own goes to Nothing.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Dova.Benchmarks;

/// <summary>
/// OpenGL functions that do nothing but answer politely. What remains of a frame is our own work, with every call that we make.
/// </summary>
static unsafe class SilentDriver
{
    const int MaterialValues = 6;

    /// <summary>
    /// Counted up before use, so the first name is 1. Zero means "no object" in OpenGL.
    /// </summary>
    static uint lastName;

    /// <summary>
    /// The order matters: glGenerateMipmap also begins with "glGen" and must be caught before that
    /// pattern, or Generate would take its arguments for a count and a pointer and write through
    /// it.
    /// </summary>
    public static GL Open() => GL.GetApi(name => name switch
    {
        "glGetString" or "glGetStringi" => (nint)(delegate* unmanaged[Cdecl]<uint, byte*>)&GetString,
        "glGetShaderiv" or "glGetIntegerv" => name == "glGetShaderiv"
            ? (nint)(delegate* unmanaged[Cdecl]<uint, uint, int*, void>)&GetShader
            : (nint)(delegate* unmanaged[Cdecl]<uint, int*, void>)&GetInteger,
        "glGetProgramiv" => (nint)(delegate* unmanaged[Cdecl]<uint, uint, int*, void>)&GetProgram,
        "glGetActiveUniform" => (nint)(delegate* unmanaged[Cdecl]<uint, uint, int, int*, int*, uint*, byte*, void>)&GetActiveUniform,
        "glGetUniformfv" or "glGetUniformiv" => (nint)(delegate* unmanaged[Cdecl]<uint, int, int*, void>)&GetUniform,
        "glCheckFramebufferStatus" => (nint)(delegate* unmanaged[Cdecl]<uint, uint>)&CheckFramebuffer,
        "glGenerateMipmap" => (nint)(delegate* unmanaged[Cdecl]<nint>)&Nothing,
        _ when name.StartsWith("glGen", StringComparison.Ordinal) => (nint)(delegate* unmanaged[Cdecl]<int, uint*, void>)&Generate,
        _ => (nint)(delegate* unmanaged[Cdecl]<nint>)&Nothing,
    });

    /// <summary>
    /// Stands in for functions with any parameters, because under cdecl the caller clears the
    /// stack. The 1 passes for a valid handle where a function returns one, such as glCreateShader.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static nint Nothing() => 1;

    /// <summary>
    /// The literal lies in the program's constant data and ends in a zero byte, so the pointer
    /// stays valid without pinning.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static byte* GetString(uint name) => (byte*)Unsafe.AsPointer(ref MemoryMarshal.GetReference("3.3"u8));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void GetShader(uint shader, uint name, int* value) => *value = 1;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void GetInteger(uint name, int* value) => *value = 4;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void GetProgram(uint program, uint name, int* value) => *value = (GLEnum)name switch
    {
        GLEnum.ActiveUniforms => MaterialValues,
        GLEnum.ActiveUniformMaxLength => 16,
        _ => 1,
    };

    /// <summary>
    /// Index 0 is a sampler called _V0, and the others are vectors, _V1 to _V5. The digit is a
    /// single character, so MaterialValues must not exceed 10.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void GetActiveUniform(uint program, uint index, int room, int* length, int* size, uint* type, byte* name)
    {
        *type = index == 0 ? (uint)UniformType.Sampler2D : (uint)UniformType.FloatVec4;
        *size = 1;
        (name[0], name[1], name[2], name[3]) = ((byte)'_', (byte)'V', (byte)('0' + index), 0);
        if (length != null)
            *length = 3;
    }

    /// <summary>
    /// Serves the float and the integer query alike, since zero has the same bits in both.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void GetUniform(uint program, int location, int* value) => *value = 0;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static uint CheckFramebuffer(uint target) => (uint)GLEnum.FramebufferComplete;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Generate(int count, uint* names)
    {
        for (var i = 0; i < count; i++)
            names[i] = ++lastName;
    }
}
