using Dova.Analytics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.Inputs;
using Dova.Inventory;
using Dova.Restrictions;
using Vell;

namespace Dova.UI;

/// <summary>The nitro button. It fires a full charge for nothing, and an unfinished one for a price.</summary>
public sealed class NitroViewModel : ViewModel, ITickable, IRaceFinishSubSystem, IDisposable
{
    readonly NitroConfig config;
    readonly InventoryStorage inventory;
    readonly CarInputsProvider? carInputs;
    CarNitroSystem? model;
    int spent;

    public NitroViewModel(NitroDataManager nitroDataManager, InventoryStorage inventory, RestrictionsProcessor restrictions,
        CarInputsProvider? carInputs = null)
    {
        (config, this.inventory, this.carInputs) = (nitroDataManager.Config, inventory, carInputs);
        EarlyNitroActivationCost.Value = config.EarlyNitroActivationCost.Value;
        IsEarlyNitroActivationAvailable.Value = restrictions.IsPassed(config.EarlyNitroUseRestrictions);
    }

    /// <summary>Of a full charge, 0 to 1.</summary>
    public ObservableVariable<float> Progress { get; } = new(0);

    public ObservableVariable<bool> IsReady { get; } = new(false);

    public ObservableEvent Readied { get; } = new();

    /// <summary>Whole seconds that the running boost has left.</summary>
    public ObservableVariable<float> Timer { get; } = new(0);

    public IObservableVariable<bool> IsBoosting { get; private set; } = new ObservableVariable<bool>(false);

    public ObservableVariable<bool> IsEarlyNitroActivationAvailable { get; } = new();

    public ObservableVariable<int> EarlyNitroActivationCost { get; } = new();

    /// <summary>How much he has of what an early boost costs.</summary>
    public ObservableVariable<int> Tokens { get; } = new(0);

    public ObservableVariable<bool> HasEnoughResourcesForEarlyNitroUse { get; } = new();

    public ObservableVariable<bool> ShowEarlyNitroUseIndicator { get; } = new();

    public ObservableCommand Click { get; } = new();

    public void SetModel(CarNitroSystem newModel) => (model, IsBoosting) = (newModel, newModel.IsBoosting);

    public void OnRaceFinished(CarRaceData[] carRaceDatas) => Settle();

    public void Dispose() => Settle();

    public void Tick()
    {
        if (!IsEnabled || model == null)
            return;
        Progress.Value = model.Charge / model.FullCharge;
        if (IsBoosting.Value)
            Timer.Value = MathF.Ceiling(model.Charge / model.ChargeDrainRate);
        IsReady.Value = model.IsFullyCharged;
        ShowEarlyNitroUseIndicator.Value = IsEarlyNitroActivationAvailable.Value && !IsReady.Value && !IsBoosting.Value;
    }

    protected override void OnEnable()
    {
        Click.ExecuteRequested += OnClick;
        carInputs?.EarlyNitroActivated += OnClick;
        IsReady.Changed += OnReadyChanged;
        inventory.ItemQuantityChanged += OnItemQuantityChanged;
        CheckResources();
    }

    protected override void OnDisable()
    {
        Click.ExecuteRequested -= OnClick;
        carInputs?.EarlyNitroActivated -= OnClick;
        IsReady.Changed -= OnReadyChanged;
        inventory.ItemQuantityChanged -= OnItemQuantityChanged;
    }

    void OnClick()
    {
        if (model is not { CanStart: true })
            return;
        if (model.IsFullyCharged)
            model.Start();
        else if (IsEarlyNitroActivationAvailable.Value && inventory.TrySpend(config.EarlyNitroActivationCost, ContentChangeSource.NitroActivation))
        {
            spent += config.EarlyNitroActivationCost.Value;
            // Until the race counts he has them still.
            inventory.Owe(this, config.EarlyNitroActivationCost with { Value = spent });
            model.StartEarly(config.EarlyExtraNormalizedCharge + 1, config.RecoverEarlyCharge);
        }
    }

    void Settle()
    {
        spent = 0;
        inventory.Owe(this);
    }

    void OnReadyChanged(bool isReady)
    {
        if (isReady)
            Readied.Raise();
    }

    void OnItemQuantityChanged(ItemType item, int quantityBefore, int delta, string? source)
    {
        if (item == config.EarlyNitroActivationCost.Item)
            CheckResources();
    }

    void CheckResources()
    {
        HasEnoughResourcesForEarlyNitroUse.Value = inventory.Has(config.EarlyNitroActivationCost);
        Tokens.Value = config.EarlyNitroActivationCost.Item == ItemType.None ? 0 : inventory.QuantityOf(config.EarlyNitroActivationCost.Item);
    }
}
