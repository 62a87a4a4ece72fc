/*
 * Draws the profile page as two boards side by side: the player's card and the grid of avatars.
 * Each board gets a model of its own part of ProfileScreenViewModel, so name and face come from
 * PlayerProfile and the grid from AvatarsTab. The card also takes the screen's model, because the
 * command for a new name belongs to the screen.
 */
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.ShowroomElements;
using static Dova.UI.Style.Kit;
using static Vell.TypedElements;

namespace Dova.PlayerProfile;

/// <summary>The player as his rivals see him, beside the avatars that he can choose from.</summary>
public sealed class ProfileScreen : Window<ProfileScreenViewModel>
{
    const float Height = 720;

    static readonly PlateStyle Board = PlateStyle.Panel with { Slant = 0, Radius = Metrics.LargeRadius };

    [ViewTemplate]
    static Element Build() => View<ProfileScreen, ProfileScreenViewModel>(out var screen)
    [
        Curtain(),
        Page(screen, "profile.title", m => m.Close)
        [
            Row(Gap.Wide, Anchor.Center).At(Anchor.Center, 0, 20)
                [Card(screen, screen.Inside(m => m.PlayerProfile)), Avatars(screen.Inside(m => m.AvatarsTab))]
        ]
    ];

    /// <summary>
    /// From the top, the picture takes 44 to 444 and the name 454 to 564; the button, 108 high and
    /// 36 above the bottom, begins at 720 - 36 - 108 = 576. A change of Height or of one size
    /// shifts the gaps of 10 and 12 between them.
    /// </summary>
    static Element Card(Model<ProfileScreenViewModel> screen, Model<PlayerProfileViewModel> profile) => Panel(Board).Wants(600, Height)
    [
        Panel(PlateStyle.Card(Tones.Gold)).Size(440, 400).At(Anchor.Top, 0, 44)[Icon(profile.Get(m => m.Avatar), 340).At(Anchor.Center)],
        Text(profile.Get(m => m.Name), Letters.Headline.Outlined(6, 5)).Named("Name").Literal().Unfitted().Size(540, 110)
            .At(Anchor.Top, 0, 454),
        Button("glyph-edit", "profile.change-name", ButtonColors.Neutral, 420, 108).At(Anchor.Bottom, 0, 36)
            .Clicks(screen, m => m.OpenNameChangePopup)
    ];

    /// <summary>
    /// Four tiles of 190 with three gaps of 20 make 820, and 40 at each side fills the board's 900.
    /// Shelf can also hold NullViewModels, drawn as vacancies: with 10 avatars on a shelf of 12,
    /// the text gets 10 and 12 and the hint below shows.
    /// </summary>
    static Element Avatars(Model<AvatarsTabViewModel> tab) => Panel(Board).Wants(900, Height)
    [
        Section("profile.avatars", Palette.Cyan).At(Anchor.TopLeft, 36, 24),
        Text(tab.Say("garage.of", m => m.Avatars.Count, m => m.Shelf.Count), Letters.Label.In(Palette.QuietText)).At(Anchor.TopRight, 40, 28),
        Scroll(Grid(190, 168, 20, columns: 4).With<Grid>(grid => grid.Padding = new Edges(40, 12))).Fill(new Edges(0, 64, 0, 88))
            .With<ScrollRectBinder>(list => tab.Bind(list.focusItem, m => m.Focused))
            .Lists(tab, m => m.Shelf, RowFor<AvatarItemViewModel>(Avatar), RowFor<NullViewModel>(_ => Vacancy())),
        Text("profile.more-avatars", Letters.Reading.In(Palette.QuietText)).At(Anchor.Bottom, 0, 16)
            .When(tab, m => m.Shelf.Count > m.Avatars.Count)
    ];

    static Element Vacancy() => Panel(PlateStyle.Card(Tones.Night) with { Burst = 0, Light = 0.2f }).Wants(190, 168)
        [Icon("glyph-question", 72, Palette.Line).At(Anchor.Center)];

    static Element Avatar(Model<AvatarItemViewModel> avatar) => Tile(avatar, avatar.Get(m => !m.IsLocked.Value), Tones.Violet, 190, 168)
        .Sets(avatar.Get(m => m.AvatarData.Config.Id), (Button button, string id) => button.Owner.Name = id)
    [
        Icon(avatar.Get(m => m.Sprite), 140).At(Anchor.Center),
        Tick().When(avatar, m => m.IsUsed),
        NewMark().When(avatar, m => m.IsNew.Value)
    ];

    /// <summary>
    /// Writes through to the Name of PlayerProfileDataManager. PlayerProfile gets its value in
    /// OnEnable, so that must have run.
    /// </summary>
    [ViewSample]
    static void AsItOpens(ProfileScreenViewModel screen) => screen.PlayerProfile.Value.Name.Value = "Wheelie Wanda";
}
