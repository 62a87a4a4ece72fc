/*
 * Reads one player's part out of a song sheet: for each section of the form it takes the pattern,
 * spreads it over the section's chords, turns the signs into notes as the player reads them, and
 * appends the result.
 */
using Dova.Engine;

namespace Dova.Music.Compositions;

/// <summary>Turns the patterns of a sheet into notes.</summary>
public sealed class Score(SongSheet sheet)
{
    readonly Scale scale = Scale.Parse(sheet.Key);

    /// <summary>All notes of one player.</summary>
    public Phrase Read(string name)
    {
        var (player, whole) = (sheet.Band[name], Phrase.Nothing);
        foreach (var section in sheet.Form)
        {
            var harmony = sheet.ChordsOf(section);
            var phrase = sheet.PatternOf(section, name) is { Length: > 0 } pattern
                ? Read(player, harmony, Spread(pattern, harmony.Length, $"{name} in '{section.Name}'"))
                : Phrase.Nothing;
            // Has to come before Then, while the notes still count from the start of the section
            // as its harmony does.
            if (player.IsSecondVoice)
                phrase = phrase.Beneath(harmony);
            // Swell also sets the length to that of the harmony, so a section without a pattern
            // stays silent but still takes its time.
            whole = whole.Then(phrase.Swell(sheet.LevelOf(section), section.Growth, harmony.Length));
        }
        return whole;
    }

    Phrase Read(Player player, Harmony harmony, string signs)
    {
        var pitch = Pitch.Parse(player.Pitch);
        return player.Reads switch
        {
            Reading.Chords => Phrase.Chords(harmony, signs, pitch),
            Reading.Bass => Phrase.Bass(harmony, scale, signs, pitch),
            Reading.Arpeggio => Phrase.Arpeggio(harmony, signs, pitch),
            Reading.Tune => Phrase.Tune(harmony, scale, signs, pitch),
            _ => Phrase.Beat(signs, pitch),
        };
    }

    /// <summary>
    /// The pattern again and again, or once when it ends with a bar line, and at the very end what stands behind a slash.
    /// </summary>
    static string Spread(string pattern, int length, string place)
    {
        var parts = pattern.Replace(" ", "").Split('/');
        var (groove, fill) = (parts[0], parts.Length > 1 ? parts[1] : "");
        // Rests fill up a pattern that is played once. An empty one becomes all rests too, which
        // keeps the remainder below from dividing by zero.
        if (groove.EndsWith('|') || groove.Length == 0)
            groove = groove.TrimEnd('|').PadRight(length, '.');
        if (groove.Length > length || fill.Length > length || parts.Length > 2)
            throw new ContentException($"The pattern of {place} doesn't fit into its {length} sixteenths.");
        // The fill overwrites the end of the repeated groove: \"X-/xx\" over 8 sixteenths gives
        // \"X-X-X-xx\".
        return string.Create(length, (groove, fill), static (signs, parts) =>
        {
            for (var i = 0; i < signs.Length; i++)
                signs[i] = parts.groove[i % parts.groove.Length];
            parts.fill.CopyTo(signs[^parts.fill.Length..]);
        });
    }
}
