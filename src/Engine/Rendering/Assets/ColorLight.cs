namespace Dova.Engine.Rendering;

/// <summary>Between colours as a screen shows them and light as it adds up.</summary>
public static class ColorLight
{
    const float Gamma = 2.2f;

    // The film response of the effects chain; shaders have the same numbers.
    const float FilmContrast = 1.42f, FilmMiddle = 0.78f, FilmScale = 1.16f;

    public static Vector4 ToLight(this Color color) => new(Raise(color.R), Raise(color.G), Raise(color.B), color.A);

    /// <summary>The light that comes out as the wanted colour after the film response.</summary>
    public static Vector3 ToLightBeforeFilm(this Color color) => new(BeforeFilm(color.R), BeforeFilm(color.G), BeforeFilm(color.B));

    static float Raise(float value) => MathF.Pow(Math.Max(0, value), Gamma);

    static float BeforeFilm(float value)
    {
        var linear = Math.Min(Raise(value), 0.985f);
        return FilmMiddle * MathF.Pow(linear / (FilmScale - linear), 1 / FilmContrast);
    }
}
