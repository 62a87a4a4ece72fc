/*
 * Sends the traveller from the grid to the menus and back, to claim, dress, upgrade, look around
 * or ride challenges. Most trips go through Visit: Open presses a control and waits for its window
 * to settle, an action works there, and GoToGrid answers whatever is in front until he stands on
 * the grid again. Upgrade and MultiplyForGems are called from Answer while he passes through the
 * garage and finish screens. The fields keep the race counts by which errands are spaced out, and
 * whether the low power warning has come.
 */
using Dova.Challenge;
using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Garage;
using Dova.Inventory;
using Dova.Quests;
using Dova.TrophyRoad;
using Dova.UI;
using Dova.Vehicles;
using Panto;

namespace Dova.Play.Playing;

// What he does between two races.
sealed partial class Traveller
{
    /// <summary>
    /// Set once by RunErrands. Until then Upgrade buys nothing for an idler.
    /// </summary>
    bool isWarned;
    /// <summary>
    /// Race counts at the last time of each. Starting from 0, challenges and free gems wait at
    /// least until race 8.
    /// </summary>
    int lastChallenge, lastFreeGems, lastMultiplied;

    /// <summary>The races after which the garage had an upgrade that he could pay.</summary>
    public HashSet<int> CouldUpgrade { get; } = [];

    /// <summary>The prices that he read on the buttons he pressed.</summary>
    public int PaidForUpgrades { get; private set; }

    /// <summary>
    /// Counted from 1, in the order in which the challenges were ridden.
    /// </summary>
    public List<int> ChallengePlaces { get; } = [];

    /// <summary>Follows the badges on the start screen, and now and then rides a challenge.</summary>
    public void RunErrands()
    {
        if (Game.Resolve<QuestsAlertsDispatcher>().HasAlert.Value && Has("Quests"))
            Visit<QuestsScreen>("Quests", ClaimQuests);
        // After races 2, 6, 10 and so on, which lets Dress move on by one slot a time.
        if (Races % 4 == 2 && Has("LockerRoom tab"))
            Visit<LockerRoomScreen>("LockerRoom tab", Dress);
        if (Races >= lastFreeGems + 8 && Has("Store tab"))
            Visit<StoreScreen>("Store tab", TakeFreeGems);
        if (!isWarned && Game.Resolve<CombatPowerWidgetViewModel>().IsLowCombatPower.Value)
        {
            // Set before the visit, because the garage it leads to may call Upgrade, which would
            // still hold an idler back.
            isWarned = true;
            Visit<LowCombatPowerScreen>("Power", () => Open<GarageScreen>("power.upgrade"));
        }
        if (Races >= lastChallenge + 8 && Inventory.Has(ItemType.TicketCurrency, 1) && Has("Challenge tab"))
            RideChallenge();
    }

    /// <summary>Opens what no badge leads to, and wants what he can't pay.</summary>
    public void LookAround()
    {
        Visit<SettingsScreen>("Settings");
        Visit<PlayerProfile.ProfileScreen>("Profile");
        Visit<Component>("Power");
        Visit<TrophyRoadScreen>("Trophy road", () =>
        {
            // Peek comes back to the road before the next search, so each search sees that screen
            // and not a pop-up.
            Peek(MenuHands.Find<TrophyRoadLeagueStepViewModel>().Where(gate => gate.Control.Owner.Name == "Gate").Select(gate => gate.Control));
            Peek(MenuHands.Find<TrophyRoadAvatarContentViewModel>().Select(avatar => avatar.Control));
            Peek(MenuHands.Find<TrophyRoadLevelsContentViewModel>().Select(pack => pack.Control));
        });
        Visit<GarageScreen>("Garage tab", () =>
            Peek(MenuHands.Find<UpgradeParameterViewModel>().Where(row => !row.Model.HasEnoughResources.Value).Select(row => row.Control)));
        Visit<LockerRoomScreen>("LockerRoom tab", () =>
        {
            hands.Use("Top");
            hands.Use("Top_RaceJacket_Volt");
            TestGame.Run(0.5f);
            // With 45 stars or more the list is empty, and Peek presses nothing.
            Peek(MenuHands.Find("Buy for stars").Where(_ => !Inventory.Has(ItemType.StarCurrency, 45)));
        });
        if (Has("No-ads offer"))
            Visit<Component>("No-ads offer");
    }

    /// <summary>Rides challenges until he is told that his tickets are gone.</summary>
    public void UseUpTickets()
    {
        // Relies on each ride costing a ticket, or the loop would not end.
        while (Inventory.Has(ItemType.TicketCurrency, 1))
            RideChallenge();
        Visit<ChallengesScreen>("Challenge tab", () => Open<Component>("Enter"));
    }

    /// <summary>
    /// Looks at this moment without waiting, unlike hands.Use, which waits for the control and
    /// complains if it stays away.
    /// </summary>
    static bool Has(string control) => MenuHands.Find(control).Length > 0;

    /// <summary>Buys the cheapest upgrade of all; true when there is nothing more to buy.</summary>
    bool Upgrade()
    {
        // Takes one step a call: choose the vehicle's tab, press the button, or bring up the list
        // of upgrades. Answer calls again while this gives false, and presses on when it gives
        // true, which is also the answer when the cheapest step is too dear.
        var (vehicle, price) = (
            from entry in Game.Resolve<VehiclesDataManager>().Data
            where entry.Value.IsUnlocked.Value
            from track in entry.Value.Data.Values
            where !track.IsMaxState.Value
            orderby track.StepData.Value.UpgradePrice
            select (entry.Key, track.StepData.Value.UpgradePrice)).FirstOrDefault();
        if (vehicle == VehicleType.None || !Inventory.Has(ItemType.SoftCurrency, price))
            return true;
        // Noted before the idler turns away, so that his missed chances count too.
        CouldUpgrade.Add(Races);
        if (IsIdler && !isWarned)
            return true;
        if (Game.Resolve<GarageScreenViewModel>().SelectedTab.Value.VehicleType != vehicle)
            hands.Use($"{vehicle}");
        else if (MenuHands.Find<UpgradeParameterViewModel>().FirstOrDefault(row => row.Model.Price.Value == price).Control is { } button)
        {
            hands.Use(button);
            PaidForUpgrades += price;
        }
        else if (Has("garage.upgrades") && !Has("Upgrade"))
            hands.Use("garage.upgrades");
        return false;
    }

    /// <summary>His gems are enough for one time. At the second he is led to their store.</summary>
    void MultiplyForGems()
    {
        // Answer compares this with Races, so the finish screens after races 4 and 5 get one press
        // each, and the next look at the same screen leaves it.
        lastMultiplied = Races;
        TestGame.Run(1.5f);
        hands.Use("Gems");
    }

    void ClaimQuests()
    {
        // Searches anew after each press. A card whose quest doesn't turn claimed within the half
        // second is pressed again.
        while (MenuHands.Find<QuestViewModel>()
            .FirstOrDefault(quest => quest.Model is { IsComplete.Value: true, IsClaimed.Value: false }).Control is { } card)
        {
            hands.Use(card);
            TestGame.Run(0.5f);
        }
        foreach (var (control, prize) in MenuHands.Find<QuestsMilestoneViewModel>())
            if (prize.IsCompleted.Value && !prize.IsClaimed.Value)
                Peek([control]);
    }

    void Dress()
    {
        string[] slots = ["Shoes", "Head", "Bottom", "FaceDetail", "Top", "FaceMask"];
        // Suites come first when he has 160 gems. Otherwise the slot follows the races: 2 / 4
        // gives 0, Shoes; 6 gives 1, Head; 26 gives 6, which wraps round to Shoes.
        var (slot, currency, button) = Inventory.Has(ItemType.HardCurrency, 160)
            ? ("Suites", ItemType.HardCurrency, "Buy for gems")
            : (slots[Races / 4 % slots.Length], ItemType.StarCurrency, "Buy for stars");
        hands.Use(slot);
        TestGame.Run(0.5f);
        // The last piece in the list that he lacks, that is sold for this currency and that he can
        // pay. When there is none the control is null and he leaves without buying.
        var piece = MenuHands.Find<WardrobeItemViewModel>().LastOrDefault(item => !item.Model.IsOwned.Value
            && item.Model.Price.Value.Item == currency && Inventory.Has(item.Model.Price.Value));
        if (piece.Control == null)
            return;
        hands.Use(piece.Control);
        hands.Use(button);
        Game.Expect(() => piece.Model.IsOwned.Value, 2, $"purchase of {piece.Model.Id}");
    }

    void TakeFreeGems()
    {
        // Noted even when there is no free offer, so he looks again 8 races later and not after
        // every race.
        lastFreeGems = Races;
        if (MenuHands.Find("common.free") is [var free, ..])
            hands.Use(free);
    }

    void RideChallenge()
    {
        lastChallenge = Races;
        Open<ChallengesScreen>("Challenge tab");
        hands.Use("Enter");
        // Waits for the active challenge as well, since a grid alone could belong to an ordinary
        // race. Race then brings him to the next grid, so no Visit is needed.
        Game.Expect(() => IsOnGrid && Game.Resolve<ChallengeSystem>().IsActive, 10, "challenge");
        ChallengePlaces.Add(Race());
    }

    void Open<T>(string control) where T : Component
    {
        var before = Game.Window;
        hands.Use(control);
        // The window must also differ from the one before, or with T as Component the old window
        // would pass at once.
        Game.Expect(() => Game.Window is T && Game.Window != before, 5, $"window behind '{control}'");
        // A window stops being new at its seventh look, and looks are 12 frames apart. The album
        // counts by type and doesn't start over, so later visits hardly wait.
        Game.Expect(() => Game.Resolve<UIFrame>().IsInteractable && !Album.IsNew(Game.Window), 5, "rest");
        TestGame.Run(0.4f);
    }

    void Visit<T>(string control, Action? act = null) where T : Component
    {
        Open<T>(control);
        act?.Invoke();
        GoToGrid();
    }

    /// <summary>Opens the pop-up of the first of these, if there is any, and closes it again.</summary>
    void Peek(IEnumerable<Selectable> controls)
    {
        if (controls.FirstOrDefault() is not { } control)
            return;
        // Kept before the press, as it is both the sign that a pop-up has come and the place to
        // return to. GoOn closes the pop-up through Answer.
        var screen = Game.Window;
        hands.Use(control);
        Game.Expect(() => Game.Window != screen, 5, $"pop-up of '{control.Owner.Name}'");
        GoOn(() => Game.Window == screen && Game.Resolve<UIFrame>().IsInteractable);
        TestGame.Run(0.4f);
        // With keys or gamepad the selection must return to the control that opened the pop-up. A
        // pointer needs no selection, and a screen without a main control isn't checked.
        if (hands.Device != InputDevice.Pointer && Navigation.MainControl() != null && EventSystem.Selected != control.Owner)
            throw new InvalidOperationException($"The selection went to '{EventSystem.Selected?.Name}', not back to '{control.Owner.Name}'.");
    }
}
