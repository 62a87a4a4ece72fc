/*
 * Draws small scenes in an offscreen window of 320 by 180 and checks single pixels, whole
 * pictures, triangle counts or graphics memory. A test opens a TestWindow first, which resets the
 * engine, then fills the scene through AddCamera, AddSun, Add and Glow, and runs frames either
 * directly or through Picture. WorldRenderer.Cost is static and is read right after the frame it
 * belongs to. Where pictures are compared byte for byte, the sky is held still, because drifting
 * clouds would differ.
 */
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using SkiaSharp;

namespace Dova.Engine.Tests.Rendering;

public sealed class WorldRendererTests
{
    static readonly Color Red = new(1, 0, 0);

    [GraphicsFact]
    public void Equal_things_are_drawn_together_and_hidden_ones_not_at_all()
    {
        using var test = new TestWindow();
        var camera = AddCamera();
        var (mesh, material) = (Cube(), new Material("surface"));
        var cubes = Enumerable.Range(0, 10).Select(i => Add(mesh, material, new Vector3(i - 4.5f, 0, 10))).ToArray();
        // This one stands behind the camera and must not appear in the count.
        Add(mesh, material, new Vector3(0, 0, -10));
        FrameLoop.RunFrames(1);
        // All ten cubes share mesh and material, so a single draw is enough for them.
        Assert.Equal(new DrawCount(10 * mesh.TriangleCount, 1), WorldRenderer.Cost.View);

        cubes[0].Properties.Set("_BaseColor", Red);
        cubes[1].Owner.Layer = 5;
        cubes[2].Owner.SetActive(false);
        camera.LayerCullDistances[5] = 4;
        FrameLoop.RunFrames(1);
        // Cube 1 is 10 away but its layer ends at 4, and cube 2 is off, which leaves 8. Cube 0 is
        // still drawn, but its own colour takes it out of the common draw and makes a second one.
        Assert.Equal(new DrawCount(8 * mesh.TriangleCount, 2), WorldRenderer.Cost.View);

        camera.CullingMask = LayerMask.OfLayer(5);
        // The longer distance lets cube 1 back in, and the mask leaves it as the only thing drawn.
        camera.LayerCullDistances[5] = 40;
        FrameLoop.RunFrames(1);
        Assert.Equal(mesh.TriangleCount, WorldRenderer.Cost.Triangles);
        Assert.True(cubes[1].IsVisible);
        // Cube 3 was in view until the mask changed, so it is given two more frames before it must
        // count as unseen.
        FrameLoop.RunFrames(2);
        Assert.False(cubes[3].IsVisible);
    }

    [GraphicsFact]
    public void Of_a_large_still_mesh_only_what_shows_or_shades_is_drawn_and_the_picture_is_the_same()
    {
        using var test = new TestWindow { IsSkyStill = true };
        AddSun(new Vector3(1, -0.6f, 0.3f));
        AddCamera(new Vector3(0, 3, -6), Vector3.Zero);
        var row = new Model().Box(new(0, -0.5f, 0), new(60, 1, 60));
        // 134 balls in one mesh, most of them far outside the picture, so there is much to leave
        // out once the mesh is drawn in parts.
        for (var x = -200; x < 200; x += 3)
            row.Ball(new Vector3(x, 5, 0), Vector3.One, 16, Color.White);
        var renderer = Add(row.ToMesh(), new Material("surface"), new Vector3(1, 0, 0));
        // The picture comes first in the tuple, so the cost read after it is that of the same
        // frame, with the thing not yet marked as still.
        var (picture, cost) = (test.Picture(), WorldRenderer.Cost);

        renderer.Owner.IsStatic = true;
        Assert.Equal(picture.Bytes, test.Picture().Bytes);
        // At most a quarter of the triangles may remain; the lower bound rules out a frame that
        // drew nothing.
        Assert.InRange(WorldRenderer.Cost.Triangles, 1, cost.Triangles / 4);
    }

    [GraphicsFact]
    public void A_text_in_the_world_follows_its_changes_and_keeps_only_its_last_texture()
    {
        using var test = new TestWindow { IsSkyStill = true };
        AddCamera();
        var label = new SceneObject("Label").AddComponent<WorldText>();
        label.Transform.Position = new Vector3(0, 0, 2);
        var empty = test.Picture().Bytes;
        label.Text = "GO";
        // The count is taken with one text texture in memory. If the old one stayed after the
        // colour changes, the later count would be higher.
        var (first, memory) = (test.Picture().Bytes, test.Renderer!.MemoryCount);
        Assert.NotEqual(empty, first);
        label.Color = Red;
        Assert.NotEqual(first, test.Picture().Bytes);
        Assert.Equal(memory, test.Renderer.MemoryCount);
        label.Text = "";
        Assert.Equal(empty, test.Picture().Bytes);
    }

    [GraphicsFact]
    public void After_a_warm_up_the_picture_is_the_same_and_what_comes_into_it_allocates_nothing()
    {
        using var test = new TestWindow { IsSkyStill = true };
        AddSun();
        var camera = AddCamera();
        var effects = new SceneObject("Effects").AddComponent<PostProcessing>();
        Add(Cube(), new Material("surface"), new Vector3(0, 0, 10));
        var late = Add(Cube(), new Material("actor"), new Vector3(2, 0, 10));
        // Switched off, it is absent from the picture before the warm-up, yet includeInactive
        // still puts its appearance on the list to prepare.
        late.Owner.SetActive(false);
        var before = test.Picture();
        var things = Scenes.FindComponents<Renderer>(includeInactive: true).Select(thing => new Appearance(thing));
        AtOnce(() => test.Renderer!.WarmUpAsync(camera, [.. things]));
        Assert.Equal(before.Bytes, test.Picture().Bytes);

        late.Owner.SetActive(true);
        (effects.RadialBlur.IsActive, effects.RadialBlur.Intensity) = (true, 1);
        // The counter belongs to this thread, so Render is called directly here: a whole frame
        // would also count what the loop and the capture allocate.
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        test.Renderer!.Render(camera);
        Assert.Equal(bytes, GC.GetAllocatedBytesForCurrentThread());
        // Without this the test would also pass if the late thing had never been drawn.
        Assert.True(late.IsVisible);
    }

    [GraphicsFact]
    public void Things_cast_shadows_on_what_lies_behind_them()
    {
        using var test = new TestWindow();
        AddSun();
        // The camera looks at the origin from below the roof's height, so the middle pixel shows
        // the ground beneath the roof and not the roof itself.
        AddCamera(new Vector3(0, 3, -6), new Vector3(0, 0, 0));
        Add(new Model().Box(new(0, -0.5f, 0), new(60, 1, 60)).ToMesh(), new Material("surface"), Vector3.Zero);
        var roof = Add(new Model().Box(new(0, 4, 0), new(5, 0.2f, 5)).ToMesh(), new Material("surface"), Vector3.Zero);

        var shaded = Light(test.Picture());
        roof.Shadows = ShadowCasting.Off;
        var open = Light(test.Picture());
        // The roof now only casts its shadow, so the ground must be exactly as dark as when the
        // roof was drawn.
        roof.Shadows = ShadowCasting.ShadowsOnly;
        Assert.True(open > shaded + 40, $"{open} in the open, {shaded} in the shade");
        Assert.Equal(shaded, Light(test.Picture()));

        static float Light(SKBitmap picture) => picture.GetPixel(picture.Width / 2, picture.Height / 2).Green;
    }

    [GraphicsFact]
    public void Through_a_faded_thing_others_show_that_have_faded_too_but_nothing_of_its_own()
    {
        using var test = new TestWindow();
        AddCamera().Clear = CameraClear.Color;
        // Green tells the two apart: the white thing has it and the red one does not, so a green
        // middle means that the far thing shows through.
        var (far, near) = (Glow(new Vector3(0, 0, 16), Color.White), Glow(new Vector3(0, 0, 8), Red));
        far.Opacity = near.Opacity = 0.5f;
        Assert.True(Middle().Green > 100);

        // The far thing now fades as part of the near one, whose surface therefore hides it like
        // an inner side.
        far.FadesAs = near.Owner;
        Assert.InRange(Middle().Green, 0, 50);

        // Once the near thing is fully faded it covers nothing, and the far one must show again.
        near.Opacity = 0;
        Assert.True(Middle().Green > 100);

        SKColor Middle() => test.Picture().GetPixel(160, 90);
    }

    [GraphicsFact]
    public void Open_ground_is_lit_up_to_the_end_of_the_shadow_maps_when_the_sun_is_low()
    {
        using var test = new TestWindow();
        AddSun(new Vector3(0, -0.35f, 1));
        // The view points slightly down, which puts the horizon above the middle row 90, so all
        // rows from 92 on show ground.
        AddCamera(new Vector3(0, 6, 0), new Vector3(0, 5, 30));
        Add(new Model().Box(new(0, -0.5f, 0), new(2000, 1, 2000)).ToMesh(), new Material("surface"), Vector3.Zero);
        var picture = test.Picture();
        var near = picture.GetPixel(160, 170).Green;
        // The ground is flat and has nothing to shade it, so a row more than 30 darker than the
        // near one would be a false shadow.
        for (var y = 92; y < 170; y++)
            Assert.True(picture.GetPixel(160, y).Green > near - 30, $"row {y}: {picture.GetPixel(160, y)}, near {near}");
    }

    [GraphicsFact]
    public void A_camera_draws_into_a_texture_that_other_things_show()
    {
        using var test = new TestWindow();
        using var texture = new RenderTexture(64, 64);
        // This pair stands 100 to the side, so its red thing reaches the middle of the window only
        // by way of the texture.
        var film = AddCamera(new Vector3(100, 0, 0), new Vector3(100, 0, 1));
        (film.Target, film.Clear) = (texture, CameraClear.Color);
        Glow(new Vector3(100, 0, 5), Red);

        AddCamera();
        Glow(new Vector3(0, 0, 6), Color.White).Materials[0]!.Set("_BaseMap", texture);
        var middle = test.Picture().GetPixel(160, 90);
        Assert.True(middle.Red > 200 && middle.Blue < 100, middle.ToString());
        Assert.NotEqual(0u, texture.Handle);
    }

    [GraphicsFact]
    public void A_picture_that_is_read_without_waiting_is_that_of_the_call()
    {
        using var test = new TestWindow();
        using var texture = new RenderTexture(8, 8);
        var (expected, pixels) = (new PixelTexture(8, 8), new PixelTexture(8, 8));
        var film = AddCamera();
        (film.Target, film.Clear, film.Background) = (texture, CameraClear.Color, Red);
        // Nothing has been drawn into the texture yet, so there is nothing to read and the answer
        // is false, without a frame having to run.
        Assert.False(texture.ReadAsync(pixels).Result);
        FrameLoop.RunFrames(1);
        texture.Read(expected);

        var reading = texture.ReadAsync(pixels);
        // The frames that follow paint the texture white. The pixels must still be the red ones of
        // the moment when the read was asked for.
        film.Background = Color.White;
        // Reading finishes while frames go on, so they are run until it is done, for ten seconds
        // at most.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            FrameLoop.RunFrames(1);
            return reading.IsCompletedSuccessfully;
        }, TimeSpan.FromSeconds(10)));
        Assert.Equal(expected.Pixels, pixels.Pixels);
    }

    [GraphicsFact]
    public void Bones_bend_a_mesh_on_screen_as_they_do_when_it_is_baked()
    {
        using var test = new TestWindow();
        AddCamera(new Vector3(0, 1, -6), new Vector3(0, 1, 0)).Clear = CameraClear.Color;
        // Vertices above y = 1 follow bone 1, the chest, and the others bone 0, the hip. Each
        // hangs on a single bone.
        var mesh = new Model().Box(new(0, 1, 0), new(0.3f, 2, 0.3f), 0, new Paint(Color.White, Finish.Lamp)).Each((ref v) =>
            v.Skin = BoneWeights.Rigid(v.Position.Y > 1 ? 1 : 0)).ToMesh();
        // The chest's joint lies at y = 1, so its bind pose moves vertices down by 1 to measure
        // them from the joint.
        mesh.BindPoses = [Matrix4x4.Identity, Matrix4x4.CreateTranslation(0, -1, 0)];
        var body = new SceneObject("Body");
        var (hip, chest) = (new SceneObject("Hip", body).Transform, new SceneObject("Chest", body).Transform);
        chest.LocalPosition = Vector3.UnitY;
        chest.LocalRotation = Rotations.Euler(0, 0, -90);
        chest.LocalScale = new Vector3(1.5f);
        var renderer = body.AddComponent<SkinnedMeshRenderer>(skin =>
            (skin.Mesh, skin.Bones, skin.Materials) = (mesh, [hip, chest], [new Material("surface")]));

        var baked = new Mesh();
        renderer.Bake(baked);
        // The top at y = 2 is 1 above the joint; scaled by 1.5 and turned by -90 degrees about Z
        // it ends at x = 1.5.
        Assert.Equal(1.5f, baked.Bounds.Max.X, 2);
        var picture = test.Picture();
        // The bent upper half must show to the right of the middle, and the place above, where it
        // would stand unbent, must be empty.
        Assert.True(picture.GetPixel(160 + 30, 90).Red > 200);
        Assert.True(picture.GetPixel(160, 90 - 30).Red < 100);
    }

    [GraphicsFact]
    public void Graphics_memory_goes_with_its_owner()
    {
        using var test = new TestWindow();
        AddCamera().Owner.AddComponent<SceneEnvironment>();
        // The first frame creates what the renderer keeps anyway, so the count before the cube
        // holds only that.
        FrameLoop.RunFrames(1);
        var before = test.Renderer!.MemoryCount;
        var texture = new PixelTexture(4, 4);
        var cube = Add(Cube(), new Material("surface").Set("_BaseMap", texture), new Vector3(0, 0, 5));
        FrameLoop.RunFrames(1);
        Assert.True(test.Renderer.MemoryCount > before);

        cube.Mesh!.Dispose();
        texture.Dispose();
        // Disposing does not have to free graphics memory on the spot; the frames after it do.
        FrameLoop.RunFrames(2);
        Assert.Equal(before, test.Renderer.MemoryCount);

        // Each new width needs render targets of another size. The count must end where it began,
        // so none of the old ones may stay.
        for (var width = 300; width < 305; width++)
        {
            test.Window.Size = (width, 180);
            FrameLoop.RunFrames(1);
        }
        Assert.Equal((304, before), (Screen.Width, test.Renderer.MemoryCount));
    }

    [GraphicsFact]
    public void A_picture_that_can_be_had_again_stays_in_graphics_memory_alone()
    {
        using var test = new TestWindow();
        AddCamera();
        var made = 0;
        var texture = new PixelTexture(4, 4, Make);
        Glow(new Vector3(0, 0, 6), Color.White).Materials[0]!.Set("_BaseMap", texture);
        Assert.True(test.Picture().GetPixel(160, 90) is { Red: > 200, Blue: < 100 });
        FrameLoop.RunFrames(2);
        // Drawing made the picture once, and further frames do not ask for it again.
        Assert.Equal(1, made);
        // Asking for the pixels has them made a second time, since they were not kept after the
        // upload. The order of these two lines matters.
        Assert.Equal(255, texture.Pixels[0]);
        Assert.Equal(2, made);

        PixelTexture Make()
        {
            made++;
            var red = new PixelTexture(4, 4);
            for (var i = 0; i < red.Pixels.Length; i += 4)
                (red.Pixels[i], red.Pixels[i + 3]) = (255, 255);
            return red;
        }
    }

    [GraphicsFact]
    public void What_nothing_draws_leaves_all_memory_and_comes_back_as_it_was()
    {
        using var test = new TestWindow { IsSkyStill = true };
        var camera = AddCamera();
        var made = 0;
        var mesh = Mesh.Later("Cube", [], () =>
        {
            made++;
            return Cube();
        });
        var paint = new PixelTexture(1, 1);
        paint.Pixels[0] = paint.Pixels[3] = 255;
        Add(mesh, new Material("surface").Set("_BaseMap", paint), new Vector3(0, 0, 5));
        var (picture, memory) = (test.Picture().Bytes, test.Renderer!.MemoryCount);

        // The mesh was drawn just before, so only its vertices in main memory go. The next picture
        // comes from graphics memory, and the mesh is still made only once.
        AtOnce(() => Memory.GiveBack());
        Assert.Empty(mesh.Vertices);
        Assert.Equal(picture, test.Picture().Bytes);
        Assert.Equal((1, memory), (made, test.Renderer.MemoryCount));

        // A warm-up for an empty list leaves the cube unused, so the second call can also take it
        // out of graphics memory. The next picture then has to make the mesh again, which brings
        // the count to two.
        AtOnce(() => test.Renderer.WarmUpAsync(camera, []));
        AtOnce(() => Memory.GiveBack());
        Assert.InRange(test.Renderer.MemoryCount, 0, memory - 4);
        Assert.Equal(picture, test.Picture().Bytes);
        Assert.Equal((2, memory), (made, test.Renderer.MemoryCount));
    }

    [GraphicsFact]
    public void At_the_lowest_quality_things_lose_triangles_as_they_shrink_in_the_picture_unless_eyes_rest_on_them()
    {
        using var test = new TestWindow();
        Quality.Level = 0;
        var camera = AddCamera();
        var ball = Add(new Model().Ball(Vector3.Zero, Vector3.One, 32, Color.White).ToMesh(), new Material("surface"), new Vector3(0, 0, 8));
        var group = ball.Owner.AddComponent<LevelOfDetail>(detail => detail.Levels = [new(0.001f, [ball])]);
        // The ball is prepared before anything is counted, so the first count does not depend on
        // work still under way.
        AtOnce(() => test.Renderer!.WarmUpAsync(camera, [new(ball)]));

        var (small, whole) = (Drawn(), ball.Mesh!.TriangleCount);
        // A narrower field of view makes the ball larger in the picture, so it must gain triangles
        // but still fall short of the full mesh.
        camera.FieldOfView = 15;
        Assert.InRange(Drawn(), small + 1, whole - 1);

        camera.IsForShow = true;
        Assert.Equal(whole, Drawn());

        (camera.IsForShow, group.ForcedLevel) = (false, 0);
        // Forcing the level gives the whole mesh as well, although the camera is no longer for
        // show.
        Assert.Equal(whole, Drawn());

        static int Drawn()
        {
            FrameLoop.RunFrames(1);
            return WorldRenderer.Cost.View.Triangles;
        }
    }

    [GraphicsFact]
    public void A_simpler_form_stands_in_while_a_mesh_is_made_but_not_in_a_single_picture()
    {
        using var test = new TestWindow();
        var camera = AddCamera();
        using var mayBeMade = new ManualResetEventSlim();
        var thing = AddThing();
        test.Picture();
        Assert.Equal(1, thing.CurrentLevel);
        mayBeMade.Set();
        // The mesh is finished at some later frame, so pictures are taken until the fine level
        // shows, for five seconds at most.
        Assert.True(SpinWait.SpinUntil(() => test.Picture() != null && thing.CurrentLevel == 0, 5000));

        // Where eyes rest, one for the distance would look broken.
        camera.IsForShow = true;
        // The second level has to be made too, so only the form meant for the distance is ready.
        // The first picture must already show the fine level instead.
        thing = AddThing(isNextThere: false);
        test.Picture();
        Assert.Equal(0, thing.CurrentLevel);

        test.Window.DrawsOnlyCaptures = true;
        thing = AddThing();
        test.Picture();
        Assert.Equal(0, thing.CurrentLevel);

        LevelOfDetail AddThing(bool isNextThere = true)
        {
            var (paint, place) = (new Material("surface"), new Vector3(0, 0, 5));
            var fine = Add(Mesh.Later("Fine", [], () =>
            {
                mayBeMade.Wait();
                return Cube();
            }), paint, place);
            var next = Add(isNextThere ? Cube() : Mesh.Later("Next", [], Cube), paint, place);
            DetailLevel[] levels = [new(0.1f, [fine]), new(0.01f, [next]), new(0.001f, [Add(Cube(), paint, place)])];
            return fine.Owner.AddComponent<LevelOfDetail>(group => (group.Levels, group.Size) = (levels, 1));
        }
    }

    [GraphicsFact]
    public void A_changed_shader_shows_at_once_and_a_broken_one_leaves_the_last_and_names_its_faults()
    {
        // The test rewrites shaders, so it works on a copy. The copy must be in place before the
        // window opens, and the finally block gives the shared path back even when a check fails.
        var (original, copy) = (Assets.ContentPath, Scratch.NewFolder());
        Directory.CreateDirectory(Path.Combine(copy, "shaders"));
        foreach (var file in Directory.GetFiles(Path.Combine(original, "shaders")))
            File.Copy(file, Path.Combine(copy, "shaders", Path.GetFileName(file)));
        var own = Path.Combine(copy, "shaders", "own.frag");
        File.WriteAllText(own, "out vec4 fragment; void main() { fragment = vec4(0.0, 9.0, 0.0, 0.0); }");
        Assets.ContentPath = copy;
        try
        {
            using var test = new TestWindow();
            AddCamera();
            Add(Cube(), new Material("own"), new Vector3(0, 0, 3));
            Assert.True(Middle().Green > 200);

            File.WriteAllText(own, "out vec4 fragment; void main() { fragment = vec4(9.0, 0.0, 0.0, 0.0); }");
            // The change is noticed while frames run, so pictures are taken until red replaces
            // green.
            Assert.True(SpinWait.SpinUntil(() => Middle() is { Red: > 200, Green: < 100 }, 5000));

            var errors = new List<string>();
            Log.Written += line => errors.Add(line.Text);
            File.WriteAllText(Path.Combine(copy, "shaders", "inner.glsl"), "\nfloat inner() { return wrong; }\n");
            File.WriteAllText(Path.Combine(copy, "shaders", "outer.glsl"), "#include \"inner.glsl\"\n\nfloat outer() { return wrong; }\n");
            File.WriteAllText(own, """
                #pragma state cull=off
                #ifdef NEVER
                #include "noise.glsl"
                #endif
                #include "outer.glsl"
                void main() { wrong; }
                """);
            // Red must still show when the errors arrive: the last working shader stays in use.
            Assert.True(SpinWait.SpinUntil(() => Middle() is { Red: > 200 } && errors.Count > 0, 5000));
            Assert.All(["own.frag:6(", "outer.glsl:3(", "inner.glsl:2("], place => Assert.Contains(errors, line => line.Contains(place)));

            SKColor Middle() => test.Picture().GetPixel(160, 90);
        }
        finally
        {
            Assets.ContentPath = original;
            Directory.Delete(copy, recursive: true);
        }
    }

    /// <summary>Frames in between would draw what is there.</summary>
    static void AtOnce(Func<Task> work)
    {
        Screen.Visibility = ScreenVisibility.None;
        // Blocks until the work is done and throws its own exception rather than an
        // AggregateException.
        work().GetAwaiter().GetResult();
    }

    /// <summary>
    /// Without a target the camera looks along +Z, which is why most things stand at a positive Z.
    /// </summary>
    static CameraComponent AddCamera(Vector3 from = default, Vector3? to = null)
    {
        var camera = new SceneObject("Camera").AddComponent<CameraComponent>();
        camera.Transform.Position = from;
        camera.Transform.LookAt(to ?? from + Vector3.UnitZ);
        return camera;
    }

    /// <summary>
    /// LookAt takes a point, and the sun is left where it was created, so the point serves as a
    /// direction. The small Z keeps the default off the exact vertical, where looking along the up
    /// axis leaves the roll undefined.
    /// </summary>
    static void AddSun(Vector3? direction = null)
    {
        var sun = new SceneObject("Sun").AddComponent<SunLight>();
        sun.Transform.LookAt(direction ?? new Vector3(0, -1, 0.01f));
    }

    static Mesh Cube() => new Model().Box(Vector3.Zero, Vector3.One).ToMesh();

    /// <summary>
    /// The cube is 4 wide, so its front is 2 nearer than its position. The lamp finish lets its
    /// colour be checked in scenes without a sun.
    /// </summary>
    static MeshRenderer Glow(Vector3 position, Color colour) =>
        Add(new Model().Box(Vector3.Zero, Vector3.One * 4, 0, new Paint(colour, Finish.Lamp)).ToMesh(), new Material("surface"), position);

    static MeshRenderer Add(Mesh mesh, Material material, Vector3 position)
    {
        var thing = new SceneObject("Thing");
        thing.Transform.Position = position;
        return thing.AddComponent<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (mesh, [material]));
    }
}
