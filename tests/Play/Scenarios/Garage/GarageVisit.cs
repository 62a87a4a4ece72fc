/*
 * Runs the parts of the garage scenario and holds the helpers that they share. Run gives each
 * chosen part a new game with a save of its own and adds a check for faults at the end, while one
 * film takes the pictures of them all. Workshop buys upgrades, turns the preview and rides on from
 * the grid; ManyVisits goes in and out repeatedly and compares the number of objects, subscribers
 * and bytes. Open, Picture, Named and Shown do the clicking and looking, so a part reads as a list
 * of a player's steps.
 */
using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Rendering;
using Dova.Garage;
using Dova.Inputs;
using Dova.Inventory;
using Dova.Subscenes;
using Dova.UI;
using Dova.Vehicles;
using Vell;
using Vell.Checking;

namespace Dova.Play.Scenarios;

/// <summary>The garage, the locker room, the profile and an unlock, by a player's clicks: <c>garage [folder] [part] [height]</c>.</summary>
static partial class GarageVisit
{
    /// <summary>
    /// Enough rounds for something left behind at each visit to stand out clearly in the counts.
    /// </summary>
    const int Visits = 100;

    [Scenario("garage")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = Film.For(args, args.Length > 2 ? int.Parse(args[2]) : 540);
        (string Name, int Races, Action<TestGame, Report> Play)[] parts =
            [("workshop", 20, Workshop), ("wardrobe", 10, Wardrobe), ("unlock", 6, Unlock), ("visits", 10, ManyVisits)];
        // The second argument is searched for the names, so "workshop,unlock" plays two parts;
        // without it all four are played.
        foreach (var (name, races, play) in parts.Where(part => args.Length < 2 || args[1].Contains(part.Name)))
        {
            // Disposed at the end of each round, before the next game is made, so no part sees
            // another's purchases.
            using var game = new TestGame(film: film, save: TestGame.After(races));
            play(game, report);
            report.Check($"{name}: faults", game.Faults.FirstOrDefault() ?? "none", game.Faults.Count == 0);
        }
        return report;
    }

    static void Workshop(TestGame game, Report report)
    {
        var inventory = game.Resolve<InventoryStorage>();
        var power = game.Resolve<CombatPowerDataManager>().CurrentCombatPower;
        var gauge = game.Resolve<CombatPowerWidgetViewModel>().CombatPower.Value;
        // Noted before the first upgrade; the checks on power and on the gauge's colour compare
        // with these.
        var (colorBefore, powerBefore) = (gauge.Color.Value, power.Value);
        // An upgrade costs 100 here, as the step from 7000 to 6900 below shows, so 90 is just too
        // little.
        inventory.Set(ItemType.SoftCurrency, 90, null);
        Open<GarageScreen>(game, "Garage tab");
        game.Click("Upgrade");
        game.WaitFor<NotEnoughMoneyScreen>();
        game.Picture("garage-too-poor");
        report.Check("too poor: coins, power", (inventory.QuantityOf(ItemType.SoftCurrency), power.Value),
            inventory.QuantityOf(ItemType.SoftCurrency) == 90 && power.Value == powerBefore && IsOnShow<GarageScene>());
        TestGame.Press(Key.Escape);

        inventory.Set(ItemType.SoftCurrency, 7000, null);
        game.Click("Upgrade");
        TestGame.Run(0.12f);
        game.Picture("garage-upgrade");
        report.Check("an upgrade: coins, power", (inventory.QuantityOf(ItemType.SoftCurrency), power.Value),
            inventory.QuantityOf(ItemType.SoftCurrency) == 6900 && power.Value == powerBefore + 1);
        // One upgrade is already bought, and these 14 bring the sum to 15. Steps 1 to 6 go to the
        // first button, 7 to 11 to the second and 12 to 14 to the third, which makes 7, 5 and 3.
        // The buttons are looked up again at each step.
        for (var step = 1; step < 15; step++)
        {
            game.Click(Named("Upgrade").ElementAt(step switch { < 7 => 0, < 12 => 1, _ => 2 }));
            if (step == 10)
                Picture(game, "garage", after: 3.5f);
        }
        game.WaitFor<UI.Rewards.RewardScreen>();
        Picture(game, "garage-power-skin");
        TestGame.Press(Key.Escape);
        game.WaitFor<GarageScreen>();
        TestGame.Run(0.3f);
        report.Check("at 15 upgrades the turntable shows", Shown(), Shown() == "bike_iron");

        // Kept as a point on the screen, so that the ten presses follow each other without a
        // search for the button in between.
        var next = TestGame.PlaceOf(Named("Next").Single());
        game.Click("Previous");
        for (var press = 0; press < 10; press++)
            TestGame.ClickAt(next);
        Picture(game, "garage-locked");
        report.Check("after ten quick presses it shows", Shown(), Shown() == "bike_gold");
        game.Click("garage.skins");
        Picture(game, "garage-skins");
        TurnTable(game, report, game.Resolve<GarageScreenViewModel>().VehiclePreviewRotator.Value, "garage");
        TestGame.ClickAt(CameraComponent.Main!.WorldToScreenPoint(Art.Rooms.Workshop.Drawer).AsVector2());
        report.Check("a click opens the drawer", "", Scenes.FindComponent<DrawerToggleAnimator>()!.IsOpen);
        foreach (var vehicle in (VehicleType[])[VehicleType.Skateboard, VehicleType.Scooter, VehicleType.Wing])
        {
            game.Click(vehicle.ToString());
            game.Click("Upgrade");
            game.Click("Upgrade");
            game.Click("garage.skins");
            Picture(game, $"garage-{vehicle}".ToLowerInvariant());
        }

        // Leaving must undo what the garage took over: its scene is gone, the main camera is the
        // race's again, and player and input are active. The ride at the end shows that the race
        // can still be played.
        TestGame.Press(Key.Escape);
        game.WaitFor<RaceStartScreen>();
        Picture(game, "back-on-the-grid");
        report.Check("level, camera and input are back", "", !IsOnShow<GarageScene>() && CameraComponent.Main == game.Camera.Camera
            && game.Player.IsActiveAndEnabled && game.Resolve<CarInputsProvider>().IsActive);
        report.Check("the colour of power has changed", gauge.Color.Value, gauge.Color.Value != colorBefore);
        game.RideToFinish();
    }

    static void ManyVisits(TestGame game, Report report)
    {
        var (garage, room) = (game.Resolve<GarageScreenViewModel>(), game.Resolve<LockerRoomScreenViewModel>());
        // The first visits create things that are kept for good. Counting starts after them, so
        // what grows later was left behind by a visit.
        for (var i = 0; i < 3; i++)
            Visit();
        var (before, memory) = (Census(), GC.GetTotalMemory(forceFullCollection: true));
        for (var i = 0; i < Visits; i++)
            Visit();
        // The forced collection leaves out garbage that merely hasn't been cleared yet. The result
        // is in KB, so the limit is one megabyte.
        var grown = (GC.GetTotalMemory(forceFullCollection: true) - memory) / 1024;
        report.Check($"objects and subscribers after {Visits} visits", $"{Census()}, before {before}", Census() == before);
        // The publisher's stand-in keeps its last thousand entries, and is still filling that list.
        report.Check("memory grown, KB", grown, grown < 1024);

        void Visit()
        {
            game.Click("Garage tab");
            game.Click("garage.skins");
            game.Click("Next");
            game.Click("Previous");
            game.Click("LockerRoom tab");
            game.Click("Top");
            game.Click("Game tab");
            game.WaitFor<RaceStartScreen>();
        }

        (int, int) Census()
        {
            // A second of play lets closing screens finish before they are counted.
            TestGame.Run(1);
            // Fetched anew for each count, because a visit may put another view model in place of
            // the old one.
            IViewModel[] models = [garage, garage.BikesTabButton.Value, garage.BikesTabButton.Value.SkinsTabButton.Value, room,
                room.TopTabButton.Value.Tab, game.Resolve<LockerRoomViewModel>().CurrentCharacter.Value];
            return (Scenes.FindComponents<Component>(includeInactive: true).Count, models.Sum(SubscriberCount.Of));
        }
    }

    /// <summary>
    /// Turns the table by mouse, key and stick, one after the other. It expects a drag to the right
    /// to give a negative heading, eight idle seconds to bring the table back to the front, Q to
    /// turn it positive and the stick to take it from there to the other side.
    /// </summary>
    static void TurnTable(TestGame game, Report report, Transform table, string place)
    {
        // Half a unit above the table's origin, so that the drag begins on what stands there.
        var middle = CameraComponent.Main!.WorldToScreenPoint(table.Position + Vector3.UnitY * 0.5f).AsVector2();
        TestGame.Drag(middle, middle + new Vector2(Screen.Width * 0.05f, 0), seconds: 0.5f);
        var dragged = Heading();
        TestGame.Run(8);
        var rested = Heading();
        Devices.Press(Key.Q);
        TestGame.Run(0.5f);
        Devices.ReleaseAll();
        var byKey = Heading();
        Devices.Move(GamepadAxis.RightStick, Vector2.UnitX);
        TestGame.Run(1);
        Devices.ReleaseAll();
        report.Check($"{place}: degrees dragged, at rest, by key, by stick", $"{dragged:0} {rested:0} {byKey:0} {Heading():0}",
            dragged < -20 && MathF.Abs(rested) < 1 && byKey > 45 && Heading() < -45);

        // Brings the angle into -180 to 180, so that a small turn to either side stays near zero:
        // 350 becomes 890, then 170, then -10, while 20 stays 20.
        float Heading() => (table.LocalEulerAngles.Y + 540) % 360 - 180;
    }

    static void Open<T>(TestGame game, string control) where T : Component, Panto.IWindow
    {
        game.Click(control);
        game.WaitFor<T>();
    }

    /// <summary>
    /// Lets the game run first, so that the picture shows a screen that has settled; a short time
    /// catches a movement midway.
    /// </summary>
    static void Picture(TestGame game, string name, float after = 1)
    {
        TestGame.Run(after);
        game.Picture(name);
    }

    /// <summary>
    /// Evaluated when it is read, so a result that is kept and read later shows the controls of
    /// that later moment.
    /// </summary>
    static IEnumerable<SceneObject> Named(string name) => TestGame.Controls().Select(control => control.Owner)
        .Where(owner => owner.Name == name);

    static bool IsOnShow<T>() where T : Component => Scenes.FindComponent<T>() != null;

    /// <summary>All vehicles in the garage.</summary>
    static string Shown() =>
        string.Join(' ', Scenes.FindComponent<GarageScene>()!.Owner.GetComponentsInChildren<VehiclePreview>().Select(preview => preview.Owner.Name));
}
