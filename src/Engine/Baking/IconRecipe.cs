using Dova.Engine.Canvas2D;
using SkiaSharp;

namespace Dova.Engine.Baking;

/// <summary>A small picture for the interface, kept as a PNG file.</summary>
public abstract record IconRecipe(string Name) : BakeRecipe<byte[]>(Name)
{
    /// <summary>Along each side.</summary>
    protected const int Pixels = 256;

    /// <summary>It is read when it is first shown.</summary>
    public Sprite ToSprite() => new(() => SKImage.FromEncodedData(BakedArt.Load(this)).ToRasterImage()) { Name = Path.GetFileName(Name) };

    /// <summary>Makes the picture.</summary>
    protected abstract SKBitmap Draw();

    protected sealed override byte[] Make()
    {
        using var picture = Draw();
        using var file = picture.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    protected sealed override void Write(byte[] file, BinaryWriter writer) => writer.WriteArray<byte>(file);

    protected sealed override void Measure(byte[] file, ArtMeasure measure)
    {
        using var picture = SKBitmap.Decode(file);
        measure.Add<byte>(picture.GetPixelSpan());
    }

    protected internal sealed override byte[] Read(BinaryReader reader) => reader.ReadArray<byte>();
}
