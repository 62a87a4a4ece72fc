using Vell;

namespace Dova.UI;

/// <summary>The bar over which a needle sweeps. The view moves the needle and reports each sector that it enters.</summary>
public sealed class RewardMultiplierViewModel(float[]? multipliers, float speed) : ViewModel
{
    public const int Sectors = 5;

    public ObservableVariable<bool> PlayAnimation { get; } = new(true);

    /// <summary>Of the sector under the needle.</summary>
    public ObservableVariable<float> Multiplier { get; } = new();

    public ObservableVariable<float> Speed { get; } = new(speed);

    public ObservableCommand<int> Sector { get; } = new();

    public float GetSlotMultiplier(int slotIndex) =>
        multipliers is { Length: > 0 } ? multipliers[Math.Clamp(slotIndex, 0, multipliers.Length - 1)] : 1;

    protected override void OnEnable() => Sector.ExecuteRequested += OnSectorEntered;

    protected override void OnDisable() => Sector.ExecuteRequested -= OnSectorEntered;

    void OnSectorEntered(int sector) => Multiplier.Value = GetSlotMultiplier(sector);
}
