using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Music.Compositions;

/// <summary>The recording of a song, or of several side by side of which only one sounds at a time. Sheets are the texts of their files.</summary>
/// <param name="CanWait">Only some levels play it.</param>
public sealed record SongRecipe(string Recording, string Sheets, bool CanWait) : RecordingRecipe(Recording, IsMusic: true)
{
    const string Folder = "audio/songs", Between = "\n---\n";

    public override bool CanWait { get; } = CanWait;

    /// <summary>Of all songs there are files for.</summary>
    public static IEnumerable<string> Names =>
        Directory.EnumerateFiles(Path.Combine(Assets.ContentPath, Folder), "*.json").Select(file => Path.GetFileNameWithoutExtension(file)).Order();

    public static SongRecipe For(string recording, bool canWait, params string[] songs) =>
        new(recording, string.Join(Between, songs.Select(Text)), canWait);

    public static SongSheet Read(string song) => Parse(Text(song));

    protected override RecordedPart[] Make() => [.. Sheets.Split(Between).SelectMany(text => Record(Parse(text)))];

    static IEnumerable<RecordedPart> Record(SongSheet sheet) =>
        from stem in new Song(sheet).Record()
        group stem by sheet.Apart.Contains(stem.Name) ? stem.Name : "band" into stems
        select stems.First() with { Name = stems.Key, Wave = stems.Aggregate(new Wave(0), (sum, stem) => sum.Add(stem.Wave)) };

    static SongSheet Parse(string text) => Json.Read<SongSheet>(text) ?? throw new ContentException("The song's file is empty.");

    static string Text(string song) => File.ReadAllText(Path.Combine(Assets.ContentPath, Folder, $"{song}.json"));
}
