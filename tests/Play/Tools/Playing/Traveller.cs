using Dova.Challenge;
using Dova.ChestOffer;
using Dova.Common.TimeScale;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inputs;
using Dova.Inventory;
using Dova.PlayerProfile;
using Dova.Tutorial.UI;
using Dova.UI;
using Panto;

namespace Dova.Play.Playing;

/// <summary>Somebody who plays the game from a new save, by real input alone. He never takes an advert and never pays.</summary>
sealed partial class Traveller : IDisposable
{
    /// <summary>Who wants to come last waits for the others this far before the line.</summary>
    const float WaitingDistance = 250;

    readonly MenuHands hands;
    readonly RandomSource dice;

    public Traveller(InputDevice device, int seed, Film? film = null)
    {
        (Album, dice) = (new Album(film), new RandomSource(seed));
        Game = new TestGame(seed, film, prepare: Album.Open);
        hands = new MenuHands(Game, device);
        CoverWatch.Follow(Game);
        Ledger = new Ledger(Inventory);
        TestGame.RunUntil(() => !Album.IsNew(Game.Window), 2);
    }

    public TestGame Game { get; }
    public Album Album { get; }
    public Ledger Ledger { get; }

    /// <summary>He lets everybody pass, and upgrades nothing until the game warns him.</summary>
    public bool IsIdler { get; init; }

    public int Races => Game.Levels.CompletedCount.Value;

    /// <summary>After how many races each advert came that he hadn't asked for.</summary>
    public List<int> Adverts { get; } = [];

    public InventoryStorage Inventory => Game.Resolve<InventoryStorage>();

    bool IsOnGrid => Game.IsAtStart && Game.Resolve<CarInputsProvider>().IsAccelerationActive && Shopper.Advert == null;

    /// <summary>From the grid over the line and through all screens to the next grid. Gives his place.</summary>
    public int Race()
    {
        var race = Game.Race;
        var place = Ride(race.Resolve<RaceSystem>());
        Album.Races = Races;
        // He can't wait for the next one, and lets go when he sees its grid.
        TestGame.Steer(0, 1);
        GoOn(() => Game.Window is RaceStartScreen && Game.Race != race || Game.Window is ChallengesScreen);
        Devices.ReleaseAll();
        GoToGrid();
        return place;
    }

    public void Restart(TimeSpan away)
    {
        Game.Restart(away, seed: dice.Range(1, 1_000_000));
        Ledger.Follow(Inventory);
        CoverWatch.Follow(Game);
        GoToGrid();
    }

    public void Dispose() => Game.Dispose();

    int Ride(RaceSystem race)
    {
        var rider = new ScriptedRider(IsIdler ? RiderSkill.Plain : RiderSkill.Average, Game.Cars, dice, hands.Device);
        var (player, time) = (race.Cars[0], Game.Resolve<TimeScaleController>());
        var lesson = 0f;
        Game.Expect(() => Steer() && race.IsRaceActive, 5, "start");
        Game.Expect(() => Steer() && !race.IsRaceActive, 300, $"finish of {Game.Level}");
        Devices.ReleaseAll();
        return player.PlaceIndex + 1;

        bool Steer()
        {
            // A lesson all but stops the time. He reads it, then does as he is told.
            lesson = time.TimeScale < 0.5f ? lesson + TestGame.Frame : 0;
            if (lesson is > 0 and < 1.5f)
                return true;
            var waits = IsIdler && race.IsRaceActive && player.DistanceToFinish < WaitingDistance && race.Cars.Skip(1).Any(rival => rival.IsActive);
            rider.Ride(TestGame.Frame, accelerates: !waits);
            if (lesson > 0 && Time.FrameCount % 30 == 0)
                (Scenes.FindComponent<NitroTutorialScreen>() != null ? rider.Stunts.FireNitro : (Action)(() => rider.Stunts.DoTrick()))();
            return true;
        }
    }

    /// <summary>Offers and lessons come a moment after the grid.</summary>
    void GoToGrid()
    {
        do
        {
            GoOn(() => IsOnGrid);
            TestGame.Run(0.4f);
        }
        while (!IsOnGrid);
    }

    void GoOn(Func<bool> until)
    {
        for (var end = Time.UnscaledNow + 120; !until(); TestGame.Run(0.1f))
        {
            if (Time.UnscaledNow > end)
                throw new TimeoutException($"A dead end on {Game.Window} after {Races} races. {Game.Faults.LastOrDefault()}");
            if (Shopper.Advert != null)
            {
                Adverts.Add(Races);
                Game.Expect(() => Shopper.Advert == null, 10, "end of the advert");
            }
            else if (Game.Resolve<UIFrame>().IsInteractable && !Album.IsNew(Game.Window))
                Answer();
        }
    }

    /// <summary>Does what the window in front asks for.</summary>
    void Answer()
    {
        if (Scenes.FindComponent<ControlHighlighter>() is { IsActiveAndEnabled: true } lifted)
        {
            TestGame.Run(0.8f);
            hands.Use(lifted.GetComponent<Selectable>()!);
            return;
        }
        switch (Game.Window)
        {
            case RaceStartScreen or RaceScreen or null:
                return;
            case LockerRoomScreen when Game.Resolve<Tutorial.TutorialController>().IsActive:
                return;
            case GarageScreen { ViewModel.ShowContinueButton.Value: true }:
                if (Upgrade())
                    hands.Use("common.continue");
                break;
            case FinishScreen when Races is 4 or 5 && Races > lastMultiplied:
                MultiplyForGems();
                break;
            case ChestOfferScreen { ViewModel.IsFree.Value: true }:
                hands.Use("chest.open");
                TestGame.Run(1);
                if (MenuHands.Find("chest.collect") is [var collect])
                    hands.Use(collect);
                break;
            case ProfileNameChangeScreen when hands.Device != InputDevice.Gamepad:
                Devices.Type("Wanda");
                TestGame.Press(Key.Enter);
                break;
            default:
                hands.Leave();
                break;
        }
        TestGame.Run(0.3f);
    }
}
