using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.Engine.Canvas2D;
using Vell;

namespace Dova.UI;

/// <summary>One place of the table of results. It stays while who holds it changes.</summary>
public sealed class FinishResultContainerViewModel(int index) : ViewModel
{
    /// <summary>From 1.</summary>
    public ObservableVariable<int> Index { get; } = new(index);

    public ObservableVariable<FinishResultItemViewModel> ViewModel { get; } = new();
}

/// <summary>One racer in the table of results.</summary>
public abstract class FinishResultItemViewModel(FinishResult result) : ViewModel
{
    public ObservableVariable<bool> IsPlayer { get; } = new(result.Identity.IsPlayer);

    public ObservableVariable<int> Place { get; } = new(result.Place);

    public ObservableVariable<CombatPowerViewModel> CombatPower { get; } = new(result.Power);

    public ObservableVariable<float> Time { get; } = new(result.Time);

    public IObservableVariable<string> Name { get; } = result.Identity.Name;

    public IObservableVariable<Sprite> Avatar { get; } = result.Identity.Avatar;

    public IObservableVariable<bool> IsVip { get; } = result.Identity.IsVip;

    public static FinishResultItemViewModel Of(FinishResult result, bool isRacing) =>
        result.Identity.IsPlayer ? new PlayerFinishResultItemViewModel(result)
        : isRacing ? new EmptyFinishResultItemViewModel(result)
        : new BotFinishResultItemViewModel(result);
}

/// <param name="Place">From 1.</param>
/// <param name="Time">Seconds from the start to the line.</param>
public readonly record struct FinishResult(CarIdentityData Identity, int Place, CombatPowerViewModel Power, float Time);

public sealed class PlayerFinishResultItemViewModel(FinishResult result) : FinishResultItemViewModel(result);

public sealed class BotFinishResultItemViewModel(FinishResult result) : FinishResultItemViewModel(result);

/// <summary>A rival who is still racing.</summary>
public sealed class EmptyFinishResultItemViewModel(FinishResult result) : FinishResultItemViewModel(result);
