using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Builds the meshes of tracks that come without.</summary>
public sealed class LoadRacetrackFeature : ILevelLoadFeature
{
    public Task LoadAsync(Scene levelScene)
    {
        foreach (var root in levelScene.Roots)
            if (root.GetComponent<Racetrack>() is { IsUpdateRequired: true } track)
                Weavemill.Build(track, generateSecondaryUVs: true);
        return Task.CompletedTask;
    }
}
