/*
 * Copies the state of a CarNitroSystem into observables on each tick while enabled, and starts the
 * boost on a click. SetModel has to come first: without a model, ticks and clicks do nothing.
 * Readied hangs on the change event of IsReady, which the tick sets, and not on the tick itself.
 */
using Dova.Core.Cars;
using Dova.Engine.Injection;
using Vell;

namespace Dova.UI;

/// <summary>The nitro button.</summary>
public sealed class NitroViewModel : ViewModel, ITickable
{
    CarNitroSystem? model;

    /// <summary>Of a full charge, 0 to 1.</summary>
    public ObservableVariable<float> Progress { get; } = new(0);

    public ObservableVariable<bool> IsReady { get; } = new(false);

    public ObservableEvent Readied { get; } = new();

    public ObservableVariable<bool> IsBoosting { get; } = new(false);

    public ObservableCommand Click { get; } = new();

    public void SetModel(CarNitroSystem newModel) => model = newModel;

    public void Tick()
    {
        if (!IsEnabled || model == null)
            return;
        Progress.Value = model.Charge / model.FullCharge;
        IsReady.Value = model.IsFullyCharged;
        IsBoosting.Value = model.IsBoosting.Value;
    }

    protected override void OnEnable()
    {
        Click.ExecuteRequested += OnClick;
        IsReady.Changed += OnReadyChanged;
    }

    protected override void OnDisable()
    {
        Click.ExecuteRequested -= OnClick;
        IsReady.Changed -= OnReadyChanged;
    }

    void OnClick()
    {
        // Asks the model itself, because IsReady is only as fresh as the last tick. The pattern
        // also fails on null.
        if (model is { IsBoosting.Value: false, IsFullyCharged: true })
            model.Start();
    }

    void OnReadyChanged(bool isReady)
    {
        if (isReady)
            Readied.Raise();
    }
}
