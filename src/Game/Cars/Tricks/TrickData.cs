using Vell;

namespace Dova.Core.Cars;

/// <summary>A trick with a turn, from its start until it has succeeded or failed.</summary>
public sealed class TrickData(TrickConfig config)
{
    public TrickConfig Config => config;

    /// <summary>0 to 1.</summary>
    public ObservableVariable<float> Progress { get; } = new(0);

    public ObservableVariable<bool> IsTrickActive { get; } = new(true);

    public bool IsComplete => Progress.Value >= 1;
}
