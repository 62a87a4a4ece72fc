using System.Diagnostics;
using Dova.Audio;
using Dova.Audio.Recipes;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using Dova.Engine.Baking;
using Dova.Core.Levels;
using Dova.Music;
using Dova.Music.Compositions;
using Dova.Play.Racing;

namespace Dova.Play.Scenarios;

/// <summary>
/// Records a real race for the ears and measures the mix: loudness, peaks, seams, whether all is heard and stands out, its cost.
/// </summary>
static class Sound
{
    /// <summary>Decibels above the mix at which a sound stands out.</summary>
    const float Clear = 3;

    /// <summary>Decibels below its full loudness from which an event is a light touch, which needn't stand out.</summary>
    const float Touch = 4;

    /// <summary>Of all sound in a published game.</summary>
    const float MostMegabytes = 20;

    const float MostMusicMegabytes = 30;

    const int Loads = 100;

    /// <summary>After so many, a player has nitro and tricks.</summary>
    const int Races = 20;

    /// <summary>Decibels that the player's bike is louder than all rivals together.</summary>
    const float OwnBike = 3;

    /// <summary>Those that every loudspeaker plays.</summary>
    static readonly IEnumerable<int> Bands = Enumerable.Range(9, 18);

    static readonly string[] InEveryRace =
        ["race-start", "boost-pad", "bottle", "nitro-full", "jump", "hard-landing", "car-collision", "explosion", "respawn", "overtake"];

    /// <summary>They only fill the engine's pauses.</summary>
    static readonly string[] UnderTheEngine = ["tyres", "chain", "traffic"];

    /// <param name="args">A folder for the recording, how many levels to load, and the level to record.</param>
    [Scenario("sound", When.Released)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        App.Reset();
        var watch = Stopwatch.StartNew();
        SoundLibrary.OpenAsync().Wait();
        report.Add("seconds until all sounds are ready", $"{watch.Elapsed.TotalSeconds:0.0}");

        Deliver(report);
        var level = args.ElementAtOrDefault(2) ?? LevelFiles.Names.First();
        var song = LevelFiles.MusicOf(level)!;
        Recording.Find(song.Recording)!.OpenAsync().Wait();
        var game = Practised();
        var race = RecordedRace.Ride(game, level);
        var folder = Directory.CreateDirectory(args.Length > 0 ? args[0] : Path.GetTempPath()).FullName;
        WavFile.Save(race.Wave, Path.Combine(folder, "race.wav"));
        SoundSheet.Save(race.Wave, Path.Combine(folder, "race.png"));
        report.Add("recording", Path.Combine(folder, "race.wav"));
        report.Check("music", string.Join(", ", race.Music), race.Music.SequenceEqual(["menu", song.Name, "finish"]));
        CheckEvents(report, race);
        CheckBalance(report, race);
        EngineSound.CheckPitch(report, race);
        EngineSound.Check(report, game, level);
        CheckCost(report, game, level);
        CheckLoads(report, game, args.Length > 1 ? int.Parse(args[1]) : Loads);
        CheckPresence(report, race.Wave);
        CheckSeams(report);
        CheckMusicMemory(report);
        CheckBreath(report, folder, OneForEachSong());
        SongMeasures.Check(report, Path.Combine(folder, "songs"), SoundLibrary.LevelSongs);
        return report;
    }

    /// <summary>A few whole races alone.</summary>
    /// <param name="args">A folder for the recordings, and the levels if it shall not be one for each song.</param>
    [Scenario("mix", When.Asked)]
    public static Report Mix(string[] args)
    {
        var report = new Report();
        App.Reset();
        SoundLibrary.OpenAsync().Wait();
        CheckBreath(report, Directory.CreateDirectory(args[0]).FullName, args.Length > 1 ? args[1..] : OneForEachSong());
        return report;
    }

    /// <summary>With a tunnel, if the song is heard in one.</summary>
    static string[] OneForEachSong() => [.. LevelFiles.Names.Select(LevelFiles.Load).GroupBy(level => level.LevelMusic)
        .Select(levels => levels.MaxBy(level => level.Walk().Any(part => part.Road == RoadKind.Tunnel))!.Name)];

    static TestGame Practised() => new(seed: 3, save: TestGame.After(Races));

    /// <summary>How loud races with different songs are, and whether they breathe.</summary>
    static void CheckBreath(Report report, string folder, string[] levels)
    {
        foreach (var level in levels)
        {
            Recording.Find(LevelFiles.MusicOf(level)!.Recording)!.OpenAsync().Wait();
            // A player who has ridden on would find an offer in his way.
            var race = RecordedRace.Ride(Practised(), level);
            WavFile.Save(race.Wave, Path.Combine(folder, $"{level}.wav"));
            var (loudness, range, peak) = (Loudness.Integrated(race.Wave), Loudness.Range(race.Wave), Units.Decibels(TruePeak(race.Wave)));
            report.Check($"{level}: loudness, LUFS; range, LU; highest peak, dB", $"{loudness:0.0}; {range:0.0}; {peak:0.0}",
                loudness is > -20 and < -16 && range is >= 4 and <= 6 && peak < -1);
            CheckTuning(report, level, race);
            DescribeMoments(report, level, race);
        }
    }

    /// <summary>How much of each cue lay on notes that the song doesn't have.</summary>
    static void CheckTuning(Report report, string level, RecordedRace race)
    {
        var song = LevelFiles.MusicOf(level)!.Recording.Replace("-music", "");
        var cues = SoundFiles.Load("effects").Where(sound => SoundFiles.IsCue(sound) && race.Events.ContainsKey(sound.Name))
            .Select(cue => (cue.Name, Foreign: new Tuning(race.Events[cue.Name].AddTo(new Wave(race.Wave.Length))).Foreign(song))).ToArray();
        report.Check($"{level}: cues on notes foreign to its song, %", string.Join(", ", cues.Select(cue => $"{cue.Name} {100 * cue.Foreign:0}")),
            cues.Length > 0 && cues.All(cue => cue.Foreign < Tuning.Sour));
    }

    /// <summary>How each moment differs from the two seconds before and after it.</summary>
    static void DescribeMoments(Report report, string level, RecordedRace race)
    {
        const int Highs = 20, Around = (int)(2 * Spectrum.RowsASecond);
        var rows = Spectrum.Thirds(race.Wave);
        foreach (var (name, start, end) in race.Moments.Where(moment => moment.Name != "ride" && moment.End - moment.Start > Units.Rate))
        {
            // A wreck begins with a bang.
            var (from, to) = (Row(start) + (name == "wreck" ? Around / 2 : 3), Row(end));
            var (inside, before, after) = (rows[from..to], rows[Math.Max(0, Row(start) - Around)..Row(start)],
                rows[Math.Min(to + 3, rows.Length - 1)..Math.Min(to + 3 + Around, rows.Length)]);
            report.Add($"{level}: {name} at {start / Units.Rate} s for {(float)(end - start) / Units.Rate:0.0} s "
                + "against before and after, lows and highs in dB",
                $"{Apart(before, ..Highs):0.0} {Apart(before, Highs..):0.0}; {Apart(after, ..Highs):0.0} {Apart(after, Highs..):0.0}");

            float Apart(float[][] other, Range bands) => Level(inside, bands) - Level(other, bands);
        }

        static float Level(float[][] rows, Range bands) => PowerLevel(rows.Average(row => row[bands].Sum()));
    }

    /// <summary>From here on all is heard as in a published game, whose sounds come packed and are unpacked at the first start.</summary>
    static void Deliver(Report report)
    {
        RecordingRecipe[] sounds = [.. new SoundLibrary().Recipes.Cast<RecordingRecipe>()];
        Bakery.Bake(sounds);
        var folder = Directory.CreateTempSubdirectory("sounds").FullName;
        BakedArt.Deliver(BakedArt.DeliveredFolder = Path.Combine(folder, "delivered"), sounds);
        BakedArt.Folder = Path.Combine(folder, "kept");
        var megabytes = Directory.GetFiles(BakedArt.DeliveredFolder, "*", SearchOption.AllDirectories).Sum(file => new FileInfo(file).Length) / 1e6;
        report.Check("all sound of a published game, MB", $"{megabytes:0.0}", megabytes < MostMegabytes);
        foreach (var group in sounds.GroupBy(sound => sound is SongRecipe { CanWait: true } ? "each song of a level" : "what every start opens"))
        {
            var (watch, work) = (Stopwatch.StartNew(), Environment.CpuUsage.TotalTime);
            Task.WaitAll([.. group.Select(sound => sound.Register().OpenAsync())]);
            report.Add($"seconds to unpack {group.Key}, and of one core",
                $"{watch.Elapsed.TotalSeconds:0.0}, {(Environment.CpuUsage.TotalTime - work).TotalSeconds:0.0}");
        }
    }

    /// <summary>How far the race rose with each thing that happened to the player, above the same moment without any of them.</summary>
    static void CheckEvents(Report report, RecordedRace race)
    {
        var rest = new Wave(race.Wave.Length).Add(race.Wave);
        foreach (var stem in race.Events.Values)
            stem.AddTo(rest, -1);
        var without = Spectrum.Thirds(rest);
        var sounds = SoundFiles.Load("effects").ToDictionary(sound => sound.Name);
        foreach (var name in InEveryRace.Union(race.Events.Keys))
        {
            var stem = race.Events.GetValueOrDefault(name, new Stem());
            var wave = stem.AddTo(new Wave(race.Wave.Length));
            var alone = Spectrum.Thirds(wave);
            var rises = stem.Playings
                .Where(playing => Loudness.Loudest(Cut(wave, playing.Start, playing.End)) >= sounds[name].Loudness - Touch)
                .Select(playing => Row(playing.Start)..(Row(playing.End) + 1))
                .Select(rows => Rise(alone[rows], without[rows])).Order().ToList();
            if (rises.Count == 0)
                report.Check($"{name} in the race", "never in full", !InEveryRace.Contains(name));
            // Now and then one falls together with a rival's crash: the middle one decides.
            else
                report.Check($"{name} in the race, dB", string.Join(" ", rises.Select(rise => $"{rise:0.0}")), rises[rises.Count / 2] >= Clear);
        }
    }

    static int Row(int frame) => (int)(frame * Spectrum.RowsASecond / Units.Rate);

    static Wave Cut(Wave wave, int start, int end)
    {
        var part = new Wave(end - start);
        wave.Left[start..end].CopyTo(part.Left);
        wave.Right[start..end].CopyTo(part.Right);
        return part;
    }

    /// <summary>In the best band, over the quarter of a second around the sound's strongest moment there.</summary>
    static float Rise(float[][] sound, float[][] rest) => Bands.Max(band =>
    {
        var top = Enumerable.Range(0, sound.Length).MaxBy(row => sound[row][band]);
        var around = Math.Max(0, top - 1)..Math.Min(sound.Length, top + 2);
        return PowerLevel(1 + sound[around].Sum(row => row[band]) / rest[around].Sum(row => row[band]));
    });

    static float PowerLevel(float power) => 10 * MathF.Log10(power);

    static void CheckBalance(Report report, RecordedRace race)
    {
        var difference = Of(race.OwnEngine) - Of(race.RivalEngines);
        report.Check("the player's bike above all rivals, dB", $"{difference:0.0}", difference > OwnBike);

        float Of(Stem engines) => Loudness.Integrated(engines.AddTo(new Wave(race.Wave.Length)));
    }

    /// <summary>All that is allocated to open every piece and to play it once round; what stays is less.</summary>
    static void CheckMusicMemory(Report report)
    {
        App.Reset();
        Sounds.Recorder = _ => { };
        var before = GC.GetTotalAllocatedBytes(precise: true);
        foreach (var recipe in new SoundLibrary().Recipes.OfType<RecordingRecipe>().Where(recipe => recipe.IsMusic))
            recipe.Register().OpenAsync().Wait();
        foreach (var piece in SoundFiles.Load("music"))
        {
            piece.PlayMusic(new IntensityParameter(2));
            FrameLoop.RunFrames((int)(60 * Recording.Find(piece.Recording)!.Seconds));
        }
        var megabytes = (GC.GetTotalAllocatedBytes(precise: true) - before) / 1e6;
        report.Check("memory of all music, MB", $"{megabytes:0.0}", megabytes < MostMusicMegabytes);
    }

    /// <summary>One race after the other; each is left in the middle.</summary>
    static void CheckLoads(Report report, TestGame game, int loads)
    {
        string[] levels = [.. LevelFiles.Names];
        Sounds.Recorder = _ => { };
        var grid = new List<int>();
        for (var i = 0; i < loads; i++)
        {
            game.Load(levels[i % levels.Length]);
            TestGame.RunUntil(() => false, 1);
            grid.Add(Sounds.Count);
            TestGame.Steer(0, 1);
            TestGame.RunUntil(() => false, 2);
        }
        // Boards have no engine: only the same level must sound the same again.
        var piled = levels.Where((_, level) => grid.Where((_, i) => i % levels.Length == level).Distinct().Count() > 1).ToArray();
        report.Check($"levels with other voices on the grid at a later one of {loads} loads",
            string.Join(", ", piled.DefaultIfEmpty("none")), piled.Length == 0 && grid.Max() > 0);
        Sounds.Recorder = null;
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
        foreach (var sound in SoundFiles.Load("effects").ExceptBy(UnderTheEngine, sound => sound.Name))
        {
            var alone = Spectrum.Thirds(Record(() =>
            {
                sound.Play(new IntensityParameter(sound.Intensity?.Duration ?? 1));
                FrameLoop.RunFrames(120);
            }));
            var usual = sound.Mixer.Name == "interface" ? menu : race;
            var (above, best) = Bands
                .Select(band => (PowerLevel(alone.Max(moment => moment[band]) / usual[band]), band)).Max();
            report.Check($"{sound.Name} above the {(usual == menu ? "menu" : "race")}, dB", $"{above:0.0} at {Spectrum.Hertz(best):0} Hz",
                above >= Clear);
        }
    }

    static float[] Usual(float[][] moments) =>
        [.. Enumerable.Range(0, Spectrum.Bands)
            .Select(band => moments.Select(moment => moment[band]).Order().ElementAt(moments.Length / 2))];

    /// <summary>The step where a loop begins again, against the steepest within it: above 0 dB it would be heard as a click.</summary>
    static void CheckSeams(Report report)
    {
        var worst = (Decibels: float.MinValue, Name: "");
        string[] loops = [.. SoundFiles.Load("music").Select(piece => piece.Recording),
            .. Effects.All.Where(effect => effect.Value.Loops).Select(effect => effect.Key)];
        foreach (var name in loops)
        {
            var recording = Recording.Find(name)!;
            recording.OpenAsync().Wait();
            var sound = new SoundEvent { Mixer = new AudioMixer(), Recording = name };
            var wave = Record(() =>
            {
                if (recording.IsMusic)
                    sound.PlayMusic();
                else
                    sound.Play();
                FrameLoop.RunFrames((int)(60 * (recording.Seconds + 0.5f)));
            });
            var seam = (int)MathF.Round(recording.Seconds * Units.Rate) + Limiter.Step;
            var steepest = Enumerable.Range(Units.Rate / 10, seam - Units.Rate / 5).Max(i => Math.Abs(wave.Left[i] - wave.Left[i - 1]));
            var step = Enumerable.Range(seam - 2, 5).Max(i => Math.Abs(wave.Left[i] - wave.Left[i - 1]));
            worst = worst.Decibels > Units.Decibels(step / steepest) ? worst : (Units.Decibels(step / steepest), name);
        }
        report.Check("worst seam of a loop, dB", $"{worst.Decibels:0.0} in {worst.Name}", worst.Decibels < 0);
    }

    static void CheckCost(Report report, TestGame game, string level)
    {
        Sounds.Recorder = _ => { };
        game.Load(level);
        var rider = new ScriptedRider(RiderSkill.Average, game.Cars, new RandomSource(1));
        TestGame.RunUntil(() =>
        {
            rider.Ride(TestGame.Frame);
            return false;
        }, 10);
        var block = new SoundBlock();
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
        Sounds.Recorder = null;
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
