using Dova.Engine;
using Dova.Audio;

namespace Dova.Play.Scenarios;

/// <summary>Measures the songs alone: what a listener would judge, as figures and as pictures over their form.</summary>
static class Songs
{
    /// <param name="args">A folder for the pictures and recordings, and the songs if it shall not be all.</param>
    [Scenario("songs", When.Asked)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        App.Reset();
        SongMeasures.Check(report, args.FirstOrDefault(), args.Length > 1 ? args[1..] : SoundLibrary.LevelSongs);
        return report;
    }
}
