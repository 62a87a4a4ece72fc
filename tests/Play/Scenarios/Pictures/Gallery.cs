/*
 * Draws one showroom scene offscreen many times and compares the pictures to prove that effects
 * and quality levels change what is seen. Run takes a reference picture first; Compare then
 * switches one thing, takes another and switches it back. The later checks lean on that restoring:
 * a last picture must match the reference, and only then does the camera creep to look for
 * flicker. Take saves what it captures as a file in the folder and also returns it for measuring.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Windowing;
using Dova.Play.Stages;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>Pictures of all that can be drawn, with each effect on and off. They are there to be looked at.</summary>
static class Gallery
{
    [Scenario("gallery")]
    public static Report Run(string[] args)
    {
        var folder = args.Length > 0 ? args[0] : Path.Combine(Path.GetTempPath(), "dova-gallery");
        Directory.CreateDirectory(folder);
        var report = new Report();
        App.Reset();
        using var window = new GameWindow(new WindowSettings { Offscreen = true });
        using var renderer = new WorldRenderer(window);
        using var layer = new InterfaceLayer(window);
        var camera = Showroom.Build();
        var effects = PostProcessing.Current!;
        FrameLoop.RunFrames(2);

        var whole = Take("gallery");
        report.Add("pictures", folder);
        report.Add("cost", WorldRenderer.Cost);
        var colours = whole.Pixels.Distinct().Count();
        report.Check("colours in the picture", colours, colours > 1000);

        Compare("without-bloom", () => effects.Bloom.IsActive = false, () => effects.Bloom.IsActive = true);
        Compare("without-sun-shafts", () => effects.SunShafts.IsActive = false, () => effects.SunShafts.IsActive = true);
        Compare("without-vignette", () => effects.Vignette.IsActive = false, () => effects.Vignette.IsActive = true);
        Compare("radial-blur", () => (effects.RadialBlur.IsActive, effects.RadialBlur.Intensity) = (true, 1.5f), () => effects.RadialBlur.IsActive = false);
        Compare("chromatic-aberration", () => (effects.ChromaticAberration.IsActive, effects.ChromaticAberration.Intensity) = (true, 0.8f),
            () => effects.ChromaticAberration.IsActive = false);
        // The highest level is left out, since the reference was taken at it and each comparison
        // returns to it.
        for (var level = 0; level < Quality.LevelCount - 1; level++)
            Compare($"quality-{level}", () => Quality.Level = level, () => Quality.Level = Quality.LevelCount - 1);
        var drift = Difference(whole, Take("again"));
        report.Check("mean change after all is as before", drift.ToString("0.000"), drift < 0.01f);
        var flicker = Creep();
        report.Check("flickering pixels while the camera creeps (%)", flicker.ToString("0.000"), flicker < 0.5f);
        var error = window.Gl.GetError();
        report.Check("complaint of the driver", error, error == GLEnum.NoError);
        return report;

        SKBitmap Take(string name)
        {
            SKBitmap? picture = null;
            // The capture is asked for before the frame that fulfils it runs. The bitmap is copied
            // because it is used after the callback has ended.
            window.CaptureFrame(bitmap => picture = bitmap.Copy());
            // With a time step of 0 the scene stands still, so two pictures differ by what was
            // switched and not by time.
            FrameLoop.RunFrames(1, 0);
            using var file = File.Create(Path.Combine(folder, name + ".png"));
            picture!.Encode(file, SKEncodedImageFormat.Png, 100);
            return picture;
        }

        void Compare(string name, Action on, Action off)
        {
            on();
            var difference = Difference(whole, Take(name));
            off();
            report.Check($"{name}, mean change of a colour", difference.ToString("0.00"), difference > 0.02f);
        }

        // What flickers goes up and down again from frame to frame; what only moves doesn't.
        float Creep()
        {
            // Each picture moves the camera one more small step from the start, up to 11 steps,
            // and the start is restored at the end.
            var frames = new SKBitmap[12];
            var start = camera.Transform.Position;
            for (var i = 0; i < frames.Length; i++)
            {
                camera.Transform.Position = start + new Vector3(0.004f, 0.001f, 0.003f) * i;
                frames[i] = Take($"creep-{i:00}");
            }
            camera.Transform.Position = start;
            return Flicker(frames);
        }
    }

    /// <summary>
    /// Mean absolute difference over all bytes, alpha included, on a scale of 0 to 255. Both
    /// pictures must have the same size. One byte in four that differs by 8 gives 2.
    /// </summary>
    static float Difference(SKBitmap a, SKBitmap b)
    {
        var first = a.GetPixelSpan();
        var second = b.GetPixelSpan();
        var sum = 0L;
        for (var i = 0; i < first.Length; i++)
            sum += Math.Abs(first[i] - second[i]);
        return sum / (float)first.Length;
    }

    static float Flicker(SKBitmap[] frames)
    {
        const int Visible = 24;
        var count = 0;
        for (var i = 2; i < frames.Length; i++)
        {
            var a = frames[i - 2].GetPixelSpan();
            var b = frames[i - 1].GetPixelSpan();
            var c = frames[i].GetPixelSpan();
            // One byte of each four-byte pixel stands for the whole pixel. Values 100, 140, 105
            // differ by 40 and 35 in the same direction, so the pixel counts; 100, 140, 180 go on
            // rising, so it doesn't.
            for (var at = 1; at < a.Length; at += 4)
                if (Math.Min(Math.Abs(b[at] - a[at]), Math.Abs(b[at] - c[at])) > Visible && Math.Sign(b[at] - a[at]) == Math.Sign(b[at] - c[at]))
                    count++;
        }
        // Twelve frames make ten groups of three, so the count is shared out over ten times the
        // pixels of a picture.
        return count * 100f / (frames[0].Width * frames[0].Height * (frames.Length - 2));
    }
}
