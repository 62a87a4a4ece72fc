using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;
using Dova.Inventory;
using Dova.Restrictions;
using Dova.UI;
using Dova.UI.Toasts;
using Panto;
using Vell;

namespace Dova.Prewarm;

/// <summary>
/// Makes and shows behind the first load screen what would stall the game where it is first seen. It works while the level settles.
/// </summary>
public sealed class InterfacePrewarm(UIFrame uiFrame, IViewFactory viewFactory, NitroDataManager nitro, InventoryStorage inventory,
    RestrictionsProcessor restrictions, StoreScreenViewModel store, LevelLoadingLocker loading)
{
    /// <summary>Seconds in which what fades in is seen whole.</summary>
    const float FadeTime = 0.3f;

    /// <summary>Namespaces of what first happens in the middle of a race, or as a place of the menu opens.</summary>
    static readonly string[] FirstCode = ["Dova.Core", "Dova.CarPhysics", "Dova.Camera", "Dova.VFX", "Dova.CharacterMeta", "Dova.UI.Toasts",
        "Dova.Garage", "Dova.UI.Commands", "Dova.Subscenes", "Dova.Vehicles", "Dova.Customization", "Dova.Inputs", "Dova.Common", "Dova.Culling",
        "Dova.Quests", "Dova.Analytics", "Dova.GameContent"];

    /// <summary>What the first press of a button needs.</summary>
    static readonly string[] PointerCode = ["Dova.Engine.Interface", "Dova.Engine.Input"];

    Task? work;

    public Task RunAsync() => work ??= WorldRenderer.Current == null ? Task.CompletedTask : ShowAllAsync();

    async Task ShowAllAsync()
    {
        // The riders come with the level's first frame, and the race with them.
        await Wait.NextFrame();
        await Task.WhenAll(ShowToastsAsync(), ShowRaceAsync(), ShowStoreAsync());
        CompileLaterAsync().Forget(this);
    }

    /// <summary>While the player looks at the start line, or after his first race. Until then the start needs all cores.</summary>
    async Task CompileLaterAsync()
    {
        const float SecondsToRideOff = 0.5f;

        await loading.WaitUnlockAsync();
        // Who has held the throttle all along rides first.
        do
            await Wait.Seconds(SecondsToRideOff, TimeKind.Unscaled);
        while (CompileAhead.IsResting);
        PhysicsWorld.CompileAhead();
        CompileAhead.Begin(typeof(RaceSystem).Assembly, FirstCode);
        CompileAhead.Begin(typeof(Selectable).Assembly, PointerCode);
        CompileAhead.Begin(typeof(UIFrame).Assembly, nameof(Panto));
        CompileAhead.Begin([.. PartsOf<GarageScreen>(uiFrame), .. PartsOf<LockerRoomScreen>(uiFrame)]);
    }

    /// <summary>The screen and the rows that its lists will make.</summary>
    internal static IEnumerable<SceneObject> PartsOf<T>(UIFrame uiFrame) where T : Component, IView =>
        uiFrame.TryFindRegisteredView<T>(out var view) ? WithRows(view.Owner) : [];

    /// <summary>The rows of its lists follow, and those of the lists in them.</summary>
    static IEnumerable<SceneObject> WithRows(SceneObject part) =>
        part.GetComponentsInChildren<CollectionItemViewModelComponentPicker>(includeInactive: true)
            .SelectMany(list => list.templates).SelectMany(row => WithRows(row.Owner)).Prepend(part);

    async Task ShowToastsAsync()
    {
        if (!uiFrame.TryFindRegisteredView<ToastPanel>(out var panel))
            return;
        var toasts = new ToastPanelViewModel();
        panel.SetViewModel(toasts);
        await panel.Show(Transition.Null);
        ToastPanel.ShowEveryKind(toasts);
        await Wait.Seconds(FadeTime, TimeKind.Unscaled);
        await panel.Hide(Transition.Null);
        panel.SetViewModel(null);
    }

    /// <summary>For a single frame: what stays longer is reported as offered.</summary>
    async Task ShowStoreAsync()
    {
        await Wait.NextFrame();
        uiFrame.EnsureRegistered<StoreScreen>(viewFactory);
        await Wait.NextFrame();
        if (!uiFrame.TryFindRegisteredView<StoreScreen>(out var screen))
            return;
        screen.SetViewModel(store);
        await screen.Show(Transition.Null);
        await Wait.EndOfFrame();
        await screen.Hide(Transition.Null);
        screen.SetViewModel(null);
    }

    /// <summary>Not through the frame: as the current window it would let the keys start the race.</summary>
    async Task ShowRaceAsync()
    {
        if (!uiFrame.TryFindRegisteredView<RaceScreen>(out var screen))
            return;
        await screen.Show(Transition.Null);
        if (screen.ViewModel is { } race)
        {
            var widget = race.NitroWidget.Value;
            race.NitroWidget.Value = new NitroViewModel(nitro, inventory, restrictions) { Progress = { Value = 1 }, IsReady = { Value = true } };
            await Wait.NextFrame();
            InterfaceLayer.WarmUp(screen.Owner);
            await Wait.Seconds(FadeTime, TimeKind.Unscaled);
            race.NitroWidget.Value = widget;
        }
        await screen.Hide(Transition.Null);
        // Nor may its own way in be new to the frame in which the race begins. Nobody sees it here.
        screen.Show().Forget(this);
        await screen.Hide(Transition.Null);
    }
}
