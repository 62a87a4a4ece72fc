namespace Dova.Tutorial.Controls;

/// <summary>An element of a screen, as tutorials know it: by its id and by what can be done to it.</summary>
public interface IControl
{
    string Id { get; set; }
}

public interface IRenderable
{
    void SetVisible(bool isEnabled);
    bool IsVisible();
}

public interface ILockable
{
    void SetLocked(bool newLockedState);
    bool IsLocked();
}

public interface IHighlightable
{
    void SetHighlighted(bool isEnabled, HighlightSettings? settings = null);
    bool IsHighlighted();
}

public interface IActionProvider
{
    event Action? ActionPerformed;
}
