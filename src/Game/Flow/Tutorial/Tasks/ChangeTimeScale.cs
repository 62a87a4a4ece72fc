/*
 * Moves the time scale in a straight line from its value at the start to the target. OnStop then
 * sets the target exactly.
 */
using Dova.Common.TimeScale;
using Dova.Engine.Flows;
using Dova.Engine.Injection;

namespace Dova.Tutorial.Actions;

/// <summary>Slows the game down or speeds it up, over real seconds. Interrupted, it jumps to its end.</summary>
public sealed class ChangeTimeScale(Parameter<float> timeScale, Parameter<float> duration) : ActionTask, IUndoneOnFailure
{
    [Inject] readonly TimeScaleController controller = null!;

    float timer;
    /// <summary>
    /// Null until the task has run, which tells Undo whether there is anything to take back.
    /// </summary>
    float? startScale;

    public override string Info => $"Change time scale to {timeScale}";

    public void Undo()
    {
        // Goes to 1 and not to startScale, which may itself be a slowed value left by an earlier
        // task.
        if (startScale != null)
            controller.TimeScale = 1;
    }

    protected override void OnExecute() => (timer, startScale) = (0, controller.TimeScale);

    protected override void OnUpdate()
    {
        timer += Graph.DeltaTime;
        // A duration of zero ends here at the first update, so the division below never meets it.
        if (timer >= Read(duration))
            EndAction();
        else
            controller.TimeScale = float.Lerp(startScale!.Value, Read(timeScale), timer / Read(duration));
    }

    protected override void OnStop(bool interrupted) => controller.TimeScale = Read(timeScale);
}
