using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>The graphics card's forms of textures, meshes and shaders, made when they are first drawn.</summary>
sealed unsafe class GpuAssets
{
    static readonly ShaderKeywords Skinned = ShaderKeywords.Of("SKINNED"), ShadowPass = ShaderKeywords.Of("SHADOW_PASS"),
        OneBone = ShaderKeywords.Of("ONE_BONE"), TwoBones = ShaderKeywords.Of("TWO_BONES");

    readonly GL gl;
    readonly uint white;
    readonly Dictionary<(Shader Shader, ulong Variant), (ShaderProgram Program, int Version, ShaderKeywords Globals, int Use)> programs = [];
    readonly ConditionalWeakTable<Mesh, GpuMesh> meshes = [];
    readonly ConditionalWeakTable<PixelTexture, GpuTexture> textures = [];
    readonly ShaderProgram missing;
    ShaderProgram? missingSkinned;
    int use, look;

    public GpuAssets(GL gl)
    {
        this.gl = gl;
        white = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, white);
        var pixel = uint.MaxValue;
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, 1, 1, 0, PixelFormat.Rgba, PixelType.UnsignedByte, &pixel);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
        missing = ShaderProgram.Make(gl, "object.vert", "missing.frag", default)
            ?? throw new InvalidOperationException(Array.Find(["object.vert", "missing.frag"], file => !ShaderFiles.Exists(file)) is { } file
                ? $"content/shaders/{file} is missing."
                : "The graphics driver can't compile the simplest shader.");
    }

    public GpuMemory Memory { get; } = new();

    /// <summary>All that were ever compiled.</summary>
    public int ProgramCount { get; private set; }

    public GpuMesh Find(Mesh mesh)
    {
        if (!meshes.TryGetValue(mesh, out var known))
        {
            known = new GpuMesh(gl, Memory);
            meshes.Add(mesh, known);
            mesh.Disposed += known.Dispose;
        }
        known.LastLook = look;
        known.Refresh(mesh);
        return known;
    }

    /// <summary>The texture's name in OpenGL; plain white for none.</summary>
    public uint Find(Texture? texture)
    {
        if (texture is not PixelTexture { IsDisposed: false } pixels)
            return texture?.Gpu?.Handle ?? white;
        if (pixels.Gpu?.Memory != Memory)
            textures.AddOrUpdate(pixels, pixels.Gpu = new GpuTexture(gl, Memory));
        pixels.Gpu.LastLook = look;
        var isHalved = pixels.HasLevels && pixels.Width > Quality.Current.WidestWholeTexture;
        if (pixels.Gpu.Version != pixels.Version || pixels.Gpu.IsHalved != isHalved)
            pixels.Gpu.Fill(gl, pixels, isHalved);
        return pixels.Gpu.Handle;
    }

    public ShaderProgram Find(Shader shader, ShaderKeywords keywords, bool isSkinned, bool isShadow)
    {
        if (isSkinned)
            keywords |= Quality.SkinWeights switch
            {
                1 => Skinned | OneBone,
                2 => Skinned | TwoBones,
                _ => Skinned,
            };
        if (isShadow)
            keywords |= ShadowPass;
        // A switch for all shaders must not make those be compiled anew that never ask for it.
        keywords = keywords.Without(shader.Ignored(ShaderGlobals.Keywords));
        ref var known = ref CollectionsMarshal.GetValueRefOrAddDefault(programs, (shader, keywords.Bits), out _);
        known.Use = use;
        if (known.Program != null && known.Version == shader.Version)
            return known.Program;
        // A change with a mistake in it leaves the last good one on screen.
        known.Program = ShaderProgram.Make(gl, shader.Vertex, shader.Fragment, keywords) ?? known.Program ?? Missing(isSkinned);
        (known.Version, known.Globals) = (shader.Version, GlobalsOf(shader));
        ProgramCount++;
        return known.Program;
    }

    /// <summary>From now on it counts what is drawn.</summary>
    public void LookAnew() => look++;

    /// <summary>
    /// Meshes and textures that nothing has drawn since, such as the last level's things and liveries. They come back when they are needed.
    /// </summary>
    public void FreeUnseen()
    {
        foreach (var (mesh, known) in meshes)
            if (known.LastLook != look && mesh.CanComeBack)
            {
                mesh.Disposed -= known.Dispose;
                known.Dispose();
                mesh.VersionInGpu = 0;
                meshes.Remove(mesh);
            }
        foreach (var (texture, known) in textures)
            if (known.LastLook != look && texture.Gpu == known)
            {
                known.Dispose();
                texture.Gpu = null;
                textures.Remove(texture);
            }
    }

    /// <summary>Those made for other global switches, such as another quality's: a driver may keep megabytes for each.</summary>
    public void FreeStalePrograms()
    {
        Free((key, known) => known.Globals != GlobalsOf(key.Shader));
        use++;
    }

    /// <summary>Those that nothing in the world has needed since the last level went, such as its kinds of road.</summary>
    public void FreeLastLevelsPrograms() => Free((key, known) => known.Use != use && !key.Shader.IsForPictures);

    /// <summary>All of one shader.</summary>
    public void Free(Shader shader) => Free((key, _) => key.Shader == shader);

    void Free(Func<(Shader Shader, ulong Variant), (ShaderProgram Program, int Version, ShaderKeywords Globals, int Use), bool> isUnneeded)
    {
        foreach (var (key, known) in programs)
            if (known.Program != missing && known.Program != missingSkinned && isUnneeded(key, known))
            {
                known.Program.Dispose();
                programs.Remove(key);
            }
    }

    ShaderProgram Missing(bool isSkinned) =>
        isSkinned ? missingSkinned ??= ShaderProgram.Make(gl, "object.vert", "missing.frag", Skinned) ?? missing : missing;

    static ShaderKeywords GlobalsOf(Shader shader) => ShaderGlobals.Keywords.Without(shader.Ignored(ShaderGlobals.Keywords));
}
