using Dova.ChestOffer;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;
using Dova.TrophyRoad;
using Dova.UI;
using Dova.UnlockRoadmap;
using Dova.Vehicles;
using Panto;

namespace Dova.Prewarm;

/// <summary>Makes the screens that follow a race while the player passes the finish, so that they open without a hitch.</summary>
public sealed class FinishPrewarm(UIFrame uiFrame, IViewFactory viewFactory, UnlockRoadmapController roadmap, LevelsDataManager levels,
    VehiclesDataManager vehicles)
{
    /// <summary>Seconds between two screens: each costs a frame, which nobody should feel.</summary>
    const float Pause = 0.3f;

    /// <summary>Namespaces of what comes with these screens. Compiled with the rest, they would take 8 MB more of each first race.</summary>
    static readonly string[] Code = ["Dova.PlayerProfile", "Dova.UI.Rewards", "Dova.TrophyRoad", "Dova.UnlockRoadmap", "Dova.ChestOffer"];

    bool hasCompiled;

    /// <summary>To be called when the race has been counted.</summary>
    public async Task RunAsync()
    {
        if (WorldRenderer.Current == null)
            return;
        // The finish has enough to do in its own frame.
        await Wait.Seconds(Pause, TimeKind.Unscaled);
        var preview = roadmap.RoadmapItems.FirstOrDefault(item => item.UnlockLevel.Value >= levels.CompletedCount.Value)?.Preview.Value;
        if (preview != null)
            VehicleShowpiece.LoadAhead(preview);
        Action[] steps =
        [
            () => uiFrame.EnsureRegistered<TrophyRoadScreen>(viewFactory),
            () => uiFrame.EnsureRegistered<UnlockRoadmapScreen>(viewFactory),
            () => uiFrame.EnsureRegistered<ChestOfferScreen>(viewFactory),
            CompileOnce,
            // By now it has been read.
            () => preview?.Load(),
            PaintRoadmap,
        ];
        foreach (var step in steps)
        {
            await Wait.Seconds(Pause, TimeKind.Unscaled);
            step();
        }
        // One of these stands on the turntable when the garage opens.
        foreach (var vehicle in vehicles.Data.Values)
            if (vehicle.IsUnlocked.Value)
                VehicleShowpiece.LoadAhead(vehicle.Skin.Value.Config.Preview);

        void CompileOnce()
        {
            if (hasCompiled)
                return;
            hasCompiled = true;
            CompileAhead.Begin(typeof(TrophyRoadScreen).Assembly, Code);
            CompileAhead.Begin([.. InterfacePrewarm.PartsOf<TrophyRoadScreen>(uiFrame), .. InterfacePrewarm.PartsOf<UnlockRoadmapScreen>(uiFrame),
                .. InterfacePrewarm.PartsOf<ChestOfferScreen>(uiFrame)]);
        }

        void PaintRoadmap()
        {
            if (roadmap.IsAvailable && uiFrame.TryFindRegisteredView<UnlockRoadmapScreen>(out var screen))
                InterfaceLayer.PaintAhead(screen.Owner);
        }
    }
}
