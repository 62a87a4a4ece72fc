using Dova.Core.Cars;
using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Fires when a car passes its distance along the track, wherever on the road and however high.</summary>
[Companion(typeof(RacetrackRelative))]
public sealed class RacetrackTrigger : Component, IRaceTrackTrigger
{
    public bool checkPlayerCarOnly = true;

    /// <summary>Fires once and then never again.</summary>
    public bool onlyOnce;
    public SceneEvent OnTriggerEntered = new();

    RacetrackRelative? racetrackRelative;
    CarTriggerData[]? trackCars;
    bool isActivated;

    public event Action<CarIdentityData>? TriggerEntered;

    public float TrackPosition => (racetrackRelative ??= GetComponent<RacetrackRelative>()!).position.Z;

    /// <summary>Its level may have run a frame before there was a race.</summary>
    public void Initialize(CarTriggerData[] cars) => (trackCars, Enabled) = (cars, true);

    protected override void OnLateUpdate()
    {
        if (isActivated || trackCars == null)
        {
            Enabled = false;
            return;
        }
        var z = TrackPosition;
        foreach (var car in trackCars)
            if ((car.CarIdentityData.IsPlayer || !checkPlayerCarOnly) && car.PreviousTrackPosition < z && z <= car.CurrentTrackPosition)
                Activate(car.CarIdentityData);
    }

    void Activate(CarIdentityData car)
    {
        if (isActivated)
            return;
        isActivated = onlyOnce;
        OnTriggerEntered.Invoke();
        TriggerEntered?.Invoke(car);
    }
}
