using Dova.Persistence;
using Vell;

namespace Dova.Core.Cars;

/// <summary>Whether there are tricks yet. Each race decides it anew.</summary>
public sealed class TricksDataManager(TricksConfig config) : ISavable
{
    public TricksConfig Config => config;

    public ObservableVariable<bool> IsAvailable { get; } = new(false);

    /// <summary>The debug panel's word, which races take instead of the restrictions'.</summary>
    public bool? DebugAvailabilityOverride { get; set; }

    public void Load(SaveData saveData) => IsAvailable.Value = saveData.Tricks.IsAvailable;

    public void Save(ref SaveData saveData) => saveData.Tricks.IsAvailable = IsAvailable.Value;
}
