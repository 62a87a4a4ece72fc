/*
 * Drives one animator layer through the phases of a trick. PlayTrickAnimation needs the car from
 * Initialize; it sets the speed and starts at weight 0, and OnUpdate then moves from phase to
 * phase. The usual way out needs two things: the hold time running down, and the clip calling
 * TrickEndAnimationEvent, which clears IsTrickActive so that the fade-out may begin. A landing or
 * ForceTrickEnd cuts this path short.
 */
using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.Core.Cars;

/// <summary>Plays the pose of a trick on a layer of the rig's animator: fades it in, holds it, and fades it out or cuts it short.</summary>
public sealed class VehicleRigTricksController : Component
{
    public const int TricksAnimationLayerIndex = 1;
    public const string TrickParameter = "Trick", SpeedParameter = "TrickSpeedMultiplier", EndState = "TrickEnd";

    /// <summary>Stands for whichever trick is playing.</summary>
    public const int AnyDispatch = -1;

    static readonly int Trick = Animator.Hash(TrickParameter);
    static readonly int TrickSpeedMultiplier = Animator.Hash(SpeedParameter);
    static readonly int TrickEnd = Animator.Hash(EndState);

    public Animator animator = null!;

    CarController? carController;
    TrickConfig trick = null!;
    /// <summary>
    /// Counts requests, so that a call to ForceTrickEnd with an older number leaves a newer trick
    /// alone.
    /// </summary>
    int currentDispatchId;
    Phase phase;
    float holdTime;
    bool hasFlown;

    public event Action? TrickStarted;
    public event Action? TrickFinished;

    public bool IsTrickActive { get; set; }

    public float TricksLayerWeight
    {
        get => animator.GetLayerWeight(TricksAnimationLayerIndex);
        private set => animator.SetLayerWeight(TricksAnimationLayerIndex, Numbers.Clamp01(value));
    }

    public void Initialize(CarController carController) => this.carController = carController;

    public void PlayTrickAnimation(TrickConfig? trick)
    {
        if (carController == null || trick == null)
            return;
        // Ended first, so that listeners get TrickFinished for the old trick before TrickStarted
        // for the new one.
        if (IsTrickActive)
            ForceTrickEnd(currentDispatchId);
        currentDispatchId++;
        if (carController.Speed < trick.MinCarSpeed)
            return;

        var range = trick.MaxCarSpeed - trick.MinCarSpeed;
        // Equal limits would divide by zero. With limits 0 and 10, speed 5 gives 0.5, halfway
        // between the two animation speeds.
        var pace = range == 0 ? Math.Sign(carController.Speed) : carController.Speed / range;
        animator.SetFloat(TrickSpeedMultiplier,
            Numbers.Lerp(trick.MinAnimationSpeed, trick.MaxAnimationSpeed, pace) + trick.AnimationSpeedVariation.Value);
        (this.trick, phase, holdTime, hasFlown) = (trick, Phase.BlendingIn, trick.Duration, !carController.IsGrounded);
        IsTrickActive = true;
        animator.Play(TrickEnd, TricksAnimationLayerIndex);
        animator.SetInt(Trick, trick.AnimatorId);
        TricksLayerWeight = 0;
        TrickStarted?.Invoke();
    }

    public void ForceTrickEnd(int dispatchId)
    {
        if (dispatchId != AnyDispatch && dispatchId != currentDispatchId)
            return;
        phase = Phase.Idle;
        animator.SetInt(Trick, 0);
        TricksLayerWeight = 0;
        animator.Play(TrickEnd, TricksAnimationLayerIndex);
        TrickEndAnimationEvent();
    }

    /// <summary>Every trick's clip calls it at its end.</summary>
    public void TrickEndAnimationEvent()
    {
        // The clip and ForceTrickEnd may both report the same end; the flag lets TrickFinished
        // through once.
        if (!IsTrickActive)
            return;
        IsTrickActive = false;
        TrickFinished?.Invoke();
    }

    /// <summary>A rig that was put away in mid-trick must not come back in that pose.</summary>
    protected override void OnDisable()
    {
        // Cleared before ForceTrickEnd, so putting the rig away raises no TrickFinished.
        IsTrickActive = false;
        if (phase != Phase.Idle)
            ForceTrickEnd(AnyDispatch);
    }

    protected override void OnUpdate()
    {
        if (phase == Phase.Idle)
            return;
        var frame = Time.DeltaTime;
        // A trick begun on the ground isn't cut short until the car has left the ground and come
        // back.
        hasFlown |= !carController!.IsGrounded;
        if (trick.InAir && hasFlown && carController.IsGrounded)
            phase = Phase.Interrupted;
        if (trick.AnimationSpeedDrag > 0)
            animator.SetFloat(TrickSpeedMultiplier,
                Math.Max(trick.MinAnimationSpeed, animator.GetFloat(TrickSpeedMultiplier) - frame * trick.AnimationSpeedDrag));

        // The conditions do the work: only the guard of the present phase runs, so its weight or
        // hold time moves on once a frame.
        switch (phase)
        {
            case Phase.BlendingIn when Fade(1, trick.BlendInTime):
                phase = Phase.Holding;
                break;
            // Holding begins after the blend-in, so Duration doesn't include BlendInTime.
            case Phase.Holding when (holdTime -= frame) <= 0:
                animator.SetInt(Trick, 0);
                phase = Phase.Ending;
                break;
            case Phase.Ending when !IsTrickActive && Fade(0, trick.BlendOutTime):
                phase = Phase.Idle;
                break;
            case Phase.Interrupted when Fade(0, trick.InterruptTime):
                ForceTrickEnd(currentDispatchId);
                break;
        }
    }

    /// <summary>Gives whether the weight has been reached.</summary>
    bool Fade(float weight, float seconds)
    {
        // A full fade takes the given seconds; one that starts from weight 0.4 with 0.25 s is out
        // after 0.1 s. MoveTowards stops at the target, so the equality below can be met.
        TricksLayerWeight = seconds > 0 ? Numbers.MoveTowards(TricksLayerWeight, weight, Time.DeltaTime / seconds) : weight;
        return TricksLayerWeight == weight;
    }

    enum Phase { Idle, BlendingIn, Holding, Ending, Interrupted }
}
