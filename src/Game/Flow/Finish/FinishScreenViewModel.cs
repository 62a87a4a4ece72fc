using Dova.Core.Levels;
using Dova.UI.Motion;
using Vell;

namespace Dova.UI;

/// <summary>How the race ended for the player.</summary>
public sealed class FinishScreenViewModel : ViewModel
{
    const int Podium = 3;

    /// <summary>Such as "2ND".</summary>
    public ObservableVariable<string> Place { get; } = new();

    public ObservableVariable<bool> IsVictory { get; } = new(false);

    public ObservableVariable<bool> IsOnPodium { get; } = new(false);

    /// <summary>Seconds from the start to the finish line.</summary>
    public ObservableVariable<float> Time { get; } = new(0);

    public void UpdateResults(CarRaceData[] carRaceDatas)
    {
        var player = Array.Find(carRaceDatas, car => car.CarIdentityData.IsPlayer)!;
        var place = player.PlaceIndex + 1;
        Place.Value = Numerals.Ordinal(place);
        IsVictory.Value = place == 1;
        IsOnPodium.Value = place <= Podium;
        Time.Value = player.Time;
    }
}
