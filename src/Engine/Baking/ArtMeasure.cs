using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Dova.Engine.Baking;

/// <summary>
/// Takes what a recipe writes and sums it up in one number. Another one says that somebody could see or hear the difference: the tiny ones
/// between processors are lost in it.
/// </summary>
public sealed class ArtMeasure : BinaryWriter
{
    const int ColourChannels = 4;

    double total;

    public static double Of(BakeRecipe recipe, object art)
    {
        using var measure = new ArtMeasure();
        recipe.MeasureAny(art, measure);
        return measure.total;
    }

    public void Add(Mesh mesh) => MeshFile.Write(mesh, this);

    public void Add<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        if (typeof(T) == typeof(byte))
            Sum(MemoryMarshal.AsBytes(values), ColourChannels);
        else if (typeof(T) == typeof(int))
            Sum(MemoryMarshal.Cast<T, int>(values), 3);
        else if (typeof(T) == typeof(Half))
            Sum(MemoryMarshal.Cast<T, Half>(values), 3);
        else if (typeof(T) == typeof(BoneWeight))
            Sum<float>(Array.ConvertAll(MemoryMarshal.Cast<T, BoneWeight>(values).ToArray(), skin =>
                skin.Bone0 * skin.Weight0 + skin.Bone1 * skin.Weight1 + skin.Bone2 * skin.Weight2 + skin.Bone3 * skin.Weight3), 1);
        else
            Sum(MemoryMarshal.Cast<T, float>(values), Unsafe.SizeOf<T>() / sizeof(float));
    }

    public override void Write(int value) => Add<int>([value]);

    public override void Write(byte[] buffer) => Add<byte>(buffer);

    public override void Write(ReadOnlySpan<byte> buffer) => Add(buffer);

    /// <summary>
    /// Counts a value by its sign, its channel and its place, so that nothing can change sides unnoticed. The logarithm makes a change count by
    /// its share in these values, however many others there are.
    /// </summary>
    void Sum<T>(ReadOnlySpan<T> values, int channels) where T : INumberBase<T>
    {
        var sum = 0.0;
        for (var i = 0; i < values.Length; i++)
        {
            var value = double.CreateTruncating(values[i]);
            sum += (value < 0 ? -2 * value : value) * (1 + i % channels) * (1 + (double)i / values.Length);
        }
        total += Math.Log(1 + sum);
    }
}
