/*
 * Lays out the player's face, name and alert mark as one clickable plate. Face and name are read
 * through the view model's PlayerProfile, so a change of either reaches the plate by itself. A
 * click goes to OpenProfileCommand, which the view model answers only while it is enabled.
 */
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.PlayerProfile;

/// <summary>The player's face and name in the upper left corner.</summary>
public sealed class PlayerProfilePanel : Panel<PlayerProfilePanelViewModel>
{
    [ViewTemplate]
    static Element Build() => View<PlayerProfilePanel, PlayerProfilePanelViewModel>(out var panel)
    [
        Safe(Metrics.ScreenMargin)
        [
            Row(Gap.Small, Anchor.Left, new Edges(0, 0, 40, 0)).Named("Profile").At(Anchor.TopLeft).On(PlateStyle.Glass)
                .Sounds().With<Button>().Clicks(panel, m => m.OpenProfileCommand)
            [
                Face(panel.Get(m => m.PlayerProfile.Value.Avatar.Value), 96),
                Text(panel.Get(m => m.PlayerProfile.Value.Name.Value), Letters.Label).Named("Name").Literal(),
                Alert(panel.Get(m => m.IsAlert))
            ]
        ]
    ];

    /// <summary>
    /// Hands back the view model as it came, with no made-up values.
    /// </summary>
    [ViewSample]
    static PlayerProfilePanelViewModel AsInTheGame(PlayerProfilePanelViewModel panel) => panel;
}
