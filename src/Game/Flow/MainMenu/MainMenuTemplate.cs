/*
 * Builds a still picture of the tab bar with fixed captions and registers it under "UI/MainMenu".
 * Build lays six tabs over a bar that reaches past the safe area, and Tab draws each from its
 * arguments alone. Nothing is bound, so a tab's look is settled when it is built and pressing it
 * doesn't move the selection.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI.Style;

/// <summary>The bar at the bottom of the model lobby; its tabs lead nowhere.</summary>
static class MainMenuTemplate
{
    const float Height = 132;
    /// <summary>
    /// How far the chosen tab stands above the bar; Raised uses it with a minus, as negative edges
    /// reach outwards.
    /// </summary>
    const float Rise = 30;

    static readonly TextStyle Chosen = Letters.Label.In(Palette.InkOnBright);
    static readonly TextStyle Locked = Letters.Caption.In(Palette.DisabledText);
    static readonly PlateStyle BarStyle = new(Tone.Of(0x202C72, 0x0E1538)) { Slant = 0, Radius = 0, Depth = Depth.Floating, Light = 0.16f };

    /// <summary>The bar goes on where notches and rounded corners keep the tabs away.</summary>
    static readonly Edges Beyond = new(-250, -100, -250, 0);

    /// <summary>The chosen tab rises out of the bar, and leans on down to the edge of the screen.</summary>
    static readonly Edges Raised = new(-13, Beyond.Bottom, 0, -Rise);

    /// <summary>
    /// Build runs anew on each call of the lambda, not at the time of registering.
    /// </summary>
    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register() => Templates.Register("UI/MainMenu", () => Build());

    static Element Build() => Group("MainMenu")
    [
        Safe(new Edges(50, 0, 28, 0))
        [
            Row().Named("Tabs").Along(Anchor.Bottom, Height).With<Row>(row => row.ExpandsWidth = true)
            [
                Panel(BarStyle).Named("Bar").Free().Fill(Beyond).With<Plate>(plate => plate.RaycastTarget = true),
                Tab("store", "STORE", alert: "!"),
                Tab("garage", "GARAGE", alert: "2"),
                Tab("race", "RACE", isSelected: true),
                Tab("helmet", "RIDER"),
                Tab("challenge", "CHALLENGES"),
                Tab("lock", "LEVEL 20", isLocked: true, isLast: true)
            ]
        ]
    ];

    /// <summary>
    /// One face serves both looks: chosen, it fills Raised, otherwise just the tab. So "race" gets
    /// an icon of 108 at -28, the others 78 at 7. For the label, chosen goes before locked. Locking
    /// dims the label and stops the button but doesn't change the icon, which is why the caller
    /// passes "lock" itself.
    /// </summary>
    static Element Tab(string icon, string label, string? alert = null, bool isSelected = false, bool isLocked = false,
        bool isLast = false) =>
        new Element(label).Wants(200, Height)
        [
            new Element("Face").Fill(isSelected ? Raised : default)
                .With<TabFace>(face => (face.IsSelected, face.HasDivider) = (isSelected, !isLast)).Get(out TabFace face),
            Icon(icon, isSelected ? 108 : 78).At(Anchor.Top, 0, isSelected ? -28 : 7),
            Text(label, isSelected ? Chosen : isLocked ? Locked : Letters.Caption).At(Anchor.Bottom, -4, isSelected ? 9 : 10),
            alert == null ? null : Badge(alert).At(Anchor.Top, 52, -1)
        ]
        .With<Button>(button => (button.TargetGraphic, button.Interactable) = (face, !isLocked)).Clicks("tab");
}
