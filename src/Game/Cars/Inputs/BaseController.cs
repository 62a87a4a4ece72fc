using Dova.CarPhysics;

namespace Dova.Core.Cars;

/// <summary>Whoever drives a car. Gives his wishes after each physics step, while he is active.</summary>
public abstract class BaseController
{
    bool isActive;

    /// <summary>Of the car that he sits in, if any.</summary>
    protected CarTrackController? CarTrackController { get; private set; }

    public bool IsActive
    {
        get => isActive;
        set
        {
            if (isActive == value)
                return;
            isActive = value;
            if (!value)
                ResetCurrentCarController();
        }
    }

    /// <summary>Changes over to a car, or with none out of his own.</summary>
    public virtual void Poses(CarScope? carScope)
    {
        ResetCurrentCarController();
        CarTrackController = carScope?.Resolve<CarTrackController>();
    }

    /// <summary>Lets go of the controls.</summary>
    protected virtual void ResetCurrentCarController() => CarTrackController?.ResetInputs();
}
