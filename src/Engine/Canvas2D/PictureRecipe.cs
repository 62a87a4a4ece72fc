using Dova.Engine.Baking;
using SkiaSharp;
using Svg.Skia;

namespace Dova.Engine.Canvas2D;

/// <summary>
/// The drawing orders of an SVG file under "content". Reading them from XML takes half a second for a screen full of icons.
/// </summary>
sealed record PictureRecipe(string Name) : BakeRecipe<SKPicture>(Name)
{
    const string Ending = ".svg";

    protected internal override IEnumerable<string> Files => [File];

    string File => Path.Combine(Assets.ContentPath, Name + Ending);

    /// <summary>The recipe for a file that has been found in the content folder.</summary>
    public static PictureRecipe Of(string file) => new(Path.GetRelativePath(Assets.ContentPath, file)[..^Ending.Length].Replace('\\', '/'));

    protected override SKPicture Make()
    {
        try
        {
            return new SKSvg().Load(File) ?? throw new InvalidDataException("It holds no picture.");
        }
        catch (Exception e)
        {
            throw new ContentException($"{Assets.NameOf(File)} can't be read: {e.Message}");
        }
    }

    protected override void Write(SKPicture picture, BinaryWriter writer)
    {
        using var data = picture.Serialize();
        writer.Write(data.Span);
    }

    protected internal override SKPicture Read(BinaryReader reader) =>
        SKPicture.Deserialize(reader.BaseStream) ?? throw new IOException("the picture is damaged");
}

sealed class PictureBook : IRecipeBook
{
    public IEnumerable<BakeRecipe> Recipes => Directory.EnumerateFiles(Assets.ContentPath, "*.svg", SearchOption.AllDirectories)
        .Select(PictureRecipe.Of);
}
