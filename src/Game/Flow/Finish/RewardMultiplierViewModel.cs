using Vell;

namespace Dova.UI;

/// <summary>The bar over which a needle sweeps. The view moves the needle and reports each sector that it enters.</summary>
public sealed class RewardMultiplierViewModel : ViewModel
{
    public const int Sectors = 5;

    readonly float[]? multipliers;

    public RewardMultiplierViewModel(float[]? multipliers, float speed)
    {
        this.multipliers = multipliers;
        Speed = new ObservableVariable<float>(speed);
        for (var slot = 0; slot < Sectors; slot++)
            Slots.Add(new MultiplierSlotViewModel(GetSlotMultiplier(slot)));
    }

    public ObservableVariable<bool> PlayAnimation { get; } = new(true);

    /// <summary>Of the sector under the needle.</summary>
    public ObservableVariable<float> Multiplier { get; } = new();

    public ObservableVariable<float> Speed { get; }

    public ObservableCollection<MultiplierSlotViewModel> Slots { get; } = [];

    public ObservableCommand<int> Sector { get; } = new();

    public float GetSlotMultiplier(int slotIndex) =>
        multipliers is { Length: > 0 } ? multipliers[Math.Clamp(slotIndex, 0, multipliers.Length - 1)] : 1;

    protected override void OnEnable() => Sector.ExecuteRequested += OnSectorEntered;

    protected override void OnDisable() => Sector.ExecuteRequested -= OnSectorEntered;

    void OnSectorEntered(int sector)
    {
        for (var slot = 0; slot < Sectors; slot++)
            Slots[slot].IsUnderNeedle.Value = slot == sector;
        Multiplier.Value = GetSlotMultiplier(sector);
    }
}

public sealed class MultiplierSlotViewModel(float multiplier) : ViewModel
{
    public ObservableVariable<float> Multiplier { get; } = new(multiplier);

    public ObservableVariable<bool> IsUnderNeedle { get; } = new(false);
}
