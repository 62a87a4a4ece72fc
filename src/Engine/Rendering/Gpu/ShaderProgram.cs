/*
 * Wraps one linked OpenGL program and feeds its uniforms in two ways. Make compiles and links, and
 * the constructor then fixes the texture units and collects a slot for each active uniform whose
 * name starts with an underscore. Apply fills those slots from property blocks, while the Set
 * methods write other uniforms by name. Both write to whichever program is in use, so Use has to
 * come first.
 */
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>Texture units that mean the same to every shader. Materials' own textures come after them.</summary>
enum TextureSlot { Objects, Shadows, Surroundings, Horizon, FirstOfMaterial }

/// <summary>A compiled shader. What a material doesn't set has the value that the shader's text gives it.</summary>
sealed unsafe class ShaderProgram
{
    const uint FrameBlock = 0;

    /// <summary>
    /// The place in this list is the texture unit, so the order has to match TextureSlot: "shadows"
    /// is 1 in both. A new name needs its enum member before FirstOfMaterial, or it shares a unit
    /// with a material's first texture.
    /// </summary>
    static readonly string[] EngineTextures = ["objects", "shadows", "surroundings", "horizon"];

    readonly GL gl;
    readonly uint handle;
    readonly Slot[] slots;
    readonly int firstObject;
    readonly Dictionary<string, int> locations = [];
    /// <summary>
    /// What the last Apply handed over. The versions beside them tell when the same block has got
    /// new values since.
    /// </summary>
    PropertyBlock? lastMaterial, lastBlock;
    int lastMaterialVersion, lastBlockVersion, lastGlobalVersion;

    ShaderProgram(GL gl, uint handle)
    {
        this.gl = gl;
        this.handle = handle;
        // Uniform1 writes to the program in use, and both FindSlots and the loop below call it.
        gl.UseProgram(handle);
        slots = [.. FindSlots()];
        firstObject = gl.GetUniformLocation(handle, "firstObject");
        for (var i = 0; i < EngineTextures.Length; i++)
            gl.Uniform1(gl.GetUniformLocation(handle, EngineTextures[i]), i);
        // A shader without the block gives the highest uint, OpenGL's invalid index, which must
        // not be bound.
        var block = gl.GetUniformBlockIndex(handle, "Frame");
        if (block != uint.MaxValue)
            gl.UniformBlockBinding(handle, block, FrameBlock);
    }

    /// <summary>Compiles and links; null and a line in the log when that fails.</summary>
    public static ShaderProgram? Make(GL gl, string vertexFile, string fragmentFile, ShaderKeywords keywords)
    {
        // Both are compiled before either result is looked at, so one attempt logs the errors of
        // both.
        var vertex = Compile(gl, ShaderType.VertexShader, vertexFile, keywords);
        var fragment = Compile(gl, ShaderType.FragmentShader, fragmentFile, keywords);
        var program = gl.CreateProgram();
        if (vertex != 0 && fragment != 0)
        {
            gl.AttachShader(program, vertex);
            gl.AttachShader(program, fragment);
            gl.LinkProgram(program);
            // A shader that is still attached isn't freed.
            gl.DetachShader(program, vertex);
            gl.DetachShader(program, fragment);
        }
        // OpenGL ignores a handle of 0, so a stage that failed needs no check here.
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        if (vertex != 0 && fragment != 0 && gl.GetProgram(program, ProgramPropertyARB.LinkStatus) != 0)
            return new ShaderProgram(gl, program);
        // Only a failed link is logged here, as Compile has already logged its own failures.
        if (vertex != 0 && fragment != 0)
            Log.Error($"Shader {vertexFile} with {fragmentFile}: {gl.GetProgramInfoLog(program)}");
        gl.DeleteProgram(program);
        return null;
    }

    public void Use() => gl.UseProgram(handle);

    public void Dispose() => gl.DeleteProgram(handle);

    /// <summary>
    /// A shader that doesn't have the uniform has location -1, which OpenGL passes over silently.
    /// </summary>
    public void SetFirstObject(int index) => gl.Uniform1(firstObject, index);

    /// <summary>
    /// Apply doesn't notice what is written by name. A slot's uniform that is set this way keeps
    /// that value until Apply next finds a difference.
    /// </summary>
    public void Set(string name, int value) => gl.Uniform1(Location(name), value);
    public void Set(string name, float value) => gl.Uniform1(Location(name), value);
    public void Set(string name, Vector2 value) => gl.Uniform2(Location(name), value);
    public void Set(string name, Vector3 value) => gl.Uniform3(Location(name), value);
    public void Set(string name, Vector4 value) => gl.Uniform4(Location(name), value);

    /// <summary>For those that paint a side of a cube.</summary>
    public void Set(in CubeFace face)
    {
        Set("faceRight", face.Right);
        Set("faceUp", face.Up);
        Set("faceForward", face.Forward);
    }

    /// <summary>
    /// Leaves the unit active and the texture bound for whatever is drawn next. A unit below
    /// FirstOfMaterial replaces one of the engine's textures.
    /// </summary>
    public void SetTexture(string name, int unit, uint texture, TextureTarget target = TextureTarget.Texture2D)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        gl.BindTexture(target, texture);
        Set(name, unit);
    }

    /// <summary>Hands over what differs from the last draw with this program: the block's values first, the material's, the global ones.</summary>
    public void Apply(PropertyBlock material, PropertyBlock? block, GpuAssets assets)
    {
        // Uniforms stay in the program between draws, so they can be skipped if the blocks and
        // their versions are the same as last time. The first call never matches, because
        // lastMaterial is still null.
        var globals = ShaderGlobals.Properties;
        var isSame = material == lastMaterial && material.Version == lastMaterialVersion && globals.Version == lastGlobalVersion
            && block == lastBlock && (block == null || block.Version == lastBlockVersion);
        (lastMaterial, lastMaterialVersion, lastGlobalVersion) = (material, material.Version, globals.Version);
        (lastBlock, lastBlockVersion) = (block, block?.Version ?? 0);
        foreach (ref readonly var slot in slots.AsSpan())
        {
            // Texture slots are bound even then: units belong to the context, and another program
            // may have bound its own textures to them since.
            if (isSame && slot.Unit < 0)
                continue;
            // The first that has the property wins, in the order block, material, globals. The
            // default replaces only the value; a texture slot goes on with what the last lookup
            // gave out.
            if ((block == null || !block.TryGet(slot.Property, out var value, out var texture))
                && !material.TryGet(slot.Property, out value, out texture) && !globals.TryGet(slot.Property, out value, out texture))
                value = slot.Default;
            if (slot.Unit >= 0)
            {
                gl.ActiveTexture(TextureUnit.Texture0 + slot.Unit);
                gl.BindTexture(TextureTarget.Texture2D, assets.Find(texture));
            }
            else
            {
                // Values of all types travel in a Vector4. Whole numbers lose their fraction in
                // the cast, so 2.9 arrives as 2, and a bool is true from 1 upwards or from -1
                // downwards.
                switch (slot.Type)
                {
                    case UniformType.Float: gl.Uniform1(slot.Location, value.X); break;
                    case UniformType.Int or UniformType.Bool: gl.Uniform1(slot.Location, (int)value.X); break;
                    case UniformType.FloatVec2: gl.Uniform2(slot.Location, value.X, value.Y); break;
                    case UniformType.FloatVec3: gl.Uniform3(slot.Location, value.X, value.Y, value.Z); break;
                    default: gl.Uniform4(slot.Location, value); break;
                }
            }
        }
    }

    int Location(string name)
    {
        // A missing name is remembered too, as -1, so the driver is asked once for each name.
        if (!locations.TryGetValue(name, out var location))
            locations[name] = location = gl.GetUniformLocation(handle, name);
        return location;
    }

    /// <summary>
    /// Needs a linked program that is in use. It reads the defaults before anything has been set,
    /// while the uniforms still hold what the shader's text gave them.
    /// </summary>
    IEnumerable<Slot> FindSlots()
    {
        var found = new List<Slot>();
        // GetUniform writes as many floats as the uniform has, and 16 have room for a 4 by 4
        // matrix.
        var value = stackalloc float[16];
        var unit = (int)TextureSlot.FirstOfMaterial;
        var count = gl.GetProgram(handle, ProgramPropertyARB.ActiveUniforms);
        for (var i = 0u; i < count; i++)
        {
            var name = gl.GetActiveUniform(handle, i, out _, out var type);
            // The underscore marks what property blocks may set; the rest is left to the setters
            // by name.
            if (name[0] != '_')
                continue;
            // A unit of -1 marks a plain value, which is how Apply tells it from a texture.
            var slot = new Slot { Property = ShaderProperty.Of(name).Id, Location = gl.GetUniformLocation(handle, name), Type = type, Unit = -1 };
            if (type == UniformType.Sampler2D)
            {
                // Units are dealt out in the order the driver lists the samplers: the first gets
                // 4, the second 5. The sampler keeps its unit, so Apply only has to bind textures.
                slot.Unit = unit++;
                gl.Uniform1(slot.Location, slot.Unit);
            }
            else if (type is UniformType.Int or UniformType.Bool)
            {
                gl.GetUniform(handle, slot.Location, out int whole);
                slot.Default.X = whole;
            }
            else
            {
                // A shorter vector leaves the other floats as they were, perhaps from the uniform
                // before. Apply hands over only as many as the type has.
                gl.GetUniform(handle, slot.Location, value);
                slot.Default = new Vector4(value[0], value[1], value[2], value[3]);
            }
            found.Add(slot);
        }
        return found;
    }

    /// <summary>
    /// Gives 0 on failure, which OpenGL never uses for a shader, after logging the error and
    /// freeing the shader.
    /// </summary>
    static uint Compile(GL gl, ShaderType type, string file, ShaderKeywords keywords)
    {
        var shader = gl.CreateShader(type);
        gl.ShaderSource(shader, ShaderFiles.Read(file, keywords));
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0)
            return shader;
        Log.Error($"Shader {file}: {ShaderFiles.WithPlaces(gl.GetShaderInfoLog(shader), file, keywords)}");
        gl.DeleteShader(shader);
        return 0;
    }

    struct Slot
    {
        public int Property, Location, Unit;
        public UniformType Type;
        public Vector4 Default;
    }
}
