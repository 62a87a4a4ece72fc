/*
 * Follows the reward of six races from the finish screen to the saved inventory. For each place
 * PayEachPlace compares the amounts shown with the needle's sector, takes the reward by one
 * button, compares the payment with the inventory and watches the coin counter catch up. Then it
 * kills and restarts the game to see that the reward and the progress were kept. The expected
 * amounts are worked out here from the needle's place on screen, apart from the game's own sum.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.UI;
using Dova.UI.ItemFlow;

namespace Dova.Play.Scenarios;

/// <summary>A new player's first six races, one in each place, with every way to take the reward.</summary>
static class Payouts
{
    /// <summary>
    /// The index gives the place, so the first entry is the win; Coins is the reward before the
    /// needle multiplies it.
    /// </summary>
    static readonly (string Button, int Coins)[] Races =
        [("Free", 200), ("Free", 180), ("Collect", 160), ("Gems", 150), ("Advert", 140), ("Collect", 130)];

    /// <summary>
    /// Factors of five sectors of equal width, from left to right.
    /// </summary>
    static readonly float[] Sectors = [1.5f, 2, 3, 2, 1.5f];

    public static void PayEachPlace(Report report, TestGame game)
    {
        foreach (var (index, (button, coins)) in Races.Index())
        {
            var name = $"place {index + 1}";
            var inventory = game.Resolve<InventoryStorage>();
            game.FinishAs(index + 1);
            var screen = game.WaitFor<FinishScreen>().Owner;
            // The wait grows from 1.3 to 2.15 seconds, so the needle is caught at another point in
            // each race. Five sectors have three different factors, hence three amounts: 300, 400
            // and 600 for 200 coins.
            var amounts = FollowNeedle(screen, coins, 1.3f + 0.17f * index);
            report.Check($"{name}: amounts under the needle", string.Join(' ', amounts), amounts.Count == 3 && !amounts.Contains(0));

            var before = inventory.QuantityOf(ItemType.SoftCurrency);
            game.Click(button);
            game.Expect(() => inventory.QuantityOf(ItemType.SoftCurrency) != before, 30, "reward");
            // The needle is read after the payment, so it must still stand where the click stopped
            // it. 'Collect' pays the plain coins.
            var (due, total) = (button == "Collect" ? coins : UnderNeedle(screen, coins), inventory.QuantityOf(ItemType.SoftCurrency));
            report.Check($"{name}: '{button}' pays", total - before, total - before == due);
            // This must follow the payment at once: the first number seen has to be the old
            // quantity, and the counter then has to climb to the new one in more than five
            // readings.
            var counted = WatchCounter(game, name, out var nearest);
            report.Check($"{name}: the counter", string.Join(' ', counted),
                counted.Count > 5 && counted[0] == before && counted[^1] == total && counted.SequenceEqual(counted.Order()));
            report.Check($"{name}: pixels between the last coin and the counter", Math.Round(nearest), nearest < Screen.Height / 10f);

            game.GoToNextGrid();
            var owned = Owned(game);
            game.Restart(isKilled: true);
            report.Check($"{name}: after the program died", Owned(game), Owned(game) == owned && game.Levels.CompletedCount.Value == index + 1);
        }
    }

    /// <summary>
    /// The storage is resolved anew in each call, so after a restart this reads what was loaded and
    /// not the old game's objects. The first item type is left out.
    /// </summary>
    static string Owned(TestGame game) => string.Join(' ', Enum.GetValues<ItemType>().Skip(1).Select(game.Resolve<InventoryStorage>().QuantityOf));

    /// <summary>The amounts that were shown; 0 stands for one that didn't belong to the needle's sector.</summary>
    static SortedSet<int> FollowNeedle(SceneObject screen, int coins, float seconds)
    {
        SortedSet<int> amounts = [];
        // The condition stays false on purpose, which makes RunUntil sample until the time is up.
        TestGame.RunUntil(() =>
        {
            var shown = FirstNumber(Part(screen, "Multiplied"));
            amounts.Add(shown == UnderNeedle(screen, coins) ? shown : 0);
            return false;
        }, seconds);
        return amounts;
    }

    static int UnderNeedle(SceneObject screen, int coins)
    {
        var way = Part(screen, "Way").Transform.Rectangle!.WorldRect;
        var part = (TestGame.PlaceOf(Part(screen, "Needle")).X - way.X) / way.Width;
        // Halfway along, part is 0.5, 0.5 * 5 gives sector 2 and 200 coins become 600. At the
        // right end the product is 5, which the clamp brings back to sector 4.
        return (int)(coins * Sectors[Math.Clamp((int)(part * Sectors.Length), 0, Sectors.Length - 1)]);
    }

    static List<int> WatchCounter(TestGame game, string name, out float nearest)
    {
        var counter = Part(Scenes.FindComponent<CurrencyPanel>()!.Owner, nameof(ItemType.SoftCurrency));
        var landing = Part(counter, "Landing");
        List<int> counted = [];
        nearest = float.PositiveInfinity;
        for (var frame = 0; frame < 1.55f / TestGame.Frame; frame++)
        {
            if (counted.Count == 0 || counted[^1] != FirstNumber(counter))
                counted.Add(FirstNumber(counter));
            // Overwritten while a coin is in flight, so what remains is the last distance seen and
            // not the smallest. It stays infinite, and fails the check, if no coin ever flew.
            if (landing.GetComponentsInChildren<FlowItem>() is [.., var last])
                nearest = Vector2.Distance(TestGame.PlaceOf(last.Owner), TestGame.PlaceOf(landing));
            if (frame == 64 && name.EndsWith('1'))
                game.Picture("flight");
            else
                TestGame.Run(TestGame.Frame);
        }
        return counted;
    }

    static SceneObject Part(SceneObject within, string name) => within.GetComponentsInChildren<RectTransform>().First(part => part.Owner.Name == name).Owner;

    /// <summary>
    /// Joins the digits of the first text, so separators don't matter: "1 250" gives 1250. A text
    /// without digits makes int.Parse throw.
    /// </summary>
    static int FirstNumber(SceneObject within) => int.Parse(string.Concat(TestGame.Texts(within)[0].Where(char.IsDigit)));
}
