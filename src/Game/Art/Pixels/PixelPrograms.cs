/*
 * Builds the fixed library of pixel programs and looks them up by name. Of names each program
 * after its type and wraps it in an entry, which is enabled by default. PixelReel takes the rows
 * of its City reel from the library's order, and PixelSheet calls Find for the program that it has
 * to draw.
 */
using Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

namespace Dova.Animation.PixelAnimationTool;

/// <summary>All programs, with the settings that the game shows them in.</summary>
public static class PixelPrograms
{
    /// <summary>Faces and patterns take turns. Whole cycles and broader rings suit a loop that is seen from far away.</summary>
    public static readonly PixelAnimLibrary Library = Of(
        Face<GlitchHappy>(mouthY: -0.1f),
        new HypnoSpiralProgram { arms = 2, twist = 1.5f, cyclesPerLoop = 4 },
        new CatEmotesProgram { eyeOffsetY = 0.22f, eyeSize = 0.12f, eyeThickness = 0.035f, mouthThickness = 0.035f, blinkWindow = 0.5f },
        new CircularEQProgram { bands = 12, cyclesPerLoop = 6, barThickness = 0.1f, tailGainG = 2, tailGainB = 2 },
        Face<GlitchLove>(),
        new MatrixRainProgram { falloff = 0.3f },
        new XOEyesProgram { xThickness = 0.16f, oWidth = 0.03f },
        new RGBCirclesProgram { cyclesPerLoop = 3, ringWidth = 0.2f, overlap = 0.5f },
        Face<GlitchShocked>(),
        new TwinWavesProgram { cyclesPerLoop = 3 },
        new HeartBeatEyesProgram { bpmLoops = 6, baseSize = 0.15f, eyeOffsetX = 0.23f },
        new RadarSweepProgram { cyclesPerLoop = 3, ringCount = 3, ringThickness = 0.4f, minBright = 0.2f },
        Face<GlitchDizzy>(),
        new RGBStripesProgram { cyclesPerLoop = 3, stripeHeight = 0.5f },
        Face<GlitchAngry>(mouthY: -0.36f),
        new ScrollingTextProgram { message = "DOVA CUP!", leadingBlank = 3 },
        Face<GlitchCry>(mouthY: -0.36f),
        new EyesDotsDiscreteProgram(),
        Face<GlitchSleepy>(),
        new TwinkleStarsProgram { starChance = 0.3f, minBright = 0.4f },
        Face<GlitchSad>(mouthY: -0.36f),
        Face<GlitchNeutral>());

    /// <summary>
    /// Goes from name to index to program, which works because both lists come from the same filter
    /// in the same order. An unknown name gives index -1, for which GetEnabledAt returns null, and
    /// so the exception. If two entries share a name, the first wins.
    /// </summary>
    public static PixelAnimConfig Find(string name) => Library.GetEnabledAt(Array.IndexOf(Library.GetEnabledNames(), name))
        ?? throw new ArgumentException($"There is no pixel program '{name}'.");

    /// <summary>Finer lines, and a mouth that keeps clear of the eyes whichever way it bends.</summary>
    static GlitchFaceBase Face<T>(float mouthY = -0.2f) where T : GlitchFaceBase, new() =>
        new T { eyeY = 0.17f, eyeThickness = 0.04f, mouthY = mouthY, mouthThickness = 0.045f, glitchAmpPx = 1.2f };

    static PixelAnimLibrary Of(params PixelAnimConfig[] programs)
    {
        // The type's name is what PixelReel asks for with nameof. A displayName would take its
        // place in GetEnabledNames, and Find would then know the program by that alone.
        foreach (var program in programs)
            program.Name = program.GetType().Name;
        return new PixelAnimLibrary { programs = [.. programs.Select(program => new PixelAnimLibrary.Entry { config = program })] };
    }
}
