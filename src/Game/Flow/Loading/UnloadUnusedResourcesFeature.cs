using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>Gives back the memory of the last level while nobody rides.</summary>
public sealed class UnloadUnusedResourcesFeature : ILevelPostLoadFeature
{
    public Task LoadAsync(Scene levelScene)
    {
        Memory.GiveBack();
        return Task.CompletedTask;
    }
}
