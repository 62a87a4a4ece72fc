/*
 * Shows a poster that counts down and tells its Advert whether it was watched to the end, and
 * builds a separate banner strip that has no logic. Build lays the poster out and hands the moving
 * parts to the component; Run must follow, to start the clock, pause the game and put Tick on the
 * frame loop. The countdown, the close button and the destruction of the poster all lead to End,
 * which reports once.
 */
using Brimlo.Native;
using Dova.Ads;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.Localization;
using Dova.UI.Style;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Store;

/// <summary>A poster with a countdown, which can be closed at any time. The game is paused beneath it, so it keeps its own time.</summary>
public sealed class PracticeAdvert : Component
{
    public const float Seconds = 5;

    /// <summary>
    /// These three are filled in by the last step of Build, and Tick needs them.
    /// </summary>
    public RichText countdown = null!;
    public Bar progress = null!;
    public Transform product = null!;

    /// <summary>
    /// Set from Run until End, and so also the mark that the poster is running.
    /// </summary>
    Advert? advert;
    double start;

    float Age => (float)(Time.RealNow - start);

    internal static SceneObject Build(Brand brand, bool isRewarded) => Root("Practice advert", PracticeCounter.SortOrder)
        .With<PracticeAdvert>().Get(out PracticeAdvert poster)
        [
            Panel(PlateStyle.Card(brand.Fill) with { Slant = 0, Radius = 0, Outline = 0, Light = 0, Depth = Depth.Flat }).Fill(),
            Group("Cover").With<TouchArea>(),
            Row(Gap.Wide, Anchor.Center).At(Anchor.Center, 0, 10)
            [
                Icon(Sprite.Load($"ui/brands/{brand.Id}")!, 600).Get(out Image picture),
                Column(Gap.Small, Anchor.Left)
                [
                    Text($"brand.{brand.Id}.name", (Letters.Hero with { Size = 160 }).Outlined(12, 14)),
                    Text($"brand.{brand.Id}.slogan", Letters.Title.In(Palette.InkOnBright))
                ]
            ],
            Safe(Metrics.ScreenMargin)
            [
                Row(Gap.Small, Anchor.Left, new Edges(36, 16)).On(PlateStyle.Glass).At(Anchor.TopLeft)
                    [Icon("glyph-advert", 48, Palette.Yellow), Text("advert.label", Letters.Label)],
                SquareButton("glyph-close").Named("Close advert").At(Anchor.TopRight).IsWayOut()
                    .With<Button>(button =>
                    {
                        // With the advert goes its reward.
                        button.IsCostly = isRewarded;
                        // Closing by hand counts as unwatched, however little time was left.
                        button.OnClick.Add(poster, own => own.End(isWatched: false));
                    }),
                Column(Gap.Small, Anchor.Center, new Edges(60, 24)).On(PlateStyle.Glass).At(Anchor.Bottom)
                [
                    Text("", Letters.Value).Named("Countdown").Get(out RichText countdown),
                    Bar(0, 760).Get(out Bar progress),
                    isRewarded ? Text("advert.early", Letters.Caption) : null
                ]
            ]
        ]
        .With<PracticeAdvert>(own => (own.countdown, own.progress, own.product) = (countdown, progress, picture.Transform));

    /// <summary>
    /// One step below the poster's sort order, so that an advert covers the banner.
    /// </summary>
    internal static SceneObject BuildBanner(Brand brand) => Root("Practice banner", PracticeCounter.SortOrder - 1)
    [
        Row(Gap.Normal, Anchor.Center).Along(Anchor.Bottom, 0).Fitted(width: false).With<LayoutElement>().With<AdBannerLayoutElement>()
            .On(new PlateStyle(brand.Fill) { Slant = 0, Radius = 0, Depth = Depth.Flat })
        [
            Tag("advert.practice", PlateStyle.Glass),
            Text($"brand.{brand.Id}.name", Letters.Label.Outlined(4, 3)),
            Text($"brand.{brand.Id}.slogan", Letters.Body.In(Palette.InkOnBright))
        ]
    ];

    public void Run(Advert shown)
    {
        (advert, start) = (shown, Time.RealNow);
        App.SetPaused(true, this);
        FrameLoop.Add(FramePhase.Events, Tick);
        // Fills in the countdown at once, as Build leaves its text empty.
        Tick();
    }

    /// <summary>
    /// If something else destroys the poster, the advert still gets its answer and the pause is
    /// lifted. After a normal End this does nothing.
    /// </summary>
    protected override void OnDestroy() => End(isWatched: false);

    void Tick()
    {
        if (advert == null)
            return;
        // Rounded up, so the count starts at 5 and shows 1 through the last second: at an age of
        // 4.2, 0.8 becomes 1. It reaches 0 when the full time has passed.
        var left = (int)MathF.Ceiling(Seconds - Age);
        countdown.Text = Strings.Get(advert.IsRewarded ? "advert.reward-in" : "advert.ends-in", left);
        progress.FillAmount = Age / Seconds;
        // Rocks the picture 5 degrees to either side, once in about 2.1 seconds (2π / 3).
        product.LocalEulerAngles = new Vector3(0, 0, 5 * MathF.Sin(Age * 3));
        Layout.Update();
        if (left <= 0)
            End(isWatched: true);
    }

    void End(bool isWatched)
    {
        // The first call decides. Destroying the owner below leads back here through OnDestroy,
        // and by then advert is null.
        if (advert == null)
            return;
        FrameLoop.Remove(FramePhase.Events, Tick);
        advert.Close(isWatched);
        advert = null;
        Owner.SetActive(false);
        Owner.Destroy();
        // Takes back the pause under the same key, this poster, that Run gave.
        App.SetPaused(false, this);
    }
}
