using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>Works on a level scene while it is being loaded.</summary>
public interface ILevelLoadFeature
{
    Task LoadAsync(Scene levelScene);
}

/// <summary>Works on a level scene when it has been loaded, before anything goes on.</summary>
public interface ILevelPostLoadFeature
{
    Task LoadAsync(Scene levelScene);

    /// <summary>What goes on while the level settles. Nobody sees the level before it has ended.</summary>
    Task Remainder => Task.CompletedTask;
}
