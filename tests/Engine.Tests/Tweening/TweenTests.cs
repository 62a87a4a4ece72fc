/*
 * Plays tweens and sequences in frames of 0.1 s and compares the tweened number after each frame
 * with values worked out by hand. Most checks go through Grow, which drives the shared field value
 * through a getter and a setter. Because a tween starts from what the getter returns, the state
 * that an earlier tween leaves in value matters within a test.
 */
using Dova.Engine.Tweening;

namespace Dova.Engine.Tests.Tweening;

public sealed class TweenTests
{
    const double Frame = 0.1;

    readonly SceneObject thing;
    float value;

    public TweenTests()
    {
        App.Reset();
        thing = new SceneObject("Thing");
    }

    /// <summary>
    /// At 2.5 per frame the end is reached in the fourth. A delay of 0.2 s holds the value for two
    /// frames. A plain loop shows 0 at the seam instead of 10, while back and forth shows 10 and
    /// then turns.
    /// </summary>
    [Theory]
    [InlineData("plain", new[] { 2.5f, 5, 7.5f, 10, 10 })]
    [InlineData("delayed", new[] { 0, 0, 2.5f, 5, 7.5f })]
    [InlineData("looping", new[] { 2.5f, 5, 7.5f, 0, 2.5f })]
    [InlineData("back and forth", new[] { 2.5f, 5, 7.5f, 10, 7.5f })]
    public void Values_run_as_asked(string manner, float[] expected)
    {
        var tween = Grow().SetDelay(manner == "delayed" ? 0.2f : 0)
            .SetLoops(manner is "looping" or "back and forth" ? -1 : 1, manner == "back and forth");
        foreach (var step in expected)
        {
            FrameLoop.RunFrames(1, Frame);
            Assert.Equal(step, value, 0.01f);
        }
        Assert.Equal(manner != "plain", tween.IsPlaying);
    }

    [Fact]
    public void Killed_tweens_stay_where_they_are_or_go_to_their_end_and_gone_targets_end_theirs()
    {
        var ends = 0;
        Grow().SetTarget("a").OnComplete(() => ends++);
        FrameLoop.RunFrames(2, Frame);
        Assert.Equal(1, Tween.Kill("a"));
        FrameLoop.RunFrames(5, Frame);
        // Two frames brought the value to 5 and the kill left it there without calling OnComplete.
        // The second kill finds no tween with that target and returns 0.
        Assert.Equal((5, 0, 0), (value, ends, Tween.Kill("a")));

        Grow().SetTarget("a").OnComplete(() => ends++);
        // Completing sets the end value and calls OnComplete at once, with no frame in between.
        Tween.Kill("a", completes: true);
        Assert.Equal((10, 1), (value, ends));

        var tween = thing.Transform.TweenLocalScale(Vector3.Zero, 1);
        thing.Destroy();
        // Two frames are 0.2 s of a tween that lasts 1 s, so it can only have ended because its
        // target is gone.
        FrameLoop.RunFrames(2, Frame);
        Assert.False(tween.IsPlaying);
    }

    [Fact]
    public void A_tween_can_be_played_again_and_follows_game_time_or_not()
    {
        Time.TimeScale = 0.5f;
        var scaled = Grow();
        // Four frames at half speed are 0.2 s of game time, half of the tween. Unscaled, two
        // frames get equally far.
        FrameLoop.RunFrames(4, Frame);
        Assert.Equal(5, value, 0.01f);
        scaled.Rewind();
        Assert.Equal(0, value);
        scaled.SetUnscaled().Restart();
        FrameLoop.RunFrames(2, Frame);
        Assert.Equal(5, value, 0.01f);
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_turn_and_can_be_played_again()
    {
        var (other, calls) = (0f, 0);
        // The joined tween starts together with Grow. The callback comes at 0.4 s, the pause lasts
        // until 0.6 s, and the last tween must read its start only then: from 10 to 6 it passes 8
        // after 0.1 s. Read while building, the start would have been 0.
        var whole = new Sequence()
            .Append(Grow()).Join(Tween.To(() => other, v => other = v, 1, 0.2f))
            .AppendCallback(() => calls++).AppendInterval(0.2f)
            .Append(Tween.To(() => value, v => value = v, 6, 0.2f).SetEase(Ease.Linear))
            .Play();
        for (var round = 1; round <= 2; round++)
        {
            foreach (var step in (float[])[2.5f, 5, 7.5f, 10, 10, 10, 8, 6, 6])
            {
                FrameLoop.RunFrames(1, Frame);
                Assert.Equal(step, value, 0.01f);
            }
            Assert.Equal((1, round, false), (other, calls, whole.IsPlaying));
            whole.Restart();
            Assert.Equal((0, 0), (value, other));
        }
    }

    /// <summary>
    /// Linear from the current value to 10 in 0.4 s, so from 0 each frame of 0.1 s adds 2.5.
    /// </summary>
    Tween Grow() => Tween.To(() => value, v => value = v, 10, 0.4f).SetEase(Ease.Linear);
}
