using Dova.CarPhysics;
using Dova.Engine;
using Dova.Inputs;

namespace Dova.Core.Cars;

/// <summary>The player's tricks: those he asks for, or in the automatic mode some in every jump.</summary>
public sealed class PlayerDispatchTricksController(SwipeInputProvider swipeInput, CarInputsProvider carInputs,
    InputsControllerConfig inputsConfig, PlayerTricksConfig tricksConfig, CarTrackController track)
    : BaseDispatchTricksController(tricksConfig.Bindings, tricksConfig.UseAutoTricks ? AutoTricksBufferDuration : inputsConfig.InputBufferDuration)
{
    /// <summary>A ramp climbs more steeply, in degrees. So near its end the road is a ramp, and what rises so high above the road is one, too.</summary>
    const float RampSlope = 4, RampLength = 20, RampHeight = 0.15f;

    readonly bool isAutomatic = tricksConfig.UseAutoTricks;
    bool isOnGround = true;

    protected override bool OneTrickPerJump => !isAutomatic && tricksConfig.OneTrickPerJump;

    public override void Initialize()
    {
        base.Initialize();
        if (isAutomatic)
            return;
        swipeInput.IsActive = true;
        swipeInput.SwipePerformed += OnSwipe;
        carInputs.TrickRequested += OnRequest;
    }

    public override void Dispose()
    {
        base.Dispose();
        carInputs.TrickRequested -= OnRequest;
        swipeInput.SwipePerformed -= OnSwipe;
        if (!swipeInput.HasListeners)
            swipeInput.IsActive = false;
    }

    protected override void TickDispatch(bool isGrounded)
    {
        isOnGround = isGrounded;
        if (!isAutomatic)
            base.TickDispatch(isGrounded);
    }

    protected override void OnTakeoff()
    {
        var random = RandomSource.Shared;
        if (isAutomatic && random.Chance(tricksConfig.AutoTrickProbability))
            for (var i = 0; i < tricksConfig.AutoTrickCount; i++)
                InputBuffer.Push(Bindings.Length > 0 ? Bindings[random.Range(0, Bindings.Length)].Direction : SwipeDirection.Up);
        base.OnTakeoff();
    }

    /// <summary>A road may climb for long before it.</summary>
    bool IsOnRamp => Car.SlopeAngle > RampSlope
        && (track.CurrentTrackPoint.DistanceToJump < RampLength || track.TrackPosition.Y > Car.RestHeight + RampHeight);

    /// <summary>On the wing the arrows steer, and a race that waits for its player wants only the throttle.</summary>
    void OnRequest(SwipeDirection direction)
    {
        if (!App.IsPaused && (!track.UseFreeFly || !carInputs.IsClimbingKeyHeld))
            InputBuffer.Push(direction);
    }

    /// <summary>On the road before a ramp a stroke to the side is a change of lanes, however brisk; on the wing every stroke steers.</summary>
    void OnSwipe(SwipeDirection direction)
    {
        if (!track.UseFreeFly && (!isOnGround || IsOnRamp || direction is SwipeDirection.Up or SwipeDirection.Down))
            InputBuffer.Push(direction);
    }
}
