using Dova.Core.Cars;
using Dova.Engine.Canvas2D;
using Vell;

namespace Dova.UI;

/// <summary>How far a rider has come.</summary>
public sealed class RiderProgressViewModel(CarIdentityData identity) : ViewModel
{
    public IObservableVariable<Sprite> Avatar { get; } = identity.Avatar;

    /// <summary>Of the whole race, 0 to 1.</summary>
    public ObservableVariable<float> Progress { get; } = new(0);
}
