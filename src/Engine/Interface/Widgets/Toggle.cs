namespace Dova.Engine.Interface;

/// <summary>A graphic that shows itself whether its toggle is on: a knob that slides.</summary>
public interface IToggleGraphic
{
    void ShowOn(bool isOn, bool isInstant);
}

/// <summary>A switch that is on or off.</summary>
public sealed class Toggle : Selectable, IPointerClick, ISubmit
{
    const float FadeSeconds = 0.1f;

    [Authored] bool isOn;
    [Authored] ToggleGroup? group;

    /// <summary>Shows that the toggle is on: by itself, when it is an <see cref="IToggleGraphic"/>, else by being there.</summary>
    public Graphic? CheckMark;

    /// <summary>Every change, also one made by code.</summary>
    public SceneEvent<bool> OnValueChanged = new();

    /// <summary>The last one of a group stays on, unless the group allows none.</summary>
    public bool IsOn
    {
        get => isOn;
        set => Set(value, isSilent: false);
    }

    /// <summary>Of the toggles in a group, at most one is on.</summary>
    public ToggleGroup? Group
    {
        get => group;
        set
        {
            group?.Toggles.Remove(this);
            group = value;
            Join();
        }
    }

    /// <summary>Switches it and tells nobody.</summary>
    public void SetWithoutNotify(bool value) => Set(value, isSilent: true);

    public void OnPointerClick(PointerEvent e) => Switch();

    public void OnSubmit() => Switch();

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Join();
        ShowCheckMark(isInstant: true);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        group?.Toggles.Remove(this);
    }

    void Switch()
    {
        if (IsActiveAndEnabled && IsInteractable)
            IsOn = !isOn;
    }

    void Set(bool value, bool isSilent)
    {
        if (isOn == value || !value && IsActiveAndEnabled && group is { AllowsNone: false, IsActiveAndEnabled: true }
            && group.IsOnlyOne(this))
            return;
        isOn = value;
        ShowCheckMark(isInstant: false);
        if (value)
            group?.SwitchOffOthers(this, isSilent);
        if (!isSilent)
            OnValueChanged.Invoke(value);
    }

    void Join()
    {
        if (!IsActiveAndEnabled || group == null || group.Toggles.Contains(this))
            return;
        group.Toggles.Add(this);
        if (isOn)
            group.SwitchOffOthers(this, isSilent: true);
    }

    void ShowCheckMark(bool isInstant)
    {
        if (CheckMark is IToggleGraphic graphic)
            graphic.ShowOn(isOn, isInstant);
        else
            CheckMark.OrNull()?.CrossFadeAlpha(isOn ? 1 : 0, isInstant ? 0 : FadeSeconds);
    }
}

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>The toggle that is on can be switched off.</summary>
    public bool AllowsNone;

    internal List<Toggle> Toggles { get; } = [];

    internal bool IsOnlyOne(Toggle toggle) => !Toggles.Exists(other => other != toggle && other.IsOn);

    internal void SwitchOffOthers(Toggle toggle, bool isSilent)
    {
        foreach (var other in Toggles.ToArray())
            if (other == toggle)
                continue;
            else if (isSilent)
                other.SetWithoutNotify(false);
            else
                other.IsOn = false;
    }
}
