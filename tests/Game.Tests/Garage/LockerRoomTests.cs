/*
 * Plays through the locker room in a running game: clothes are tried on, equipped, bought for
 * stars or for an advert, and the duck is let out of its locker. Two states are kept apart
 * throughout: what the rider on show has on, and what CharacterDataManager holds as equipped,
 * which Worn reads. Own marks items as owned before the clicks, which decides whether a click
 * equips an item or just tries it on. Click works through its controls in order, so one call can
 * describe a whole path through the tabs.
 */
using Dova.Art.Rooms;
using Dova.CharacterMeta;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Input;
using Dova.Engine.Rendering;
using Dova.Inventory;
using Dova.Oiia;
using Dova.PlayerProfile;
using Dova.Quests;
using Dova.Subscenes;
using Dova.UI;
using static Dova.Customization.WardrobeItemType;

namespace Dova.Game.Tests;

public sealed class LockerRoomTests : IDisposable
{
    readonly TestGame game = new(save: Shopper.With(0));
    /// <summary>
    /// The slots reported by ItemEquipped, in the order in which the events came.
    /// </summary>
    readonly List<WardrobeItemType> equipped = [];

    /// <summary>
    /// Field initializers run before the constructor body, so the game exists here and no equip of
    /// the test is missed.
    /// </summary>
    public LockerRoomTests() => Room.ItemEquipped += equipped.Add;

    LockerRoomScreenViewModel Room => game.Resolve<LockerRoomScreenViewModel>();

    public void Dispose()
    {
        Assert.Empty(game.Faults);
        game.Dispose();
    }

    [Fact]
    public void A_suite_keeps_its_optional_piece_free_and_comes_off_for_any_other()
    {
        Own("Suite_Champion", "Head_Beanie_Knit", "Top_Tee_Surf");
        Click("LockerRoom tab", "Suites", "Suite_Champion", "Head", "Head_Beanie_Knit", "Suites");
        // The suite brings its own top but leaves the head free, so the beanie goes with it.
        Assert.Equal(["Suite_Champion", "Top_Champion", "Head_Beanie_Knit"], Worn(Suite, Top, Head));

        Click("Top", "Top_Tee_Surf");

        var empty = game.Resolve<CharacterDataManager>().EmptyItems;
        // Another top takes the whole suite off: its shoes fall back to the empty item, while the
        // beanie, which was not part of it, stays.
        Assert.Equal([empty[Suite].Id, empty[Shoes].Id, "Top_Tee_Surf", "Head_Beanie_Knit"], Worn(Suite, Shoes, Top, Head));
        // One event for each item clicked; the pieces that came or went with the suite raise none.
        Assert.Equal([Suite, Head, Top], equipped);
        Assert.True(game.Resolve<QuestsDataManager>().Quests.Single(quest => quest.Config.Type == QuestType.WardrobeChange).IsCompleted.Value);
    }

    [Fact]
    public void What_was_only_tried_on_leaves_no_trace()
    {
        var rider = game.Resolve<LockerRoomViewModel>().CurrentCharacter.Value;
        Own("Suite_Champion");
        // Own covers just the Champion suite, so that one is equipped, while the Dino suite and
        // the tee are tried on.
        Click("LockerRoom tab", "Suites", "Suite_Dino", "Suite_Champion", "Top", "Top_Tee_Surf");
        Assert.Equal("Top_Tee_Surf", rider.Top.Value!.Id);
        // Trying on the tee takes the suite off the rider, shoes included, although the suite is
        // still the equipped one.
        Assert.NotEqual("Shoes_Champion", rider.Shoes.Value!.Id);

        TestGame.Press(Key.Escape);

        // After leaving, the rider must match the equipped items in each slot, so the tee is gone
        // and the suite's top is back.
        Assert.All(Enum.GetValues<WardrobeItemType>(), slot => Assert.Equal(Worn(slot)[0], rider.GetItemVariable(slot).Value!.Id));
        Assert.Equal(["Top_Champion"], Worn(Top));
    }

    [Fact]
    public void Badges_and_the_tutorial_follow_what_the_stars_would_pay_for()
    {
        var alerts = game.Resolve<LockerRoomScreenAlertsDispatcher>();
        var inventory = game.Resolve<InventoryStorage>();
        // 7 and 8 stars lie on either side of the cheapest price: 8 pay for a pair of shoes but
        // for no suite.
        inventory.Set(ItemType.StarCurrency, 7, null);
        Assert.False(alerts.IsLockerRoomAlertActive.Value);
        inventory.Set(ItemType.StarCurrency, 8, null);
        Assert.Equal((true, false), (alerts.IsTabAlertActive(Shoes).Value, alerts.IsTabAlertActive(Suite).Value));

        // Set before the screen opens, so that the Shoes tab picks the affordable pair itself and
        // the buy button can be clicked without choosing an item.
        Room.AutoSelectFirstAffordableMode.Value = true;
        Click("LockerRoom tab", "Shoes", "Buy for stars");

        Assert.Equal(["Shoes_Sneakers_Court_Red"], Worn(Shoes));
        // The purchase has used up the stars, so the badge and the buy buttons must both be gone;
        // the assert fails if either is left.
        Assert.False(alerts.IsLockerRoomAlertActive.Value || Room.IsBuyButtonGroupVisible.Value);
        Assert.Empty(game.Resolve<WardrobeAffordableManager>().AffordableItemTypes);
    }

    [Fact]
    public void An_advert_pays_for_the_cap_and_a_later_offer_is_only_hinted_at()
    {
        Click("LockerRoom tab", "Head", "Head_Cap_Backward", "Advert");
        new Shopper(game).WatchAdvert();
        Assert.Equal(["Head_Cap_Backward"], Worn(Head));

        Click("Suites", "Suite_Circuit");
        // The suite has no buy buttons and no bundle at this point, so the hint is the one thing
        // shown.
        Assert.Equal((true, false, false), (Room.IsBuyHintVisible.Value, Room.IsBuyButtonGroupVisible.Value, Room.IsAvailableInBundle.Value));
    }

    [Fact]
    public void The_profile_panel_makes_room_for_a_tab_and_doesnt_follow_into_the_garage()
    {
        var panel = game.Resolve<PlayerProfilePanelViewModel>();
        // The steps build on each other. Going from Top straight to the garage must keep the panel
        // hidden, where Back would have shown it.
        foreach (var (control, isShown) in ((string, bool)[])
            [("LockerRoom tab", true), ("Top", false), ("Back", true), ("Top", false), ("Garage tab", false), ("Game tab", true)])
        {
            Click(control);
            TestGame.Run(0.5f);
            // The control stands on both sides so that a failed assert names the step it failed
            // at.
            Assert.Equal((control, isShown), (control, panel.IsEnabled));
        }
    }

    [Fact]
    public void The_duck_comes_out_of_its_locker_and_dances_to_a_fast_turn()
    {
        Click("LockerRoom tab");
        Assert.Null(Duck());
        TapLocker();
        TestGame.Run(1);
        Assert.False(Duck()!.IsDancing);

        // Holding the key for a second turns the room fast enough to set the duck dancing.
        Devices.Press(Key.E);
        TestGame.Run(1);
        Devices.ReleaseAll();
        Assert.True(Duck()!.IsDancing);

        TapLocker();
        Assert.Null(Duck());
        TapLocker();
        // Closing the locker ends the dance: the duck that comes out next has the animator flag
        // unset.
        Assert.False(Duck()!.animator.GetBool(Animator.Hash("Dance")));
        // Closes the locker again, so that the touches below start from a shut door.
        TapLocker();

        // Only where the first finger comes down counts.
        var aside = Locker() + new Vector2(100, 0);
        // The touch opens the locker as it lands. The drag away and back, the second finger and
        // both lifts must then leave it open.
        Touch(1, TouchPhase.Began, Locker());
        Assert.NotNull(Duck());
        Touch(1, TouchPhase.Moved, aside);
        Touch(1, TouchPhase.Moved, Locker());
        Touch(2, TouchPhase.Began, Locker());
        Touch(1, TouchPhase.Ended, Locker());
        Touch(2, TouchPhase.Ended, Locker());
        Assert.NotNull(Duck());
        Click("Game tab");
        Click("LockerRoom tab");
        // Coming back to the tab finds the locker shut: the door stands at angle 0 and the duck is
        // gone.
        Assert.Equal(0, Scenes.FindComponent<DrawerToggleAnimator>()!.Owner.Children[0].Transform.LocalEulerAngles.Y);
        Assert.Null(Duck());

        static OiiaController? Duck() => Scenes.FindComponent<OiiaController>();

        static void TapLocker()
        {
            // Gives the door a second to finish its last move before it is tapped again.
            TestGame.Run(1);
            TestGame.ClickAt(Locker());
        }

        static void Touch(int finger, TouchPhase phase, Vector2 point)
        {
            // Time passes after each phase, so that the game meets them one by one and not all in
            // one frame.
            Devices.Touch(finger, phase, point);
            TestGame.Run(0.1f);
        }

        // A point on the door, a little beside its hinge and one unit up, projected through the
        // camera at each call, so it still fits after the view has moved.
        static Vector2 Locker() => CameraComponent.Main!.WorldToScreenPoint(DressingRoom.Hinge + new Vector3(0.25f, 1, 0)).AsVector2();
    }

    void Click(params string[] controls) => Array.ForEach(controls, control => game.Click(control));

    void Own(params string[] ids) => Array.ForEach(ids, id =>
        game.Resolve<WardrobeCustomizationDataManager>().Items[id].IsOwned.Value = true);

    string[] Worn(params WardrobeItemType[] slots) =>
        Array.ConvertAll(slots, slot => game.Resolve<CharacterDataManager>().EquippedItems[slot].Value!.Id);
}
