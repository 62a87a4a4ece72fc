/*
 * Builds the upgrade page and the skin page that GarageScreen shows beside the turntable. Upgrades
 * lists a Rating for each parameter, with its row of steps, and ends with the progress towards the
 * next skin; Skins lays owned and locked skins in one grid. Clicks go to the commands of the view
 * models, whose events come back as a short jump in size through Punches. The plate styles are
 * shared, so a variation is made as a copy.
 */
using System.Linq.Expressions;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tweening;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.ShowroomElements;
using static Dova.UI.Style.Kit;

namespace Dova.Garage;

/// <summary>The two pages at the right of the garage.</summary>
static class GaragePages
{
    public const float Width = 640;

    /// <summary>
    /// NextStep and BoughtStep are copies of this, so a new Radius or Depth reaches them too.
    /// Static fields are set in the order they are written, so it has to stand before them.
    /// </summary>
    static readonly PlateStyle EmptyStep =
        new(Palette.Well) { Radius = 5, Depth = Depth.Flat, Light = 0, Outline = 2, OutlineColor = Palette.Line };
    static readonly PlateStyle NextStep = EmptyStep with { Outline = 3.5f, OutlineColor = Palette.Yellow };
    static readonly PlateStyle BoughtStep = EmptyStep with { Fill = ButtonColors.Primary.Face, Light = 0.7f, Outline = 0 };
    static readonly PlateStyle RowPlate = PlateStyle.Panel with { Slant = Metrics.TallSlant * 2 };

    public static Element Upgrades(Model<VehicleUpgradeTabViewModel> page) => Column(Gap.Normal).Named("Upgrades")
    [
        Column(Gap.Small).Lists(page, m => m.UpgradeParameters, Rating),
        NextSkin(page.Inside(m => m.Roadmap))
    ];

    /// <summary>
    /// Three tiles of 186 with two gaps of 19 make 596, and the padding of 22 at both sides brings
    /// it to Width, 640. A new tile size or column count has to keep that sum.
    /// </summary>
    public static Element Skins(Model<VehicleSkinsTabViewModel> page) => Column(Gap.Normal, Anchor.Top, new Edges(22, 22)).Named("Skins")
        .Wants(Width).On(PlateStyle.Panel with { Slant = 0 })
    [
        Grid(186, 164, 19, columns: 3).Lists(page, m => m.Skins, Skin),
        Text(page.Say("garage.owned", m => m.OwnedSkinsCount, m => m.SkinsCount), Letters.Body.In(Palette.QuietText))
    ];

    /// <summary>
    /// At the highest state the next value and the price button both give way to the "max" text.
    /// Steps begin at 146 and the button at 640 - 20 - 216 = 404, so five steps of 45 with gaps of
    /// 4, 241 in all, stay clear of it and a sixth would not.
    /// </summary>
    static Element Rating(Model<UpgradeParameterViewModel> rating) => Panel(RowPlate).Named("Rating").Wants(Width, 158)
        .Punches(rating, m => m.Upgraded, 1.05f)
    [
        Panel(RowPlate).Size(122, 134).At(Anchor.Left, 14)
            .Sets(rating.Get(m => m.Id), (Plate plate, string id) => plate.Style = RowPlate with { Fill = ToneOf(id), Light = 0.75f })
            [Icon(rating.Get(m => m.Icon), 76).At(Anchor.Center)],
        Text(rating.Get(m => m.Name), Letters.Label).At(Anchor.TopLeft, 158, 10),
        Row(Gap.Tight).At(Anchor.Left, 152, -4)
        [
            Text(rating.Get(m => m.Value), Letters.Value).Named("Value"),
            Row(Gap.Tight).When(rating, m => m.ShowDiff.Value && !m.IsMaxState.Value)
                [Icon("glyph-next", 26, Palette.Success), Text(rating.Get(m => m.NextValue), Letters.Value.In(Palette.Success))],
            Text(rating.Say("garage.rating-level", m => m.Level), Letters.Caption)
                .With<RichText>(text => text.Margin = new Edges(10, 0, 0, 0))
                .Punches(rating, m => m.LevelChanged, 1.8f)
        ],
        Row(4).Named("Steps").At(Anchor.BottomLeft, 146, 16).Lists(rating, m => m.Steps, Step),
        PriceButton("coin", rating.Get(m => m.Price), rating.Get(m => m.HasEnoughResources), 216, 112).Named("Upgrade").At(Anchor.Right, 20)
            .Clicks(rating, m => m.Upgrade).When(rating, m => !m.IsMaxState.Value).Punches(rating, m => m.UpgradeFailed, 0.85f),
        Text("common.max", Letters.Title.In(Palette.Yellow)).At(Anchor.Right, 70).When(rating, m => m.IsMaxState)
    ];

    /// <summary>
    /// IsUpgraded is asked first, so bought wins over upgradable. With two steps bought and the
    /// third on offer, the row reads filled, filled, yellow outline, then empty.
    /// </summary>
    static Element Step(Model<UpgradeStepViewModel> step) => Panel(EmptyStep).Named("Step").Wants(45, 24)
        .Punches(step, m => m.PlayUpgradeEffect, 2)
        .Sets(step.Get(m => m.IsUpgraded.Value ? BoughtStep : m.IsUpgradable.Value ? NextStep : EmptyStep),
            (Plate plate, PlateStyle style) => plate.Style = style);

    static Element NextSkin(Model<VehicleCombatPowerRoadmapViewModel> road) => Row(Gap.Small, Anchor.Center, new Edges(30, 0))
        .Named("Next skin")
        .Wants(Width, 76).On(PlateStyle.Panel with { Accent = Palette.Yellow }).When(road, m => m.Reward.Value != null)
    [
        Text("garage.next-skin", Letters.Body),
        Bar(road.Get(m => m.Fill), 220),
        Price("glyph-upgrade", road.Say("garage.of", m => m.CurrentValue, m => m.RequiredValue), Letters.Label)
            .Punches(road, m => m.PlayProgressAnimation, 1.3f)
    ];

    /// <summary>
    /// A restriction of 0 hides its label, so a skin may be locked without naming a power or a
    /// level.
    /// </summary>
    static Element Skin(Model<SelectableVehicleSkinViewModel> skin) => Tile(skin, skin.Get(m => m.IsOwned), Tones.Sky, 186, 164)
        .Sets(skin.Get(m => m.Id), (Button button, string id) => button.Owner.Name = id)
    [
        Icon(skin.Get(m => m.Icon), 166).At(Anchor.Center, 0, 4)
            .Tints(skin.Get(m => m.IsOwned.Value ? Color.White : new Color(0.42f, 0.45f, 0.62f))),
        Icon("lock", 44).At(Anchor.TopRight, 6, 6).When(skin, m => !m.IsOwned.Value),
        Price("glyph-upgrade", skin.Get(m => m.CombatPowerUnlockRestriction), Letters.Body.Outlined(4, 3)).At(Anchor.Bottom, 0, 4)
            .When(skin, m => m.CombatPowerUnlockRestriction.Value > 0),
        Text(skin.Say("garage.level", m => m.LevelUnlockRestriction), Letters.Body.Outlined(4, 3)).At(Anchor.Bottom, 0, 4)
            .When(skin, m => m.LevelUnlockRestriction.Value > 0),
        Tick().When(skin, m => m.IsEquipped),
        NewMark().When(skin, m => m.IsNew.Value)
    ];

    /// <summary>Jumps to a size each time the event is raised, and shrinks back.</summary>
    static Element Punches<T>(this Element element, Model<T> model, Expression<Func<T, IObservableEvent?>> raised, float size)
        where T : class, IViewModel => element.Answers(model, raised, (RectTransform part) =>
    {
        // A jump still running is stopped first, or two tweens would pull at one scale. As the
        // scale is then set outright, quick repeats start again from size and don't add up.
        Tween.Kill(part.Transform);
        part.Transform.LocalScale = new Vector3(size);
        part.Transform.TweenLocalScale(Vector3.One, 0.3f).SetUnscaled();
    });

    /// <summary>
    /// Ids are matched exactly, case included; any other id, a new parameter's too, gets violet.
    /// </summary>
    static Tone ToneOf(string parameterId) => parameterId switch
    {
        "Speed" => Tones.Sky,
        "Acceleration" => Tones.Gold,
        _ => Tones.Violet,
    };
}
