/*
 * Draws bot names from a fixed list by shuffling a private copy only as far as names are needed.
 * GetRandomNames checks the count first, then swaps one drawn name into each leading place and
 * returns those places. Nothing is remembered between calls, so two calls may give the same name.
 */
using Dova.Engine;

namespace Dova.Common;

/// <summary>Names for riders that no person steers.</summary>
public static class BotsNickNameGenerator
{
    /// <summary>
    /// Its length is the largest count that can be asked for. Draws go by position, so a name
    /// entered twice could come up twice in one result.
    /// </summary>
    static readonly string[] Names =
    [
        "H1ghTtower", "P4p4Smurf", "57Pixels", "HogButcher", "Pepp3rLegs", "Houst0n", "PinballW", "Accidental", "Hyp3r", "Plut0", "Alpha",
        "Jester", "AirportHo", "4nt0ni", "Prometheus", "BeardedAn", "JokersG", "Psycho00", "BeetleKing", "Judge", "Pusher11", "Bitmap",
        "0Dog", "RiffRaff", "Blister", "K-900", "Roadblock", "Tyr3Kicker", "K2ystone", "Rooster", "B0owler", "Kickstart", "Sandbox",
        "Breadmaker", "Ki77Switch", "Scrapper", "BrooMspun", "Kingf1sher", "Screwtape", "Buckshot0", "Kitchoon", "SxualChoc0", "BugGger",
        "Knuckles", "Cabbie", "Shooter", "Capital5", "Peroxide", "LordNikon", "SkyBully", "SlowTrot", "Blackout", "SnakeEyes", "Thunder",
        "MadJack", "SnowHound", "Chuckles", "MadRascal", "SofaKing", "CommandO", "Manimal", "Speedwell", "CoolWhip", "Marbles", "SpiFuji",
        "Cosmo", "Squatch", "Cr4shTest", "Mental", "Midas", "CujoXin", "Swerve", "Tacklebox", "Dangle", "Mr.404", "Take4way",
        "DesertHaze", "Mr.Lucky", "TheDude", "Digger", "TheeSpy", "Thrasher", "Dredd", "MudPieMan", "SaltToe", "Dropkick", "Toolmaker",
        "DropStone", "Murmur", "ToughNut", "Nacho", "TripDE", "Esquire", "Twitch", "FastDraw", "Nessie", "Flakes", "NewCycle",
        "Voluntary", "Flint", "Vortex", "Freak", "Washer", "G4san", "WoodenMan", "Guillotine", "OldRegret", "WooWoo", "Gunhawk",
        "Overrun", "Zodiiii", "Mammoth2", "Blinker", "FearLeSS", "RZR", "LerveDr", "Legacy", "PPDubs", "Prone", "ScoobyDid", "Stealth",
        "Slinger", "PreachMan", "Unseen", "BadBond", "Force", "FRMhndshk", "EasyMac", "SkyBorn", "SkyGod", "Toxic0x1de", "Silent",
        "GiddeeUP", "IrishDze", "ApexXx", "DragonBlood", "TseTseGuy", "ShayPi", "IceDog", "Sloth", "NoiseToy", "Flash", "WhipChu",
        "Elektrik", "LocKz", "THRESHmSTR", "TinMutt", "ReiGnZ", "Coldy", "Sepukku", "CrazyRox", "BeoG", "1stDegree", "Ice333", "Sw00sh",
        "BomCrossed", "Unleashed", "Ba1t", "SickSaurus", "Corny", "SneakerKid", "MadViral", "Steel", "ShadowFax", "ClangGlyph", "Ex0tic",
        "Hermopolis", "xFRST", "VPR", "ManManMan", "Mosquit-No", "LyRz", "Firedog", "ELLerG!c", "Lime", "GermanCoach", "HexPanther",
        "Energy", "Y0dler", "xSTORMx", "Blade", "WeldMaster", "DieSlice", "Tunez", "SteelCut", "FreeHam", "Truth", "Forger", "Dr.JamMan",
        "Lskeee", "BlackWalnut", "SeattleJay", "Pexxious", "Journeyman", "RDTN", "Venious", "Plegasus", "Whip2T", "Grotas", "CarrotJoker",
        "Skirble", "Sherm", "SinWin",
    ];

    /// <summary>That many different names in random order; null for none.</summary>
    public static string[]? GetRandomNames(int count)
    {
        // Zero and negative counts give null rather than an empty array, so callers must check for
        // it.
        if (count < 1)
            return null;
        // With more names wanted than listed, the loop below would run past the end of the array.
        ArgumentOutOfRangeException.ThrowIfGreaterThan(count, Names.Length);

        // The swaps would otherwise reorder the list that all callers share.
        var names = (string[])Names.Clone();
        for (var i = 0; i < count; i++)
        {
            // Draws only from place i on, so names already chosen stay put. If i is 0 and drawn is
            // 3, "HogButcher" moves to place 0 and "H1ghTtower" to place 3, where a later step can
            // still draw it.
            var drawn = RandomSource.Shared.Range(i, names.Length);
            (names[i], names[drawn]) = (names[drawn], names[i]);
        }
        return names[..count];
    }
}
