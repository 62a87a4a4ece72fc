/*
 * Plays whole rounds on each level, from the start screen through race, finish and load screen to
 * the next start screen, and checks what the player is told against the state of the race. Run
 * makes one game and one film and calls Play per level; Play leaves the riding to Race and
 * compares the place it returns with the text of the finish screen. Pictures gather in one shared
 * list, which Play saves as a strip and empties before the next level. During the ride a HudReader
 * reads the screen after each frame and reports at the end.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Play.Filming;
using Dova.UI;
using Panto;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>
/// All that the player reads from one start screen to the next, as strips: <c>hud-film [folder] [levels]</c>. Is it true, smooth and
/// legible everywhere?
/// </summary>
sealed class HudFilm(Report report, Film film, TestGame game)
{
    const int RacePictures = 6, OvertakingPictures = 6;
    const int RacesBefore = 10;
    const float LongestRace = 180;

    readonly UIFrame frame = Scenes.FindComponent<UIFrame>()!;
    readonly List<SKBitmap> pictures = [];

    [Scenario("hud-film", When.Released)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(args.ElementAtOrDefault(0) ?? Path.Combine(Path.GetTempPath(), "dova-hud"), height: 1080);
        var game = new TestGame(seed: 3, film, TestGame.After(0));
        var scenario = new HudFilm(report, film, game);
        foreach (var level in args.Length > 1 ? args[1..] : [.. LevelFiles.Names])
            scenario.Play(level);
        return report;
    }

    void Play(string level)
    {
        // Further on, the finish also asks for a name.
        game.Levels.CompletedCount.Value = RacesBefore;
        game.Load(level);
        Wait(1.5f);
        Take();
        var plan = LevelFiles.Load(level);
        var place = Race(plan);

        Wait(1.2f);
        Take();
        var shown = Array.Find(TestGame.Texts(game.WaitFor<FinishScreen>().Owner), text => text.Contains("PLACE"));
        report.Check($"{level}: finished in place {place}, and the screen says", shown ?? "nothing", shown?.StartsWith($"{place}") == true);

        // The handler has to be in place before GoToNextGrid, or the load screen could come and go
        // unnoticed.
        frame.TryFindRegisteredView<LevelLoadScreen>(out var loadScreen);
        var isCovered = false;
        loadScreen!.Shown += _ => isCovered = true;
        game.GoToNextGrid(Take);
        var isBack = frame.CurrentWindow is RaceStartScreen;
        Wait(1.5f);
        Take();
        report.Check($"{level}: load screen, then the next start screen", isCovered && isBack, isCovered && isBack);

        for (var i = 0; i < pictures.Count; i++)
            film.Save($"{level}-{i + 1}", pictures[i]);
        film.SaveStrip(level, pictures, 3);
        // The pictures are disposed only after both the single files and the strip are saved, and
        // the list is emptied because the next level fills it again.
        pictures.ForEach(picture => picture.Dispose());
        pictures.Clear();
    }

    /// <summary>Rides to the finish, with a wreck on the way; gives the place in which the player crossed the line.</summary>
    int Race(LevelPlan plan)
    {
        var rider = new ScriptedRider(RiderSkill.Skilled, game.Cars, new RandomSource(1));
        var (race, way) = (game.Race.Resolve<RaceSystem>(), RaceWay.LengthOf(game));
        TestGame.Steer(0, 1);
        TestGame.RunUntil(() => frame.CurrentWindow is RaceScreen, 1);
        var screen = (RaceScreen)frame.CurrentWindow!;
        var reader = new HudReader(screen, game.Cars, plan, race, way);
        var end = Time.Now + LongestRace;

        RideUntil(() => Part() > 0.02f);
        var first = screen.ViewModel!.Place.Value;
        // Waits for the first change of place, to film an overtaking, but no further than 30% of
        // the way if none comes.
        RideUntil(() => screen.ViewModel.Place.Value != first || Part() > 0.3f);
        List<SKBitmap> overtaking = [];
        while (overtaking.Count < OvertakingPictures)
        {
            overtaking.Add(Shoot());
            Ride(0.07f);
        }
        film.SaveStrip($"{plan.Name}-overtaking", overtaking, 3);

        for (var i = 0; i < RacePictures; i++)
        {
            // The pictures fall at about 12, 28, 45, 62, 78 and 95% of the way. The second, at
            // 28%, is followed by the wreck and one more picture.
            RideUntil(() => Part() > (i + 0.7f) / RacePictures);
            Take();
            if (i != 1)
                continue;
            game.Player.Resolve<CarHealth>().Explode(null);
            Ride(0.6f);
            Take();
        }
        RideUntil(() => Part() > 0.995f);
        Take();
        // A condition that never holds rides on until the race screen gives way to another window
        // or the time is up.
        RideUntil(() => false);
        Devices.ReleaseAll();
        reader.Tell(report);
        // The place is one more than the number of cars further along than car 0: with two ahead
        // of it the result is 3.
        return 1 + race.Cars.Count(rider => rider.Along() > race.Cars[0].Along());

        float Part() => race.Cars[0].Along() / way;

        void Ride(float seconds)
        {
            var until = Time.Now + seconds;
            RideUntil(() => Time.Now >= until);
        }

        // The condition is tested before the first frame, so one that already holds costs no time.
        // All riding goes through here, which keeps the longest race as a limit over all the calls
        // together, not for each.
        void RideUntil(Func<bool> condition)
        {
            while (!condition() && frame.CurrentWindow == screen && Time.Now < end)
            {
                rider.Ride(TestGame.Frame);
                FrameLoop.RunFrames(1, TestGame.Frame);
                reader.Read();
            }
        }
    }

    static void Wait(float seconds) => TestGame.RunUntil(() => false, seconds);

    void Take() => pictures.Add(Shoot());

    SKBitmap Shoot() => film.Take(TestGame.Frame);
}
