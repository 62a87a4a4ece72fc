namespace Dova.Engine.Tests.Audio;

public sealed class HapticsTests : IHapticDevice
{
    readonly List<float> felt = [];

    public HapticsTests()
    {
        App.Reset();
        Haptics.Device = this;
    }

    public bool IsSupported { get; set; } = true;

    void IHapticDevice.Shake(float deep, float sharp) => felt.Add(deep + sharp);

    [Fact]
    public void A_preset_plays_its_pulses_and_ends()
    {
        Haptics.Play(HapticPreset.Success);
        FrameLoop.RunFrames(30);
        Assert.Equal(4, felt.Count);
        Assert.True(felt[0] > 0 && felt[1] == 0 && felt[2] > felt[0] && felt[3] == 0);
    }

    [Fact]
    public void A_constant_vibration_follows_its_level_until_it_is_stopped()
    {
        Haptics.PlayConstant(1, 0, 2);
        FrameLoop.RunFrames(5);
        Haptics.SetLevel(0.25f);
        FrameLoop.RunFrames(5);
        Haptics.Stop();
        FrameLoop.RunFrames(5);
        Assert.Equal([1, 0.25f, 0], felt);
    }

    [Fact]
    public void A_long_vibration_is_kept_going_and_ends_with_a_pause()
    {
        Haptics.PlayConstant(1, 0, 60);
        FrameLoop.RunFrames(150);
        App.SetPaused(true);
        Assert.Equal([1, 1, 1, 0], felt);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Nothing_shakes_where_it_is_switched_off_or_not_supported(bool isEnabled, bool isSupported)
    {
        (Haptics.IsEnabled, IsSupported) = (isEnabled, isSupported);
        Haptics.Play(HapticPreset.HeavyImpact);
        FrameLoop.RunFrames(5);
        Assert.Empty(felt);
    }
}
