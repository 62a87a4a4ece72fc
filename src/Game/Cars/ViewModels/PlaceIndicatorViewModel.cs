using Vell;
using Vell.Utils;

namespace Dova.Core.Cars;

/// <summary>A rival's place in the race, shown over his car.</summary>
[Path("Car")]
public sealed class PlaceIndicatorViewModel : ViewModel
{
    /// <summary>1 for the leader.</summary>
    public ObservableVariable<int> Place { get; set; } = new();

    public ObservableVariable<string> Name { get; set; } = new();

    public ObservableVariable<bool> IsActive { get; set; } = new(false);

    public ObservableVariable<bool> IsLeader { get; set; } = new(false);

    /// <summary>The name is shown beside the place.</summary>
    public ObservableVariable<bool> IsNamePlace { get; set; } = new(false);
}
