/*
 * Keeps a fixed set of liveries as Team values, looked up by a lower-case id through Of or listed
 * through Teams.
 */
using static Dova.Art.Liveries.Team;

namespace Dova.Art.Liveries;

/// <summary>Liveries that fit every vehicle, in colours that none of the player's has.</summary>
public static class Coat
{
    /// <summary>
    /// LiverySheet builds its recipe path from the lower-cased team name, so names must differ by
    /// more than case.
    /// </summary>
    static readonly Dictionary<string, Team> All = new()
    {
        ["pearl"] = Colours("PEARL", 12, Pattern.Bolt, "F4F6FF", "D81E7A", "2BD9FF", "FF3D81"),
        ["onyx"] = Colours("ONYX", 66, Pattern.Hazard, "23263A", "14151C", "B8FF3D", "B8FF3D"),
        ["lime"] = Colours("LIME", 9, Pattern.Sash, "B4E61E", "1B2A6B", "FF3D81", "F4F6FF"),
        ["cobalt"] = Colours("COBALT", 50, Pattern.Chequers, "1F4BE0", "F4F6FF", "FFC531", "FFC531"),
        ["coral"] = Colours("CORAL", 31, Pattern.Dots, "FF9C8A", "0F5C66", "FFF3C8", "2BD9FF"),
        ["lilac"] = Colours("LILAC", 29, Pattern.Bolt, "C9A6FF", "3A1C6B", "FFC531", "F4F6FF"),
        ["lagoon"] = Colours("LAGOON", 73, Pattern.Hazard, "0FA3A3", "123A3A", "FF7A1A", "FF7A1A"),
        ["cherry"] = Colours("CHERRY", 5, Pattern.Sash, "9E1038", "F4E6C8", "FFC531", "C8CCD8"),
    };

    public static IEnumerable<Team> Teams => All.Values;

    /// <summary>
    /// Ids are matched by exact case: "pearl" is found, "PEARL" throws like an unknown id.
    /// </summary>
    public static Team Of(string id) =>
        All.TryGetValue(id, out var coat) ? coat : throw new ArgumentException($"There is no coat '{id}'.", nameof(id));
}
