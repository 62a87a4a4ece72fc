using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Inputs;

namespace Dova.Core.Cars;

public interface IDispatchTricksController
{
    /// <summary>Only tricks with a turn are told.</summary>
    event Action<CarIdentityData, TrickData>? TrickStarted;

    /// <summary>The jump is over, with or without tricks.</summary>
    event Action<CarIdentityData>? TrickSequenceFinished;
}

/// <summary>Hands the tricks that are wished for to a car's rig, one after the other, while the car is in the air.</summary>
public abstract class BaseDispatchTricksController(TrickDirectionBinding[] bindings, float bufferDuration)
    : IDispatchTricksController, IInitializable, ITickable, IDisposable
{
    /// <summary>Tricks that were planned for a jump wait for as long as it lasts.</summary>
    protected const float AutoTricksBufferDuration = 9000;

    [Inject] readonly CarController carController = null!;
    [Inject] readonly VehicleRigController vehicleRigChanger = null!;
    [Inject] readonly CarIdentityData carIdentityData = null!;
    [Inject] readonly TricksDataManager tricksDataManager = null!;
    [Inject] readonly BaseController driver = null!;

    VehicleRig? subscribedRig;
    bool wasGrounded = true;
    bool isOneTrickPerformed;
    bool isDispatching;

    public event Action<CarIdentityData, TrickData>? TrickStarted;
    public event Action<CarIdentityData>? TrickSequenceFinished;

    protected TrickInputBuffer InputBuffer { get; } = new(bufferDuration);

    protected TrickDirectionBinding[] Bindings { get; set; } = bindings;

    protected CarController Car => carController;

    /// <summary>The car is about to land before it could turn at all: a wave of the road has thrown it up.</summary>
    protected bool IsHop => vehicleRigChanger.ActiveVehicleRig?.GetFeature<RigSpinTrickFeature>() is { IsLanding: true };

    protected virtual bool OneTrickPerJump => false;

    public virtual void Initialize()
    {
        vehicleRigChanger.RigChanged += OnRigChanged;
        Subscribe(vehicleRigChanger.ActiveVehicleRig);
    }

    public virtual void Dispose()
    {
        vehicleRigChanger.RigChanged -= OnRigChanged;
        Unsubscribe();
    }

    public void Tick()
    {
        var isGrounded = carController.IsGrounded;
        if (wasGrounded && !isGrounded)
            OnTakeoff();
        else if (isGrounded && !wasGrounded)
            EndSequence();
        TickDispatch(isGrounded);
        wasGrounded = isGrounded;
    }

    protected virtual void TickDispatch(bool isGrounded)
    {
        if (!isGrounded)
            TryDispatchNextTrick();
    }

    protected virtual void OnTakeoff() => TryDispatchNextTrick();

    void TryDispatchNextTrick()
    {
        // Nobody shows off on the grid or in a wreck.
        if (!tricksDataManager.IsAvailable.Value || !driver.IsActive)
        {
            InputBuffer.Clear();
            return;
        }
        // A new trick ends the pose of the last one, and that end must not use up yet another wish.
        if (isDispatching || OneTrickPerJump && isOneTrickPerformed || InputBuffer.Dequeue() is not { } direction
            || SelectTrick(direction) is not { } trick)
            return;
        isDispatching = true;
        try
        {
            vehicleRigChanger.ActiveVehicleRig?.DoTrick(trick);
        }
        finally
        {
            isDispatching = false;
        }
        isOneTrickPerformed = true;
    }

    TrickConfig? SelectTrick(SwipeDirection direction)
    {
        foreach (var binding in Bindings)
            if (binding.Direction == direction && binding.Tricks.Length > 0)
                return binding.Tricks[RandomSource.Shared.Range(0, binding.Tricks.Length)];
        return null;
    }

    void EndSequence()
    {
        InputBuffer.Clear();
        isOneTrickPerformed = false;
        TrickSequenceFinished?.Invoke(carIdentityData);
    }

    void OnRigChanged(VehicleRig? rig)
    {
        var previous = subscribedRig;
        Unsubscribe();
        Subscribe(rig);
        if (previous == null)
            return;
        if (rig?.GetFeature<RigSpinTrickFeature>() is not { } spin)
            EndSequence();
        else if (previous != rig && previous.GetFeature<RigSpinTrickFeature>() is { } previousSpin)
            spin.TransferState(previousSpin);
    }

    void Subscribe(VehicleRig? rig)
    {
        subscribedRig = rig;
        rig?.TricksController?.TrickFinished += OnTrickFinished;
        if (rig?.GetFeature<RigSpinTrickFeature>() is not { } spin)
            return;
        spin.SpinStarted += OnSpinStarted;
        spin.SpinFinished += OnSpinFinished;
    }

    void Unsubscribe()
    {
        subscribedRig?.TricksController?.TrickFinished -= OnTrickFinished;
        if (subscribedRig?.GetFeature<RigSpinTrickFeature>() is not { } spin)
            return;
        spin.SpinStarted -= OnSpinStarted;
        spin.SpinFinished -= OnSpinFinished;
    }

    void OnSpinStarted(TrickData trick) => TrickStarted?.Invoke(carIdentityData, trick);

    void OnSpinFinished(TrickData trick) => OnTrickFinished();

    /// <summary>A chained turn outlasts its pose; the next trick would be refused, so it waits for the turn's end.</summary>
    void OnTrickFinished()
    {
        if (!carController.IsGrounded && subscribedRig?.GetFeature<RigSpinTrickFeature>() is not { IsLocked: true })
            TryDispatchNextTrick();
    }
}
