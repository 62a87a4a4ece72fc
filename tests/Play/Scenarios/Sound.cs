using System.Diagnostics;
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Play;

/// <summary>Records a race for the ears and measures the mix: loudness, peaks, seams, whether each event stands out, and its cost.</summary>
static class Sound
{
    const float Rises = 3;

    public static Report Run(string[] args)
    {
        var report = new Report();
        App.Reset();
        var watch = Stopwatch.StartNew();
        SoundLibrary.Open().Wait();
        report.Add("seconds until all sounds are ready", $"{watch.Elapsed.TotalSeconds:0.0}");

        var ride = Record(() => new TestRide().Ride(TestRide.Seconds));
        var folder = args.Length > 0 ? args[0] : Path.GetTempPath();
        WavFile.Save(ride, Path.Combine(folder, "race.wav"));
        SoundSheet.Save(ride, Path.Combine(folder, "race.png"));
        report.Add("recording", Path.Combine(folder, "race.wav"));
        var loudness = Loudness.Integrated(ride);
        report.Check("loudness of the race, LUFS", $"{loudness:0.0}", loudness is > -17 and < -15);
        var peak = Units.Decibels(TruePeak(ride));
        report.Check("highest peak, dB", $"{peak:0.0}", peak < -0.5f);

        CheckPresence(report, ride);
        CheckCost(report);
        return report;
    }

    static Wave Record(Action play)
    {
        App.Reset();
        using var recorder = new SoundRecorder();
        play();
        return recorder.Wave;
    }

    /// <summary>How far each event rises above the usual level of the race, in the band where it does so most.</summary>
    static void CheckPresence(Report report, Wave ride)
    {
        var moments = Spectrum.Thirds(ride)[50..500];
        var usual = Enumerable.Range(0, Spectrum.Bands)
            .Select(band => moments.Select(moment => moment[band]).Order().ElementAt(moments.Length / 2)).ToArray();
        foreach (var file in Directory.GetFiles(Path.Combine(Assets.ContentPath, "audio", "effects"), "*.json").Order())
        {
            var name = Path.GetFileNameWithoutExtension(file);
            if (TestRide.Event(name).Mixer.VolumeParameter != "SoundsVolume")
                continue;
            var alone = Spectrum.Thirds(Record(() =>
            {
                TestRide.Event(name).Play(new IntensityParameter(TestRide.Event(name).Intensity?.Duration ?? 1));
                FrameLoop.RunFrames(120);
            }));
            var (above, best) = Enumerable.Range(9, 18)
                .Select(band => (10 * MathF.Log10(alone.Max(moment => moment[band]) / usual[band]), band)).Max();
            report.Check($"{name} above the race, dB", $"{above:0.0} at {Spectrum.Hertz(best):0} Hz", above >= Rises);
        }
    }

    static void CheckCost(Report report)
    {
        App.Reset();
        var ride = new TestRide();
        ride.Ride(14);
        var block = new SoundBlock();
        Sounds.Recorder = _ => { };
        ride.Ride(1);
        var seconds = double.MaxValue;
        var memory = 0L;
        const int blocks = 1000;
        for (var round = 0; round < 8; round++)
        {
            memory = GC.GetAllocatedBytesForCurrentThread();
            var watch = Stopwatch.StartNew();
            for (var i = 0; i < blocks; i++)
                Sounds.Render(block);
            seconds = Math.Min(seconds, watch.Elapsed.TotalSeconds);
            memory = GC.GetAllocatedBytesForCurrentThread() - memory;
        }
        var share = 100 * seconds / (blocks * SoundBlock.Seconds);
        report.Check("share of one core, %", $"{share:0.00}", share < 3);
        report.Check("bytes allocated by the mix", memory, memory == 0);
    }

    /// <summary>The highest point of the curve through the samples, four times as finely as they lie.</summary>
    static float TruePeak(Wave wave)
    {
        var peak = wave.Peak();
        foreach (var side in new[] { wave.Left, wave.Right })
            for (var i = 8; i < wave.Length - 8; i++)
                if (Math.Abs(side[i]) > peak * 0.7f)
                    for (var quarter = 1; quarter < 4; quarter++)
                        peak = Math.Max(peak, Math.Abs(Between(side, i, quarter / 4f)));
        return peak;
    }

    static float Between(float[] samples, int at, float share)
    {
        var sum = 0f;
        for (var i = -7; i <= 8; i++)
        {
            var x = MathF.PI * (i - share);
            sum += samples[at + i] * MathF.Sin(x) / x * (0.5f + 0.5f * MathF.Cos(x / 8));
        }
        return sum;
    }
}
