using Dova.Engine.Canvas2D;
using Dova.Engine.Tasks;
using Dova.Inventory;
using Vell;

namespace Dova.UI.ItemFlow;

public readonly record struct FlowAnimationData(int Count, Sprite? Sprite);

/// <summary>Takes an amount that is already granted off its counters, and gives it back piece by piece as the icons land.</summary>
public sealed class ItemFlowAnimationViewModel(ItemViewModel itemViewModel) : ViewModel
{
    bool needPullQuantity;
    int itemsPerDrop;

    public ItemType Type => itemViewModel.Data?.Type ?? ItemType.None;

    public ObservableVariable<int> Quantity { get; } = new();

    /// <summary>The share of the icons that has landed.</summary>
    public ObservableVariable<float> Progress { get; } = new();

    public ObservableVariable<FlowAnimationData> AnimationData { get; } = new();

    public ObservableVariable<bool> IsFinished { get; } = new();

    public ObservableEvent Play { get; } = new();

    public ObservableCommand<float> OnProgressChanged { get; } = new();

    public void Prepare(int quantity, bool pullQuantity)
    {
        var config = itemViewModel.Data?.Config ?? default;
        var wanted = config.QuantityPerFlowItem > 0 ? quantity / config.QuantityPerFlowItem : 0;
        var count = quantity > 0 ? Math.Min(Math.Max(wanted, 1), config.MaxFlowItems) : 0;
        Quantity.Value = quantity;
        itemViewModel.Quantity.Value = Math.Max(0, itemViewModel.Quantity.Value - quantity);
        itemsPerDrop = count > 0 ? quantity / count : 0;
        AnimationData.Value = new FlowAnimationData(count, config.DefaultIcon);
        IsFinished.Value = false;
        needPullQuantity = pullQuantity;
    }

    /// <summary>Always ends with the counters on the true total: also with nothing to fly, or when its card goes.</summary>
    public async Task PlayAsync(CancellationToken token)
    {
        Play.Raise();
        while (AnimationData.Value.Count > 0 && IsEnabled && !IsFinished.Value && !token.IsCancellationRequested)
            await Wait.NextFrame();
        Pull();
    }

    protected override void OnEnable()
    {
        (Progress.Value, IsFinished.Value) = (0, false);
        OnProgressChanged.ExecuteRequested += OnLanded;
    }

    protected override void OnDisable()
    {
        OnProgressChanged.ExecuteRequested -= OnLanded;
        if (needPullQuantity)
            Pull();
    }

    void OnLanded(float progress)
    {
        // Another change of the inventory on the way has brought the counter to the total already.
        var missing = (itemViewModel.Data?.Quantity.Value ?? 0) - itemViewModel.Quantity.Value;
        itemViewModel.Quantity.Value += Math.Min(itemsPerDrop, missing);
        Progress.Value = progress;
        IsFinished.Value = progress >= 1;
        if (IsFinished.Value)
            Pull();
    }

    void Pull()
    {
        needPullQuantity = false;
        itemViewModel.PullQuantity();
    }
}
