using Dova.Tutorial.UI;

namespace Dova.Tutorial.Controls;

/// <summary>A control that can be hidden, locked and lifted above the fade. It stays locked until every lock is taken back.</summary>
public abstract class HighlightableControl : ComponentControl, IRenderable, ILockable, IHighlightable
{
    int lockCounter;
    bool isVisible = true;

    protected ControlHighlighter? Highlighter { get; private set; }

    public bool IsVisible() => isVisible;

    public bool IsLocked() => lockCounter > 0;

    public bool IsHighlighted() => Highlighter != null;

    public virtual void SetVisible(bool isEnabled)
    {
        isVisible = isEnabled;
        if (!IsDestroyed)
            ApplyVisibility();
    }

    public void SetLocked(bool newLockedState)
    {
        lockCounter += newLockedState ? 1 : -1;
        if (!IsDestroyed)
            ApplyLock();
    }

    public virtual void SetHighlighted(bool isEnabled, HighlightSettings? settings = null)
    {
        if (isEnabled == IsHighlighted())
            return;
        Highlighter?.Dispose();
        Highlighter = null;
        if (!isEnabled || IsDestroyed)
            return;
        settings ??= new HighlightSettings();
        Highlighter = Owner.AddComponent<ControlHighlighter>();
        Highlighter.Alignment = settings.PointerAlignment;
        Highlighter.ShowPointer = settings.ShowPointer;
        Highlighter.UsePointerRectOffset = settings.UsePointerRectOffset;
    }

    protected abstract void ApplyVisibility();

    protected abstract void ApplyLock();
}
