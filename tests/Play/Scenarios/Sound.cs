using System.Diagnostics;
using Dova.Audio;
using Dova.Audio.Recipes;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using Dova.Music;

namespace Dova.Play.Scenarios;

/// <summary>Records a race for the ears and measures the mix: loudness, peaks, seams, whether each event stands out, its cost.</summary>
static class Sound
{
    /// <summary>Decibels above the race at which an event stands out, and at which an endless noise can just be heard in it.</summary>
    const float Event = 3, Noise = -1;

    public static Report Run(string[] args)
    {
        var report = new Report();
        App.Reset();
        var watch = Stopwatch.StartNew();
        SoundLibrary.OpenAsync().Wait();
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
        CheckSeams(report);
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

    /// <summary>
    /// How far each event rises above the usual level of what it sounds in, in the band where it does so most: above the race, or
    /// above the menu's music.
    /// </summary>
    static void CheckPresence(Report report, Wave ride)
    {
        var race = Usual(Spectrum.Thirds(ride)[50..500]);
        var menu = Usual(Spectrum.Thirds(Record(() =>
        {
            Assets.Load<MusicConfig>("audio/MusicConfig")!.MenuMusicEvent.PlayMusic();
            FrameLoop.RunFrames(60 * 60);
        })));
        foreach (var file in Directory.GetFiles(Path.Combine(Assets.ContentPath, "audio", "effects"), "*.json").Order())
        {
            var name = Path.GetFileNameWithoutExtension(file);
            var alone = Spectrum.Thirds(Record(() =>
            {
                TestRide.Event(name).Play(new IntensityParameter(TestRide.Event(name).Intensity?.Duration ?? 1));
                FrameLoop.RunFrames(120);
            }));
            var sound = TestRide.Event(name);
            var usual = sound.Mixer.Name == "interface" ? menu : race;
            var (above, best) = Enumerable.Range(9, 18)
                .Select(band => (10 * MathF.Log10(alone.Max(moment => moment[band]) / usual[band]), band)).Max();
            report.Check($"{name} above the {(usual == menu ? "menu" : "race")}, dB", $"{above:0.0} at {Spectrum.Hertz(best):0} Hz",
                above >= (Effects.All[sound.Recording].Loops ? Noise : Event));
        }
    }

    static float[] Usual(float[][] moments) =>
        [.. Enumerable.Range(0, Spectrum.Bands)
            .Select(band => moments.Select(moment => moment[band]).Order().ElementAt(moments.Length / 2))];

    /// <summary>The step where a loop begins again, against the steepest within it: above 0 dB it would be heard as a click.</summary>
    static void CheckSeams(Report report)
    {
        const int limiterDelay = 64;
        var worst = (Decibels: float.MinValue, Name: "");
        string[] loops = ["menu-music", "race-music", "finish-music",
            .. Effects.All.Where(effect => effect.Value.Loops).Select(effect => effect.Key)];
        foreach (var name in loops)
        {
            var recording = Recording.Find(name)!;
            var sound = new SoundEvent { Mixer = new AudioMixer(), Recording = name };
            var wave = Record(() =>
            {
                if (recording.IsMusic)
                    sound.PlayMusic();
                else
                    sound.Play();
                FrameLoop.RunFrames((int)(60 * (recording.Seconds + 0.5f)));
            });
            var seam = (int)MathF.Round(recording.Seconds * Units.Rate) + limiterDelay;
            var steepest = Enumerable.Range(Units.Rate / 10, seam - Units.Rate / 5).Max(i => Math.Abs(wave.Left[i] - wave.Left[i - 1]));
            var step = Enumerable.Range(seam - 2, 5).Max(i => Math.Abs(wave.Left[i] - wave.Left[i - 1]));
            worst = worst.Decibels > Units.Decibels(step / steepest) ? worst : (Units.Decibels(step / steepest), name);
        }
        report.Check("worst seam of a loop, dB", $"{worst.Decibels:0.0} in {worst.Name}", worst.Decibels < 0);
    }

    static void CheckCost(Report report)
    {
        App.Reset();
        var silent = GC.GetTotalMemory(forceFullCollection: true);
        var ride = new TestRide();
        ride.Ride(14);
        var playing = (GC.GetTotalMemory(forceFullCollection: true) - silent) / 1e6;
        report.Check("memory of a sounding race, MB", $"{playing:0.0}", playing < 30);
        var block = new SoundBlock();
        Sounds.Recorder = _ => { };
        ride.Ride(1);
        var seconds = double.MaxValue;
        var memory = 0L;
        const int rounds = 60, blocks = 150;
        for (var round = 0; round < rounds; round++)
        {
            memory = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < blocks; i++)
                Sounds.Render(block);
            seconds = Math.Min(seconds, Stopwatch.GetElapsedTime(start).TotalSeconds);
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
