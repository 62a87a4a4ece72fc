/*
 * Checks the baked pixel animations byte by byte and, if a folder is given, films them where they
 * appear in the game. Run first counts the programs and their different lit frames, which needs no
 * game. It then draws the overview sheet and takes one game through the night ride, the ride to
 * the wheel and the worn displays, each beginning with Start. Faults of the game are looked at
 * last, so that they cover all the rides.
 */
using Dova.Animation.PixelAnimationTool;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Rendering;
using Dova.Helpers;
using Dova.Play.Filming;
using Dova.Riding;
using Dova.World;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>Every pixel program lights up and moves. With a folder: a sheet of them all, and the places where a player meets them.</summary>
static class Pixels
{
    const int Grid = PixelSheet.Grid;

    [Scenario("pixels")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var sheets = PixelReel.City.Sheets;
        // Counts the concrete programs in the assembly by reflection, so one that is written but
        // not shown by the city makes the numbers differ.
        var written = typeof(PixelAnimConfig).Assembly.GetTypes().Count(type => type.IsSubclassOf(typeof(PixelAnimConfig)) && !type.IsAbstract);
        report.Check("programs that the city shows", sheets.Count, sheets.Count == written);
        foreach (var sheet in sheets)
        {
            // A frame is lit if a colour byte is above 128; every fourth byte, the alpha, is left
            // out. Arrays compare by reference, so equal frames are found by their text form.
            var pictures = Frames(BakedArt.Load(sheet)).Where(frame => frame.Where((_, i) => i % 4 < 3).Any(value => value > 128))
                .DistinctBy(Convert.ToBase64String).Count();
            report.Check($"{sheet.Program}: different lit frames", pictures, pictures >= 3);
        }

        using var film = Film.For(args);
        if (film == null)
            return report;
        var game = new TestGame(seed: 1, film);
        film.Save("programs", Draw(sheets));
        film.SaveStrip("night", RideAtNight(report, film, game), columns: 2);
        film.SaveStrip("evening", RideToTheWheel(report, film, game), columns: 2);
        film.SaveStrip("displays", WearDisplays(film, game), columns: 2);
        report.Check("warnings and errors", string.Join(" | ", game.Faults.Distinct().DefaultIfEmpty("none")), game.Faults.Count == 0);
        return report;
    }

    /// <summary>
    /// Frames lie side by side in the sheet, so each is put together from its rows. Row 2 of frame
    /// 3 starts at pixel 2 * Width + 3 * Grid, and four bytes a pixel are copied for one Grid of
    /// pixels.
    /// </summary>
    static IEnumerable<byte[]> Frames(byte[] sheet) => Enumerable.Range(0, PixelSheet.Frames).Select(frame =>
        Enumerable.Range(0, Grid).SelectMany(y => sheet[((y * PixelSheet.Width + frame * Grid) * 4)..][..(Grid * 4)]).ToArray());

    static SKBitmap Draw(IReadOnlyList<PixelSheet> sheets)
    {
        const int size = Grid * 3, shown = 5, columns = 3, pitch = size + 6, caption = 22, width = shown * pitch + 12, height = pitch + caption;
        // The number of rows is rounded up: 7 sheets in 3 columns need 3 rows.
        var picture = new SKBitmap(columns * width, (sheets.Count + columns - 1) / columns * height);
        using var canvas = new SKCanvas(picture);
        using var frames = PixelReel.City.Texture.ToImage();
        using var typeface = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "Display.ttf"));
        using var font = new SKFont(typeface, 16);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.Clear(new SKColor(0x20, 0x24, 0x40));
        foreach (var (row, sheet) in sheets.Index())
        {
            var (x, y) = (row % columns * width + 6, row / columns * height + caption);
            canvas.DrawText(sheet.Program, x, y - 5, SKTextAlign.Left, font, ink);
            // Shows frames 1, 14, 27, 40 and 53. The source row is the sheet's index, so the list
            // must have the order of the rows in the city's texture. Nearest sampling keeps the
            // enlarged pixels sharp.
            for (var i = 0; i < shown; i++)
                canvas.DrawImage(frames, SKRect.Create((1 + i * 13) * Grid, row * Grid, Grid, Grid), SKRect.Create(x + i * pitch, y, size, size),
                    new SKSamplingOptions(SKFilterMode.Nearest));
        }
        return picture;
    }

    static List<SKBitmap> RideAtNight(Report report, Film film, TestGame game)
    {
        var race = Start(game, "Neon");
        List<SKBitmap> pictures = [film.Take()];
        var lights = Scenes.FindComponent<GateLights>()!;
        report.Check("the lights are red on the grid", lights.Reel == PixelReel.Wait, lights.Reel == PixelReel.Wait);
        // Start has rested 5.4 s, when the lights must still wait; 0.9 s later they must have
        // changed.
        race.Ride(0.9f);
        report.Check("and green once the race is on", lights.Reel == PixelReel.Go, lights.Reel == PixelReel.Go);
        pictures.Add(film.Take());
        film.Save("start", pictures[^1]);
        // Shares of the way to the finish. They have to rise, since the race only goes forwards.
        foreach (var share in (float[])[0.08f, 0.1f, 0.985f])
        {
            race.RideUntil(() => race.Along >= race.Plan.FinishLine * share);
            pictures.Add(film.Take());
        }
        Start(game, "Ribbon").Ride(9);
        pictures.Add(film.Take());
        film.Save("stars", pictures[^1]);
        return pictures;
    }

    static List<SKBitmap> RideToTheWheel(Report report, Film film, TestGame game)
    {
        var race = Start(game, "Harbour");
        var wheel = Scenes.FindComponents<Rotator>().First(rotator => rotator.Owner.Name == "Wheel").Transform;
        // Taken before the ride, to be compared with the rotation after the last picture.
        var before = wheel.Rotation;
        List<SKBitmap> pictures = [];
        foreach (var place in (float[])[60, 350, 610, 745])
        {
            race.RideUntil(() => race.Along >= place);
            pictures.Add(film.Take());
        }
        var (turned, cabin) = (Angles.Between(before, wheel.Rotation), wheel.Owner.Children[0].Transform);
        report.Check("the big wheel has turned (degrees)", MathF.Round(turned), turned > 20);
        // An upward part above 0.999 allows a lean of about 2.5 degrees, so the cabins must stay
        // level while the wheel turns.
        report.Check("its cabins lean (degrees)", Angles.Between(cabin.Up, Vector3.UnitY), cabin.Up.Y > 0.999f);
        report.Check("its deck is high (m)", wheel.Parent!.Position.Y, MathF.Abs(wheel.Parent.Position.Y - 1.5f) < 0.3f);
        return pictures;
    }

    static List<SKBitmap> WearDisplays(Film film, TestGame game)
    {
        Start(game, "Harbour");
        var camera = CameraComponent.Main!.Transform;
        foreach (var (piece, aside) in ((string, float)[])[("Head_Helmet_Display", -0.3f), ("FaceMask_Display", 0.3f)])
        {
            var rider = new Mannequin(Mannequin.Wearing("MaleBody", piece), game.Player.Owner.Parent).Holder;
            // Hung on the camera, one unit before it and turned by 180 degrees to face it, so both
            // riders stay in view wherever the camera goes.
            rider.SetParent(camera.Owner);
            rider.Transform.SetLocalPose(new Vector3(aside, -1.45f, 1), Rotations.Euler(0, 180, 0));
        }
        return [.. Enumerable.Range(0, 4).Select(_ =>
        {
            // Between two pictures passes the time in which all frames of a sheet are played once.
            TestGame.Run((float)PixelSheet.Frames / PixelSheet.FramesPerSecond);
            return film.Take();
        })];
    }

    /// <summary>
    /// Sets the highest quality for each race, then rests for 5.4 s, so callers get the bike still
    /// on the grid.
    /// </summary>
    static FilmedRace Start(TestGame game, string level)
    {
        var race = new FilmedRace(game, level);
        game.Resolve<Settings.SettingsData>().QualityLevel.Value = Quality.LevelCount - 1;
        race.Rest(5.4f);
        return race;
    }
}
