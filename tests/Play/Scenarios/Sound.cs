/*
 * Run rides the same race twice, with and without events, and CheckEvents measures each event by
 * the difference. Balance, cost and loads then share one RaceGame, while presence and seams record
 * single sounds through Record. Record resets the whole App, so these two come after the checks
 * that need the game. Sounds.Recorder and the music mixer are shared as well: a check that changes
 * them puts them back before it ends. Levels are compared in decibels, by bands of the spectrum or
 * as loudness of a whole recording.
 */
using System.Diagnostics;
using Dova.Audio;
using Dova.Audio.Recipes;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using Dova.Core.Levels;
using Dova.Music;
using Dova.Play.Racing;

namespace Dova.Play.Scenarios;

/// <summary>
/// Records a real race for the ears and measures the mix: loudness, peaks, seams, whether all is heard and stands out, its cost.
/// </summary>
static class Sound
{
    /// <summary>Decibels above the race at which an event stands out, and at which an endless noise can just be heard in it.</summary>
    const float Event = 3, Noise = -1;

    /// <summary>
    /// Taken when no second argument is given. CheckLoads goes round the list of levels as often as
    /// this needs.
    /// </summary>
    const int Loads = 100;

    /// <summary>Decibels that the player's bike is louder than all rivals together while they ride around it.</summary>
    const float OwnBike = 3;

    static readonly string[] Music = ["menu", "race", "finish"];

    /// <summary>Those that every loudspeaker plays.</summary>
    static readonly IEnumerable<int> Bands = Enumerable.Range(9, 18);

    /// <summary>
    /// Each must be heard at least once in the race that Run rides; a name that is missing has no
    /// rises and fails its check.
    /// </summary>
    static readonly string[] InEveryRace =
        ["race-start", "boost-pad", "jump", "hard-landing", "car-collision", "explosion", "respawn", "overtake"];

    /// <param name="args">A folder for the recording, then how many levels to load.</param>
    public static Report Run(string[] args)
    {
        var report = new Report();
        App.Reset();
        var watch = Stopwatch.StartNew();
        SoundLibrary.OpenAsync().Wait();
        report.Add("seconds until all sounds are ready", $"{watch.Elapsed.TotalSeconds:0.0}");

        // Both rides use this seed, level and skill, so that they differ in nothing but the
        // events.
        const int seed = 3;
        var level = LevelScene.Names.First();
        var race = RecordedRace.Ride(seed, level, RiderSkill.Average, hasEvents: true);
        var folder = args.Length > 0 ? args[0] : Path.GetTempPath();
        WavFile.Save(race.Wave, Path.Combine(folder, "race.wav"));
        SoundSheet.Save(race.Wave, Path.Combine(folder, "race.png"));
        report.Add("recording", Path.Combine(folder, "race.wav"));
        var loudness = Loudness.Integrated(race.Wave);
        report.Check("loudness of the race, LUFS", $"{loudness:0.0}", loudness is > -17 and < -15);
        var peak = Units.Decibels(TruePeak(race.Wave));
        report.Check("highest peak, dB", $"{peak:0.0}", peak < -0.5f);
        CheckEvents(report, race, RecordedRace.Ride(seed, level, RiderSkill.Average, hasEvents: false));

        var game = new RaceGame(seed);
        CheckBalance(report, game, level);
        CheckCost(report, game, level);
        CheckLoads(report, game, args.Length > 1 ? int.Parse(args[1]) : Loads);
        CheckPresence(report, race.Wave);
        CheckSeams(report);
        return report;
    }

    /// <summary>How far what happened in a race rose above the same race in which nothing but engines, wind and music was heard.</summary>
    static void CheckEvents(Report report, RecordedRace race, RecordedRace calm)
    {
        report.Check("music", string.Join(", ", race.Heard.Keys.Intersect(Music)), Music.All(race.Heard.ContainsKey));
        // Rise compares the same rows of both recordings, which has a meaning only if the races
        // ran alike; different lengths show that they didn't.
        report.Check("seconds of both recordings", $"{race.Wave.Seconds:0.00}, {calm.Wave.Seconds:0.00}",
            race.Wave.Length == calm.Wave.Length);
        var (with, without) = (Spectrum.Thirds(race.Wave), Spectrum.Thirds(calm.Wave));
        foreach (var name in InEveryRace)
        {
            // A sound may occur several times, and one occurrence that stands out is enough.
            var rises = race.Heard.GetValueOrDefault(name, []).ConvertAll(moment => Rise(with, without, moment));
            report.Check($"{name} in the race, dB", string.Join(" ", rises.Select(rise => $"{rise:0.0}")),
                rises.Exists(rise => rise >= Event));
        }
    }

    /// <summary>
    /// Decibels by which the race with events is louder than the calm one in the eight rows from
    /// the moment on, in the band where the gap is widest. The values are powers, so twice the calm
    /// one gives 10 * log10(2) = 3.01 and just reaches Event. The moment, in seconds, must lie
    /// within both recordings, as Max fails on no rows.
    /// </summary>
    static float Rise(float[][] with, float[][] without, float moment)
    {
        const int rows = 8;
        var start = (int)(moment * Spectrum.RowsASecond);
        return Bands.Max(band => 10 * MathF.Log10(Loudest(with, band) / Loudest(without, band)));

        float Loudest(float[][] thirds, int band) => thirds.Skip(start).Take(rows).Max(row => row[band]);
    }

    /// <summary>Without music, the player's bike and those of all rivals take turns in the thick of a race.</summary>
    static void CheckBalance(Report report, RaceGame game, string level)
    {
        const int turns = 16;
        using var recorder = new SoundRecorder();
        game.Load(level);
        // Silences the music for this check. The mixer is a shared asset, so the parameter is
        // cleared at the end, or later recordings would lack their music.
        Assets.Load<AudioMixer>("audio/mixers/music")!.SetParameter("MusicVolume", -80);
        var voices = Array.ConvertAll(game.Cars, car => car.Owner.GetComponent<CarVoice>()!);
        var rider = new ScriptedRider(RiderSkill.Average, LevelScene.Load(level), game.Cars, new RandomSource(1));
        Wave[] heard = [new(0), new(0)];
        for (var turn = 0; turn < turns; turn++)
        {
            // Even turns let only the player's bike sound, odd ones only the rivals. Alternating
            // spreads both over the same stretch of the race.
            foreach (var voice in voices)
                voice.Enabled = voice.IsPlayer == (turn % 2 == 0);
            recorder.Clear();
            // The condition never holds, so the call runs to its limit and serves to steer the
            // rider in each frame.
            RaceGame.RunUntil(() =>
            {
                rider.Ride(RaceGame.Frame);
                return false;
            }, 1);
            // The first two turns, at the start, are left out. Seven remain for each side, 2 to 14
            // and 3 to 15, and each is added at the end of what its side has so far.
            if (turn > 1)
                heard[turn % 2].Add(recorder.Wave, 0, heard[turn % 2].Seconds);
        }
        Assets.Load<AudioMixer>("audio/mixers/music")!.ClearParameter("MusicVolume");
        var difference = Loudness.Integrated(heard[0]) - Loudness.Integrated(heard[1]);
        report.Check("the player's bike above all rivals, dB", $"{difference:0.0}", difference > OwnBike);
    }

    /// <summary>One race after the other; each is left in the middle.</summary>
    static void CheckLoads(Report report, RaceGame game, int loads)
    {
        string[] levels = [.. LevelScene.Names];
        Sounds.Recorder = _ => { };
        var grid = new List<int>();
        for (var i = 0; i < loads; i++)
        {
            game.Load(levels[i % levels.Length]);
            RaceGame.RunUntil(() => false, 1);
            // Counted on the grid, before the start. The number must be the same after every load:
            // one that grows would mean voices left over from the race before. At least one load
            // is needed, as Min fails on an empty list.
            grid.Add(Sounds.Count);
            RaceGame.Steer(0, 1);
            RaceGame.RunUntil(() => false, 2);
        }
        report.Check($"voices on the grid of {loads} levels, least and most", $"{grid.Min()}, {grid.Max()}", grid.Min() == grid.Max());
        Sounds.Recorder = null;
    }

    /// <summary>
    /// Gives what is heard while the action runs. The reset silences what was playing before, and
    /// also ends any game in progress, so callers can't go on with one.
    /// </summary>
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
        // Skips the first 50 rows; the recording must have at least 500.
        var race = Usual(Spectrum.Thirds(ride)[50..500]);
        var menu = Usual(Spectrum.Thirds(Record(() =>
        {
            // A minute of menu music, at 60 frames a second.
            Assets.Load<MusicConfig>("audio/MusicConfig")!.MenuMusicEvent.PlayMusic();
            FrameLoop.RunFrames(60 * 60);
        })));
        foreach (var sound in SoundFiles.Load("effects"))
        {
            var alone = Spectrum.Thirds(Record(() =>
            {
                sound.Play(new IntensityParameter(sound.Intensity?.Duration ?? 1));
                FrameLoop.RunFrames(120);
            }));
            var usual = sound.Mixer.Name == "interface" ? menu : race;
            // Tuples compare by their first value, so Max gives the greatest rise together with
            // its band.
            var (above, best) = Bands
                .Select(band => (10 * MathF.Log10(alone.Max(moment => moment[band]) / usual[band]), band)).Max();
            report.Check($"{sound.Name} above the {(usual == menu ? "menu" : "race")}, dB", $"{above:0.0} at {Spectrum.Hertz(best):0} Hz",
                above >= (SoundFiles.IsEvent(sound) ? Event : Noise));
        }
    }

    /// <summary>
    /// The median of each band: 450 rows are sorted and number 225, counted from 0, is taken. Short
    /// loud moments hardly move it, as they would an average.
    /// </summary>
    static float[] Usual(float[][] moments) =>
        [.. Enumerable.Range(0, Spectrum.Bands)
            .Select(band => moments.Select(moment => moment[band]).Order().ElementAt(moments.Length / 2))];

    /// <summary>The step where a loop begins again, against the steepest within it: above 0 dB it would be heard as a click.</summary>
    static void CheckSeams(Report report)
    {
        // Samples added to the length of a loop to find its seam in what was recorded.
        const int limiterDelay = 64;
        var worst = (Decibels: float.MinValue, Name: "");
        string[] loops = ["menu-music", "race-music", "finish-music",
            .. Effects.All.Where(effect => effect.Value.Loops).Select(effect => effect.Key)];
        foreach (var name in loops)
        {
            var recording = Recording.Find(name)!;
            // A mixer of its own, so that settings of the game's mixers don't change the loop.
            var sound = new SoundEvent { Mixer = new AudioMixer(), Recording = name };
            var wave = Record(() =>
            {
                if (recording.IsMusic)
                    sound.PlayMusic();
                else
                    sound.Play();
                // Half a second more than one pass, so that the recording runs over the seam: a
                // loop of 4 seconds gets 270 frames.
                FrameLoop.RunFrames((int)(60 * (recording.Seconds + 0.5f)));
            });
            var seam = (int)MathF.Round(recording.Seconds * Units.Rate) + limiterDelay;
            // Leaves out a tenth of a second at either end, so that neither the beginning nor the
            // seam itself counts as part of the loop. The loop has to be longer than a fifth of a
            // second.
            var steepest = Enumerable.Range(Units.Rate / 10, seam - Units.Rate / 5).Max(i => Math.Abs(wave.Left[i] - wave.Left[i - 1]));
            // Five steps around the computed seam, in case it lies a sample or two beside it.
            var step = Enumerable.Range(seam - 2, 5).Max(i => Math.Abs(wave.Left[i] - wave.Left[i - 1]));
            worst = worst.Decibels > Units.Decibels(step / steepest) ? worst : (Units.Decibels(step / steepest), name);
        }
        report.Check("worst seam of a loop, dB", $"{worst.Decibels:0.0} in {worst.Name}", worst.Decibels < 0);
    }

    static void CheckCost(Report report, RaceGame game, string level)
    {
        Sounds.Recorder = _ => { };
        game.Load(level);
        var rider = new ScriptedRider(RiderSkill.Average, LevelScene.Load(level), game.Cars, new RandomSource(1));
        // Brings the race into full swing first, so that the mix has its usual voices to work on.
        RaceGame.RunUntil(() =>
        {
            rider.Ride(RaceGame.Frame);
            return false;
        }, 10);
        var block = new SoundBlock();
        var seconds = double.MaxValue;
        var memory = 0L;
        const int rounds = 60, blocks = 150;
        for (var round = 0; round < rounds; round++)
        {
            // Overwritten in each round, so the check sees the last one, after whatever the first
            // rounds allocate once.
            memory = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < blocks; i++)
                Sounds.Render(block);
            // The quickest round counts, as other work on the machine can only make a round
            // slower.
            seconds = Math.Min(seconds, Stopwatch.GetElapsedTime(start).TotalSeconds);
            memory = GC.GetAllocatedBytesForCurrentThread() - memory;
        }
        // Time spent against time of sound made. If 150 blocks held 1.5 seconds and took 0.03, the
        // share would be 2 %.
        var share = 100 * seconds / (blocks * SoundBlock.Seconds);
        report.Check("share of one core, %", $"{share:0.00}", share < 3);
        report.Check("bytes allocated by the mix", memory, memory == 0);
        Sounds.Recorder = null;
    }

    /// <summary>The highest point of the curve through the samples, four times as finely as they lie.</summary>
    static float TruePeak(Wave wave)
    {
        // Starts from the highest sample and looks for more between samples, but only after those
        // above 0.7 of the peak so far, which saves most of the work. The margin of 8 at both ends
        // is what Between reads around a sample.
        var peak = wave.Peak();
        foreach (var side in new[] { wave.Left, wave.Right })
            for (var i = 8; i < wave.Length - 8; i++)
                if (Math.Abs(side[i]) > peak * 0.7f)
                    for (var quarter = 1; quarter < 4; quarter++)
                        peak = Math.Max(peak, Math.Abs(Between(side, i, quarter / 4f)));
        return peak;
    }

    /// <summary>
    /// The curve's value between the samples at and at + 1, from the 16 samples around: a sinc
    /// whose window falls to zero 8 samples away. At share 0.5 the two nearest weigh the same,
    /// about 0.63 each. The share must lie strictly between 0 and 1, as at either end x becomes 0
    /// for one sample and the division gives no number.
    /// </summary>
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
