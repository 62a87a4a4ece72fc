using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using Dova.Engine.Physics;

namespace Dova.Play.Racing;

/// <summary>A race as it is heard, from the grid until the finish music plays, and what its parts added to it.</summary>
sealed class RecordedRace
{
    const float Grid = 3, Longest = 240;

    /// <summary>Seconds between the things that are done to the player, so that they are heard on every level.</summary>
    const float Calm = 9;

    /// <summary>Metres a second upwards, and the seconds in which a bike reaches a wall before it.</summary>
    const float Hop = 6, WallStands = 0.4f;

    /// <summary>The next level begins to load soon after.</summary>
    const float Celebration = 2.8f;

    public Wave Wave { get; private set; } = new(0);

    /// <summary>What happened to the player, by the sound's name.</summary>
    public SortedDictionary<string, Stem> Events { get; } = [];

    public Stem OwnEngine { get; } = new();

    public Stem RivalEngines { get; } = new();

    /// <summary>The pieces in the order in which they began.</summary>
    public List<string> Music { get; } = [];

    /// <summary>What the mix makes room for, in frames of the recording.</summary>
    public List<(string Name, int Start, int End)> Moments { get; } = [];

    /// <summary>The player's in metres a second, by the frame of the recording; 0 while he lies on the road.</summary>
    public List<(int Frame, float Speed)> Speeds { get; } = [];

    public static RecordedRace Ride(TestGame game, string level)
    {
        var race = new RecordedRace();
        using var recorder = new SoundRecorder();
        game.SetMiddleDifficulty();
        game.Load(level);
        recorder.Clear();
        Sounds.VoiceRecorder = (sound, owner, block) => race.StemOf(sound, owner == null || owner.Root == game.Player.Owner.Root)?.Add(recorder.Frames, block);
        TestGame.RunUntil(() => false, Grid);
        race.RideToFinish(game, new ScriptedRider(RiderSkill.Average, game.Cars, new RandomSource(1)), recorder);
        TestGame.RunUntil(() => false, Celebration);
        race.Wave = recorder.Wave;
        return race;
    }

    void RideToFinish(TestGame game, ScriptedRider rider, SoundRecorder recorder)
    {
        var completed = game.Levels.CompletedCount.Value;
        var health = game.Player.Resolve<CarHealth>();
        RideCalmly();
        game.Player.Owner.GetComponent<RigidBody>()!.Velocity += Vector3.UnitY * Hop;
        RideCalmly();
        var wall = Mishap.Wall(game.Player);
        RideFor(WallStands);
        wall.Destroy();
        RideCalmly();
        health.Explode(null);
        RideFor(Longest);

        void RideCalmly()
        {
            RideFor(Calm);
            while (health.IsExploded && !RideFor(Calm / 2)) { }
        }

        bool RideFor(float seconds) => TestGame.RunUntil(() =>
        {
            rider.Ride(TestGame.Frame);
            Note(game, recorder.Frames);
            return game.Levels.CompletedCount.Value != completed;
        }, seconds);
    }

    void Note(TestGame game, int frame)
    {
        var name = game.Player.Resolve<CarHealth>().IsExploded ? "wreck"
            : game.Player.Resolve<CarTrackController>().CurrentTrackPoint.Segment?.Curve?.ReverbPreset == ReverbPreset.Tunnel ? "tunnel"
            : game.Player.Resolve<CarNitroSystem>().IsBoosting.Value ? "nitro"
            : "ride";
        Speeds.Add((frame, name == "wreck" ? 0 : game.Player.Resolve<CarController>().Speed));
        if (Moments.Count > 0 && Moments[^1].Name == name)
            Moments[^1] = Moments[^1] with { End = frame };
        else
            Moments.Add((name, frame, frame));
    }

    Stem? StemOf(SoundEvent? sound, bool isOwn)
    {
        if (sound == null)
            return isOwn ? OwnEngine : RivalEngines;
        if (Recording.Find(sound.Recording)!.IsMusic && !Music.Contains(sound.Name))
            Music.Add(sound.Name);
        // Passing is heard from the rival. His own mishaps are meant to stay in the background.
        if (!SoundFiles.IsEvent(sound) || !isOwn && sound.Name != "overtake")
            return null;
        Events.TryAdd(sound.Name, new Stem());
        return Events[sound.Name];
    }
}
