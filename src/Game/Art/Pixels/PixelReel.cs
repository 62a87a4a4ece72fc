/*
 * Joins the baked sheets of pixel programs into one tall texture for a display. A reel holds only
 * recipes until Texture is first read; that texture is then kept for later readers, with Join as
 * its source of pixels. PixelBook hands out the sheets of the reels as recipes to bake.
 */
using Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;
using Dova.Engine.Baking;
using Dova.Engine.Rendering;

namespace Dova.Animation.PixelAnimationTool;

/// <summary>The sheets that a display shows, as the rows of one picture from the top down.</summary>
public sealed class PixelReel(params PixelSheet[] sheets)
{
    const uint Red = 0xFF4030, Green = 0x2BFF7A, Cyan = 0x2BD9FF, Pink = 0xFF3D81, Yellow = 0xFFD23F;

    /// <summary>
    /// Has to stand above the reels: static fields are set in textual order, and Of reads this one
    /// while City is built. A program missing here gets 0, its own colours.
    /// </summary>
    static readonly Dictionary<string, uint> Tints = new()
    {
        [nameof(EyesDotsDiscreteProgram)] = Cyan, [nameof(HeartBeatEyesProgram)] = Pink, [nameof(ScrollingTextProgram)] = Yellow,
    };

    public static readonly PixelReel City = Of(PixelPrograms.Library.GetEnabledNames());

    public static readonly PixelReel Eyes = Of(nameof(EyesDotsDiscreteProgram), nameof(HeartBeatEyesProgram), nameof(XOEyesProgram));

    public static readonly PixelReel Faces = Of(nameof(GlitchHappy), nameof(CatEmotesProgram), nameof(GlitchLove), nameof(GlitchShocked),
        nameof(GlitchDizzy), nameof(GlitchSleepy));

    /// <summary>A gate's words, and the picture at their ends.</summary>
    public static readonly PixelReel Wait = new(PixelSheet.Saying("GET READY", Red), new(nameof(GlitchSleepy), Red)),
        Go = new(PixelSheet.Saying("GO GO GO!", Green), new(nameof(GlitchHappy), Green)),
        Finish = new(PixelSheet.Saying("WELL DONE", Yellow), new(nameof(HeartBeatEyesProgram), Pink));

    PixelTexture? texture;

    public IReadOnlyList<PixelSheet> Sheets => sheets;

    public PixelTexture Texture => texture ??= new(PixelSheet.Width, Height, Join) { Filter = TextureFilter.Nearest, HasLevels = false };

    int Height => PixelSheet.Grid * sheets.Length;

    static PixelReel Of(params string[] programs) => new([.. programs.Select(name => new PixelSheet(name, Tints.GetValueOrDefault(name)))]);

    PixelTexture Join()
    {
        var joined = new PixelTexture(PixelSheet.Width, Height);
        for (var row = 0; row < sheets.Length; row++)
        {
            // Pixel rows run from the bottom up, so the last sheet goes in first: of three, row 0
            // takes sheets[2] and the top row sheets[0].
            var sheet = BakedArt.Load(sheets[^(row + 1)]);
            sheet.CopyTo(joined.Pixels, row * sheet.Length);
        }
        return joined;
    }
}

public sealed class PixelBook : IRecipeBook
{
    /// <summary>
    /// Reels share sheets, such as the untinted GlitchHappy in City and Faces; records compare by
    /// value, so Distinct keeps one.
    /// </summary>
    public IEnumerable<BakeRecipe> Recipes => ((PixelReel[])[PixelReel.City, PixelReel.Eyes, PixelReel.Faces, PixelReel.Wait, PixelReel.Go,
        PixelReel.Finish]).SelectMany(reel => reel.Sheets).Distinct();
}
