using Dova.Inventory;
using Dova.Persistence;
using Newtonsoft.Json;

namespace Dova.Play.Saving;

/// <summary>What a player has, and what he has done for it. The one must follow from the other in every save.</summary>
sealed record Account(
    int Races, int Rating, int RoadPaid, int Unlocked, int Upgrades, int Chests,
    int Coins, int Gems, int Stars, int Tickets)
{
    const int Money = 500, RacesBefore = 11, RatingBefore = 275, PaidBefore = 125, TicketsBefore = 2;

    /// <summary>The next race unlocks a scooter, brings chests and passes three steps of the road; a challenge waits.</summary>
    public static SaveData Start
    {
        get
        {
            var save = Shopper.With(Money, RacesBefore) with
            {
                TrophyRoad = new() { Rating = RatingBefore, MaxRating = RatingBefore, RewardsRating = PaidBefore },
                Challenge = new() { IsUnlocked = true },
                // Seen by nobody, and so drawn as cheaply as can be.
                Settings = new() { IsValid = true, IsBenchmarkPerformed = true, RenderScale = 0.4f, QualityLevel = 0, Locale = "en" },
            };
            save.Inventory.Items![(byte)ItemType.TicketCurrency] = TicketsBefore;
            return save;
        }
    }

    public static Account Of(SaveData save)
    {
        var items = save.Inventory.Items ?? [];
        return new(save.Levels.CompletedCount, save.TrophyRoad.Rating, save.TrophyRoad.RewardsRating,
            save.Vehicles.VehiclesData?.Values.Count(vehicle => vehicle.IsUnlocked) ?? 0,
            save.Vehicles.VehiclesData?.Values.Sum(vehicle => vehicle.UpgradeSteps!.Values.Sum()) ?? 0,
            save.ChestOffer.GrantedContent?.Count ?? 0,
            Of(ItemType.SoftCurrency), Of(ItemType.HardCurrency), Of(ItemType.StarCurrency), Of(ItemType.TicketCurrency));

        int Of(ItemType item) => items.GetValueOrDefault((byte)item);
    }

    public static Account Read(string data) => Of(JsonConvert.DeserializeObject<SaveData>(data));

    /// <summary>Null when every deed stands there with its price and its pay.</summary>
    public string? Fault()
    {
        const int UpgradePrice = 100, PackPrice = 25, PackCoins = 400, ChestCoins = 250;

        var races = Races - RacesBefore;
        var challenges = (Stars - Money - 3 * races) / 12;
        var packs = (Money + (RoadPaid >= 170 ? 20 : 0) - Gems) / PackPrice;
        var due = this with
        {
            Rating = RatingBefore + 22 * races,
            Unlocked = races > 0 ? 3 : 2,
            Coins = Money + 180 * races + (RoadPaid >= 280 ? 200 : 0) + ChestCoins * Chests + PackCoins * packs - UpgradePrice * Upgrades + 260 * challenges,
            Gems = Money + (RoadPaid >= 170 ? 20 : 0) - PackPrice * packs,
            Stars = Money + 3 * races + 12 * challenges,
            Tickets = TicketsBefore + (RoadPaid >= 230 ? 2 : 0) - challenges,
        };
        return this == due ? null : $"{this} should be {due}";
    }
}
