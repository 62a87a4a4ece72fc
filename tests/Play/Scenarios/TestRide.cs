/*
 * Plays a scripted race through the game's own sounds, music and reverb, with one car for the
 * player and five rivals. The constructor builds the scene, starts the two sounds that last all
 * ride and fills a queue of timed events. Ride then advances in fixed steps: events that are due
 * come first, then Steer works out the cars from the time, then the engine runs one frame. Events
 * reach Steer through airborneUntil and nitro.
 */
using System.Numerics;
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Music;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;

namespace Dova.Play.Scenarios;

/// <summary>A minute of racing for the ears that meets everything the mix can do. Cars move by formula.</summary>
sealed class TestRide
{
    /// <summary>
    /// Cars stand until Start and roll out from Over. The last scripted sound comes at 62, which
    /// leaves it four seconds; Ride itself doesn't stop at Seconds.
    /// </summary>
    public const float Seconds = 66, Start = 3, Over = 54;
    const float Frame = 1 / 60f;
    const int Rivals = 5;

    readonly MusicConfig music = Assets.Load<MusicConfig>("audio/MusicConfig")!;
    readonly MusicManager mixer;
    readonly ReverbZone place;
    readonly CarVoice player;
    readonly CarVoice[] rivals = new CarVoice[Rivals];
    /// <summary>
    /// What is playing is steered through these same objects, by a change of Value, and isn't
    /// started again.
    /// </summary>
    readonly IntensityParameter flame = new(0, isLive: true), dirt = new(0, isLive: true), musicIntensity = new(1, isLive: true);
    readonly Queue<(float Time, Action Event)> events = new();
    float time, airborneUntil, nitro;

    public TestRide()
    {
        mixer = new MusicManager(music);
        var camera = new SceneObject("Camera");
        camera.AddComponent<AudioListener>();
        camera.Transform.Position = new Vector3(0, 2, -6);
        place = new SceneObject("Street").AddComponent<ReverbZone>(zone => zone.Preset = ReverbPreset.Street);
        player = AddCar("Player", true, 0);
        for (var i = 0; i < Rivals; i++)
            rivals[i] = AddCar($"Rival {i + 1}", false, i);
        Event("nitro-burn").Play(player.Owner, flame);
        Event("slip-dirt").Play(player.Owner, dirt);
        Script();
    }

    public static SoundEvent Event(string name) => Assets.Load<SoundEvent>($"audio/effects/{name}")!;

    /// <summary>Rides on for a while, as many frames as fit.</summary>
    public void Ride(float seconds)
    {
        // Time carries over between calls, so several short rides continue one script. A call may
        // overshoot its end by less than a frame, and the next starts from there.
        for (var end = time + seconds; time < end; time += Frame)
        {
            // Several events can share a moment, such as the sound of the nitro and its switch at
            // 19, and all must be out before Steer reads what they set.
            while (events.TryPeek(out var next) && next.Time <= time)
                events.Dequeue().Event();
            Steer();
            FrameLoop.RunFrames(1, Frame);
        }
    }

    static CarVoice AddCar(string name, bool isPlayer, int engine) => new SceneObject(name).AddComponent<CarVoice>(voice =>
        (voice.Config, voice.IsPlayer, voice.RivalEngine) = (Assets.Load<CarVoiceConfig>("audio/CarVoiceConfig")!, isPlayer, engine));

    void Script()
    {
        At(Start, "race-start");
        At(Start, () => music.RaceMusicEvent.PlayMusic(musicIntensity));
        At(8, "boost-pad");
        Jump(11, 1.3f, 11);
        for (var i = 0; i < 7; i++)
        {
            // Made inside the loop, so that each coin keeps its own pitch until it is played. The
            // seven run from 14.5 to 15.82, before the next event at 16.5.
            var pitch = new PitchParameter(new[] { 0, 2, 4, 7, 9, 12, 14 }[i]);
            At(14.5f + 0.22f * i, () => Event("coin").Play(player.Owner, pitch));
        }
        At(16.5f, "collectible");
        At(18, "nitro-charge");
        At(19, "nitro-ignite");
        At(19, () => nitro = 1);
        At(23, "nitro-fade");
        At(23, () => nitro = 0);
        At(24, () => place.Preset = ReverbPreset.Tunnel);
        At(26, () => player.Collide(13));
        At(30, () => place.Enabled = false);
        Jump(34, 0.7f, 6);
        At(36, "explosion");
        At(38, () => musicIntensity.Value = 2);
        At(45, "click");
        At(45, () => mixer.ToLowPassOnMusic(0.3f));
        At(47, "tab");
        At(48.5f, "back");
        At(48.5f, () => mixer.ToDefaultOnMusic(0.4f));
        At(Over, "overtake");
        At(Over, () => music.FinishMusicEvent.PlayMusic());
        At(59, "reward-roll-up");
        At(62, "level-up");
    }

    void Steer()
    {
        var hasStarted = time >= Start;
        var isOver = time >= Over;
        // The first argument runs from -5 to 4 and passes 0 at 5, 14, 23 and so on, which brings a
        // corner every nine seconds.
        var corner = Swell(time % 9 - 5, 0.3f, 0.6f, 0.5f);
        player.IsAirborne = time < airborneUntil;
        player.Throttle = isOver ? 0 : !hasStarted ? Swell(time % 1.4f, 0.15f, 0.1f, 0.2f) * 0.7f : corner > 0.3f ? 0.15f : 1;
        if (hasStarted && !player.IsAirborne)
        {
            // Full throttle aims at 46, or 54 with nitro; a corner lowers that to 25.3 or 29.7. In
            // the air the speed stays as it was at take-off.
            var wanted = isOver ? 0 : (46 + 8 * nitro) * (player.Throttle > 0.5f ? 1 : 0.55f);
            player.Speed += (wanted - player.Speed) * Smoothing(isOver ? 2 : 2.6f, Frame);
        }
        player.Slip = corner * Ramp(player.Speed, 10, 30);
        dirt.Value = Swell(time - 31, 0.2f, 2.5f, 0.3f) * 0.9f;
        // The script switches nitro between 0 and 1 at once; the flame follows it gradually.
        flame.Value += (nitro - flame.Value) * Smoothing(0.1f, Frame);

        for (var i = 0; i < Rivals; i++)
        {
            // On the grid the rivals stand from 2 down to -2. Then each swings up to 26 ahead and
            // behind at a pace of its own, about 20 seconds a swing for the first and 11 for the
            // last. After the end they draw away by 20 a second.
            var ahead = hasStarted ? 26 * MathF.Sin(time * (0.31f + 0.07f * i) + i) + (isOver ? 20 * (time - Over) : 0) : 2 - i;
            // The lanes lie at -4.5, -1.5, 1.5, 4.5 and 7.5, so no rival drives at 0.
            rivals[i].Transform.Position = new Vector3(3 * (i - 2) + 1.5f, 0, ahead);
            rivals[i].Throttle = hasStarted ? 0.9f : 0.2f;
            // Climbs from 30 towards 48 and drops back at once, every 10 seconds for the first
            // rival and about every 5.6 for the last.
            rivals[i].Speed = hasStarted ? 30 + 18 * (time * (0.1f + 0.02f * i) % 1) : 0;
        }
    }

    /// <summary>
    /// Queues the landing together with the take-off, so whatever is scripted after this call must
    /// not be due before the landing. Steer ends the flight in the same frame in which the landing
    /// is played.
    /// </summary>
    void Jump(float start, float seconds, float landingSpeed)
    {
        At(start, "jump");
        At(start, () => airborneUntil = start + seconds);
        At(start + seconds, "trick-landed");
        At(start + seconds, () => player.Land(landingSpeed));
    }

    void At(float moment, string sound) => At(moment, () => Event(sound).Play(player.Owner));

    /// <summary>Called in order of time.</summary>
    void At(float moment, Action action) => events.Enqueue((moment, action));
}
