/*
 * Looks up instruments by the name a song gives, through a dictionary that is filled once from the
 * list of methods.
 */
using Dova.Engine;

namespace Dova.Music.Compositions;

/// <summary>The instruments by the names that songs call them.</summary>
static class Orchestra
{
    /// <summary>
    /// The key is the method's own name, so renaming a method renames the instrument for songs. Two
    /// methods of the same name, even from different classes, would make ToDictionary throw.
    /// </summary>
    static readonly Dictionary<string, Instrument> Instruments = new Instrument[]
    {
        Basses.DriveBass, Basses.RoundBass, Basses.SlapBass, Basses.GrowlBass,
        Guitars.SoftGuitar, Guitars.PowerChord, Guitars.CleanGuitar, Guitars.Twang, Guitars.Oud,
        Keys.Bell, Keys.Marimba, Keys.ElectricPiano, Keys.SteelPan, Keys.Organ, Keys.Piano,
        Synths.Lead, Synths.Pad, Synths.Stab, Synths.Strings, Synths.Brass, Synths.Pluck, Synths.Reed, Synths.Choir,
        Drums.Kick, Drums.Snare, Drums.GatedSnare, Drums.Clap, Drums.Hat, Drums.OpenHat, Drums.Ride, Drums.Crash, Drums.Rim, Drums.Tom,
        Drums.Riser,
        HandDrums.Shaker, HandDrums.Tambourine, HandDrums.Cowbell, HandDrums.Conga, HandDrums.Doum, HandDrums.Tek,
    }.ToDictionary(instrument => instrument.Method.Name);

    public static Instrument Find(string name) => Instruments.GetValueOrDefault(name)
        ?? throw new ContentException($"'{name}' is no instrument. These are: {string.Join(", ", Instruments.Keys)}.");
}
