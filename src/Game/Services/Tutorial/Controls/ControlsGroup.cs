using System.Text.RegularExpressions;

namespace Dova.Tutorial.Controls;

public interface IControlsGroup
{
    string Id { get; }

    bool IsPass(IControl control);
    void OnAdd(IControl control);
    void OnRemove(IControl control);
}

/// <summary>Does something to every control in whose id the pattern is found, and undoes it.</summary>
public class ControlsGroup(string pattern, Action<IControl>? onAdd = null, Action<IControl>? onRemove = null) : IControlsGroup
{
    readonly Regex regex = new(pattern);

    public string Id => pattern;

    /// <summary>Switches something on and off again in those controls that can do it.</summary>
    public static ControlsGroup Of<T>(string pattern, Action<T, bool> set) where T : class
    {
        return new ControlsGroup(pattern, control => Set(control, true), control => Set(control, false));

        void Set(IControl control, bool isAdded)
        {
            if (control is T able)
                set(able, isAdded);
        }
    }

    /// <summary>Listens to the actions of those controls that have one.</summary>
    public static ControlsGroup OfActions(string pattern, Action listener) => Of<IActionProvider>(pattern, (control, isOn) =>
    {
        if (isOn)
            control.ActionPerformed += listener;
        else
            control.ActionPerformed -= listener;
    });

    public bool IsPass(IControl control) => regex.IsMatch(control.Id);

    public virtual void OnAdd(IControl control) => onAdd?.Invoke(control);

    public virtual void OnRemove(IControl control) => onRemove?.Invoke(control);

    public override string ToString() => $"Group: {GetType().Name}, Regex: {regex}";
}

public sealed class LockAllControlsGroup() : ControlsGroup(".*")
{
    public override void OnAdd(IControl control) => (control as ILockable)?.SetLocked(true);

    public override void OnRemove(IControl control) => (control as ILockable)?.SetLocked(false);
}
