using Dova.Engine;

namespace Dova.Tutorial.Controls;

/// <summary>Makes its element known to tutorials, from its first frame until it is destroyed.</summary>
public abstract class ComponentControl : Component, IControl
{
    [Authored] string id = "";

    /// <summary>A list may use an element again for another item: then the groups that match the new id take over.</summary>
    public new string Id
    {
        get => id;
        set
        {
            var isRegistered = IsStarted && !IsDestroyed && id != value;
            if (isRegistered)
                ControlsRegistry.Unregister(this);
            id = value;
            if (isRegistered)
                ControlsRegistry.Register(this);
        }
    }

    public bool IsStarted { get; private set; }
    public bool IsDestroyed { get; private set; }

    protected virtual void OnStarted() { }

    protected virtual void OnDestroyed() { }

    protected sealed override void OnStart()
    {
        IsStarted = true;
        OnStarted();
        ControlsRegistry.Register(this);
    }

    protected sealed override void OnDestroy()
    {
        if (!IsStarted)
            return;
        IsDestroyed = true;
        ControlsRegistry.Unregister(this);
        OnDestroyed();
    }
}
