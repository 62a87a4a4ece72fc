using Dova.Audio;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Windowing;
using Dova.Play.Filming;
using Dova.Play.Racing;
using Dova.UI.Toasts;

namespace Dova.Play.Scenarios;

/// <summary>
/// What is allocated in the first race after the start, with a window and a wreck: <c>first-race [level]</c>. A shader, mesh or picture
/// that is made too late shows here, as each takes some memory.
/// </summary>
static class FirstRace
{
    /// <summary>Seconds in which the start screen goes and the race's own is built.</summary>
    const float Opening = 0.6f;

    /// <summary>The world takes most of the time, and once the screen is there nothing passes by in fewer frames.</summary>
    const int FramesAPicture = 20;

    const float Wreck = 900;

    [Scenario("first-race", When.Released)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(Path.GetTempPath(), height: 270);
        var game = new TestGame(seed: 2, film);
        SoundLibrary.OpenAsync().Wait();
        var race = new FilmedRace(game, args.ElementAtOrDefault(0) ?? game.Level);
        var player = game.Race.Resolve<RaceSystem>().Cars[0];
        var meter = new Meter(game.Resolve<ToastPanelViewModel>());
        film.DrawsEveryFrame = true;
        race.Rest(0.05f);

        var collections = GC.CollectionCount(0);
        meter.Begin();
        Ride(() => false, Opening, framesAPicture: 1);
        report.Add("kilobytes while the screen opens", meter.Bytes.Sum() / 1000);

        var line = RaceWay.LengthOf(game) - 2;
        Func<bool> isAtWreck = () => player.Along() > Wreck, isAtFinish = () => player.Along() > line;
        meter.Begin();
        Ride(isAtWreck);
        player.CarHealth.Explode(null);
        var hasFinished = Ride(isAtFinish);
        var (rest, world, screen) = (meter.Bytes[0], meter.Bytes[1], meter.Bytes[2]);
        report.Check($"{race.Plan.Name} ridden to the finish", hasFinished, hasFinished);
        collections = GC.CollectionCount(0) - collections;
        report.Check("garbage collections", collections, collections == 0);
        report.Check("bytes for drawing the world", world, world == 0);
        report.Check("bytes for drawing the interface without toasts", screen, screen < 1000);
        report.Add("bytes for all else", rest);
        return report;

        bool Ride(Func<bool> until, float seconds = RaceRecord.Longest, int framesAPicture = FramesAPicture)
        {
            for (var end = Time.Now + seconds; !until() && Time.Now < end;)
            {
                film.DrawsEveryFrame = Time.FrameCount % framesAPicture == 0;
                race.RideFrame();
            }
            return until();
        }
    }

    /// <summary>Tells apart what is allocated before the world is drawn, for the world, and for the interface.</summary>
    sealed class Meter
    {
        long last;

        public Meter(ToastPanelViewModel toasts)
        {
            FrameLoop.Add(FramePhase.Drawing, () => Book(0), DrawOrder.World - 1);
            FrameLoop.Add(FramePhase.Drawing, () => Book(1), DrawOrder.Interface - 1);
            FrameLoop.Add(FramePhase.Drawing, () => Book(toasts.ToastsWidgets.Count > 0 ? 0 : 2), DrawOrder.Interface + 1);
        }

        public long[] Bytes { get; } = new long[3];

        public void Begin()
        {
            Array.Clear(Bytes);
            last = GC.GetAllocatedBytesForCurrentThread();
        }

        void Book(int account)
        {
            var now = GC.GetAllocatedBytesForCurrentThread();
            Bytes[account] += now - last;
            last = now;
        }
    }
}
