using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Engine.Tests.Audio;

public sealed class SoundTests
{
    const float Full = 0.4f, Silence = 1e-5f;

    readonly Studio studio = new();

    [Fact]
    public void A_muted_group_is_silent_until_its_snapshot_has_it_back()
    {
        var hum = studio.Event("hum");
        hum.Play();
        studio.Listen(0.2);

        studio.Mixer.SetParameter("Volume", -81);
        Assert.InRange(studio.Listen(0.1)[^500..].Max(), Full * 0.4f, Full * 0.6f);
        studio.Listen(0.2);
        Assert.InRange(studio.Listen(0.2).Max(MathF.Abs), 0, Silence);

        studio.Mixer.ClearParameter("Volume");
        studio.Listen(0.3);
        Assert.Equal(Full, Studio.Strength(studio.Listen(0.2), 300), 0.01f);
    }

    [Fact]
    public void A_snapshot_takes_the_highs_away_over_its_time()
    {
        studio.Event("song").PlayMusic();
        studio.Listen(0.2);
        new MixerSnapshot { Mixer = studio.Mixer, Ceiling = 600 }.TransitionTo(0.5f);

        var early = Studio.Strength(studio.Listen(0.1), 3000);
        studio.Listen(0.5);
        var late = studio.Listen(0.3);

        Assert.InRange(early, Full * 0.8f, Full * 1.05f);
        Assert.InRange(Studio.Strength(late, 3000), 0, Full * 0.06f);
        Assert.InRange(Studio.Strength(late, 200), Full * 0.8f, Full * 1.05f);
    }

    public static TheoryData<string, Action<AudioMixer, bool>> Switches => new()
    {
        { "everything", (_, isOn) => AudioListener.Volume = isOn ? 1 : 0 },
        { "a group", (mixer, isOn) => _ = isOn ? mixer.ClearParameter("Volume") : mixer.SetParameter("Volume", -81) },
        { "highs", (mixer, isOn) => new MixerSnapshot { Mixer = mixer, Ceiling = isOn ? MixerState.Clear : 620 }.TransitionTo(0.1f) },
        { "hall", (mixer, isOn) => new MixerSnapshot { Mixer = mixer, Hall = isOn ? MixerState.Mute : 0 }.TransitionTo(0.1f) },
        { "place", (_, isOn) => Sounds.Zones[0].Preset = isOn ? ReverbPreset.Off : ReverbPreset.Tunnel },
        { "music", (_, isOn) => (isOn ? (Action)Sounds.ResumeMusic : Sounds.PauseMusic)() },
    };

    /// <summary>Far apart, and so close that the second comes before the first has ended.</summary>
    [Theory]
    [MemberData(nameof(Switches))]
    public void No_switch_jumps_from_one_sample_to_the_next(string what, Action<AudioMixer, bool> turn)
    {
        var hum = studio.Event("hum");
        hum.Room = 0;
        hum.Play();
        studio.Event("hum-music").PlayMusic();
        new SceneObject("Place").AddComponent<ReverbZone>();
        studio.Listen(0.5);
        var usual = Bend(studio.Listen(0.5));
        var (sound, isOn) = (new List<float>(), true);
        foreach (var seconds in new[] { 0.5, 0.5, 0.05, 0.05, 0.05, 0.5 })
        {
            turn(studio.Mixer, isOn = !isOn);
            sound.AddRange(studio.Listen(seconds));
        }
        Assert.True(Bend([.. sound]) < 5 * usual, $"{what}: {Bend([.. sound])} against {usual}");
    }

    [Theory]
    [InlineData(0, 5, 0.25f)]
    [InlineData(-81, 5, 1)]
    [InlineData(0, 200, 1)]
    public void Music_steps_back_for_nothing_that_is_muted_or_too_far_to_be_heard(float decibels, float metres, float left)
    {
        new SceneObject("Ears").AddComponent<AudioListener>();
        var (song, hum) = (studio.Event("song"), studio.Event("hum"));
        (song.Mixer, hum.Duck) = (new AudioMixer { IsDucked = true }, 12);
        song.PlayMusic();
        studio.Mixer.SetParameter("Volume", decibels);
        hum.Play(new SceneObject("Radio") { Transform = { Position = new Vector3(metres, 0, 0) } });

        studio.Listen(0.3);
        Assert.Equal(Full * left, Studio.Strength(studio.Listen(0.2), 200), 0.01f);
    }

    [Fact]
    public void The_oldest_of_too_many_sounds_fades_for_the_next()
    {
        studio.Event("tone").Play();
        studio.Listen(0.1);
        var usual = Bend(studio.Listen(0.1));
        for (var i = 0; i < 40; i++)
            studio.Event("tone").Play(new IntensityParameter(0));

        var sound = studio.Listen(0.1);
        Assert.InRange(Bend(sound), 0, 2 * usual);
        Assert.InRange(sound[^500..].Max(MathF.Abs), 0, Silence);
    }

    /// <summary>How sharply the curve through the samples turns.</summary>
    static float Bend(float[] sound) =>
        Enumerable.Range(1, sound.Length - 2).Max(i => MathF.Abs(sound[i - 1] - 2 * sound[i] + sound[i + 1]));

    [Fact]
    public void Intensities_multiply_and_live_ones_are_followed_with_the_pitch()
    {
        var (once, live, pitch) = (new IntensityParameter(0.99f), new IntensityParameter(0.99f, isLive: true), new PitchParameter(0, isLive: true));
        studio.Event("hum").Play(once, live, pitch);
        studio.Listen(0.2);
        once.Value = 0;
        pitch.Value = 12;
        studio.Listen(0.1);
        Assert.InRange(Studio.Strength(studio.Listen(0.2), 600), Full * 0.9f, Full);

        live.Value = 0;
        studio.Listen(0.1);
        Assert.Equal(0, Studio.Strength(studio.Listen(0.2), 600), 0.001f);
    }

    [Theory]
    [InlineData(true, 0, Full)]
    [InlineData(true, 0.1, 2 * Full)]
    [InlineData(false, 0, 2 * Full)]
    public void Sounds_that_begin_together_may_share_the_loudness_of_one(bool share, double secondsApart, float strength)
    {
        var tone = studio.Event("tone");
        tone.SharesLoudness = share;
        tone.Play();
        studio.Listen(secondsApart);
        tone.Play();
        studio.Listen(0.05);
        Assert.Equal(strength, Studio.Strength(studio.Listen(0.1), 1000), 0.01f);
    }

    [Fact]
    public void Takes_take_turns()
    {
        var takes = studio.Event("takes");
        foreach (var hertz in new[] { 500, 4000, 500 })
        {
            takes.Play();
            Assert.InRange(Studio.Strength(studio.Listen(0.1), hertz), Full / 2, Full * 1.05f);
        }
    }

    [Fact]
    public void A_sound_comes_from_its_owner_and_ends_with_it()
    {
        new SceneObject("Ears").AddComponent<AudioListener>();
        var owner = new SceneObject("Radio") { Transform = { Position = new Vector3(60, 0, 0) } };
        var hum = studio.Event("hum");
        hum.Play(owner);
        hum.Play();
        hum.Stop();
        studio.Listen(0.3);

        var far = Studio.Strength(studio.Listen(0.2), 300);
        owner.Transform.Position = new Vector3(5, 0, 0);
        studio.Listen(0.1);
        Assert.InRange(far, 0.001f, Studio.Strength(studio.Listen(0.2), 300) / 4);

        owner.Destroy();
        studio.Listen(0.2);
        Assert.Equal(0, Sounds.Count);
    }

    [Fact]
    public void A_hundred_scenes_leave_no_sound_behind()
    {
        var hum = studio.Event("hum");
        Scenes.Register("Level", () => hum.Play(new SceneObject("Fan")));
        Sounds.Recorder = null;
        for (var i = 0; i < 100; i++)
        {
            Scenes.Load("Level");
            FrameLoop.RunFrames(5);
            Assert.InRange(Sounds.Count, 1, 2);
        }
        Scenes.Unload(Scenes.Active);
        FrameLoop.RunFrames(20);
        Assert.Equal(0, Sounds.Count);
    }

    [Fact]
    public void New_music_replaces_the_old_and_follows_its_opening_on_the_beat()
    {
        var first = studio.Event("song");
        first.PlayMusic();
        studio.Listen(0.3);

        var second = studio.Event("song");
        second.Opening = "opening";
        second.Layers = [new MusicLayer { Name = "high", From = 0.5f }];
        second.PlayMusic(new IntensityParameter(0.2f));
        Assert.False(first.IsPlaying);
        Assert.True(second.IsPlaying);

        var sound = studio.Listen(1);
        var opening = sound.AsSpan(Units.Rate / 4, Units.Rate / 5);
        var loop = sound.AsSpan(Units.Rate * 7 / 10, Units.Rate / 5);
        Assert.Equal(0, Studio.Strength(opening, 200), 0.01f);
        Assert.Equal(Full, Studio.Strength(opening, 700), 0.01f);
        Assert.Equal(Full, Studio.Strength(loop, 200), 0.01f);
        Assert.Equal(0, Studio.Strength(loop, 3000), 0.01f);

        Sounds.PauseMusic();
        studio.Listen(0.3);
        Assert.InRange(studio.Listen(0.2).Max(MathF.Abs), 0, Silence);
        Sounds.ResumeMusic();
        studio.Listen(0.3);
        Assert.Equal(Full, Studio.Strength(studio.Listen(0.2), 200), 0.01f);
    }

    [Fact]
    public void Music_that_began_unheard_is_heard_once_there_are_loudspeakers()
    {
        var recording = Studio.Register("late", isMusic: true, new RecordedPart("1", Studio.Tone(700, 1), Loops: true));
        var speakers = Sounds.Recorder;
        Sounds.Recorder = null;
        studio.Event("late").PlayMusic();
        studio.Listen(0.2);
        Assert.False(recording.IsReady);

        Sounds.Recorder = speakers;
        studio.Listen(0.1);
        Assert.True(SpinWait.SpinUntil(() => recording.IsReady, TimeSpan.FromSeconds(30)));
        studio.Listen(0.1);
        Assert.Equal(Full, Studio.Strength(studio.Listen(0.2), 700), 0.01f);
    }

    [Fact]
    public void A_loop_has_no_seam()
    {
        studio.Event("song").PlayMusic();
        studio.Event("hum").Play();
        studio.Listen(0.5);
        var sound = studio.Listen(3);
        var steepest = 0f;
        for (var i = 1; i < sound.Length; i++)
            steepest = Math.Max(steepest, Math.Abs(sound[i] - sound[i - 1]));
        Assert.InRange(steepest, 0, Full * MathF.Tau * (200 + 300 + 3000) / Units.Rate);
    }

    [Fact]
    public void Mixing_allocates_nothing()
    {
        studio.Event("song").PlayMusic();
        var hum = studio.Event("hum");
        var owner = new SceneObject("Fan");
        var (block, intensity) = (new SoundBlock(), new IntensityParameter(0.8f, isLive: true));
        Sounds.Recorder = null;

        // Music is read ahead on other threads: once in a while the runtime makes one, or something to wait on.
        Assert.Contains(0, Enumerable.Range(0, 8).Select(_ => BytesOf(2000)));

        long BytesOf(int blocks)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < blocks; i++)
            {
                if (i % 20 == 0)
                    hum.Play(owner, intensity);
                if (i % 20 == 10)
                    hum.Stop(owner);
                Sounds.Render(block);
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    [Fact]
    public void A_paused_program_is_silent_and_goes_on_where_it_stopped()
    {
        var tone = studio.Event("tone");
        tone.Play();
        var block = new SoundBlock();
        App.SetPaused(true);
        Sounds.Render(block);
        Assert.InRange(block.Left.Max(MathF.Abs), Full * 0.9f, Full * 1.05f);
        for (var i = 0; i < 300; i++)
            Sounds.Render(block);
        Assert.InRange(block.Left.Max(MathF.Abs), 0, Silence);
        App.SetPaused(false);
        studio.Listen(0.2);
        Assert.InRange(Studio.Strength(studio.Listen(0.08), 1000), Full * 0.9f, Full * 1.05f);
    }
}
