using Dova.Engine.Windowing;
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>Draws what all cameras see, each frame, into the open window and into textures.</summary>
public sealed partial class WorldRenderer : IDisposable
{
    const int SurroundingsSize = 256;

    readonly GameWindow? window;
    readonly GL gl;
    readonly GpuAssets assets;
    readonly GpuState state;
    readonly ScreenPass pass;
    readonly FrameBlock frameBlock;
    readonly ObjectStream objects;
    readonly DrawList world;
    readonly DrawList[] shadowLists = new DrawList[ShadowMaps.Most];
    readonly ShadowMaps shadows;
    readonly SkyDome sky;
    readonly EffectChain effects;
    readonly PictureStore pictures;
    readonly List<CameraComponent> group = [];
    readonly ShaderWatch? watch;
    CubeMap? surroundings;
    uint reflected;
    FrameData frame;
    DrawCount seen, shadowed;
    double ownMilliseconds, driverMilliseconds;

    public WorldRenderer(GameWindow window) : this(window.Gl) => this.window = window;

    /// <summary>Draws with OpenGL functions of any origin.</summary>
    public WorldRenderer(GL gl)
    {
        this.gl = gl;
        pictures = new PictureStore(gl, () => WindowTarget, () => window is { SmoothsEdges: true });
        assets = new GpuAssets(gl);
        state = new GpuState(gl);
        // Before anyone draws: software drivers have other shaders with it and without, also of the interface.
        gl.Enable(EnableCap.TextureCubeMapSeamless);
        pass = new ScreenPass(gl, assets);
        frameBlock = new FrameBlock(gl);
        objects = new ObjectStream(gl);
        world = new DrawList(assets, objects, isShadow: false);
        for (var i = 0; i < shadowLists.Length; i++)
            shadowLists[i] = new DrawList(assets, objects, isShadow: true);
        shadows = new ShadowMaps(gl);
        sky = new SkyDome(gl, pass, state);
        effects = new EffectChain(gl, pass, state, () => WindowTarget);
        reflected = sky.Texture;
        watch = ShaderWatch.Begin();
        Current = this;
        Attach();
        App.Resetting += Attach;
    }

    /// <summary>The renderer of the open window.</summary>
    public static WorldRenderer? Current { get; private set; }

    /// <summary>The cost of the last frame.</summary>
    public static PictureCost Cost { get; private set; }

    /// <summary>Buffers, textures and pictures to draw into that lie in graphics memory.</summary>
    public int MemoryCount => assets.Memory.Count + pictures.Count;

    /// <summary>Shaders that have been compiled, each set of switches counted.</summary>
    public int ShaderCount => assets.ProgramCount;

    /// <summary>Frames drawn so far.</summary>
    internal static long Pictures { get; private set; }

    /// <summary>The framebuffer that the window shows.</summary>
    uint WindowTarget => window?.Framebuffer ?? 0;

    internal static Vector2 ScreenSize => new(Screen.Width, Screen.Height);

    /// <summary>Takes one picture with one camera, now.</summary>
    public void Render(CameraComponent camera)
    {
        Prepare();
        group.Clear();
        group.Add(camera);
        DrawGroup(camera.Target);
    }

    /// <summary>Draws only these things, each with a solid material given for it, on black and without any effect.</summary>
    public void RenderFlat(CameraComponent camera, IEnumerable<(Renderer Renderer, Material Material)> things, PixelTexture result)
    {
        using var target = new RenderTarget(gl, result.Width, result.Height, InternalFormat.Rgba8, hasDepth: true);
        world.Begin(new Sight(new Frustum(camera.ViewProjection)), camera.Transform.Position);
        objects.Clear();
        foreach (var (renderer, material) in things)
            if (renderer.DrawnMesh is { IsDisposed: false } mesh)
                world.Add(renderer, mesh, Vector3.Distance(renderer.Bounds.Center, camera.Transform.Position), material);
        world.Prepare();
        objects.Upload();
        BindShared();
        SetView(camera.ViewProjection);
        target.Bind();
        state.BeginWorld();
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        world.DrawSolid(state);
        world.Forget();
        Read(target.Texture, result.Pixels);
        result.Changed();
    }

    /// <summary>Frees now what the next frames would.</summary>
    internal void FreeUnused()
    {
        assets.FreeUnseen();
        assets.Memory.Collect(gl);
        assets.FreeStalePrograms();
        sky.ForgetOthers();
        GpuMesh.ForgetPacking();
        gl.Finish();
    }

    /// <summary>Makes a shader ready, so that its first picture doesn't wait for the compiler.</summary>
    internal void Compile(Shader shader, ShaderKeywords keywords, bool isSkinned)
    {
        assets.Find(shader, keywords | ShaderGlobals.Keywords, isSkinned, isShadow: false);
        // What is cut needs its shader for its shadow too.
        if ((keywords & Material.Cutting).Bits != 0 && Quality.Current.ShadowDistance > 0)
            assets.Find(shader, keywords | ShaderGlobals.Keywords, isSkinned, isShadow: true);
    }

    internal unsafe void Read(uint texture, byte[] pixels)
    {
        gl.BindBuffer(BufferTargetARB.PixelPackBuffer, 0);
        fixed (byte* target = pixels)
            ReadTo(target, texture);
    }

    /// <summary>Begins to read as many bytes of a texture as it is now. Drawing goes on meanwhile.</summary>
    internal unsafe PixelCopy BeginRead(uint texture, int length) => new(gl, assets.Memory, length, () => ReadTo(null, texture));

    public void Dispose()
    {
        App.Resetting -= Attach;
        FrameLoop.Remove(FramePhase.Drawing, DrawFrame);
        watch?.Dispose();
        pictures.Dispose();
        if (Current == this)
            Current = null;
    }

    /// <summary>To an address, or to the start of the buffer that is bound for it.</summary>
    unsafe void ReadTo(void* target, uint texture)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + (int)TextureSlot.FirstOfMaterial);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        gl.GetTexImage(TextureTarget.Texture2D, 0, PixelFormat.Rgba, PixelType.UnsignedByte, target);
    }

    void Attach() => FrameLoop.Add(FramePhase.Drawing, DrawFrame, DrawOrder.World);

    void DrawFrame()
    {
        Cost = default;
        if (window is { IsSeen: false })
            return;
        Pictures++;
        ownMilliseconds = driverMilliseconds = pass.Count = 0;
        seen = shadowed = default;
        assets.Memory.Collect(gl);
        if (RenderWorld.Cameras.Count > 0)
            DrawCameras();
        else
            ClearWindow();
        pictures.GiveBackUnused();
        Cost = new PictureCost(seen, shadowed, pass.Count, ownMilliseconds, driverMilliseconds);
    }

    void DrawCameras()
    {
        Prepare();
        var cameras = RenderWorld.Cameras;
        SortByDepth(cameras);
        // Textures first: the window's cameras may show them.
        for (var i = 0; i < cameras.Count; i++)
            if (cameras[i].Target is { } target && IsFirstOf(target, i))
                DrawGroupOf(target);
        DrawGroupOf(null);
    }

    static bool IsFirstOf(RenderTexture target, int index)
    {
        for (var i = 0; i < index; i++)
            if (RenderWorld.Cameras[i].Target == target)
                return false;
        return true;
    }

    void DrawGroupOf(RenderTexture? target)
    {
        group.Clear();
        foreach (var camera in RenderWorld.Cameras)
            if (camera.Target == target)
                group.Add(camera);
        if (group.Count > 0)
            DrawGroup(target);
        else
            ClearWindow();
    }

    void ClearWindow()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, WindowTarget);
        gl.Disable(EnableCap.ScissorTest);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Brings up to date what all pictures share.</summary>
    void Prepare(bool takesMirrored = true)
    {
        if (watch is { HasChanged: true })
            Shader.ReloadAll();
        var environment = SceneEnvironment.Current;
        var sun = SunLight.Current;
        state.BeginScreen();
        Describe(environment, sun);
        frameBlock.Set(frame);
        if (IsSkySeen(environment, sun) && sky.Refresh(environment?.Sky ?? SceneEnvironment.DefaultSky, frame.VisibleSun, Quality.Current.SkyResolution)
            && ReflectionProbe.Current is { } stale)
            stale.IsStale = true;
        if (!Quality.Current.HasEffects || ReflectionProbe.Current is not { } probe)
            reflected = sky.Texture;
        else if (probe.IsStale && takesMirrored)
            Photograph(probe);
    }

    /// <summary>
    /// False where whatever sky was there may stay: in a world without light, whose track a screen hides, and in rooms. Cameras that take
    /// single pictures don't count.
    /// </summary>
    bool IsSkySeen(SceneEnvironment? environment, SunLight? sun)
    {
        if (!sky.IsPainted)
            return true;
        if (environment == null && sun == null)
            return false;
        // Haze has the sky's colours, and effects mirror it.
        if (environment is not { HazeDensity: 0 } || Quality.Current.HasEffects)
            return true;
        foreach (var camera in RenderWorld.Cameras)
            if (camera.Clear == CameraClear.Sky)
                return true;
        return false;
    }

    static void SortByDepth(List<CameraComponent> cameras)
    {
        for (var i = 1; i < cameras.Count; i++)
            for (var j = i; j > 0 && cameras[j - 1].Depth > cameras[j].Depth; j--)
                (cameras[j - 1], cameras[j]) = (cameras[j], cameras[j - 1]);
    }
}
