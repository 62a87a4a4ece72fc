using Dova.Animation.PixelAnimationTool;
using Dova.Engine;
using Dova.World;

namespace Dova.Core.Levels;

/// <summary>Turns the start's lights from red to green when the riders are off.</summary>
public sealed class StartLightsSystem : IRaceInitSubSystem, IRaceStartSubSystem
{
    /// <summary>None where nothing is drawn.</summary>
    GateLights? lights;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas) =>
        lights = Scenes.FindComponents<GateLights>(includeInactive: true).Find(gate => gate.Reel == PixelReel.Wait);

    public void OnRaceStarted() => lights?.Show(PixelReel.Go);
}
