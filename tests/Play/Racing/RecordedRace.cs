using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Play.Racing;

/// <summary>A race as it is heard, from the grid until the finish music plays, and what began to sound when.</summary>
sealed class RecordedRace
{
    const float Grid = 3, Longest = 240;

    /// <summary>Metres along the track at which the player's bike explodes, so that this is heard too.</summary>
    const float Wreck = 900;

    /// <summary>The next level begins to load soon after.</summary>
    const float Celebration = 2.8f;

    readonly SoundRecorder recorder = new();
    readonly SoundEvent[] sounds = [.. SoundFiles.Load("effects"), .. SoundFiles.Load("music")];
    readonly bool[] isPlaying;

    RecordedRace() => isPlaying = new bool[sounds.Length];

    public Wave Wave { get; private set; } = new(0);

    /// <summary>Seconds into the recording, by the sound's name.</summary>
    public SortedDictionary<string, List<float>> Heard { get; } = [];

    /// <summary>The same seed gives the same race.</summary>
    /// <param name="hasEvents">Without them only what goes on and on is heard: engines, wind, tyres, music.</param>
    public static RecordedRace Ride(int seed, string level, RiderSkill skill, bool hasEvents)
    {
        var game = new RaceGame(seed);
        var race = new RecordedRace();
        using var recorder = race.recorder;
        if (!hasEvents)
            foreach (var sound in race.sounds.Where(SoundFiles.IsEvent))
                (sound.Loudness, sound.Duck) = (-120, 0);
        game.SetMiddleDifficulty();
        game.Load(level);
        recorder.Clear();
        race.Run(Grid, () => true);
        race.Run(game, new ScriptedRider(skill, LevelScene.Load(level), game.Cars, new RandomSource(seed)));
        race.Run(Celebration, () => true);
        race.Wave = recorder.Wave;
        return race;
    }

    void Run(RaceGame game, ScriptedRider rider)
    {
        var completed = game.Levels.CompletedCount.Value;
        var track = game.Player.Resolve<CarTrackController>();
        var hasExploded = false;
        Run(Longest, () =>
        {
            rider.Ride(RaceGame.Frame);
            if (!hasExploded && track.TrackPosition.Z > Wreck)
            {
                hasExploded = true;
                game.Player.Resolve<CarHealth>().Explode(null);
            }
            return game.Levels.CompletedCount.Value == completed;
        });
    }

    void Run(float seconds, Func<bool> goOn) => RaceGame.RunUntil(() =>
    {
        for (var i = 0; i < sounds.Length; i++)
        {
            var wasPlaying = isPlaying[i];
            isPlaying[i] = sounds[i].IsPlaying;
            if (!isPlaying[i] || wasPlaying)
                continue;
            if (!Heard.TryGetValue(sounds[i].Name, out var moments))
                Heard[sounds[i].Name] = moments = [];
            moments.Add(recorder.Seconds);
        }
        return !goOn();
    }, seconds);
}
