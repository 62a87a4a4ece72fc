using Dova.Engine.Baking;

namespace Dova.Engine.Audio;

/// <summary>A recording that is made ahead of time.</summary>
public abstract record RecordingRecipe(string Recording, bool IsMusic) : BakeRecipe($"sounds/{Recording}")
{
    /// <summary>Makes the recording known; its file is made when it is first opened, if it isn't there.</summary>
    public Recording Register() => Audio.Recording.Register(Recording, IsMusic, () => BakedArt.Open(this));

    protected abstract RecordedPart[] Make();

    internal sealed override bool IsStreamed => true;

    internal sealed override byte[] Shrink(byte[] content) => OpusParcel.Pack(content);

    internal sealed override byte[] Restore(byte[] shrunk) => OpusParcel.Unpack(shrunk);

    internal sealed override object MakeAny() => Make();

    internal sealed override void WriteAny(object art, BinaryWriter writer) => RecordingFile.Write(writer.BaseStream, (RecordedPart[])art);

    internal sealed override void MeasureAny(object art, ArtMeasure measure)
    {
        foreach (var part in (RecordedPart[])art)
        {
            measure.Add<int>([part.Length]);
            measure.Add<float>(part.Wave.Left);
            measure.Add<float>(part.Wave.Right);
        }
    }
}
