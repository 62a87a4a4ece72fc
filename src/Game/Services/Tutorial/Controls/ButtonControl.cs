using Dova.Engine.Interface;

namespace Dova.Tutorial.Controls;

/// <summary>The button on the same object. Its click is its action.</summary>
public sealed class ButtonControl : HighlightableControl, IActionProvider
{
    Button button = null!;

    public event Action? ActionPerformed;

    public void OnClick() => button.Click();

    public override void SetVisible(bool isEnabled)
    {
        if (isEnabled != IsVisible())
            base.SetVisible(isEnabled);
    }

    protected override void OnCreate() => button = GetComponent<Button>()!;

    protected override void OnStarted() => button.OnClick.Raised += Perform;

    protected override void OnDestroyed() => button.OnClick.Raised -= Perform;

    protected override void ApplyVisibility() => Owner.SetActive(IsVisible());

    protected override void ApplyLock() => button.Enabled = !IsLocked();

    void Perform() => ActionPerformed?.Invoke();
}
