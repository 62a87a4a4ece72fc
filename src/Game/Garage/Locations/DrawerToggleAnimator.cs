using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Audio;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;

namespace Dova.Subscenes;

/// <summary>Opens and shuts a drawer or a door when one of its colliders is tapped.</summary>
public sealed class DrawerToggleAnimator : Component
{
    public string openTrigger = "Open";
    public string closeTrigger = "Close";
    public SceneEvent Opened = new(), Closed = new();
    public SoundEvent? sound;

    Animator? animator;

    /// <summary>The touch that is under way began here.</summary>
    bool isTouched;

    public bool IsOpen { get; private set; }

    protected override void OnCreate() => animator = GetComponent<Animator>();

    protected override void OnUpdate()
    {
        var touch = TouchScreen.Primary;
        if (touch.Phase == TouchPhase.Began)
            isTouched = animator != null && !EventSystem.IsOverInterface(touch.Position) && IsAt(touch.Position);
        // Whoever moves further turns what stands in the room, also when he comes back.
        isTouched &= Vector2.Distance(touch.StartPosition, touch.Position) < EventSystem.DragDistance * Screen.Height;
        if (!isTouched || touch.Phase != TouchPhase.Ended)
            return;
        // Another finger that is still down has touched something else.
        isTouched = false;
        sound?.Play();
        Toggle();
    }

    /// <summary>Whoever comes back finds the room as it was at first.</summary>
    protected override void OnDisable()
    {
        if (IsOpen)
            Toggle();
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
