/*
 * Builds the pop-up in which the player types his name. Each letter goes to the view model's
 * NameChanged, and its IsValid in turn decides whether the OK button can be used. OK and Enter
 * both end in Confirm, while closing the pop-up runs Close and keeps the old name.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.PlayerProfile;

/// <summary>A field for the player's name. It is ready for typing, and Enter takes what stands in it.</summary>
public sealed class ProfileNameChangeScreen : Window<ProfileNameChangeScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<ProfileNameChangeScreen, ProfileNameChangeScreenViewModel>(out var screen)
    [
        PopUp(screen, "profile.name-title", m => m.Close, width: 900)
        [
            Paragraph("profile.name-hint", Anchor.Top).Wants(700),
            NameField(screen),
            Button("common.ok", ButtonColors.Primary).Clicks(screen, m => m.Confirm).UsableWhen(screen.Get(m => m.IsValid))
        ]
    ];

    /// <summary>
    /// Without sendsEveryLetter, IsValid would lag behind what is typed.
    /// </summary>
    static Element NameField(Model<ProfileNameChangeScreenViewModel> screen) =>
        Field(screen, m => m.Name, m => m.NameChanged, "profile.name-placeholder", NicknameInputValidator.LongestName, 640,
            sendsEveryLetter: true)
            .IsMain().BeginsWriting().ShakesWhenRefused()
            .With<InputField>(field =>
            {
                field.Validator = Assets.Require<NicknameInputValidator>("configs/garage/NicknameInputValidator");
                field.TextComponent!.ReadsMarks = false;
                // Enter doesn't pass the OK button and its UsableWhen, so Confirm also comes with
                // an empty field; Rename then only closes the screen.
                field.OnSubmitted.Add(screen.Component, view => ((ProfileNameChangeScreenViewModel)view.ViewModel!).Confirm.Execute());
            });

    [ViewSample]
    static void AsItOpens(ProfileNameChangeScreenViewModel screen) { }
}
