namespace Vell;

/// <summary>Base of the view models: counts the views that show it and works only while there is one.</summary>
public abstract class ViewModel : IViewModel
{
    int activeRefCount;

    public bool IsEnabled { get; private set; }

    /// <summary>Counted: it stays enabled until it has been disabled as often.</summary>
    public void Enable()
    {
        activeRefCount++;
        if (IsEnabled)
            return;
        IsEnabled = true;
        OnEnable();
    }

    /// <summary>Ignored while nothing shows the view model.</summary>
    public void Disable()
    {
        if (!IsEnabled || --activeRefCount > 0)
            return;
        IsEnabled = false;
        OnDisable();
    }

    /// <summary>The first view has begun to show it: subscriptions and timers start here.</summary>
    protected virtual void OnEnable() { }

    /// <summary>The last view has let it go.</summary>
    protected virtual void OnDisable() { }
}

/// <summary>The view model of views that have no state of their own. It doesn't count.</summary>
public sealed class NullViewModel : IViewModel
{
    public bool IsEnabled { get; private set; }

    public void Enable() => IsEnabled = true;

    public void Disable() => IsEnabled = false;
}
