namespace Dova.Play;

/// <summary>What a listener would judge about the songs, as figures.</summary>
static class SongMeasures
{
    public static void Check(Report report, string? folder, IEnumerable<string> names)
    {
        var songs = names.Select(name => new PerformedSong(name)).ToList();
        foreach (var song in songs)
        {
            song.Describe(report);
            if (folder != null)
            {
                Directory.CreateDirectory(folder);
                SongPicture.Save(song.Sheet, song.Usual, Path.Combine(folder, $"{song.Name}.png"));
                WavFile.Save(song.Whole, Path.Combine(folder, $"{song.Name}.wav"));
            }
        }
        foreach (var song in songs)
            foreach (var other in songs.SkipWhile(other => other != song).Skip(1))
            {
                var (tune, sound) = (song.SharedShapes(other), song.SpectralDistance(other));
                report.Check($"{song.Name} and {other.Name}: turns of the tune in common, %; spectra apart, dB", $"{100 * tune:0}; {sound:0.0}",
                    tune < 0.35f && sound > 1.5f);
            }
    }
}
