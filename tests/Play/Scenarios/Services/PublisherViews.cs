/*
 * Checks the promo box and the rating request against a promo server run by the test itself. The
 * first start downloads the films, and CheckBox looks at the stored files, the reported lines and
 * the playing box. CheckRating then finishes a race and gives the stars. After that the same game
 * is restarted, to show that what was stored and answered is remembered, so the order of these
 * steps matters.
 */
using Brimlo;
using Brimlo.Internal;
using Brimlo.Native;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Publishing;
using Dova.Store;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>What the publisher shows over the game: films of its other games, and the request for a rating.</summary>
static class PublisherViews
{
    public static void Check(Report report, Film? film)
    {
        using var server = new PromoServer();
        (server.Files["/red.film"], server.Files["/blue.film"]) = (PromoServer.Film(SKColors.Crimson), PromoServer.Film(SKColors.RoyalBlue));
        // Two sound lines stand around two bad ones, a name with a path in it and an address that
        // is a local file. Blue comes last to show that a bad line doesn't stop the list.
        server.List(server.Line("red"), server.Line("/../../x", $"{server.Host}/red.film"), server.Line("local", "file:///etc/hostname"), server.Line("blue"));
        // The host and the remote section must be in place before the game starts, since it asks
        // for both while it loads.
        using var game = new TestGame(film: film, save: TestGame.After(6), prepare: () =>
        {
            TestGame.SendSections(("FeaturesDefineSymbols", """["RateUs"]"""));
            Assets.Require<ZalboAppConfig>("configs/services/ZalboAppConfig").PromoHost = server.Host;
            FrameLoop.Add(FramePhase.Drawing, SlowDownWhileLoading);
        });
        AwaitList();
        CheckBox(game, report);
        CheckRating(game, report);

        // Only the requests of the second start are to be counted.
        server.Requests.Clear();
        game.Restart();
        AwaitList();
        // The query is cut off, so "/promo/v1?a=1" counts as "/promo/v1". That must be the single
        // request: the films are on the disk already.
        var asked = server.Requests.Select(request => request.Split('?')[0]).ToArray();
        report.Check("a second start asks for", string.Join(' ', asked), asked is ["/promo/v1"] && CrossPromoService.Instance.IsAvailable());
        game.GoOn(() => game.IsAtStart);
        game.FinishAs(1);
        var isAskedAgain = false;
        // Looks on the whole way to the next grid, and once the request has been seen the flag
        // stays true.
        game.GoToNextGrid(() => isAskedAgain |= Scenes.FindComponent<PracticeRating>() != null);
        report.Check("the rating is asked for again", isAskedAgain, !isAskedAgain);
    }

    /// <summary>A clock that is turned by hand would otherwise run past every request's patience.</summary>
    static void SlowDownWhileLoading() => SpinWait.SpinUntil(() => !CrossPromoService.Instance.IsLoading, TimeSpan.FromSeconds(0.1));

    static void AwaitList() => PromoServer.Await(() => !CrossPromoService.Instance.IsLoading);

    static void CheckBox(TestGame game, Report report)
    {
        // A file that is being written has another name.
        BackgroundWork.Disk.Finish();
        // Leaves out the game's own saves, settings and logs. The names are sorted, as the order
        // of a directory listing isn't fixed.
        var files = Directory.GetFiles(App.PersistentDataPath, "*", SearchOption.AllDirectories).Select(Path.GetFileName)
            .Where(name => !name!.EndsWith(".jsav") && name is not ("preferences.json" or "events.log" or "remote-config.json")).Order().ToArray();
        report.Check("files of the promo list", string.Join(' ', files), files is ["crosspromo_blue.mp4", "crosspromo_red.mp4"]);
        // Exactly two faults are wanted, in the order of the list: the bad name first, then the
        // bad address.
        report.Check("its lines that are reported", game.Faults.Count,
            game.Faults is [var id, var address] && id.Contains("/../../x") && address.Contains("file:"));

        // The box is built on a root of its own, so it can be tried without the screen that would
        // hold it.
        var box = Templates.Make(() => Elements.Root("Promo", 100)[CrossPromo.Box(420).At(Anchor.Right, 64)]).GetComponentInChildren<CrossPromo>()!;
        box.Show();
        TestGame.Run(0.35f);
        game.Picture("promo-box");
        // A frame above 1 shows that the film moves on, where IsPlaying alone could be true of a
        // still picture.
        report.Check("the box plays, at frame", box.videoPlayer.Frame, box.videoPlayer is { IsPlaying: true, Frame: > 1 });
        box.Hide();
    }

    static void CheckRating(TestGame game, Report report)
    {
        game.GoOn(() => game.IsAtStart);
        game.FinishAs(1);
        // Goes on from the finish until the request appears, which is what the remote section has
        // to bring about.
        game.GoOn(() => Scenes.FindComponent<PracticeRating>() != null);
        TestGame.Run(2);
        game.Picture("rating");
        game.Click("5 stars");
        var marks = ZalboNative.Tracked.Count(line => $"{line["extra1"]}".Contains("\"rate_us\""));
        // The request must have been tracked twice, be noted as shown, and be gone from the scene
        // after the click.
        report.Check("a remote section asks for a rating, in place of the advert: marks", marks,
            marks == 2 && Zalbo.IsRateAppPopupShown() && Scenes.FindComponent<PracticeRating>() == null);
    }
}
