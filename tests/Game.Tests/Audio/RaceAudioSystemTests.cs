/*
 * Runs a race of two with RaceAudioSystem installed and checks that the start is heard, and an
 * overtaking only when the rival really gets past the player.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Game.Tests;

public sealed class RaceAudioSystemTests : IDisposable
{
    public RaceAudioSystemTests()
    {
        // Registered recordings loop, so a sound that was started is still playing when IsPlaying
        // asks.
        SilentRecording.Register("race-start");
        SilentRecording.Register("overtake");
    }

    public void Dispose() => App.Reset();

    /// <summary>The rival comes from behind, the player is at 200 m.</summary>
    [Theory]
    [InlineData("past", new float[] { 198, 199.5f, 201 }, true)]
    [InlineData("to his side", new float[] { 198, 199.5f, 200.5f, 199.5f }, false)]
    [InlineData("back onto the track further on", new float[] { 198, 220 }, false)]
    public void Whoever_passes_the_player_is_heard(string way, float[] places, bool isHeard)
    {
        var race = new TestRace(riders: 2, install: builder =>
        {
            builder.Add<RacetrackBoosterSystem>();
            builder.Add<RaceAudioSystem>().AsInterfaces().AsSelf();
        });
        var audio = race.Scope.Resolve<RaceAudioSystem>();
        race.System.StartRace();
        Assert.True(IsPlaying("race-start"));
        // With the player at 200, a rival at 201 has passed him, one at 200.5 is still at his
        // side, and a leap from 198 to 220 within one frame doesn't count as passing.
        foreach (var place in places)
        {
            race.Frame(200, place);
            audio.Tick();
        }
        Assert.Equal((way, isHeard), (way, IsPlaying("overtake")));
    }

    static bool IsPlaying(string name) => Assets.Load<SoundEvent>("audio/effects/" + name)!.IsPlaying;
}
