/*
 * Plays the particle effects together in the showroom, takes three pictures and then checks that
 * running them allocates no managed memory. Build makes the emitters, some of them on a runner
 * that Ride moves to and fro. Ride and Take share the camera, the window and the running time in
 * seconds, which carries on from one call to the next. The allocation check comes after the
 * pictures, when the effects have been running for a while.
 */
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Engine.Windowing;
using Dova.Play.Stages;
using Dova.VFX;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>All effects of particles on one road, with emitters that stand and that race past: <c>particles [folder]</c>.</summary>
static class Particles
{
    const float Speed = 18;
    const double Frame = 1 / 60.0;

    [Scenario("particles", When.Asked)]
    public static Report Run(string[] args)
    {
        var folder = Directory.CreateDirectory(args.ElementAtOrDefault(0) ?? Path.Combine(Path.GetTempPath(), "dova-particles")).FullName;
        var report = new Report();
        App.Reset();
        using var window = new GameWindow(new WindowSettings { Offscreen = true });
        using var renderer = new WorldRenderer(window);
        var camera = Showroom.Build();
        camera.Transform.Position = new Vector3(0.4f, 2.6f, -9);
        camera.Transform.LookAt(new Vector3(0.2f, 1.2f, 1));

        var (runner, systems) = Build();
        var seconds = 0f;
        for (var shot = 0; shot < 3; shot++)
        {
            // The first shot gets 70 frames so that the effects can fill up; later ones only need
            // 25 to look different.
            Ride(shot == 0 ? 70 : 25);
            Take($"particles-{shot}");
        }

        var before = GC.GetAllocatedBytesForCurrentThread();
        Ride(60);
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        // The figure shown is divided by whole numbers but the check looks at the sum: 30 bytes in
        // 60 frames show as 0 and still fail.
        report.Check("bytes allocated a frame", bytes / 60, bytes == 0);
        report.Add("particles", systems.Sum(system => system.ParticleCount));
        report.Add("cost", WorldRenderer.Cost);
        return report;

        void Ride(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                seconds += (float)Frame;
                // To and fro before the camera, as fast as a bike.
                var way = Speed * seconds % 22;
                // The way runs from 0 to 22 and is folded at 11: 5 gives x = -1, 11 gives the far
                // end at 8.6, and 16 counts as 6 and gives 0.6 on the way back.
                runner.Transform.Position = new Vector3(-9 + (way < 11 ? way : 22 - way) * 1.6f, 0.15f, -1.6f);
                // The camera is on only for the last frame of a ride, and stays on for the frame
                // that Take captures right after it.
                camera.Enabled = i == frames - 1;
                FrameLoop.RunFrames(1, Frame);
            }
        }

        void Take(string name)
        {
            window.CaptureFrame(bitmap =>
            {
                using var file = File.Create(Path.Combine(folder, name + ".png"));
                bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
            });
            // The callback runs during this frame, so the file is written before the picture is
            // reported.
            FrameLoop.RunFrames(1, Frame);
            report.Add(name, folder);
        }
    }

    /// <summary>
    /// The returned list holds the systems that are looped, played and counted. The light trail is
    /// made beside them and isn't in it.
    /// </summary>
    static (SceneObject Runner, List<ParticleSystem> Systems) Build()
    {
        var runner = new SceneObject("Runner");
        List<ParticleSystem> systems =
        [
            ParticleKit.TyreSmoke(Upright(runner, Vector3.Zero)),
            ParticleKit.Dust(Upright(null, new(-4.4f, 0.05f, -2.6f)), Color.Rgb(0xC79A62)),
            ParticleKit.Sparks(Upright(null, new(-2.2f, 0.1f, -3))),
            ParticleKit.NitroFlame(At(null, new(-0.6f, 0.8f, -3.4f), new(0, -90, 0))),
            ParticleKit.Explosion(Upright(null, new(4.5f, 0.4f, 2))),
            ParticleKit.Confetti(At(null, new(-5.5f, 0.3f, 3), new(-70, 20, 0))),
            ParticleKit.PickUp(Upright(null, new(2, 1, -3.4f)), Color.Rgb(0x2BD9FF)),
        ];
        ParticleKit.LightTrail(At(runner, new(0, 0.9f, 0), default), Color.Rgb(0xFF3D5A));
        foreach (var system in systems)
        {
            // Those that come once come again, so that each picture has them.
            foreach (var part in system.Owner.GetComponentsInChildren<ParticleSystem>())
                (part.IsLooping, part.Duration) = (true, 1.1f);
            // Play comes after all parts have been set to loop, so that they start with the new
            // duration.
            system.Play();
        }
        return (runner, systems);

        // Turned by -90 degrees about X, unlike the flame and the confetti, which bring their own
        // angles.
        static SceneObject Upright(SceneObject? parent, Vector3 place) => At(parent, place, new(-90, 0, 0));

        static SceneObject At(SceneObject? parent, Vector3 place, Vector3 angles)
        {
            var emitter = new SceneObject("Emitter", parent);
            emitter.Transform.LocalPosition = place;
            emitter.Transform.LocalEulerAngles = angles;
            return emitter;
        }
    }
}
