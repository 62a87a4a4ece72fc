/*
 * Lays out the garage around the chosen vehicle, with a tab for each vehicle type, a stage and two
 * pages from GaragePages. Content is bound through SelectedTab, so choosing another type changes
 * the models beneath the same elements. The vehicle itself isn't drawn here: Stage reports where
 * it belongs through UpdateVehicleScreenCoords and turns it through VehiclePreviewRotator, which
 * UpgradeScene fills.
 */
using System.Linq.Expressions;
using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.Garage;
using Dova.Inventory;
using Dova.UI.Components;
using Dova.UI.Motion;
using Dova.UI.Style;
using Dova.Vehicles;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.ShowroomElements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>The vehicles at the left, the chosen one on its turntable, and its upgrades or skins at the right.</summary>
public sealed class GarageScreen : Window<GarageScreenViewModel>, ICountersWindow
{
    /// <summary>
    /// The stage's left edge is worked out from TabWidth, so a wider tab narrows the stage by
    /// itself.
    /// </summary>
    const float TabWidth = 196, TabHeight = 132;

    /// <summary>On an upright screen the turntable stands below vehicles and pages.</summary>
    const float PagesHeight = 1350;

    public Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Tickets | Counters.Store;

    /// <summary>
    /// Back and Continue exclude each other through ShowContinueButton, so though both are marked
    /// IsMain, one at a time is on the screen. MenuRoom and HeadHeight keep Content clear of the
    /// menu below and the title above.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<GarageScreen, GarageScreenViewModel>(out var garage)
    [
        Safe(Metrics.ScreenMargin)
        [
            Row(Gap.Normal).Named("Head").At(Anchor.TopLeft)
            [
                SquareButton("glyph-back").Named("Back").Sounds("back").Clicks(garage, m => m.Close).LeadsBack().IsMain()
                    .When(garage, m => !m.ShowContinueButton.Value),
                Text("garage.title", Letters.Headline.Outlined(7, 6))
            ],
            Group("Content").Fill(new Edges(0, MenuRoom, 0, HeadHeight))[Content(garage, garage.Inside(m => m.SelectedTab))],
            Button("common.continue", ButtonColors.Primary, 460, 112).At(Anchor.BottomRight, 20, -10).Upright(0.5f).Clicks(garage, m => m.Continue)
                .IsWayOut().IsMain().When(garage, m => m.ShowContinueButton)
        ]
    ];

    /// <summary>
    /// The stage gets what the columns leave: 196 and a gap are taken at the left, 640 and a gap at
    /// the right. Each page is shown by its own IsSelected, so it is up to the view models that
    /// just one of them is selected.
    /// </summary>
    static Element[] Content(Model<GarageScreenViewModel> garage, Model<GarageTabViewModel> vehicle)
    {
        // These keep the types that GaragePages asks for, while the Tab calls below take the same
        // view models as VehicleTabViewModel.
        var upgrades = vehicle.Inside(m => m.UpgradeTabButton);
        var skins = vehicle.Inside(m => m.SkinsTabButton);
        return
        [
            Stage(garage, vehicle, skins).Fill(new Edges(TabWidth + Gap.Normal, 0, GaragePages.Width + Gap.Wide, 0))
                .Upright(0, place: upright => upright.Fill(new Edges(0, MenuRoom, 0, PagesHeight))),
            Column(Gap.Small).Named("Vehicles").At(Anchor.TopLeft, 0, Gap.Tight).Upright(0.2f)
            [
                VehicleTab(garage, m => m.BikesTabButton, VehicleType.Bike),
                VehicleTab(garage, m => m.SkateboardsTabButton, VehicleType.Skateboard),
                VehicleTab(garage, m => m.ScootersTabButton, VehicleType.Scooter),
                VehicleTab(garage, m => m.WingsTabButton, VehicleType.Wing)
            ],
            Column(Gap.Normal).Named("Pages").At(Anchor.TopRight, 0, Gap.Tight).Upright(0.75f)
            [
                Tabs(GaragePages.Width)
                [
                    Tab(vehicle.Inside<VehicleTabViewModel>(m => m.UpgradeTabButton.Value), "garage.upgrades", "glyph-upgrade")
                        [Alert(upgrades.Get(m => m.ShowAlert))],
                    Tab(vehicle.Inside<VehicleTabViewModel>(m => m.SkinsTabButton.Value), "garage.skins", "glyph-paint")
                        [Alert(skins.Get(m => m.ShowAlert))]
                ],
                GaragePages.Upgrades(upgrades).When(upgrades, m => m.IsSelected),
                GaragePages.Skins(skins).When(skins, m => m.IsSelected)
            ]
        ];
    }

    /// <summary>
    /// An unlocked tab shows its icon and name; a locked one shows the inactive icon, a lock and
    /// the level it needs. With a LevelRestriction of 0 the lock stands alone.
    /// </summary>
    static Element VehicleTab(Model<GarageScreenViewModel> garage,
        Expression<Func<GarageScreenViewModel, IReadOnlyObservableVariable<GarageTabViewModel?>?>> button, VehicleType type)
    {
        var tab = garage.Inside(button);
        // Selected is asked before unlocked, so even a locked tab gets the ink for a bright plate
        // once it is chosen. SideTab raises the plate by the same IsSelected, and the two have to
        // agree.
        var ink = tab.Get(m => m.IsSelected.Value ? Palette.InkOnBright : m.IsUnlocked.Value ? Palette.Text : Palette.DisabledText);
        return SideTab(tab, tab.Get(m => m.IsUnlocked.Value ? m.Icon.Value : m.InactiveIcon.Value), ink, TabWidth, TabHeight)
            .Named(type.ToString())
        [
            Text(tab.Get(m => m.VehicleName), Letters.Caption).Tints(ink).At(Anchor.Bottom, -5, 10).When(tab, m => m.IsUnlocked),
            Row(4).At(Anchor.Bottom, -5, 10).When(tab, m => !m.IsUnlocked.Value)
            [
                Icon("glyph-lock", 26, Palette.DisabledText),
                Text(tab.Say("garage.level", m => m.LevelRestriction), Letters.Caption.In(Palette.DisabledText))
                    .When(tab, m => m.LevelRestriction.Value > 0)
            ],
            Alert(tab.Get(m => m.ShowAlert))
        ];
    }

    /// <summary>
    /// TurnArea turns the rotator and is put straight by TabChanged, while the empty "Vehicle"
    /// element only tells the view model its place on the screen. IsLockedContent hides the turn
    /// hint and brings up the lock plate at the bottom, which names the power or the level only if
    /// it is above 0. At either end of the vehicles, Previous and Next stay in place and take the
    /// locked colours.
    /// </summary>
    static Element Stage(Model<GarageScreenViewModel> garage, Model<GarageTabViewModel> vehicle, Model<VehicleSkinsTabViewModel> skins) =>
        Group("Stage")
    [
        TurnArea(garage, m => m.VehiclePreviewRotator, m => m.TabChanged, garage.Get(m => m.IsLockedContent)).At(Anchor.Center).Size(620, 700),
        new Element("Vehicle").At(Anchor.Center, 0, -70)
            .With<ScreenCoordsProviderBinder>(place => garage.Bind(place.coordsChanged, m => m.UpdateVehicleScreenCoords)),
        Column(-10).Named("Name").At(Anchor.Top, 0, -20).Upright(0.8f)
        [
            Text(vehicle.Get(m => m.FullName), Letters.Headline.Outlined(7, 6)),
            Power(garage.Inside(m => m.CombatPower)),
            Text("garage.power", Letters.Reading.Outlined(4, 3))
        ],
        SquareButton("glyph-previous").Named("Previous").At(Anchor.Left, 0, -60).Upright(0.2f).Clicks(skins, m => m.SelectPrevVehicle)
            .Colored(skins.Get(m => m.HasPrevVehicle.Value ? ButtonColors.Neutral : ButtonColors.Locked)),
        SquareButton("glyph-next").Named("Next").At(Anchor.Right, 0, -60).Upright(0.2f).Clicks(skins, m => m.SelectNextVehicle)
            .Colored(skins.Get(m => m.HasNextVehicle.Value ? ButtonColors.Neutral : ButtonColors.Locked)),
        Row(Gap.Small, Anchor.Center, new Edges(36, 12)).Named("Lock").On(PlateStyle.Panel).At(Anchor.Bottom, 0, 10).PopsUp()
            .When(garage, m => m.IsLockedContent)
        [
            Icon("lock", 52),
            Text(garage.Say("garage.unlocks-at-power", m => m.CombatPowerRestriction), Letters.Label)
                .When(garage, m => m.CombatPowerRestriction.Value > 0),
            Text(garage.Say("garage.unlocks-at-level", m => m.LevelRestriction), Letters.Label)
                .When(garage, m => m.LevelRestriction.Value > 0)
        ]
    ];

    /// <summary>
    /// The text starts empty because Counts fills it from CombatPower.
    /// </summary>
    static Element Power(Model<CombatPowerViewModel> power) => Row(Gap.Tight, Anchor.Center).Named("Power")
        [Icon("power", 62), Text("", Letters.Title.In(Palette.Yellow).Outlined(6, 5)).Counts(power.Get(m => m.CombatPower), punch: 0.4f)];

    [ViewSample]
    static GarageScreenViewModel AfterARace(GarageScreenViewModel garage, InventoryStorage inventory, VehiclesDataManager vehicles)
    {
        inventory.Set(ItemType.SoftCurrency, 250, null);
        // Index counts from 0, so the tracks are set to 1, 4, 7 and so on, and each shows a
        // different state.
        foreach (var (index, track) in vehicles.Data[VehicleType.Bike].Data.Values.Index())
            track.SetUpgradeStep(index * 3 + 1);
        garage.ShowContinueButton.Value = true;
        return garage;
    }

    [ViewSample]
    static void Skins(GarageScreen view, IResolver services)
    {
        // This has to come first, as the next lines read view.ViewModel and its SelectedTab.
        view.SetViewModel(services.Resolve<GarageScreenViewModel>());
        view.ViewModel!.ShowContinueButton.Value = false;
        // Goes through the tab's own Click instead of setting IsSelected, so whatever a real click
        // sets off runs here too.
        view.ViewModel.SelectedTab.Value.SkinsTabButton.Value.Click.Execute();
    }
}
