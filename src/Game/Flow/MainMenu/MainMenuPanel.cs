/*
 * Draws the row of five tabs and binds each to its button model in MainMenuViewModel. Build makes
 * the bar and hides the whole row while IsVisible is false; Tab makes one tab with a resting and a
 * chosen look, of which one shows at a time. Presses go to the button model's Click, and the view
 * model decides what opens. What is selected, locked or alerting comes back through the bindings,
 * so the panel keeps no state of its own.
 */
using Dova.Engine.Interface;
using Dova.Tutorial.Controls;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>The bar of tabs at the bottom of the screen.</summary>
public sealed class MainMenuPanel : Panel<MainMenuViewModel>
{
    /// <summary>
    /// Sets both the bar's height and the height each tab asks for, so the two stay equal.
    /// </summary>
    public const float Height = 132;

    /// <summary>
    /// MainMenuTemplate has a style with the same values of its own; a change here doesn't reach
    /// it.
    /// </summary>
    static readonly PlateStyle BarStyle = new(Tone.Of(0x202C72, 0x0E1538)) { Slant = 0, Radius = 0, Depth = Depth.Floating, Light = 0.16f };

    /// <summary>The bar goes on where notches and rounded corners keep the tabs away.</summary>
    static readonly Edges Beyond = new(-250, -100, -250, 0);

    /// <summary>The chosen tab rises out of the bar, and leans on down to the edge of the screen.</summary>
    static readonly Edges Raised = new(-13, Beyond.Bottom, 0, -26);

    /// <summary>
    /// The bar is Free, so it lies behind the tabs without taking a place in the row, and as a
    /// raycast target it catches presses between them. The race tab alone has one more binding:
    /// while it isn't selected, say in the garage, IsWayOut and LeadsBack are both true, and both
    /// turn false when it is chosen.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<MainMenuPanel, MainMenuViewModel>(out var menu)
        .With<MainMenuPanel>(panel => panel.Priority = PanelPriority.Prioritary)
    [
        Safe(new Edges(50, 0, 28, 0))
        [
            Row().Named("Tabs").Along(Anchor.Bottom, Height).With<Row>(row => row.ExpandsWidth = true).When(menu, m => m.IsVisible)
            [
                Panel(BarStyle).Named("Bar").Free().Fill(Beyond).With<Plate>(plate => plate.RaycastTarget = true),
                Tab("Store", "store", "menu.store", menu.Inside(m => m.StoreButton)),
                Tab("Garage", "garage", "menu.garage", menu.Inside(m => m.GarageButton)),
                Tab("Game", "race", "menu.race", menu.Inside(m => m.GameButton))
                    .Sets(menu.Get(m => !m.GameButton.Value.IsSelected.Value), (Button home, bool isAway) => home.IsWayOut = home.LeadsBack = isAway),
                Tab("LockerRoom", "helmet", "menu.rider", menu.Inside(m => m.LockerRoomButton)),
                Tab("Challenge", "challenge", "menu.challenges", menu.Inside(m => m.ChallengeButton), isLast: true)
            ]
        ]
    ];

    /// <summary>
    /// A resting tab shows one of three things at the top: its icon when unlocked, a plain lock
    /// when locked with UnlockRating 0, or a lock with the trophies when the rating is above 0, so
    /// 300 shows as lock and 300. A locked tab can't be used. The name becomes part of the
    /// control's key, as in "MainMenu/Store", so renaming a tab changes that key too.
    /// </summary>
    static Element Tab(string name, Symbol icon, Words label, Model<MainMenuButtonViewModel> tab, bool isLast = false)
    {
        var (isSelected, isLocked) = (tab.Get(m => m.IsSelected), tab.Get(m => m.IsLocked));
        // The resting face is taken out first because two later steps need it: the chosen group
        // links its raised face to it, and the button uses it as its target graphic.
        return new Element($"{name} tab").Wants(200, Height)
        [
            new Element("Face").Fill().With<TabFace>(face => face.HasDivider = !isLast).Get(out TabFace face),
            Group("Resting").When(isSelected, isInverted: true)
            [
                Icon(icon, 72).At(Anchor.Top, 0, 6).When(isLocked, isInverted: true),
                Icon("lock", 72).At(Anchor.Top, 0, 6).When(tab, m => m.IsLocked.Value && m.UnlockRating == 0),
                Row(Gap.Tight, Anchor.Center).Named("Lock").At(Anchor.Top, 0, 14).When(tab, m => m.IsLocked.Value && m.UnlockRating > 0)
                    [Icon("lock", 60), Price("trophy", tab.Get(m => m.UnlockRating), Letters.Label.In(Palette.QuietText))],
                Text(label, Letters.Label).At(Anchor.Bottom, -4, 9).Tints(isLocked.As(locked => locked ? Palette.DisabledText : Palette.QuietText))
            ],
            Group("Chosen").When(isSelected)
            [
                new Element("Raised").Fill(Raised).With<TabFace>(raised => (raised.IsSelected, face.Raised) = (true, raised)),
                Icon(icon, 108).At(Anchor.Top, 0, -24),
                Text(label, Letters.Label.In(Palette.InkOnBright)).At(Anchor.Bottom, -4, 9)
            ],
            Alert(tab.Get(m => m.ShowAlert)).At(Anchor.Top, 56, -1)
        ]
        .Sounds("tab").With<Button>(button => button.TargetGraphic = face)
        .Sets(isSelected, (Button button, bool isChosen) => button.IsChosen = isChosen).Clicks(tab, m => m.Click)
        .UsableWhen(isLocked.As(locked => !locked)).Control($"MainMenu/{name}");
    }

    /// <summary>
    /// Hands back the model it was given, with no made-up values.
    /// </summary>
    [ViewSample]
    static MainMenuViewModel AsInTheGame(MainMenuViewModel menu) => menu;
}
