using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Inputs;

namespace Dova.Core.Cars;

/// <summary>The player as a driver.</summary>
public sealed class InputController : BaseController, IPostFixedTickable, IDisposable
{
    readonly CarInputsProvider carInputs;
    readonly InputsControllerConfig config;
    CarNitroSystem? carNitro;
    float accelerationTime;
    float accelerationHoldTimer;

    public InputController(CarInputsProvider carInputs, InputsControllerConfig config)
    {
        this.carInputs = carInputs;
        this.config = config;
        carInputs.NitroSwitched += OnNitroSwitched;
        carInputs.NitroActivated += OnNitroActivated;
    }

    bool IsNitroBoosting => carNitro is { IsBoosting.Value: true };

    public override void Poses(CarScope? carScope)
    {
        base.Poses(carScope);
        carNitro = carScope?.Resolve<CarNitroSystem>();
    }

    public void PostFixedTick()
    {
        if (!IsActive || CarTrackController == null)
            return;
        var step = Time.FixedDeltaTime;
        if (carInputs.AccelerationAxis > 0 || IsNitroBoosting)
        {
            accelerationTime += step;
            accelerationHoldTimer = config.AccelerationMaxHoldTime * Numbers.Clamp01(accelerationTime / config.AccelerationAccumulationTime);
        }
        else
        {
            accelerationTime = 0;
            accelerationHoldTimer -= step;
        }
        var isAccelerating = config.UseAutoAcceleration || IsNitroBoosting || accelerationHoldTimer > 0;
        CarTrackController.UpdateInputs(isAccelerating ? 1 : 0, carInputs.SteeringAxis, step);
    }

    public void Dispose()
    {
        carInputs.NitroSwitched -= OnNitroSwitched;
        carInputs.NitroActivated -= OnNitroActivated;
    }

    protected override void ResetCurrentCarController()
    {
        base.ResetCurrentCarController();
        accelerationTime = 0;
        accelerationHoldTimer = 0;
    }

    void OnNitroActivated()
    {
        if (carNitro is { IsBoosting.Value: false, IsFullyCharged: true })
            carNitro.Start();
    }

    void OnNitroSwitched(bool isOn)
    {
        if (isOn)
            OnNitroActivated();
        else
            carNitro?.Stop(isPurge: false);
    }
}
