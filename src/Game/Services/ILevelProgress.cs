using Vell;

namespace Dova.Core.Levels;

/// <summary>How far the player has come.</summary>
public interface ILevelProgress
{
    IReadOnlyObservableVariable<int> CompletedCount { get; }
}
