using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine.Canvas2D;
using Vell;

namespace Dova.UI;

/// <summary>How far a rider has come.</summary>
public sealed class RiderProgressViewModel(CarIdentityData identity) : ViewModel
{
    /// <summary>What he rides, while he is in a race.</summary>
    public CarRaceData? Car { get; init; }

    public IObservableVariable<Sprite> Avatar { get; } = identity.Avatar;

    /// <summary>Of the whole race, 0 to 1.</summary>
    public ObservableVariable<float> Progress { get; } = new(0);
}
