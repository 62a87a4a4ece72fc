/*
 * Listens to the focus and pause events of App while the component is enabled, and calls the
 * injected services one after another. Construct fills both lists; until then they are empty and
 * events reach nobody.
 */
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.ApplicationPause;

/// <summary>Passes focus and pauses of the program on to the services that care, in their order of registration.</summary>
public sealed class ApplicationEventsHandler : Component
{
    IApplicationFocusable[] focusableObjects = [];
    IApplicationPausable[] pausableObjects = [];

    [Inject]
    void Construct(IReadOnlyList<IApplicationFocusable> focusableObjects, IReadOnlyList<IApplicationPausable> pausableObjects)
    {
        this.focusableObjects = [.. focusableObjects];
        this.pausableObjects = [.. pausableObjects];
    }

    protected override void OnEnable()
    {
        App.FocusChanged += PassFocus;
        App.PauseChanged += PassPause;
    }

    /// <summary>
    /// Mirrors OnEnable: without it, enabling again would subscribe twice and each service would
    /// hear every change twice.
    /// </summary>
    protected override void OnDisable()
    {
        App.FocusChanged -= PassFocus;
        App.PauseChanged -= PassPause;
    }

    /// <summary>
    /// A service that throws keeps those after it from hearing of the change.
    /// </summary>
    void PassFocus(bool hasFocus)
    {
        foreach (var focusable in focusableObjects)
            focusable.OnApplicationFocus(hasFocus);
    }

    void PassPause(bool isPaused)
    {
        foreach (var pausable in pausableObjects)
            pausable.OnApplicationPause(isPaused);
    }
}
