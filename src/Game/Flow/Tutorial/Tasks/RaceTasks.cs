using Dova.Camera;
using Dova.Engine.Cameras;
using Dova.Engine.Flows;
using Dova.Engine.Injection;
using Dova.Inputs;

namespace Dova.Tutorial.Actions;

public sealed class RaceStateIs(Parameter<TutorialRaceState> raceState) : ConditionTask
{
    [Inject] readonly TutorialController tutorials = null!;

    public override string Info => $"Race state is {raceState}";

    protected override bool OnCheck() => tutorials.RaceState == Read(raceState);
}

public sealed class WaitForRaceStateAction(Parameter<TutorialRaceState> raceState) : ActionTask
{
    [Inject] readonly TutorialController tutorials = null!;

    protected override void OnUpdate()
    {
        if (tutorials.RaceState == Read(raceState))
            EndAction();
    }
}

public sealed class TrackTutorialStep(Parameter<string> stepName) : InstantAction
{
    [Inject] readonly TutorialController tutorials = null!;

    public override string Info => $"Track tutorial step {stepName}";

    protected override void Do() => tutorials.TrackTutorialStep(Read(stepName));
}

public sealed class InputControllerAction(Parameter<bool> isAccelerationActive) : InstantAction, IUndoneOnFailure
{
    [Inject] readonly CarInputsProvider inputs = null!;

    public override string Info => "Input active state";

    public void Undo() => inputs.IsAccelerationActive = true;

    protected override void Do() => inputs.IsAccelerationActive = Read(isAccelerationActive);
}

/// <summary>Blends follow the cameras: the brain has no timing of their own for them.</summary>
public sealed class ChangeGameCameraUpdateMode(CameraUpdate updateMethod) : InstantAction
{
    [Inject] readonly GameCamera camera = null!;

    public override string Info => $"Change game camera update to {updateMethod}";

    protected override void Do() => camera.Brain.UpdateMethod = updateMethod;
}
