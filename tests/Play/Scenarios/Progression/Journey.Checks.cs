using Dova.Engine;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Play.Playing;
using Dova.Tutorial;
using Dova.Vehicles;

namespace Dova.Play.Scenarios;

static partial class Journey
{
    const string FirstTracks = "Beach Harbour Neon Dunes Piers Beach Freight Boardwalk Neon Harbour Rush Dunes Market Boardwalk Piers Ribbon "
        + "Freight Rush Cliffs Market Neon Dunes Cranes Ribbon Cliffs Piers Rush Lagoon Harbour Boardwalk Cranes Beach Skyline Freight Lagoon "
        + "Ribbon Market Skyline Cliffs Midnight";

    const string Round = "Piers Dunes Rush Cranes Boardwalk Skyline Harbour Lagoon Neon Freight Cliffs Ribbon Market Beach Midnight";

    const int FirstOffer = 22;

    /// <summary>Grids of one track: two in the long evening, and two that come right after a start.</summary>
    const int Evening = 56, LateEvening = 71, Morning = 41, LateMorning = 86;

    /// <summary>Rivals wear other clothes in each race, and what has been seen once is kept.</summary>
    const double MostGrowth = 1.1;

    static readonly (int After, string What)[] Unlocks =
    [
        (1, "GarageScreen"), (2, "UnlockNitroScreen"), (2, "TrophyRoadScreen"), (3, "MainMenuPanel"), (3, "nitro lesson"), (3, "wardrobe lesson"),
        (5, "trick lesson"), (5, "Bike skin"), (7, "Skateboard"), (9, "ChestOfferScreen"), (10, "Skateboard skin"), (12, "Scooter"),
        (14, "Scooter skin"), (15, "ProfileNameChangeScreen"), (17, "Bike skin"), (18, "Wing"), (21, "Scooter skin"),
        (22, "WelcomePackOfferScreen"), (25, "Wing skin"), (30, "Skateboard skin"), (46, "Bike skin"), (67, "Scooter skin"), (90, "Wing skin"),
    ];

    /// <summary>They come of mishaps, of paying, of watching adverts, of neglect, or of content that the game doesn't ship.</summary>
    static readonly string[] OffTheWay =
        ["StartFailedPanel", "SaveNoticePanel", "ArtPanel", "StoreBlockerPanel", "VipOfferScreen", "LowCombatPowerScreen", "PaintRewardInfoScreen",
            "ChallengeFinishScreen"];

    static void CheckCourse(Report report, string name, Traveller player, List<Day> diary)
    {
        var tracks = string.Join(' ', [FirstTracks, .. Enumerable.Repeat(Round, MostLevels / 15)]).Split(' ');
        Lists("levels on another track", diary.Where(day => day.Track != tracks[day.Level - 1]).Select(day => $"{day.Level} {day.Track}"));
        Lists("unlocks that didn't come in time", Unlocks.Where(unlock => unlock.After <= player.Races && !HasCome(unlock.After, unlock.What)));
        var drought = diary.Max(day => day.Level - player.CouldUpgrade.Where(level => level <= day.Level).DefaultIfEmpty().Max());
        report.Check($"{name}: most races in a row without an affordable upgrade", drought, drought < 3);
        CheckLedger(report, name, player);
        Lists("warnings and errors", player.Game.Faults.Distinct().Take(5));

        bool HasCome(int after, string what) => diary[after - 1].News.Any(news => news.Split(':')[0] == what)
            || player.Album.FirstShown.Any(view => view.Key.Name == what && view.Value == after);

        void Lists<T>(string what, IEnumerable<T> faults) =>
            report.Check($"{name}: {what}", faults.Any() ? string.Join(", ", faults) : "none", !faults.Any());
    }

    static void CheckLedger(Report report, string name, Traveller player)
    {
        var ledger = player.Ledger;
        var prizes = Road(player).Config.Leagues.SelectMany(league => league.Steps).Where(step => step.Rating <= Road(player).Rating.Value)
            .SelectMany(step => step.Rewards).OfType<InventoryItemContent>().ToLookup(prize => prize.Type, prize => prize.Amount);
        foreach (var item in (ItemType[])[ItemType.SoftCurrency, ItemType.HardCurrency, ItemType.StarCurrency, ItemType.NitroToken])
            report.Check($"{name}: {item}", $"{player.Inventory.QuantityOf(item)} = {ledger.Describe(item)}",
                player.Inventory.QuantityOf(item) == ledger.Balance(item) && ledger.Sum(item, "trophy_road") == prizes[item].Sum());
        var worth = player.Game.Resolve<VehiclesDataManager>().Data.Values.SelectMany(vehicle => vehicle.Data.Values)
            .Sum(track => track.UpgradeSteps[..track.UpgradeStep.Value].Sum(step => step.UpgradePrice));
        report.Check($"{name}: upgrades paid, and owned", $"{player.PaidForUpgrades}, {worth}", player.PaidForUpgrades == worth);
    }

    static void CheckOffers(Report report, Traveller player)
    {
        var offers = player.Album.FirstShown.Where(view => view.Key.Name.Contains("Offer") && view.Key != typeof(ChestOffer.ChestOfferScreen));
        var first = offers.Select(view => view.Value).Concat(player.Adverts).Min();
        report.Check("races before the first offer or advert", $"{first}; adverts after {string.Join(", ", player.Adverts)}", first >= FirstOffer);
    }

    static void CheckViews(Report report, Album album)
    {
        var unseen = Album.AllViews.Except(album.FirstShown.Keys).Select(view => view.Name).Except(OffTheWay).ToArray();
        report.Check("views shown", $"{album.FirstShown.Count}; not shown: {string.Join(", ", unseen.DefaultIfEmpty("none"))}", unseen.Length == 0);
    }

    static void CheckWeight(Report report, List<Day> diary)
    {
        report.Add("megabytes of the whole process", Environment.WorkingSet >> 20);
        foreach (var (early, late) in ((int, int)[])[(Evening, LateEvening), (Morning, LateMorning)])
        {
            var (first, last) = (diary[early - 1].Weight!.Value, diary[late - 1].Weight!.Value);
            report.Check($"megabytes at levels {early} and {late}", $"{first.Bytes >> 20}, {last.Bytes >> 20}", last.Bytes < first.Bytes * MostGrowth);
            report.Check($"objects at levels {early} and {late}", $"{first.Objects}, {last.Objects}", last.Objects < first.Objects * MostGrowth);
        }
    }

    static (long Bytes, int Objects)? Weigh(Traveller player) => player.Races + 1 is Evening or LateEvening or Morning or LateMorning
        ? (GC.GetTotalMemory(forceFullCollection: true), Scenes.FindComponents<Component>(includeInactive: true).Count)
        : null;

    /// <summary>Vehicles, the skins that levels bring, and lessons learnt.</summary>
    static string[] Possessions(Traveller player) =>
    [
        .. player.Game.Resolve<VehiclesDataManager>().Data.Where(vehicle => vehicle.Value.IsUnlocked.Value).Select(vehicle => $"{vehicle.Key}"),
        .. player.Game.Resolve<VehiclesSkinsDataManager>().Skins.Values
            .Where(skin => skin.IsOwned.Value && skin.Config.UnlockRestriction is not (null or VehicleCombatPowerRestriction))
            .Select(skin => $"{skin.Config.Vehicle.VehicleType} skin:{skin.Config.Id}"),
        .. ((string[])["nitro", "wardrobe", "trick"]).Where(player.Game.Resolve<TutorialController>().IsTutorialCompleted)
            .Select(id => $"{id} lesson"),
    ];
}
