using Dova.Engine;

namespace Dova.Tutorial.Controls;

/// <summary>Any element: its template says what hiding and locking switch off.</summary>
public sealed class GenericControl : HighlightableControl
{
    public SceneObject[] RenderableComponents = [];
    public Component[] LockableComponents = [];

    public override void SetHighlighted(bool isEnabled, HighlightSettings? settings = null)
    {
        base.SetHighlighted(isEnabled, settings);
        if (Highlighter == null)
            return;
        Highlighter.UsePointerRectOffset = false;
        Highlighter.SetLocked(IsLocked());
    }

    protected override void ApplyVisibility()
    {
        foreach (var part in RenderableComponents)
            part.SetActive(IsVisible());
    }

    protected override void ApplyLock()
    {
        foreach (var component in LockableComponents)
            component.Enabled = !IsLocked();
        Highlighter?.SetLocked(IsLocked());
    }
}
