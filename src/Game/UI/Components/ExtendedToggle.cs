using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.UI.Components;

public enum ToggleTransition { None, Fade }

/// <summary>One choice of an <see cref="ExtendedToggleGroup"/>. It keeps its place in the group while it is disabled.</summary>
public sealed class ExtendedToggle : Selectable, IPointerClick, ISubmit
{
    const float FadeSeconds = 0.1f;

    public ToggleTransition toggleTransition = ToggleTransition.Fade;

    /// <summary>Is there while the toggle is on.</summary>
    public Graphic? graphic;
    public ExtendedToggleGroup? m_Group;
    public SceneEvent<bool> onValueChanged = new();
    public bool m_IsOn;

    public bool isOn
    {
        get => m_IsOn;
        set => Set(value, sendCallback: true);
    }

    public ExtendedToggleGroup? group
    {
        get => m_Group;
        set
        {
            SetToggleGroup(value, setMemberValue: true);
            PlayEffect(instant: true);
        }
    }

    public void SetIsOnWithoutNotify(bool value) => Set(value, sendCallback: false);

    public void Set(bool value, bool sendCallback)
    {
        if (m_IsOn == value)
            return;
        m_IsOn = value;
        if (m_Group is { IsActiveAndEnabled: true } && IsActiveAndEnabled && (m_IsOn || !m_Group.AnyTogglesOn() && !m_Group.allowSwitchOff))
        {
            m_IsOn = true;
            m_Group.NotifyToggleOn(this, sendCallback);
        }
        PlayEffect(instant: toggleTransition == ToggleTransition.None);
        if (sendCallback)
            onValueChanged.Invoke(m_IsOn);
    }

    public void OnPointerClick(PointerEvent e) => InternalToggle();

    public void OnSubmit() => InternalToggle();

    protected override void OnStart()
    {
        SetToggleGroup(m_Group, setMemberValue: false);
        PlayEffect(instant: true);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        PlayEffect(instant: true);
    }

    protected override void OnDestroy()
    {
        SetToggleGroup(null, setMemberValue: false);
        // A screen that ends as a whole chooses nothing any more.
        if (m_Group is { IsActiveAndEnabled: true })
            m_Group.EnsureValidState();
    }

    void SetToggleGroup(ExtendedToggleGroup? newGroup, bool setMemberValue)
    {
        m_Group?.UnregisterToggle(this);
        if (setMemberValue)
            m_Group = newGroup;
        if (newGroup == null || !IsActiveAndEnabled)
            return;
        newGroup.RegisterToggle(this);
        if (m_IsOn)
            newGroup.NotifyToggleOn(this, sendCallback: true);
    }

    void PlayEffect(bool instant)
    {
        graphic?.CrossFadeAlpha(m_IsOn ? 1 : 0, instant ? 0 : FadeSeconds);
        graphic?.Owner.SetActive(m_IsOn);
    }

    void InternalToggle()
    {
        if (IsActiveAndEnabled && IsInteractable)
            isOn = !isOn;
    }
}
