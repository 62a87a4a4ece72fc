/*
 * Builds a league's banner and moves it by two numbers: offset, where it is now, and goal, where
 * it is heading, with 0 as its resting place. The view model's four events set them through Slide
 * or Leave, and OnUpdate brings offset to goal at a steady pace. Reaching a goal other than 0
 * raises fadedOut, which executes the bound hidden command.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.TrophyRoad;

/// <summary>Names a league, and slides in and out the way the road is scrolled.</summary>
[Companion(typeof(CanvasGroup))]
public sealed class LeagueBanner : ComponentBinder
{
    const float Seconds = 0.2f, Way = 70;

    public BindingInfo hidden = BindingInfo.Command();

    readonly SceneEvent fadedOut = new();
    float offset;
    float goal;

    public static Element Build(Model<LeagueInfoWidgetViewModel> league) => new Element("Place").Wants(170, 170)
    [
        Column(0, Anchor.Center, new Edges(12, 0)).Named("League banner").Fill().On(PlateStyle.Panel with { Slant = Metrics.TallSlant })
            .Sounds().With<Button>(button => button.IsNavigable = false).Clicks(league, m => m.ShowLeagueInfo)
            .With<LeagueBanner>(banner => league.Bind(banner.hidden, m => m.HiddenCommand))
            .Answers(league, m => m.PlayFadeInDownAnimation, (LeagueBanner banner) => banner.Slide(Way, 0))
            .Answers(league, m => m.PlayFadeInUpAnimation, (LeagueBanner banner) => banner.Slide(-Way, 0))
            .Answers(league, m => m.PlayFadeOutDownAnimation, (LeagueBanner banner) => banner.Leave(-Way))
            .Answers(league, m => m.PlayFadeOutUpAnimation, (LeagueBanner banner) => banner.Leave(Way))
            [
                Icon(league.Get(m => m.Data.Config.Icon), 116),
                Text(league.Get(m => m.Data.Config.Name), Letters.Body).Grows(height: 40).With<RichText>(name => name.SmallestSize = 20)
            ]
    ];

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterCommand(hidden).AddExecuteTrigger(fadedOut);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Puts the banner back at rest, so that a slide cut short neither resumes nor reports a
        // fade-out later.
        Slide(0, 0);
    }

    protected override void OnUpdate()
    {
        // Nothing is raised when both are equal from the start. That is why Leave aims at 71 and
        // not 70: a banner told to leave just after entering at 70 would already be at its goal.
        if (offset == goal)
            return;
        // 70 units in 0.2 seconds make 350 a second; a banner that turns back early has less way
        // to go and takes less time.
        Show(Numbers.MoveTowards(offset, goal, Way / Seconds * Time.UnscaledDeltaTime));
        if (offset == goal && goal != 0)
            fadedOut.Invoke();
    }

    /// <summary>One that hasn't arrived yet turns back.</summary>
    void Leave(float to) => Slide(offset, offset == 0 ? to : MathF.CopySign(Way + 1, offset));

    void Slide(float from, float to)
    {
        goal = to;
        // Only a banner that is at rest or coming in can be clicked.
        GetComponent<Button>()?.Enabled = to == 0;
        Show(from);
    }

    void Show(float y)
    {
        offset = y;
        Transform.Rectangle!.AnchoredPosition = new Vector2(0, y);
        // Half visible at 17.5 units, and invisible from 35 on.
        GetComponent<CanvasGroup>()?.Alpha = Math.Max(0, 1 - 2 * Math.Abs(y) / Way); // one is gone before the next is seen
    }
}
