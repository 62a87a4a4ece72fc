/*
 * Checks the player's profile: which avatars are owned and new, which name and face are shown, how
 * a name is typed in, and which faces the rivals get. The first test works on a data manager
 * alone, with a small config of its own; the others start a game, mostly from a save made to fit
 * the case. Such a game is a using local, so it is disposed at the end of the test method, before
 * Dispose resets the shared App.
 */
using Dova.Commands;
using Dova.Core.Cars;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Localization;
using Dova.Persistence;
using Dova.PlayerProfile;
using Dova.UI.Rewards;

namespace Dova.Game.Tests;

public sealed class ProfileTests : IDisposable
{
    public void Dispose() => App.Reset();

    [Fact]
    public void Owned_items_keep_the_order_in_which_they_came()
    {
        var store = new AvatarCustomizationDataManager(new AvatarsConfig
        {
            Configs = [new() { Id = "a" }, new() { Id = "b", IsOwnedByDefault = true }, new() { Id = "c" }],
        });
        // The save names c, an id that the config doesn't know, and b. The unknown one must
        // vanish, and a, which nobody owns, must end up behind the two owned ones.
        var save = new SaveData { PlayerProfile = { OwnedAvatars = new() { ["c"] = new() { IsNew = true }, ["gone"] = default,
            ["b"] = default } } };

        store.Load(save);
        store.Save(ref save);

        Assert.Equal(["c", "b", "a"], store.Items.Keys);
        // Just the owned items are written back, and c keeps its mark as new. The save has b
        // before c, the other way round from the list.
        Assert.Equal([("b", false), ("c", true)], save.PlayerProfile.OwnedAvatars!.Select(owned => (owned.Key, owned.Value.IsNew)));
    }

    /// <summary>
    /// The first case has no name and an unknown avatar, so both fall back to defaults. The second
    /// has a name with marks in it, which must appear letter for letter and not in bold.
    /// </summary>
    [Theory]
    [InlineData(null, "gone", "Rider", "kit", false)]
    [InlineData("<b>Al</b>", "vex", "<b>Al</b>", "vex", true)]
    public void A_saved_profile_is_shown_as_it_is_written(string? name, string avatar, string shownName, string shownAvatar, bool isPrompted)
    {
        using var game = new TestGame(save: new SaveData { PlayerProfile = { Name = name, AvatarId = avatar } });
        var profile = game.Resolve<PlayerProfileDataManager>();
        TestGame.Run(0.5f);
        // Single also demands that the name is on the screen exactly once.
        var label = Scenes.FindComponents<RichText>().Single(text => text.Text == shownName);

        Assert.Equal((shownAvatar, isPrompted, false), (profile.Avatar.Value.Id, profile.IsNameChangePrompted, label.ReadsMarks));
        // No two cars in the race may share a face.
        Assert.Distinct(game.Cars.Select(car => car.Resolve<CarIdentityData>().Avatar.Value));
    }

    [Fact]
    public void A_player_without_a_name_of_his_own_is_called_by_his_language()
    {
        // Rider is the default name, as the case without a saved name shows, so it counts as no
        // choice of the player's. It is shown in Russian, but the save must keep the neutral form,
        // so that it can follow a later change of language.
        using var game = new TestGame(save: new SaveData { Settings = { Locale = "ru" }, PlayerProfile = { Name = "Rider" } });
        var (profile, save) = (game.Resolve<PlayerProfileDataManager>(), new SaveData());
        profile.Save(ref save);
        Assert.Equal(("Гонщик", "Rider", false), (profile.Name.Value, save.PlayerProfile.Name, profile.IsNameChangePrompted));
    }

    /// <summary>
    /// The tab and the signs &lt;, # and &gt; are left out, so the first case gives Ada1. The long
    /// name loses its leading blanks and is cut after 11 letters and blanks. Letters of other
    /// alphabets pass. A blank name and Escape both leave the old name in place.
    /// </summary>
    [Theory]
    [InlineData("Ada\t<#1>", Key.Enter, "Ada1")]
    [InlineData("  A name that is far too long", Key.Enter, "A name that")]
    [InlineData("Łukasz Маша", Key.Enter, "Łukasz Маша")]
    [InlineData("   ", Key.Enter, "Rider")]
    [InlineData("Ada", Key.Escape, "Rider")]
    public void The_name_field_takes_pasted_text_letter_by_letter(string pasted, Key end, string name)
    {
        using var game = new TestGame(save: TestGame.After(5));
        game.Click("Profile");
        game.Click("profile.change-name");
        var field = game.WaitFor<ProfileNameChangeScreen>().Owner.GetComponentInChildren<InputField>()!;
        Clipboard.Text = pasted;
        var isRefused = false;
        field.OnRefused.Raised += () => isRefused = true;

        field.OnEdit(EditKey.Paste, false, false);
        // The field must report a refusal exactly when its text differs from what was pasted;
        // plain Ada goes in whole and raises nothing.
        Assert.Equal(field.Text != pasted, isRefused);
        TestGame.Press(end);

        Assert.Equal(name, game.Resolve<PlayerProfileDataManager>().Name.Value);
    }

    [Fact]
    public void A_won_avatar_is_listed_first_and_is_new_until_the_profile_has_been_seen()
    {
        using var game = new TestGame(save: TestGame.After(5));
        var won = game.Resolve<AvatarCustomizationDataManager>().Items["champ"];
        var alert = game.Resolve<ProfileScreenAlertsDispatcher>().IsProfileAlertActive;
        // The right-hand assignment runs first, so the avatar is already new at the moment it
        // becomes owned.
        won.IsOwned.Value = won.IsNew.Value = true;
        Assert.True(alert.Value);

        game.Click("Profile");
        // Compares by reference: the first entry of the tab has to be the very object that the
        // data manager holds.
        Assert.Same(won, game.WaitFor<ProfileScreen>().ViewModel!.AvatarsTab.Value.Avatars[0].AvatarData);
        TestGame.Press(Key.Escape);
        TestGame.Run(0.5f);

        Assert.False(alert.Value);
    }

    [Fact]
    public void Nobody_is_sent_for_a_face_that_he_has_won()
    {
        using var game = new TestGame(save: TestGame.After(5));
        var avatars = game.Resolve<AvatarCustomizationDataManager>();
        // Both passes use the same game. The first leaves the ownership as the save has it, and
        // the second marks every avatar as owned.
        foreach (var isWon in new[] { false, true })
        {
            foreach (var avatar in avatars.Items.Values)
                avatar.IsOwned.Value |= isWon;
            game.Click("Profile");
            game.WaitFor<ProfileScreen>();
            Assert.Equal(!isWon, Reads("profile.more-avatars"));
            TestGame.Press(Key.Escape);

            // Opens the screen through its command, so that the test needn't find a way to it by
            // clicks.
            game.Resolve<CommandsFactory>().Create<OpenAvatarRewardInfoScreen>().Initialize(avatars.Items["champ"].Config).Execute();
            game.WaitFor<AvatarRewardInfoScreen>();
            // The text on how to get the avatar and the text that it is won must swap places,
            // never show together.
            Assert.Equal((!isWon, isWon), (Reads("reward.avatar-text"), Reads("road.avatar-won")));
            TestGame.Press(Key.Escape);
        }

        static bool Reads(string key)
        {
            // Half a second for the screen to settle before its texts are read.
            TestGame.Run(0.5f);
            return TestGame.Texts().Contains(Strings.Get(key));
        }
    }

    [Fact]
    public void A_rival_gets_a_face_that_fits_him()
    {
        using var game = new TestGame();
        var avatars = new RivalAvatars(game.Resolve<AvatarCustomizationDataManager>(), game.Resolve<PlayerProfileDataManager>());
        var body = Assets.Require<CharacterBodyItemConfig>("configs/cars/wardrobe/MaleBody_Dark");

        // Take moves on with each call, so four calls for the same body give four different faces
        // in a fixed order.
        Assert.Equal(["juno", "vex", "champ", "sprocket"], Enumerable.Range(0, 4).Select(_ => avatars.Take(body).Id));
    }
}
