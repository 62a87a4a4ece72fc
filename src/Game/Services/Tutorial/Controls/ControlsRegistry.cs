using Dova.Engine;

namespace Dova.Tutorial.Controls;

/// <summary>Brings groups and controls together, whichever comes first: a tutorial may prepare a screen that isn't open yet.</summary>
public static class ControlsRegistry
{
    static readonly List<IControl> Controls = [];
    static readonly List<IControlsGroup> Groups = [];

    static ControlsRegistry() => App.Resetting += () =>
    {
        Controls.Clear();
        Groups.Clear();
    };

    public static void Register(IControl control)
    {
        Controls.Add(control);
        foreach (var group in GroupsOf(control))
            group.OnAdd(control);
    }

    public static void Unregister(IControl control)
    {
        if (Controls.Remove(control))
            foreach (var group in GroupsOf(control))
                group.OnRemove(control);
    }

    public static void Register(IControlsGroup group)
    {
        Groups.Add(group);
        foreach (var control in Controls.FindAll(group.IsPass))
            group.OnAdd(control);
    }

    /// <summary>A group that is gone already isn't undone a second time: locks are counted.</summary>
    public static void Unregister(IControlsGroup group)
    {
        if (Groups.Remove(group))
            foreach (var control in Controls.FindAll(group.IsPass))
                group.OnRemove(control);
    }

    public static IControl? FindControl(string id)
    {
        foreach (var control in Controls)
            if (control.Id == id)
                return control;
        return null;
    }

    public static bool HasGroupElements(IControlsGroup group) => Controls.Exists(group.IsPass);

    public static bool HasGroup(string groupId) => Groups.Exists(group => group.Id == groupId);

    public static void ClearGroups()
    {
        while (Groups.Count > 0)
            Unregister(Groups[0]);
    }

    static List<IControlsGroup> GroupsOf(IControl control) => Groups.FindAll(group => group.IsPass(control));
}
