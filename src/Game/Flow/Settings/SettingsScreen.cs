/*
 * Lays out the settings window as a tree of elements bound to its view model. Build calls Sound,
 * Graphics, Links and Community with the same model, and these read its variables for what they
 * show and hand its commands to the controls. Nothing is kept here: rows and links come and go by
 * their When conditions. The two samples at the end set up the view model for a look at the
 * screen.
 */
using Dova.Engine.Interface;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>Sound at the left, picture at the right, and below them the links that lead somewhere.</summary>
public sealed class SettingsScreen : Window<SettingsScreenViewModel>
{
    const float ColumnWidth = 490;

    /// <summary>
    /// The version text doubles as the button for developer mode. It is not navigable, so moving
    /// from control to control passes it by, but a click still works.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<SettingsScreen, SettingsScreenViewModel>(out var settings)
    [
        PopUp(settings, "settings.title", m => m.Close, width: 1240)
        [
            Row(Gap.Wide * 1.5f, Anchor.Top, new Edges(0, Gap.Small))[Sound(settings), Graphics(settings)],
            Rule(),
            Links(settings),
            Community(settings),
            Text(settings.Say("settings.version", m => m.Version), Letters.Caption).Named("Version")
                .With<Button>(button => button.IsNavigable = false).Clicks(settings, m => m.ActivateDeveloperMode)
        ]
    ];

    /// <summary>
    /// The vibration row follows IsHapticSupported, which SettingsController looks at about every
    /// half second, so it can come and go while the screen is open.
    /// </summary>
    static Element Sound(Model<SettingsScreenViewModel> settings) => Column(Gap.Wide, Anchor.TopLeft).Wants(ColumnWidth)
    [
        Setting("glyph-music", "settings.music")[Switch(settings, m => m.IsMusicEnabled, m => m.SwitchMusic).Named("Music").IsMain()],
        Setting("glyph-sound", "settings.sounds")[Switch(settings, m => m.IsSoundsEnabled, m => m.SwitchSounds).Named("Sounds")],
        Setting("glyph-vibration", "settings.vibration").When(settings, m => m.IsHapticSupported)
            [Switch(settings, m => m.IsHapticEnabled, m => m.SwitchHaptic).Named("Vibration")]
    ];

    /// <summary>
    /// The chosen index is 0 if low is selected, 1 if mid is, and 2 in any other case. The three
    /// words must stay in the order of the levels 0, 1 and 2 that the view model gives its buttons.
    /// </summary>
    static Element Graphics(Model<SettingsScreenViewModel> settings) => Column(Gap.Small, Anchor.TopLeft).Wants(ColumnWidth)
    [
        Setting("glyph-quality", "settings.graphics"),
        Choices(settings, settings.Get(m => m.LowQualityButton.Value.IsSelected ? 0 : m.MidQualityButton.Value.IsSelected ? 1 : 2),
            m => m.ChangeQualityLevel, ColumnWidth, "settings.low", "settings.mid", "settings.high"),
        Setting("glyph-acceleration", "settings.sharpness"),
        Slide(settings, m => m.RenderScale, m => m.ChangeRenderScale, ColumnWidth).Named("Sharpness")
            .Ranges(settings.Get(m => m.MinRenderScale), settings.Get(m => m.MaxRenderScale))
    ];

    /// <summary>
    /// The row repeats the conditions of its links, joined by "or", so that it vanishes when none
    /// of them shows. A new link needs its condition in both places.
    /// </summary>
    static Element Links(Model<SettingsScreenViewModel> settings) => Row(Gap.Normal, Anchor.Center)
    [
        Link("glyph-support", "settings.support").Clicks(settings, m => m.OpenSupport).When(settings, m => m.ShowSupport),
        Link("glyph-shield", "settings.privacy").Clicks(settings, m => m.OpenPrivacyPolicy).When(settings, m => m.ShowPrivacyPolicy),
        Link("glyph-edit", "settings.consent").Clicks(settings, m => m.RevokeGDPR).When(settings, m => m.IsGdprApplicable)
    ].When(settings, m => m.ShowSupport || m.ShowPrivacyPolicy || m.IsGdprApplicable);

    static Element Community(Model<SettingsScreenViewModel> settings) => Row(Gap.Normal, Anchor.Center)
    [
        Link("glyph-chat", "settings.discord").Clicks(settings, m => m.OpenDiscord).When(settings, m => m.ShowDiscord),
        Link("glyph-thumb", "settings.facebook").Clicks(settings, m => m.OpenFacebook).When(settings, m => m.ShowFacebook),
        Link("glyph-paint", "settings.instagram").Clicks(settings, m => m.OpenInstagram).When(settings, m => m.ShowInstagram)
    ].When(settings, m => m.ShowDiscord || m.ShowFacebook || m.ShowInstagram);

    /// <summary>
    /// The name takes the width that is left, which pushes a control added by the caller to the far
    /// end. Without one, as for graphics and sharpness, the row serves as a heading.
    /// </summary>
    static Element Setting(Symbol glyph, Words name) => Row(Gap.Small).Grows(height: 68)
        [Icon(glyph, 52, Palette.Yellow), Text(name, Letters.Label, Anchor.Left).Grows()];

    static Element Link(Symbol glyph, Words label) => Button(glyph, label, ButtonColors.Neutral, 340, 108);

    [ViewSample]
    static void AsItOpens(SettingsScreenViewModel settings) => settings.IsSoundsEnabled.Value = false;

    /// <summary>
    /// Turns on each condition that hides a row or a link, so the sample shows the layout at its
    /// fullest.
    /// </summary>
    [ViewSample]
    static void WithAllLinks(SettingsScreenViewModel settings)
    {
        settings.RenderScale.Value = 0.8f;
        settings.IsSoundsEnabled.Value = true;
        settings.IsHapticSupported.Value = settings.IsGdprApplicable.Value = settings.ShowSupport.Value = true;
        settings.ShowPrivacyPolicy.Value = settings.ShowDiscord.Value = settings.ShowFacebook.Value = settings.ShowInstagram.Value = true;
    }
}
