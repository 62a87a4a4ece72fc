using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using Dova.Play.Racing;

namespace Dova.Play;

/// <summary>Listens to the engines while the field sets off.</summary>
static class EngineSound
{
    const float Seconds = 6;

    /// <summary>Seconds over which a pitch is taken, and after which a new gear has gripped.</summary>
    const float Window = 0.04f, Gripped = 0.17f;

    public static void Check(Report report, TestGame game, string level)
    {
        var (engine, shifts) = SetOff(game, level, VehicleType.Bike);
        var pitches = shifts.ConvertAll(shift => (Before: Pitch(engine, shift - 2 * Window), After: Pitch(engine, shift + Gripped)));
        report.Check("the engine's pitch at each shift, Hz", string.Join(", ", pitches.Select(pitch => $"{pitch.Before:0} to {pitch.After:0}")),
            pitches.Count >= 4 && pitches.TrueForAll(pitch => pitch.After < 0.9f * pitch.Before));

        var peak = SetOff(game, level, VehicleType.Skateboard).Engine.Peak();
        var isRolling = Assets.Require<SoundEvent>("audio/effects/board").IsPlaying;
        report.Check("the engine on a skateboard; its wheels", $"{peak}; {isRolling}", peak == 0 && isRolling);
    }

    /// <summary>Whether one hears how fast one rides: how long the player's engine holds a tone though he wins or loses speed.</summary>
    public static void CheckPitch(Report report, RecordedRace race)
    {
        const float Tone = 1.03f, Change = 1.1f, Pace = 0.1f, LongestDrone = 2;

        var engine = race.OwnEngine.AddTo(new Wave(race.Wave.Length));
        var moments = race.Speeds.DistinctBy(moment => (int)(moment.Frame / (Pace * Units.Rate))).AsParallel().AsOrdered()
            .Select(moment => (moment.Speed, Pitch: Pitch(engine, (float)moment.Frame / Units.Rate))).ToArray();
        var longest = 0;
        for (var start = 0; start < moments.Length; start++)
        {
            // A jolt that is over within a moment is no change.
            var (speed, pitch) = moments[start];
            for (var i = start; i < moments.Length && moments[i].Speed > 0 && moments[i].Pitch / pitch is > 1 / Tone and < Tone; i++)
                if (moments[i].Speed / speed is < 1 / Change or > Change)
                    longest = Math.Max(longest, i - start);
        }
        report.Check("the longest tone of the engine over a change of speed, s", $"{longest * Pace:0.0}", longest * Pace < LongestDrone);
    }

    static (Wave Engine, List<float> Shifts) SetOff(TestGame game, string level, VehicleType vehicle)
    {
        var config = Assets.Require<LevelConfig>(LevelFiles.RaceOf(level));
        var usual = config.DefaultVehicle;
        using var recorder = new SoundRecorder();
        config.DefaultVehicle = vehicle;
        game.Load(level);
        config.DefaultVehicle = usual;
        recorder.Clear();
        var (stem, shifts, player) = (new Stem(), new List<float>(), game.Player);
        Sounds.VoiceRecorder = (sound, owner, block) => (sound == null && owner == player.Owner ? stem : null)?.Add(recorder.Frames, block);
        player.Resolve<CarEngineEmulator>().GearShiftNeutral += () => shifts.Add((float)recorder.Frames / Units.Rate);
        TestGame.Steer(0, 1);
        TestGame.Run(Seconds);
        return (stem.AddTo(new Wave(recorder.Frames)), shifts.FindAll(shift => shift < Seconds - 2 * Gripped));
    }

    /// <summary>Of a whole cycle of two turns: the delay after which the sound is most like itself, from 5,700 to 11,400 turns a minute.</summary>
    static float Pitch(Wave wave, float seconds)
    {
        var (start, length) = ((int)(seconds * Units.Rate), (int)(Window * Units.Rate));
        var shortest = Units.Rate / 95;
        return (float)Units.Rate / Enumerable.Range(shortest, shortest)
            .MaxBy(delay => Enumerable.Range(start, length).Sum(i => wave.Left[i] * wave.Left[i + delay]));
    }
}
