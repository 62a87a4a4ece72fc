/*
 * Draws the cameras of a group one after another into a shared picture, over which the effects run
 * once, and fills the cube map that surfaces mirror. For each camera DrawView describes light and
 * shadows in frame, lets Collect sort renderers into world and shadowLists, and draws the shadow
 * maps before the view that reads them. The passes share frame, objects and the lists, so their
 * order matters: shaders learn of a change to frame only when SetView uploads it. Photograph takes
 * a shorter way through the same world list, for six sides and without shadows.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>What one camera sees, and what surfaces mirror.</summary>
public sealed partial class WorldRenderer
{
    readonly Shader soften = Shader.Find("soften");

    /// <summary>The part of the frame's data that all cameras see alike.</summary>
    void Describe(SceneEnvironment? environment, SunLight? sun)
    {
        frame.Time = (float)Time.Now;
        frame.UnscaledTime = (float)Time.UnscaledNow;
        // Without a sun the direction points straight up and the colour below is black, so shaders
        // get a usable vector but no light.
        frame.SunDirection = sun?.TowardsLight ?? Vector3.UnitY;
        frame.VisibleSun = sun?.TowardsDisc ?? SunLight.Overhead;
        frame.SunColour = sun == null ? Vector3.Zero : new Vector3(sun.Color.R, sun.Color.G, sun.Color.B) * sun.Intensity;
        var look = environment?.Sky ?? SceneEnvironment.DefaultSky;
        (frame.AmbientAbove, frame.AmbientSide, frame.AmbientBelow) = environment?.Ambient ?? SceneEnvironment.OfSky(look, 1);
        frame.SunGlow = new Vector3(look.SunGlow.R, look.SunGlow.G, look.SunGlow.B);
        frame.HazeDensity = environment?.HazeDensity ?? 0;
        // Stays above zero even if the environment asks for 0 or less.
        frame.HazeFalloff = Math.Max(environment?.HazeFalloff ?? 0.01f, 1e-5f);
        frame.HazeDistance = environment?.HazeDistance ?? 0;
        // Set for each view, as Photograph lowers it for its own pictures.
        frame.Brightest = 40;
    }

    void DrawGroup(RenderTexture? output)
    {
        var settings = Quality.Current;
        var picture = pictures.For(output, settings);
        var usesEffects = false;
        // One camera that wants effects brings them to the whole group, because they run once over
        // the common picture.
        foreach (var camera in group)
            usesEffects |= camera.UsesEffects;
        var look = (usesEffects ? PostProcessing.Current : null) ?? EffectChain.Plain;
        (frame.Exposure, frame.Saturation) = (look.ToneMapping.Exposure, look.ToneMapping.Saturation);
        frame.Vignette = look.Vignette.IsActive ? Math.Max(look.Vignette.Intensity, 0) : 0;
        state.Prepare(picture);
        if (output == null && window != null)
            window.HasSteps = picture.HasSteps;
        // Only the first may clear colours; the others draw over what is there already.
        for (var i = 0; i < group.Count; i++)
            DrawView(group[i], picture.Light, isFirst: i == 0, settings);
        var started = Stopwatch.GetTimestamp();
        var first = group[0];
        output?.Allocate(gl, assets.Memory);
        // Whatever the effects work out from a view follows the first camera, even if others of
        // the group look elsewhere. Opacity is kept just for an output whose first camera clears
        // to a colour that is partly see-through.
        effects.Run(picture, output, look, first.ViewProjection,
            frame.VisibleSun, keepsOpacity: output != null && first.Clear == CameraClear.Color && first.Background.A < 1);
        driverMilliseconds += Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }

    void DrawView(CameraComponent camera, RenderTarget target, bool isFirst, PipelineSettings settings)
    {
        var started = Stopwatch.GetTimestamp();
        var viewProjection = camera.ViewProjection;
        // Measured on the target, which render scale can make unlike the window: 1600 by 800 gives
        // (1600, 800, 0.000625, 0.00125).
        frame.ScreenSize = new Vector4(target.Width, target.Height, 1f / target.Width, 1f / target.Height);
        frame.CameraPosition = camera.Transform.Position;
        var sun = camera.OwnSun ?? SunLight.Current;
        Describe(camera.OwnEnvironment ?? SceneEnvironment.Current, sun);
        // Has to come before the matrices, sections and frustums are read, here and in Collect.
        shadows.Aim(camera, sun, settings);
        frame.ShadowCount = shadows.Count;
        frame.ShadowMatrix = shadows.Matrix(0);
        frame.ShadowBorder = Math.Clamp(settings.ShadowBorder, 0.02f, 1);
        // Runs through all places, not just the maps in use: Section answers with one that holds
        // nothing for the rest, so none is left over from an earlier camera.
        for (var i = 0; i < ShadowMaps.Most; i++)
            frame.ShadowSections[i] = shadows.Section(i);

        // A picture that is taken by itself has no next one that would show what is still to come.
        var canWait = camera.Target == null && window is { DrawsOnlyCaptures: false };
        foreach (var detail in RenderWorld.DetailGroups)
            detail.Choose(camera, canWait);
        objects.Clear();
        // Needs the sun's direction from Describe and the frustums from Aim.
        Collect(camera, new Frustum(viewProjection), target.Height);
        world.Prepare();
        for (var i = 0; i < shadows.Count; i++)
            shadowLists[i].Prepare();
        ownMilliseconds += Stopwatch.GetElapsedTime(started).TotalMilliseconds;

        started = Stopwatch.GetTimestamp();
        // Waits until the lists of the view and of all shadow maps are prepared, as they share one
        // upload.
        objects.Upload();
        BindShared();
        for (var i = 0; i < shadows.Count; i++)
        {
            SetView(shadows.Matrix(i));
            shadows.Begin(i);
            shadowLists[i].DrawSolid(state);
        }
        shadows.End();

        // The shadow passes left the sun's matrices in the frame's data, so the camera's are put
        // back before anything of the world is drawn.
        SetView(viewProjection);
        target.Bind();
        state.BeginScreen();
        Clear(camera, isFirst);
        state.BeginWorld();
        DrawWorld(camera.Clear == CameraClear.Sky);
        driverMilliseconds += Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        Count();
    }

    void Collect(CameraComponent camera, in Frustum view, int height)
    {
        var position = camera.Transform.Position;
        var remoteness = CoarseMeshes.Remoteness(camera, height);
        world.Forget();
        world.Begin(new Sight(view), position, remoteness);
        // The finest map has no finer one and gets an empty frustum. Its planes are all zero,
        // which never reach the margin that HoldsBetweenSides asks for, so no box is left out on
        // its account.
        for (var i = 0; i < shadows.Count; i++)
            shadowLists[i].Begin(new Sight(view, shadows.View(i), i + 1 < shadows.Count ? shadows.View(i + 1) : default, frame.SunDirection), position);
        var isCoarse = Quality.Current.Coarseness > 0 && !camera.ShowsWhole;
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
            // Measures to the near side of a sphere around the box. With a limit of 100 and a
            // radius of 5, a thing at 104 stays (99) and one at 106 goes (101). A limit of 0 is
            // none. What is skipped here throws no shadow either.
            if (limit > 0 && (camera.HasSphericalLayerCulling ? distance : Vector3.Dot(offset, forward)) - bounds.Extents.Length() > limit)
                continue;
            // The shadow lists get this mesh too, so a shadow has the shape of what throws it. The
            // distance is below zero when the camera is within the sphere.
            if (isCoarse && !renderer.StaysWhole)
                mesh = CoarseMeshes.At(mesh, (distance - bounds.Extents.Length()) * remoteness);
            if (renderer.Shadows != ShadowCasting.ShadowsOnly && world.Add(renderer, mesh, distance))
                renderer.LastSeen = Pictures;
            if (renderer.Shadows == ShadowCasting.Off)
                continue;
            // Asked even if the view refused the renderer, as things out of sight can throw
            // shadows into it.
            for (var i = 0; i < shadows.Count; i++)
                if (shadowLists[i].Add(renderer, mesh, distance))
                    renderer.LastSeen = Pictures;
        }
    }

    void DrawWorld(bool withSky)
    {
        world.DrawSolid(state);
        if (withSky)
        {
            // After solid things, which it leaves alone, and before see-through ones, which blend
            // with it. It turns off culling and depth writes, hence the second BeginWorld.
            sky.Draw(frame.SunColour);
            state.BeginWorld();
        }
        world.DrawSeeThrough(state);
    }

    /// <summary>Takes the six pictures that surfaces mirror.</summary>
    void Photograph(ReflectionProbe probe)
    {
        probe.IsStale = false;
        // Surfaces mirror the bare sky meanwhile, since a texture can't be read while it is drawn
        // into.
        reflected = sky.Texture;
        var position = probe.Transform.Position;
        frame.CameraPosition = position;
        // DrawView sets this and the camera's position anew. Sun, ambient light and haze aren't
        // set here: they are taken as frame holds them.
        frame.ShadowCount = 0;
        frame.Brightest = 2.5f;
        state.Prepare(null);
        state.IsFlipped = true;
        for (var side = 0; side < 6; side++)
        {
            var viewProjection = CubeFace.All[side].ViewProjection(position);
            world.Begin(new Sight(new Frustum(viewProjection)), position);
            objects.Clear();
            // Only what stands still, as a moving thing would stay frozen in the mirrored picture.
            foreach (var renderer in CollectionsMarshal.AsSpan(RenderWorld.Renderers))
                if (renderer is { DrawnMesh: { IsDisposed: false } mesh, Owner.IsStatic: true })
                    world.Add(renderer, mesh, Vector3.Distance(renderer.Bounds.Center, position));
            world.Prepare();
            objects.Upload();
            BindShared();
            SetView(viewProjection);
            (surroundings ??= new CubeMap(gl, SurroundingsSize, hasDepth: true)).Begin(side);
            state.BeginWorld();
            DrawWorld(withSky: true);
            world.Forget();
        }
        state.IsFlipped = false;
        surroundings!.Finish(isMirrored: true);
        state.BeginScreen();
        surroundings.Soften(pass, soften);
        reflected = surroundings.Texture;
        frame.Brightest = 40;
    }

    void SetView(in Matrix4x4 viewProjection)
    {
        frame.ViewProjection = viewProjection;
        Matrix4x4.Invert(viewProjection, out frame.InverseViewProjection);
        // Uploads the whole block, so other fields must have their values before this call.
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
        // A sky covers all that is open, so colours need clearing under it only when opacity is
        // kept.
        if (isFirst && (camera.Clear != CameraClear.Sky || state.KeepsOpacity))
        {
            var light = (state.IsFinished ? new Vector3(camera.Background.R, camera.Background.G, camera.Background.B)
                : camera.Background.ToLightBeforeFilm()) * camera.Background.A;
            gl.ClearColor(light.X, light.Y, light.Z, window is { HasSteps: true } && state.KeepsOpacity ? 0 : 1);
            parts |= ClearBufferMask.ColorBufferBit;
        }
        // Clearing depth obeys this mask, which drawing the sky turns off.
        gl.DepthMask(true);
        gl.Clear(parts);
    }

    void Count()
    {
        // Adds up before Forget empties the list.
        seen += world.Count;
        world.Forget();
        for (var i = 0; i < shadows.Count; i++)
        {
            shadowed += shadowLists[i].Count;
            shadowLists[i].Forget();
        }
    }
}
