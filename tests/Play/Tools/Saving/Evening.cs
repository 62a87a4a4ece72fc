using System.Diagnostics;
using System.Globalization;
using Dova.ChestOffer;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.Persistence;
using Dova.UI;
using Newtonsoft.Json;
using Panto;

namespace Dova.Play.Saving;

/// <summary>
/// Plays the real program on its own clock, and keeps a diary beside the save of what the player has. Its lines outlive whatever ends
/// the program.
/// </summary>
static class Evening
{
    /// <summary>The variable that says which part of the evening is played.</summary>
    public const string Choice = "DOVA_EVENING";

    public const string Diary = "diary.txt";

    /// <summary>Begins the line with the milliseconds that a save costs a frame: usually, and at most.</summary>
    public const string Cost = "cost";

    /// <summary>A race and all screens after it; or a purchase, and then a challenge with all screens after that.</summary>
    public static readonly string[] Parts = ["race", "challenge"];

    static Account? written;

    static UIFrame Frame => ContainerProvider.Instance.Resolve<UIFrame>()!;

    static bool IsAtStart => Frame is { CurrentWindow: RaceStartScreen, IsInteractable: true };

    public static void Begin()
    {
        Write($"pid {Environment.ProcessId}");
        FrameLoop.Add(FramePhase.Drawing, WriteDown);
        // A purchase of the last frame, which isn't drawn any more.
        App.Quitting += WriteDown;
        MainThread.Run(() => PlayAsync().Forget());
    }

    /// <summary>The diary of a game that was played in this folder: when each change came, and the moments that the player has named.</summary>
    public static (DateTime Time, string Text)[] Read(string folder)
    {
        var path = Path.Combine(folder, Diary);
        // The last line may have been cut off with the game.
        return !File.Exists(path) ? [] : [.. File.ReadAllText(path).Split('\n')[..^1].Select(line => line.Split(' ', 2))
            .Select(parts => (new DateTime(long.Parse(parts[0], CultureInfo.InvariantCulture), DateTimeKind.Utc), parts[1]))];
    }

    static void Write(string text) =>
        File.AppendAllText(Path.Combine(App.PersistentDataPath, Diary), $"{DateTime.UtcNow.Ticks} {text}\n");

    static void WriteDown()
    {
        if (SaveWatch.Now() is { } account && account != written)
            Write(JsonConvert.SerializeObject(written = account));
    }

    static async Task PlayAsync()
    {
        await Wait.Until(() => ContainerProvider.Instance.Resolve<PersistenceManager>() is { IsLoaded: true } && IsAtStart);
        await Wait.Seconds(1, TimeKind.Real);
        if (Environment.GetEnvironmentVariable(Choice) == Parts[1])
        {
            Write("begins");
            await ShopAsync();
            await RideChallengeAsync();
        }
        else
        {
            await FinishAsync(place: 2);
            Write("begins");
        }
        await GoOnAsync(() => IsAtStart || Frame.CurrentWindow is Challenge.ChallengesScreen);
        Write("ends");
        await MeasureAsync();
    }

    /// <summary>What a frame pays that takes the picture of all records. Writing it is another thread's work.</summary>
    static async Task MeasureAsync()
    {
        var milliseconds = new double[300];
        for (var i = 0; i < milliseconds.Length; i++, await Wait.NextFrame())
        {
            var (start, waited) = (Stopwatch.GetTimestamp(), WaitedForProcessor());
            ContainerProvider.Instance.Resolve<PersistenceManager>()!.Save();
            milliseconds[i] = (Stopwatch.GetElapsedTime(start) - (WaitedForProcessor() - waited)).TotalMilliseconds;
        }
        Array.Sort(milliseconds);
        Write(string.Create(CultureInfo.InvariantCulture, $"{Cost} {milliseconds[milliseconds.Length / 2]:0.00} {milliseconds[^1]:0.00}"));
    }

    /// <summary>How long this thread could have run while others did: that is the machine's fault, not the game's.</summary>
    static TimeSpan WaitedForProcessor() =>
        TimeSpan.FromMicroseconds(long.Parse(File.ReadAllText("/proc/thread-self/schedstat").Split(' ')[1], CultureInfo.InvariantCulture) / 1000);

    static async Task ShopAsync()
    {
        await ClickAsync("Store tab");
        await Wait.Until(() => Frame.CurrentWindow is StoreScreen);
        for (var i = 0; i < 2; i++)
            await ClickAsync("coins_1");
        await GoOnAsync(() => IsAtStart);
    }

    static async Task RideChallengeAsync()
    {
        await ClickAsync("Challenge tab");
        await ClickAsync("Enter");
        await Wait.Until(() => Frame.CurrentWindow is Challenge.ChallengesScreen == false && IsAtStart);
        await Wait.Seconds(1, TimeKind.Real);
        await FinishAsync(place: 3);
    }

    static async Task FinishAsync(int place)
    {
        var race = TestGame.CurrentRace.Resolve<RaceSystem>();
        Devices.Press(Key.W);
        await Wait.Until(() => race.IsRaceActive);
        await Wait.Seconds(0.5, TimeKind.Real);
        Devices.Release(Key.W);
        TestGame.End(race, place);
    }

    /// <summary>Opens the chest without picking up what it holds, buys an upgrade, and takes the plain way out of everything else.</summary>
    static async Task GoOnAsync(Func<bool> until)
    {
        while (!until())
        {
            await Wait.Seconds(0.7, TimeKind.Real);
            if (Frame.CurrentWindow is ChestOfferScreen { ViewModel.IsFree.Value: true })
                await ClickAsync("chest.open");
            else if (Frame.CurrentWindow is GarageScreen && written!.Upgrades == 0)
                await ClickAsync("Upgrade");
            else if (Navigation.WayOut() != null)
                await TapAsync(() => Devices.Press(Key.Escape), () => Devices.Release(Key.Escape));
        }
    }

    static async Task ClickAsync(string name)
    {
        SceneObject? control = null;
        await Wait.Until(() =>
        {
            // A card's button has no name of its own.
            control = Scenes.FindComponents<Selectable>().FirstOrDefault(found => found.IsActiveAndEnabled && IsIt(found.Owner))?.Owner;
            if (control != null && Time.FrameCount % 10 == 0)
                TestGame.ScrollTo(control);
            return Array.Exists(TestGame.Controls(), found => found.Owner == control);
        });
        await Wait.Seconds(0.5, TimeKind.Real);
        Devices.MoveMouse(TestGame.PlaceOf(control!));
        await TapAsync(() => Devices.Press(MouseButton.Left), () => Devices.Release(MouseButton.Left));
        await Wait.Seconds(0.7, TimeKind.Real);

        bool IsIt(SceneObject? part) => part != null && (part.Name == name || part.GetComponent<ScrollRect>() == null && IsIt(part.Parent));
    }

    static async Task TapAsync(Action press, Action release)
    {
        press();
        await Wait.NextFrame();
        await Wait.NextFrame();
        release();
    }
}
