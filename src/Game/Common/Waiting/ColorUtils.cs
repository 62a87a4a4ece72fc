/*
 * Forwards SetAlpha to the engine's WithAlpha and returns its result.
 */
using Dova.Engine;

namespace Dova.Common;

public static class ColorUtils
{
    public static Color SetAlpha(this Color color, float a) => color.WithAlpha(a);
}
