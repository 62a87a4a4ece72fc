/*
 * Shows the way to the next unlock: the item in the middle with its preview, its neighbours on
 * both sides, and a bar that fills with the races done. The view model drives it all: it says
 * which items are previous, current and next, how full the bar is and when a step is taken. The
 * window adds the delays, which it hands to each new view model. ShowUnlockRoadmapScreenCommand
 * opens it.
 */
using System.Linq.Expressions;
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Commands;
using Dova.UI.Motion;
using Dova.UI.RewardRenderScene;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UnlockRoadmap;

public sealed class ShowUnlockRoadmapScreenCommand()
    : TransitionStepCommand<UnlockRoadmapScreen, UnlockRoadmapScreenViewModel>("unlock_roadmap");

/// <summary>What the player is riding towards, over a bar with a cell for each race. A click skips the waiting.</summary>
public sealed class UnlockRoadmapScreen : Window<UnlockRoadmapScreenViewModel>, ICountersWindow
{
    /// <summary>
    /// These three reach the view model only when it is set, so a change made later has no effect
    /// on the one already shown.
    /// </summary>
    public float progressChangeDelay = 0.55f;
    public float autoContinueDelay = 1.3f;
    public float autoContinueDelayOnUnlock = 1.7f;

    public Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Stars;

    protected override void OnViewModelChanged(UnlockRoadmapScreenViewModel? lastViewModel, UnlockRoadmapScreenViewModel? newViewModel)
    {
        base.OnViewModelChanged(lastViewModel, newViewModel);
        // The new view model is null when the window lets go of its last one; then there is
        // nothing to hand the delays to.
        if (newViewModel is { } road)
            (road.ProgressChangeDelay, road.AutoContinueDelay, road.AutoContinueDelayOnUnlock) =
                (progressChangeDelay, autoContinueDelay, autoContinueDelayOnUnlock);
    }

    /// <summary>
    /// ShowsRewardStage is what makes RewardRenderSceneController switch the stage on for this
    /// window. Without it the podium wouldn't be filmed and the preview would have no fresh
    /// picture.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<UnlockRoadmapScreen, UnlockRoadmapScreenViewModel>(out var road).With<ShowsRewardStage>()
    [
        Curtain(),
        Rays.Of(Palette.Cyan.WithAlpha(0.5f), 1300).At(Anchor.Center, 0, 30),
        Anywhere(road, m => m.Skip)[Way(road, road.Inside(m => m.CurrentProgressItem))]
    ];

    /// <summary>
    /// Two models meet here: the road gives the preview, the neighbours and the fill, while the
    /// item, which follows CurrentProgressItem, gives the name and the steps. The two headlines
    /// exclude each other by the item's type. Below the bar, 4 steps with 1 done read as 3 races
    /// left, until the unlocked text takes that place.
    /// </summary>
    static Element Way(Model<UnlockRoadmapScreenViewModel> road, Model<UnlockRoadmapItemViewModel> item) => Column(Gap.Tight)
        .At(Anchor.Center, 0, -30).GrowsWithScreen(0.94f)
    [
        Text(item.Say("roadmap.vehicle", m => m.Name), Letters.Headline.Outlined(7, 6))
            .When(item, m => m is VehicleUnlockRoadmapItemViewModel),
        Text(item.Say("roadmap.skin", m => m.Name), Letters.Headline.Outlined(7, 6))
            .When(item, m => m is VehicleSkinUnlockRoadmapItemViewModel),
        Row(Gap.Wide, Anchor.Center)
        [
            Neighbour(road, m => m.PrevProgressItem, Tones.Sky, isPassed: true),
            Preview(road, m => m.PreviewTemplate, 900, 520, m => m.PreviewViewModel).Reveals(road.Get(m => m.Fill)).PopsUp(),
            Neighbour(road, m => m.NextProgressItem, Tones.Night, isPassed: false)
        ],
        Bar(road.Get(m => m.Fill), 900, 64).Named("Progress").Sparks()
            .Sets(item.Get(m => m.StepsCount), (Bar bar, int steps) => bar.Cells = steps)
            .With<UISoundCue>(cue => cue.sound = Assets.Require<SoundEvent>("audio/effects/reward-roll-up"))
            .Answers(road, m => m.Stepped, (UISoundCue cue) => cue.Play()),
        Text(item.Say("roadmap.races-left", m => m.StepsCount.Value - m.CurrentStep.Value), Letters.Title.Outlined(6, 5))
            .When(item, m => !m.IsUnlocked.Value),
        Text("roadmap.unlocked", Letters.Title.In(Palette.Success).Outlined(6, 5)).PopsUp().When(item, m => m.IsUnlocked)
    ];

    /// <summary>Keeps its room when there is none, so that the preview stays in the middle.</summary>
    static Element Neighbour(Model<UnlockRoadmapScreenViewModel> road,
        Expression<Func<UnlockRoadmapScreenViewModel, IReadOnlyObservableVariable<UnlockRoadmapItemViewModel?>?>> which, Tone tone,
            bool isPassed)
    {
        // The size belongs to the outer element and the condition to the panel inside, so hiding
        // the panel leaves the row as it was. A real item has a level above 0. The flag only
        // chooses between the check mark and the lock.
        var item = road.Inside(which);
        return new Element("Neighbour").Wants(190, 150)
        [
            Panel(PlateStyle.Card(tone)).Fill().When(item, m => m.UnlockLevel.Value > 0)
            [
                Icon(item.Get(m => m.Icon), 130).At(Anchor.Center),
                Icon(isPassed ? "glyph-check" : "lock", 48).At(Anchor.TopRight, -10, -14)
            ]
        ];
    }

    /// <summary>
    /// Delays this long keep the sample from moving on by itself while someone looks at it.
    /// </summary>
    [ViewSample]
    static void OnTheWay(UnlockRoadmapScreenViewModel road) => road.AutoContinueDelay = road.AutoContinueDelayOnUnlock = 100;
}
