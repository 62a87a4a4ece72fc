using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Play.Racing;

/// <summary>A race as it is heard, from the grid until the finish music plays, and which sounds played in it how often.</summary>
sealed class RecordedRace
{
    const float Grid = 3, Longest = 240;

    /// <summary>Metres along the track at which the player's bike explodes, so that this is heard too.</summary>
    const float Wreck = 900;

    /// <summary>The next level begins to load soon after.</summary>
    const float Celebration = 2.8f;

    readonly SoundEvent[] sounds;
    readonly bool[] isPlaying;

    RecordedRace(SoundEvent[] sounds) => (this.sounds, isPlaying) = (sounds, new bool[sounds.Length]);

    public Wave Wave { get; private set; } = new(0);

    /// <summary>By name.</summary>
    public SortedDictionary<string, int> Heard { get; } = [];

    /// <param name="sounds">Those to watch out for.</param>
    public static RecordedRace Ride(RaceGame game, string level, RiderSkill skill, SoundEvent[] sounds)
    {
        var race = new RecordedRace(sounds);
        using var recorder = new SoundRecorder();
        game.SetMiddleDifficulty();
        game.Load(level);
        recorder.Clear();
        race.Run(Grid, () => true);
        var rider = new ScriptedRider(skill, LevelScene.Load(level), game.Cars, new RandomSource(1));
        var track = game.Player.Resolve<CarTrackController>();
        var hasExploded = false;
        var completed = game.Levels.CompletedCount.Value;
        race.Run(Longest, () =>
        {
            rider.Ride(RaceGame.Frame);
            if (!hasExploded && track.TrackPosition.Z > Wreck)
            {
                hasExploded = true;
                game.Player.Resolve<CarHealth>().Explode(null);
            }
            return game.Levels.CompletedCount.Value == completed;
        });
        race.Run(Celebration, () => true);
        race.Wave = recorder.Wave;
        return race;
    }

    void Run(float seconds, Func<bool> goOn) => RaceGame.RunUntil(() =>
    {
        for (var i = 0; i < sounds.Length; i++)
        {
            var wasPlaying = isPlaying[i];
            isPlaying[i] = sounds[i].IsPlaying;
            if (isPlaying[i] && !wasPlaying)
                Heard[sounds[i].Name] = Heard.GetValueOrDefault(sounds[i].Name) + 1;
        }
        return !goOn();
    }, seconds);
}
