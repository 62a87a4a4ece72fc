using System.Globalization;
using System.Runtime.Intrinsics;

namespace Dova.Engine.Baking;

/// <summary>
/// What all art came out as when it was last recorded: a line a piece, with its name, its <see cref="ArtMeasure"/> and a hash over the values in
/// its recipe. The measure is a part of what names the art's file. So code may change as it likes while it makes the same, and art is made
/// anew once its number is another one.
/// </summary>
public static class ArtRecord
{
    /// <summary>By how much a measure may be off.</summary>
    const double Tolerance = 1e-4;

    /// <summary>
    /// The same as a share of it on machines of another kind than those that record. They round otherwise, and where two corners are equally
    /// good to leave out of a simpler mesh, that decides.
    /// </summary>
    const double ToleranceElsewhere = 1e-3;

    const int HashLength = 8;

    static Dictionary<string, (string Number, string Values)> lines = [];

    static ArtRecord() => Place = Path.Combine(Assets.ContentPath, "art.txt");

    /// <summary>The file.</summary>
    public static string Place
    {
        get;
        set
        {
            field = value;
            lines = Read();
        }
    }

    static bool IsUsualMachine => OperatingSystem.IsLinux() && Vector256.IsHardwareAccelerated;

    /// <summary>False when the code makes something else than was recorded of the same values, or nothing was.</summary>
    public static bool Holds(BakeRecipe recipe, double measure) =>
        lines.TryGetValue(recipe.Name, out var line) && (line.Values != HashOf(recipe) || IsNear(line.Number, measure));

    /// <summary>Records all art. A number that is right but for rounding stays, and with it the files that rest on it.</summary>
    public static void Write(IEnumerable<KeyValuePair<BakeRecipe, double>> measures)
    {
        File.WriteAllLines(Place, measures.OrderBy(art => art.Key.Name, StringComparer.Ordinal).Select(art =>
        {
            var number = NumberOf(art.Key) is var known && IsNear(known, art.Value) ? known : Format(art.Value);
            return $"{art.Key.Name} {number} {HashOf(art.Key)}";
        }));
        lines = Read();
    }

    /// <summary>As the record has it.</summary>
    public static string Format(double measure) => measure.ToString("F4", CultureInfo.InvariantCulture);

    internal static string NumberOf(BakeRecipe recipe) => lines.GetValueOrDefault(recipe.Name).Number ?? "";

    static bool IsNear(string number, double measure) => double.TryParse(number, CultureInfo.InvariantCulture, out var known)
        && Math.Abs(known - measure) < (IsUsualMachine ? Tolerance : measure * ToleranceElsewhere);

    static string HashOf(BakeRecipe recipe) => Convert.ToHexStringLower(BakedArt.ValuesOf(recipe))[..HashLength];

    /// <summary>Where branches were joined a piece may have several lines, until it is recorded again.</summary>
    static Dictionary<string, (string, string)> Read()
    {
        var read = new Dictionary<string, (string, string)>();
        if (File.Exists(Place))
            foreach (var line in File.ReadLines(Place))
                if (line.Split(' ') is [var name, var number, var values])
                    read[name] = (number, values);
        return read;
    }
}
