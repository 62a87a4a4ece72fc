using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tasks;

namespace Dova.UI;

public interface IVisibilityChecker
{
    void RegisterElement(RectVisibilityTrigger trigger);

    void UnregisterElement(RectVisibilityTrigger trigger);
}

/// <summary>Tells the triggers below it when they come into a view and leave it. What is there at first hears nothing.</summary>
public sealed class RectVisibilityChecker : Component, IVisibilityChecker
{
    /// <summary>Its own rectangle when left out.</summary>
    public RectTransform? visibilityRect;

    readonly OrderedDictionary<RectVisibilityTrigger, bool> visibilityCache = [];

    public void RegisterElement(RectVisibilityTrigger trigger) => visibilityCache[trigger] = false;

    public void UnregisterElement(RectVisibilityTrigger trigger) => visibilityCache.Remove(trigger);

    public void UpdateVisibility() => Look(tells: true);

    protected override void OnEnable() => LookAfterLayout().Forget(this);

    async Task LookAfterLayout()
    {
        await Wait.EndOfWork(DestroyToken);
        Look(tells: false);
    }

    void Look(bool tells)
    {
        // Each time anew: the player may have given the window another size.
        var view = (visibilityRect ?? Transform.Rectangle!).WorldRect;
        for (var i = 0; i < visibilityCache.Count; i++)
        {
            var (trigger, wasVisible) = visibilityCache.GetAt(i);
            var isVisible = (trigger.VisibilityRect ?? trigger.Transform.Rectangle!).WorldRect.Overlaps(view);
            visibilityCache.SetAt(i, isVisible);
            if (tells && isVisible && !wasVisible)
                trigger.OnBecameVisible();
            else if (tells && !isVisible && wasVisible)
                trigger.OnBecameInvisible();
        }
    }
}

/// <summary>Hears from the nearest checker above it; without one it hears nothing.</summary>
public sealed class RectVisibilityTrigger : Component
{
    /// <summary>Its own rectangle when left out.</summary>
    public RectTransform? VisibilityRect;
    public SceneEvent BecameVisible = new();
    public SceneEvent BecameInvisible = new();

    IVisibilityChecker? visibilityChecker;

    public void OnBecameVisible() => BecameVisible.Invoke();

    public void OnBecameInvisible() => BecameInvisible.Invoke();

    protected override void OnCreate() => visibilityChecker = Owner.GetComponentInParent<IVisibilityChecker>();

    protected override void OnEnable() => visibilityChecker?.RegisterElement(this);

    protected override void OnDisable() => visibilityChecker?.UnregisterElement(this);
}
