using Dova.Engine;
using Dova.Engine.Flows;
using Dova.Tutorial.Controls;

namespace Dova.Tutorial.Actions;

/// <summary>A task with something to make that would hold up the race in which it is due.</summary>
public interface IMadeReady
{
    /// <summary>While the level loads.</summary>
    void MakeReady();
}

/// <summary>A task whose effect lasts until a later one takes it back.</summary>
public interface IUndoneOnFailure
{
    /// <summary>Harmless when the task hasn't run, or is undone already.</summary>
    void Undo();
}

/// <summary>Registers groups for the controls in whose id the pattern is found. They stay until <see cref="ClearControlsGroups"/>.</summary>
public abstract class ControlsGroupAction(Parameter<string> regexp) : InstantAction, IUndoneOnFailure
{
    public override string Info => $"{GetType().Name} {regexp}";

    public void Undo() => ControlsRegistry.ClearGroups();

    protected abstract IEnumerable<ControlsGroup> CreateGroups(string pattern);

    protected override void Do()
    {
        foreach (var group in CreateGroups(Read(regexp)))
            ControlsRegistry.Register(group);
    }
}

public sealed class ShowControl(Parameter<string> regexp) : ControlsGroupAction(regexp)
{
    protected override IEnumerable<ControlsGroup> CreateGroups(string pattern) =>
        [ControlsGroup.Of<IRenderable>(pattern, (control, isOn) => control.SetVisible(isOn))];
}

public sealed class HideControl(Parameter<string> regexp) : ControlsGroupAction(regexp)
{
    protected override IEnumerable<ControlsGroup> CreateGroups(string pattern) =>
        [ControlsGroup.Of<IRenderable>(pattern, (control, isOn) => control.SetVisible(!isOn))];
}

public sealed class HighlightControl(Parameter<string> regexp) : ControlsGroupAction(regexp)
{
    /// <summary>Locks every control at the start of whose id the pattern isn't found.</summary>
    public bool LockEverythingElse { get; init; } = true;
    public HighlightSettings Settings { get; init; } = new();

    protected override IEnumerable<ControlsGroup> CreateGroups(string pattern)
    {
        yield return ControlsGroup.Of<IHighlightable>(pattern, (control, isOn) => control.SetHighlighted(isOn, Settings));
        if (LockEverythingElse)
            yield return ControlsGroup.Of<ILockable>($"^(?!{pattern}).*$", (control, isOn) => control.SetLocked(isOn));
    }
}

public sealed class ClearControlsGroups : InstantAction
{
    public override string Info => "Clear control groups";

    protected override void Do() => ControlsRegistry.ClearGroups();
}

/// <summary>Runs until the player uses one of the controls in whose id the pattern is found.</summary>
public sealed class WaitForControlAction(Parameter<string> regexp) : ActionTask
{
    ControlsGroup? group;

    public override string Info => $"WaitForControlAction {regexp}";

    protected override void OnExecute() => ControlsRegistry.Register(group = ControlsGroup.OfActions(Read(regexp), () => EndAction()));

    protected override void OnStop(bool interrupted) => ControlsRegistry.Unregister(group!);
}

public sealed class ControlIsActive(Parameter<string> id) : ConditionTask
{
    public override string Info => $"{id} is active";

    protected override bool OnCheck() => ControlsRegistry.FindControl(Read(id)) is Component { IsActiveAndEnabled: true } control && control.IsAlive();
}

/// <summary>Holds once the player has used the control while its state is the current one.</summary>
public sealed class ControlWasUsed(string id) : ConditionTask
{
    ControlsGroup? group;
    bool wasUsed;

    protected override void OnEnable()
    {
        wasUsed = false;
        ControlsRegistry.Register(group = ControlsGroup.OfActions($"^{id}$", () => wasUsed = true));
    }

    protected override void OnDisable() => ControlsRegistry.Unregister(group!);

    protected override bool OnCheck() => wasUsed;
}
