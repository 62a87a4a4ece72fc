using Dova.Persistence;

namespace Dova.Core.Cars;

/// <summary>Whether the player has nitro yet.</summary>
public sealed class NitroDataManager : ISavable
{
    bool isEarlyNitroUseItemReceived;

    public NitroConfig Config { get; } = new();

    public bool IsAvailable { get; set; }

    public void Load(SaveData saveData) =>
        (IsAvailable, isEarlyNitroUseItemReceived) = (saveData.Nitro.IsAvailable, saveData.Nitro.IsEarlyNitroUseItemReceived);

    public void Save(ref SaveData saveData) => saveData.Nitro = new NitroSaveData
    {
        IsAvailable = IsAvailable,
        IsEarlyNitroUseItemReceived = isEarlyNitroUseItemReceived,
    };
}
