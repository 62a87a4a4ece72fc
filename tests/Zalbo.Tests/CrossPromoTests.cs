/*
 * Checks the promotion of other games from the fetched list to the click. During the start the
 * service asks the server for a list, sends along the names of the films it holds, downloads what
 * is missing and deletes what is no longer listed. The box then shows the films that are ready in
 * turn. Server files, list and stored films must therefore be in place before Start is called,
 * which returns when loading is over.
 */
using System.Text;
using Brimlo;
using Brimlo.Internal;
using Brimlo.Native;
using Dova.Engine;
using Dova.Engine.Interface;
using SkiaSharp;
using Sdk = Brimlo.Zalbo;

namespace Zalbo.Tests;

public sealed class CrossPromoTests : SdkTest
{
    static readonly byte[] Film = PromoServer.Film(SKColors.Teal);

    /// <summary>
    /// The pattern catches both the zalpromo_ and the crosspromo_ names, and sorting makes the
    /// result independent of the folder's order.
    /// </summary>
    static string[] Files => [.. FileSystemService.Find("*promo_*").Select(file => Path.GetFileName(file)).Order()];

    static CrossPromo Start(string host)
    {
        Sdk.init(new ZalboConfig { promoHost = host, storePage = "https://store.example/?id=" });
        // The start needs frames to move on, and loading may outlast it, so the two are waited for
        // one after the other.
        while (!Sdk.isInitialized)
            FrameLoop.RunFrames(1);
        Assert.True(PromoServer.Await(() => !CrossPromoService.Instance.IsLoading));
        return Templates.Make(() => Elements.Root("Screen")[CrossPromo.Box(600)]).GetComponentInChildren<CrossPromo>()!;
    }

    /// <summary>
    /// Puts a playable film under each name, as if an earlier run had stored it.
    /// </summary>
    static void Keep(params string[] names) => Array.ForEach(names, name => File.WriteAllBytes(Path.Combine(App.PersistentDataPath, name), Film));

    [Fact]
    public void The_cache_follows_the_list_and_the_box_goes_round_what_is_ready()
    {
        using var server = new PromoServer();
        Keep("zalpromo_old", "crosspromo_gone.mp4", "crosspromo_kept.mp4");
        server.Files["/twice.film"] = Film;
        // The list mixes a film the server lacks, one named twice, an empty entry and one already
        // stored. The bad entries must not stop the others.
        server.List(server.Line("missing"), server.Line("twice"), server.Line("twice"), "null", server.Line("kept"));

        var box = Start(server.Host);
        Assert.Equal(["crosspromo_kept.mp4", "crosspromo_twice.mp4"], Files);
        Assert.Matches(@"^/promo/v1\?bundle=\S+&os=android&\S+&_=\d{9}&\S+ \[""(gone|kept)"",""(gone|kept)""\]$", server.Requests.First());
        // The doubled film is fetched once, and the stored one is not fetched again.
        Assert.Equal(["/missing.film", "/twice.film"], server.Requests.Skip(1));

        for (var i = 0; i < 4; i++)
            box.Show();
        Sdk.enablePremium();
        box.Show();
        // The doubled film keeps both its turns, so the round is twice, twice, kept and then twice
        // again. The fifth Show comes after premium was enabled and adds nothing.
        Assert.Equal(["twice", "twice", "kept", "twice"], Events.Where(line => line.StartsWith("cross_show")).Select(line => line.Split(' ')[^1]));
    }

    /// <summary>
    /// The server's answer to the click decides: a web address is opened as it is, an empty answer
    /// leads to the store page with the game's escaped id, and an address that is not of the web
    /// opens nothing.
    /// </summary>
    [Theory]
    [InlineData("https://game.example/a", "https://game.example/a")]
    [InlineData("", "https://store.example/?id=store%20a")]
    [InlineData("file:///bin/sh", null)]
    public void A_click_counts_once_and_opens_the_web_page_of_the_clicked_game(string result, string? expected)
    {
        using var server = new PromoServer();
        Keep("crosspromo_a.mp4", "crosspromo_b.mp4");
        server.List(server.Line("a", result: result), server.Line("b"));
        string? opened = null;
        WebAddress.Opener = address => (opened = address) != null;
        var box = Start(server.Host);

        box.Show();
        box.promoButton.Click();
        box.promoButton.Click();
        // The box moves on to b before the answer is waited for, so the opened page must still be
        // that of a, the game that was clicked.
        box.Show();

        // The wait also ends on the log line of a refused address, since nothing is ever opened in
        // that case.
        Assert.True(PromoServer.Await(() => opened != null || Lines.Exists(line => line.Text.Contains("stays closed"))));
        Assert.Equal(expected, opened);
        Assert.Matches(@"^/click\?id=a&click_id=\w{10}$", Assert.Single(server.Requests, request => request.StartsWith("/click")));
    }

    [Theory]
    [InlineData(10)]
    [InlineData(500)]
    public void Half_a_film_hides_the_box(int length)
    {
        using var server = new PromoServer();
        server.Files["/a.film"] = Film[..length];
        server.List(server.Line("a"));
        var box = Start(server.Host);

        box.Show();
        RunSeconds(1);

        Assert.False(box.promoRect.Owner.IsActive);
        // Several frames pass after the failure, yet it is reported once.
        Assert.Single(Events, line => line.StartsWith("cross_error"));
    }

    /// <summary>
    /// The first list is not valid JSON; the second is, but has no lines. Both count as parse
    /// errors. Neither may be taken for an empty list, which would delete the stored film.
    /// </summary>
    [Theory]
    [InlineData("{\"lines\":[")]
    [InlineData("{}")]
    public void A_broken_list_is_reported_and_costs_no_film(string list)
    {
        using var server = new PromoServer();
        Keep("crosspromo_kept.mp4");
        server.Files["/promo/v1"] = Encoding.UTF8.GetBytes(list);

        Start(server.Host).Show();

        Assert.StartsWith("zb_vantor_exception Error parsing response. Message: ", Events.Last());
        Assert.Equal(["crosspromo_kept.mp4"], Files);
    }

    [Fact]
    public void A_film_that_cannot_be_stored_is_reported_and_not_counted()
    {
        using var server = new PromoServer();
        // A folder under the temporary name makes writing the film fail, although the download
        // itself works.
        Directory.CreateDirectory(Path.Combine(App.PersistentDataPath, "crosspromo_a.mp4.tmp"));
        server.Files["/a.film"] = Film;
        server.List(server.Line("a"));

        Start(server.Host);

        Assert.Contains("cross_downloaded No downloaded cross promo creatives", Events);
        Assert.Contains(Events, line => line.Contains("Error saving file"));
        Assert.False(CrossPromoService.Instance.IsAvailable());
    }

    [Fact]
    public void Without_a_host_nothing_is_asked_and_a_small_box_is_told_of()
    {
        var resizer = Start("").GetComponent<PromoBoxResizer>()!;

        resizer.overrideReferenceResolution = true;
        resizer.Recalculate();

        Assert.DoesNotContain(ZalboNative.Tracked, entry => $"{entry["name"]}".StartsWith("cross_"));
        // The box is 600 px wide and high, 30 short of the 630 needed at the overridden
        // resolution.
        Assert.Equal("Ref 1440×2960 (override) | need ≥ 630 px | current 600×600 px | TOO SMALL", resizer.Status);
    }
}
