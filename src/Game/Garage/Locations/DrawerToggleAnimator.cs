using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Audio;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;

namespace Dova.Subscenes;

/// <summary>Opens and shuts a drawer or a door as a press on one of its colliders begins.</summary>
public sealed class DrawerToggleAnimator : Component
{
    public string openTrigger = "Open";
    public string closeTrigger = "Close";
    public SceneEvent Opened = new(), Closed = new();
    public SoundEvent? sound;

    Animator? animator;

    public bool IsOpen { get; private set; }

    protected override void OnCreate() => animator = GetComponent<Animator>();

    protected override void OnUpdate()
    {
        if (animator == null || TouchScreen.Primary is not { Phase: TouchPhase.Began, Position: var point }
            || EventSystem.IsOverInterface(point) || !IsAt(point))
            return;
        sound?.Play();
        Toggle();
    }

    /// <summary>Whoever comes back finds it shut, and not on its way there.</summary>
    protected override void OnDisable()
    {
        if (IsOpen)
            Toggle();
        animator?.Rebind();
    }

    void Toggle()
    {
        IsOpen = !IsOpen;
        Log.Info($"{Owner.Name} is {(IsOpen ? "opened" : "closed")}.");
        animator!.ResetTrigger(IsOpen ? closeTrigger : openTrigger);
        animator.SetTrigger(IsOpen ? openTrigger : closeTrigger);
        (IsOpen ? Opened : Closed).Invoke();
    }

    bool IsAt(Vector2 point)
    {
        if (CameraComponent.Main is not { } camera)
            return false;
        var (origin, direction) = camera.ScreenPointToRay(point);
        return PhysicsWorld.Raycast(origin, direction, camera.FarClip, LayerMask.All, out var hit)
            && hit.Collider!.Owner.GetComponentInParent<DrawerToggleAnimator>() == this;
    }
}
