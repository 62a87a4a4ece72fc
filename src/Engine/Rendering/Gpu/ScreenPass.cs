using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>Fragment shaders that are run over a whole picture.</summary>
sealed class ScreenPass
{
    readonly GL gl;
    readonly GpuAssets assets;
    readonly uint emptyVertexArray;

    public ScreenPass(GL gl, GpuAssets assets)
    {
        this.gl = gl;
        this.assets = assets;
        emptyVertexArray = gl.GenVertexArray();
    }

    /// <summary>Passes drawn since it was last set.</summary>
    public int Count { get; set; }

    /// <summary>Makes the shader ready for its values.</summary>
    public ShaderProgram Use(Shader shader, ShaderKeywords keywords = default)
    {
        var program = assets.Find(shader, keywords, isSkinned: false, isShadow: false);
        program.Use();
        return program;
    }

    /// <summary>Frees a shader that is rarely used. Its next use takes some milliseconds longer.</summary>
    public void Forget(Shader shader) => assets.Free(shader);

    public void Draw(RenderTarget? target = null)
    {
        Count++;
        target?.Bind();
        gl.BindVertexArray(emptyVertexArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }
}
