using System.Globalization;
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Motion;
using Dova.UI.Style;
using Dova.UI.Toasts;

namespace Dova.Play.Filming;

/// <summary>Reads the race's screen in every frame, as a player does, and holds it against where the bikes really are.</summary>
sealed class HudReader(RaceScreen screen, CarScope[] cars, LevelPlan plan, RaceSystem race, float way)
{
    /// <summary>Metres. Of two who are closer either may count as ahead.</summary>
    const float SideBySide = 2;

    /// <summary>Units that a face or a row may move in a frame without seeming to jump.</summary>
    const float LongestStep = 40;

    /// <summary>As the list opens, its rows take their places at once.</summary>
    const float Settling = 0.15f;

    // Places are held back until they can be read, in a tangle of riders twice in a row.
    readonly Reading place = new("place", mostFrames: 22);
    readonly Reading list = new("list", mostFrames: 40);
    readonly Reading time = new("time", mostFrames: 0);
    readonly Reading speed = new("speed", mostFrames: 30);
    readonly Reading progress = new("progress", mostFrames: 15);
    readonly Reading signs = new("pair of rivals' signs and toasts", mostFrames: 12);
    readonly Reading hidden = new("sign under the list", mostFrames: 12);
    readonly Dictionary<RectTransform, Vector2> lastPlaces = [];
    readonly double start = Time.Now;
    float longestStep;

    public void Read()
    {
        var own = Along(cars[0]);
        var shown = int.Parse(TextOf(Find("Place")));
        place.Note(shown > cars.Count(car => Along(car) > own + SideBySide) && shown <= cars.Count(car => Along(car) > own - SideBySide));

        var rows = Find("Rows").GetComponentsInChildren<SlidingRow>().Select(row => row.Owner.GetComponentsInChildren<RichText>()).ToArray();
        var riders = Array.ConvertAll(rows, row => cars.First(car => car.Resolve<CarIdentityData>().Name.Value == row[1].Text));
        list.Note(rows.Length == cars.Length && rows.Index().All(row => row.Item[0].Text == $"{row.Index + 1}")
            && riders.Zip(riders.Skip(1)).All(pair => Along(pair.First) > Along(pair.Second) - SideBySide));

        var clock = string.Concat(Find("Time").GetComponentsInChildren<RichText>().Select(text => text.Text));
        time.Note(Math.Abs(TimeSpan.ParseExact(clock, @"m\:ss\.ff", CultureInfo.InvariantCulture).TotalSeconds - (Time.Now - start)) < 0.05);

        // A bike that slides is faster than it goes forward: both are true.
        var bike = cars[0].Resolve<CarController>();
        var (least, most) = cars[0].Resolve<CarHealth>().IsExploded ? (0, 0) : (Math.Abs(bike.ForwardSpeed), bike.Speed);
        var metresASecond = int.Parse(TextOf(Find("Speed"))) / 3.6f;
        speed.Note(metresASecond > least - 2.5f && metresASecond < most + 2.5f);

        var bar = Find("Progress").GetComponent<Bar>()!;
        var face = screen.Owner.GetComponentInChildren<RidersOnTheWay>()!.player.Transform.Rectangle!;
        progress.Note(Math.Abs(bar.FillAmount - own / way) < 0.01f
            && Math.Abs(face.AnchoredPosition.X / bar.Transform.Rectangle!.Size.X - own / way) < 0.01f);

        RichText[] names = [.. Find("Signs").GetComponentsInChildren<RichText>().Where(text => text.Text.Length > 0)];
        RichText[] toasts = [.. Scenes.FindComponent<ToastPanel>()?.Owner.GetComponentsInChildren<RichText>().Where(text => text.Text.Length > 0) ?? []];
        signs.Note(!ScreenCheck.HasOverlaps([.. names, .. toasts]));
        hidden.Note(!ScreenCheck.AreCovered(screen.Owner, names, [.. Find("Rows").GetComponentsInChildren<Plate>()]));

        foreach (var moving in screen.Owner.GetComponentsInChildren<Component>().Where(part => part is WayBinder or SlidingRow))
        {
            var rectangle = moving.Transform.Rectangle!;
            if (Time.Now - start > Settling && lastPlaces.TryGetValue(rectangle, out var last))
                longestStep = Math.Max(longestStep, Vector2.Distance(last, rectangle.AnchoredPosition));
            lastPlaces[rectangle] = rectangle.AnchoredPosition;
        }
    }

    public void Tell(Report report)
    {
        foreach (var reading in (Reading[])[place, list, time, speed, progress, signs, hidden])
            report.Check($"{plan.Name}: most frames on end with a wrong {reading.Name}", reading.Longest, reading.IsGood);
        report.Check($"{plan.Name}: longest step of a face or row", MathF.Round(longestStep), longestStep is > 0 and < LongestStep);
    }

    /// <summary>Nobody gets farther than the finish, however far he rolls.</summary>
    float Along(CarScope car) => Math.Min(race.Cars[car.Resolve<CarIdentityData>().Index].Along(), way);

    SceneObject Find(string name) => screen.Owner.GetComponentsInChildren<RectTransform>().First(part => part.Owner.Name == name).Owner;

    static string TextOf(SceneObject element) => element.GetComponentInChildren<RichText>()!.Text;

    /// <summary>What is shown may lag behind for so many frames.</summary>
    sealed class Reading(string name, int mostFrames)
    {
        int wrongFrames;

        public string Name => name;

        public int Longest { get; private set; }

        public bool IsGood => Longest <= mostFrames;

        public void Note(bool isTrue)
        {
            wrongFrames = isTrue ? 0 : wrongFrames + 1;
            Longest = Math.Max(Longest, wrongFrames);
        }
    }
}
