using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using Dova.Engine.Baking;

namespace Dova.Engine.Tests.Audio;

public sealed class DeliveredSoundTests : IDisposable
{
    const float Pitch = 320, Full = 0.4f;

    readonly (string Kept, string Delivered) before = (BakedArt.Folder, BakedArt.DeliveredFolder);
    readonly string delivered = Scratch.NewFolder();

    public DeliveredSoundTests()
    {
        BakedArt.Folder = Scratch.NewFolder();
        BakedArt.Deliver(delivered, [new Hum()]);
        (BakedArt.Folder, BakedArt.DeliveredFolder) = (Scratch.NewFolder(), delivered);
    }

    public void Dispose() => (BakedArt.Folder, BakedArt.DeliveredFolder) = before;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_is_small_and_sounds_as_it_was_made_from_the_first_frame_and_over_the_seam(bool canBeKept)
    {
        if (!canBeKept)
            BakedArt.Folder = Path.GetTempFileName();
        using var recording = BakedArt.Open(new Hum());
        var parts = RecordingFile.ReadParts(recording);
        Assert.InRange(Directory.GetFiles(delivered, "*", SearchOption.AllDirectories).Sum(file => new FileInfo(file).Length),
            1000, parts[^1].End / 5);

        var loop = Sample.Read(recording, parts[0]);
        for (var i = -2000; i < 2000; i++)
            Assert.Equal(Full * MathF.Sin(MathF.Tau * Pitch * i / Units.Rate), loop.At((i + loop.Length) % loop.Length).Left, 0.02f);
        var stroke = Sample.Read(recording, parts[1]);
        Assert.InRange(stroke.At(0).Left, Full / 2, 1);
        Assert.Equal(1000, stroke.Length);
    }

    sealed record Hum() : RecordingRecipe("delivered-hum", IsMusic: true)
    {
        /// <summary>The loop is no whole number of the codec's packets long.</summary>
        protected override RecordedPart[] Make() =>
        [
            new("loop", Wave.Mono(0.525f, t => Full * MathF.Sin(MathF.Tau * Pitch * t)), Loops: true),
            new("stroke", Wave.Mono(1000f / Units.Rate, t => Full * MathF.Cos(MathF.Tau * Pitch * t))),
        ];
    }
}
