using System.Diagnostics;
using System.Runtime.InteropServices;
using Dova.Engine.Windowing;
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>Draws what all cameras see, each frame, into the open window and into textures.</summary>
public sealed class WorldRenderer : IDisposable
{
    /// <summary>Sizes that nobody has drawn in for so many pictures are given back.</summary>
    const int KeepTargetsFor = 120;

    const int SurroundingsSize = 256;

    static readonly (int, int) OfWindow = (0, 0);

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
    readonly CubeMap surroundings;
    readonly Dictionary<(int Width, int Height), PictureTargets> targets = [];
    readonly List<CameraComponent> group = [];
    readonly TriangleBudget budget = new();
    readonly int mostSamples;
    readonly ShaderWatch? watch;
    uint reflected;
    FrameData frame;
    DrawCount seen, shadowed;
    double ownMilliseconds, driverMilliseconds;

    public WorldRenderer(GameWindow window) : this(window.Gl) => this.window = window;

    /// <summary>Draws with OpenGL functions of any origin.</summary>
    public WorldRenderer(GL gl)
    {
        this.gl = gl;
        mostSamples = Math.Max(1, gl.GetInteger(GLEnum.MaxSamples));
        assets = new GpuAssets(gl);
        state = new GpuState(gl);
        pass = new ScreenPass(gl, assets);
        frameBlock = new FrameBlock(gl);
        objects = new ObjectStream(gl);
        world = new DrawList(assets, objects, isShadow: false);
        for (var i = 0; i < shadowLists.Length; i++)
            shadowLists[i] = new DrawList(assets, objects, isShadow: true);
        shadows = new ShadowMaps(gl);
        sky = new SkyDome(gl, pass);
        effects = new EffectChain(gl, pass, state);
        surroundings = new CubeMap(gl, SurroundingsSize);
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
    public int MemoryCount => assets.Memory.Count + targets.Count;

    /// <summary>Shaders that have been compiled, each set of switches counted.</summary>
    public int ShaderCount => assets.ProgramCount;

    /// <summary>Frames drawn so far.</summary>
    internal static long Pictures { get; private set; }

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

    /// <summary>
    /// Does now what the first picture of each thing would have to, be it out of sight or switched off: its mesh and textures go into
    /// graphics memory and its shaders are used once, and so are those of all effects. Nothing of it is seen.
    /// </summary>
    public void WarmUp(CameraComponent camera, IReadOnlyList<Renderer> renderers)
    {
        renderers = [.. renderers.Where(one => one.Owner.GetComponentInParent<LevelOfDetail>(includeInactive: true)?.LeavesOut(one) != true)];
        Prepare();
        var picture = TargetsOf(camera.Target, Quality.Current);
        shadows.Aim(camera, SunLight.Current, Quality.Current);
        BindShared();
        for (var i = 0; i < shadows.Count; i++)
        {
            shadows.Begin(i);
            shadowLists[i].WarmUp(renderers, state);
        }
        shadows.End();
        picture.Light.Bind();
        state.BeginWorld();
        world.WarmUp(renderers, state);
        effects.WarmUp(picture);
    }

    /// <summary>Frees now what the next frames would.</summary>
    internal void FreeUnused()
    {
        assets.Memory.Collect(gl);
        assets.FreeStalePrograms();
        GpuMesh.ForgetPacking();
        gl.Finish();
    }

    /// <summary>Makes a shader ready, so that its first picture doesn't wait for the compiler.</summary>
    internal void Compile(Shader shader, ShaderKeywords keywords, bool isSkinned) =>
        assets.Find(shader, keywords | ShaderGlobals.Keywords, isSkinned, isShadow: false);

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
        foreach (var target in targets.Values)
            target.Dispose();
        targets.Clear();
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
        GiveBackTargets();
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
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Disable(EnableCap.ScissorTest);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Brings up to date what all pictures share.</summary>
    void Prepare()
    {
        if (watch is { HasChanged: true })
            Shader.ReloadAll();
        var environment = SceneEnvironment.Current;
        var sun = SunLight.Current;
        state.BeginScreen();
        Describe(environment, sun);
        frameBlock.Set(frame);
        if (sky.Refresh(environment?.Sky ?? SceneEnvironment.DefaultSky, frame.VisibleSun, Quality.Current.SkyResolution) && ReflectionProbe.Current is { } stale)
            stale.IsStale = true;
        if (ReflectionProbe.Current is not { } probe)
            reflected = sky.Texture;
        else if (probe.IsStale)
            Photograph(probe);
    }

    /// <summary>The part of the frame's data that all cameras see alike.</summary>
    void Describe(SceneEnvironment? environment, SunLight? sun)
    {
        frame.Time = (float)Time.Now;
        frame.UnscaledTime = (float)Time.UnscaledNow;
        frame.SunDirection = sun?.TowardsLight ?? Vector3.UnitY;
        frame.VisibleSun = sun?.TowardsDisc ?? Vector3.UnitY;
        frame.SunColour = sun == null ? Vector3.Zero : new Vector3(sun.Color.R, sun.Color.G, sun.Color.B) * sun.Intensity;
        var look = environment?.Sky ?? SceneEnvironment.DefaultSky;
        (frame.AmbientAbove, frame.AmbientSide, frame.AmbientBelow) = environment?.Ambient ?? SceneEnvironment.OfSky(look, 1);
        frame.SunGlow = new Vector3(look.SunGlow.R, look.SunGlow.G, look.SunGlow.B);
        frame.HazeDensity = environment?.HazeDensity ?? 0;
        frame.HazeFalloff = Math.Max(environment?.HazeFalloff ?? 0.01f, 1e-5f);
        frame.HazeDistance = environment?.HazeDistance ?? 0;
        frame.Brightest = 40;
    }

    void DrawGroup(RenderTexture? output)
    {
        var settings = Quality.Current;
        var picture = TargetsOf(output, settings);
        var usesEffects = false;
        for (var i = 0; i < group.Count; i++)
        {
            DrawView(group[i], picture.Light, isFirst: i == 0, settings);
            usesEffects |= group[i].UsesEffects;
        }
        var started = Stopwatch.GetTimestamp();
        var first = group[0];
        output?.Allocate(gl, assets.Memory);
        effects.Run(picture, output, usesEffects ? PostProcessing.Current : null, first.ViewProjection,
            frame.VisibleSun, keepsOpacity: output != null && first.Clear == CameraClear.Color && first.Background.A < 1);
        driverMilliseconds += Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }

    void DrawView(CameraComponent camera, RenderTarget target, bool isFirst, PipelineSettings settings)
    {
        var started = Stopwatch.GetTimestamp();
        var viewProjection = camera.ViewProjection;
        frame.ScreenSize = new Vector4(target.Width, target.Height, 1f / target.Width, 1f / target.Height);
        frame.CameraPosition = camera.Transform.Position;
        var sun = camera.OwnSun ?? SunLight.Current;
        Describe(camera.OwnEnvironment ?? SceneEnvironment.Current, sun);
        shadows.Aim(camera, sun, settings);
        frame.ShadowCount = shadows.Count;
        frame.ShadowTexels = shadows.Texels;
        frame.ShadowBorder = Math.Clamp(settings.ShadowBorder, 0.02f, 1);
        for (var i = 0; i < shadows.Count; i++)
            frame.ShadowMatrices[i] = shadows.Matrix(i);

        foreach (var detail in RenderWorld.DetailGroups)
            detail.Choose(camera);
        objects.Clear();
        do
            Collect(camera, new Frustum(viewProjection));
        while (camera.Target == null && budget.AsksForLess(world.Triangles, settings.MostTriangles));
        world.Prepare();
        for (var i = 0; i < shadows.Count; i++)
            shadowLists[i].Prepare();
        ownMilliseconds += Stopwatch.GetElapsedTime(started).TotalMilliseconds;

        started = Stopwatch.GetTimestamp();
        objects.Upload();
        BindShared();
        for (var i = 0; i < shadows.Count; i++)
        {
            SetView(shadows.Matrix(i));
            shadows.Begin(i);
            shadowLists[i].DrawSolid(state);
        }
        shadows.End();

        SetView(viewProjection);
        target.Bind();
        state.BeginWorld();
        Clear(camera, isFirst);
        DrawWorld(camera.Clear == CameraClear.Sky);
        driverMilliseconds += Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        Count();
    }

    void DrawWorld(bool withSky)
    {
        world.DrawSolid(state);
        if (withSky)
        {
            sky.Draw();
            state.BeginWorld();
        }
        world.DrawSeeThrough(state);
    }

    void Collect(CameraComponent camera, in Frustum view)
    {
        var position = camera.Transform.Position;
        world.Forget();
        world.Begin(new Sight(view), position, budget.Remoteness);
        for (var i = 0; i < shadows.Count; i++)
            shadowLists[i].Begin(new Sight(view, shadows.View(i), frame.SunDirection), position);
        var isCoarse = Quality.Current.Coarseness > 0 && camera.Target == null;
        var forward = camera.Transform.Forward;
        foreach (var renderer in CollectionsMarshal.AsSpan(RenderWorld.Renderers))
        {
            var layer = renderer.Owner.Layer;
            if (renderer.IsReplaced || renderer.DrawnMesh is not { IsDisposed: false } mesh || !camera.CullingMask.Contains(layer))
                continue;
            renderer.RefreshBounds();
            ref readonly var bounds = ref renderer.BoundsNow;
            var offset = bounds.Center - position;
            var distance = offset.Length();
            var limit = camera.LayerCullDistances[layer];
            if (limit > 0 && (camera.HasSphericalLayerCulling ? distance : Vector3.Dot(offset, forward)) - bounds.Extents.Length() > limit)
                continue;
            if (isCoarse)
                mesh = CoarseMeshes.At(mesh, (distance - bounds.Extents.Length()) * budget.Remoteness);
            if (renderer.Shadows != ShadowCasting.ShadowsOnly && world.Add(renderer, mesh, distance))
                renderer.LastSeen = Pictures;
            if (renderer.Shadows == ShadowCasting.Off)
                continue;
            for (var i = 0; i < shadows.Count; i++)
                if (shadowLists[i].Add(renderer, mesh, distance))
                    renderer.LastSeen = Pictures;
        }
    }

    /// <summary>Takes the six pictures that surfaces mirror.</summary>
    void Photograph(ReflectionProbe probe)
    {
        probe.IsStale = false;
        reflected = sky.Texture;
        var position = probe.Transform.Position;
        frame.CameraPosition = position;
        frame.ShadowCount = 0;
        frame.Brightest = 2.5f;
        state.IsFlipped = true;
        for (var side = 0; side < 6; side++)
        {
            var viewProjection = CubeFace.All[side].ViewProjection(position);
            world.Begin(new Sight(new Frustum(viewProjection)), position);
            objects.Clear();
            foreach (var renderer in CollectionsMarshal.AsSpan(RenderWorld.Renderers))
                if (renderer is { DrawnMesh: { IsDisposed: false } mesh, Owner.IsStatic: true })
                    world.Add(renderer, mesh, Vector3.Distance(renderer.Bounds.Center, position));
            world.Prepare();
            objects.Upload();
            BindShared();
            SetView(viewProjection);
            surroundings.Begin(side);
            state.BeginWorld();
            DrawWorld(withSky: true);
            world.Forget();
        }
        surroundings.Finish();
        state.IsFlipped = false;
        reflected = surroundings.Texture;
        frame.Brightest = 40;
    }

    void SetView(in Matrix4x4 viewProjection)
    {
        frame.ViewProjection = viewProjection;
        Matrix4x4.Invert(viewProjection, out frame.InverseViewProjection);
        frameBlock.Set(frame);
    }

    void BindShared()
    {
        Bind(TextureSlot.Objects, TextureTarget.TextureBuffer, objects.Texture);
        Bind(TextureSlot.Shadows, TextureTarget.Texture2DArray, shadows.Texture);
        Bind(TextureSlot.Surroundings, TextureTarget.TextureCubeMap, reflected);
        Bind(TextureSlot.Horizon, TextureTarget.Texture2D, sky.Horizon);
    }

    void Bind(TextureSlot slot, TextureTarget target, uint texture)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + (int)slot);
        gl.BindTexture(target, texture);
    }

    /// <summary>Opacity 1 means open sky; solid things write 0.</summary>
    void Clear(CameraComponent camera, bool isFirst)
    {
        var parts = ClearBufferMask.DepthBufferBit;
        if (isFirst && camera.Clear != CameraClear.Sky)
        {
            var light = camera.Background.ToLightBeforeFilm() * camera.Background.A;
            gl.ClearColor(light.X, light.Y, light.Z, 1);
            parts |= ClearBufferMask.ColorBufferBit;
        }
        gl.Clear(parts);
    }

    /// <summary>A window whose corner is dragged has another size each frame: only its last is kept.</summary>
    PictureTargets TargetsOf(RenderTexture? output, PipelineSettings settings)
    {
        var size = output == null ? ScreenSize * Math.Clamp(Quality.RenderScale, 0.1f, 2) : new Vector2(output.Width, output.Height);
        var (width, height, samples) = (Math.Max(1, (int)size.X), Math.Max(1, (int)size.Y), Math.Clamp(settings.Samples, 1, mostSamples));
        ref var found = ref CollectionsMarshal.GetValueRefOrAddDefault(targets, output == null ? OfWindow : (width, height), out _);
        if (found == null || (found.Light.Width, found.Light.Height, found.Light.Samples) != (width, height, samples))
        {
            found?.Dispose();
            found = new PictureTargets(gl, width, height, samples);
        }
        found.LastUsed = Pictures;
        return found;
    }

    void GiveBackTargets()
    {
        foreach (var (key, target) in targets)
            if (Pictures - target.LastUsed > KeepTargetsFor)
            {
                target.Dispose();
                targets.Remove(key);
            }
    }

    void Count()
    {
        seen += world.Count;
        world.Forget();
        for (var i = 0; i < shadows.Count; i++)
        {
            shadowed += shadowLists[i].Count;
            shadowLists[i].Forget();
        }
    }

    static void SortByDepth(List<CameraComponent> cameras)
    {
        for (var i = 1; i < cameras.Count; i++)
            for (var j = i; j > 0 && cameras[j - 1].Depth > cameras[j].Depth; j--)
                (cameras[j - 1], cameras[j]) = (cameras[j], cameras[j - 1]);
    }
}
