/*
 * Holds the observable flag that the nitro restriction reads, and the one config object that the
 * remote loader changes in place. Load and Save carry the same two flags, so a new one belongs in
 * both.
 */
using Dova.Persistence;
using Vell;

namespace Dova.Core.Cars;

/// <summary>Whether the player has nitro yet. Each race decides it anew.</summary>
public sealed class NitroDataManager(NitroConfig config) : ISavable
{
    bool isEarlyNitroUseItemReceived;

    public NitroConfig Config => config;

    public ObservableVariable<bool> IsAvailable { get; } = new(false);

    public void Load(SaveData saveData) =>
        (IsAvailable.Value, isEarlyNitroUseItemReceived) = (saveData.Nitro.IsAvailable, saveData.Nitro.IsEarlyNitroUseItemReceived);

    public void Save(ref SaveData saveData) => saveData.Nitro = new NitroSaveData
    {
        IsAvailable = IsAvailable.Value,
        IsEarlyNitroUseItemReceived = isEarlyNitroUseItemReceived,
    };
}
