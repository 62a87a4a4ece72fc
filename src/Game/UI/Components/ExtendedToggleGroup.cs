using Dova.Engine;
using Vell;

namespace Dova.UI.Components;

/// <summary>Keeps one of its toggles on and knows it by its place among them.</summary>
public sealed class ExtendedToggleGroup : Component
{
    /// <summary>With the place of each toggle that turns on, be it silently.</summary>
    public SceneEvent<int> onValueChanged = new();
    public bool allowSwitchOff;

    [Authored] bool interactable = true;
    [Authored] int value;

    readonly List<ExtendedToggle> toggles = [];

    /// <summary>The toggle to select; one that there isn't selects nothing.</summary>
    public int Value
    {
        get => value;
        set
        {
            this.value = value;
            ValueChanged(isSilent: false);
        }
    }

    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            foreach (var toggle in toggles)
                toggle.Interactable = value;
        }
    }

    public void RegisterToggle(ExtendedToggle toggle)
    {
        if (toggles.Contains(toggle))
            return;
        toggles.Add(toggle);
        // Toggles join after the view is bound, and must not escape a lock that came before them.
        toggle.Interactable &= interactable;
        ValueChanged(isSilent: true);
    }

    public void UnregisterToggle(ExtendedToggle toggle) => toggles.Remove(toggle);

    public void NotifyToggleOn(ExtendedToggle? toggle, bool sendCallback = true)
    {
        if (toggle == null || !toggles.Contains(toggle))
            throw new ArgumentException($"Toggle {toggle} is not part of ToggleGroup {this}");
        for (var i = 0; i < toggles.Count; i++)
            if (toggles[i] == toggle)
                onValueChanged.Invoke(i);
            else
                toggles[i].Set(false, sendCallback);
    }

    public bool AnyTogglesOn() => ActiveToggles().Any();

    public IEnumerable<ExtendedToggle> ActiveToggles() => toggles.Where(toggle => toggle.isOn);

    public ExtendedToggle? GetFirstActiveToggle() => ActiveToggles().FirstOrDefault();

    public void SetAllTogglesOff(bool sendCallback = true)
    {
        var allowed = allowSwitchOff;
        allowSwitchOff = true;
        foreach (var toggle in toggles)
            toggle.Set(false, sendCallback);
        allowSwitchOff = allowed;
    }

    public void EnsureValidState()
    {
        if (!allowSwitchOff && !AnyTogglesOn() && toggles is [var first, ..])
        {
            first.isOn = true;
            NotifyToggleOn(first);
        }
        foreach (var surplus in ActiveToggles().Skip(1).ToArray())
            surplus.isOn = false;
    }

    void ValueChanged(bool isSilent) => toggles.ElementAtOrDefault(value)?.Set(true, !isSilent);
}

/// <summary>A bound number selects a toggle, and a command hears of each that turns on.</summary>
[Companion(typeof(ExtendedToggleGroup))]
public sealed class ExtendedToggleGroupBinder : ComponentBinder
{
    public BindingInfo value = BindingInfo.Variable<int>();
    public BindingInfo onValueChanged = BindingInfo.Command<int>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var group = GetComponent<ExtendedToggleGroup>()!;
        RegisterVariable<int>(value).OnChanged(index => group.Value = index);
        RegisterCommand<int>(onValueChanged).AddExecuteTrigger(group.onValueChanged).OnCanExecuteChanged(can => group.Interactable = can);
    }
}
