using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inputs;

namespace Dova.Common.Components;

/// <summary>
/// Turns a turntable by a drag, by Q and E or by the right stick. Let go, it coasts, and after a while of calm it turns back.
/// </summary>
public sealed class RotatorDragInputProvider : DragInputProvider
{
    /// <summary>A drag of one length turns by one angle, however many frames it takes.</summary>
    const float DragStep = 1 / 60f;

    const float StickDeadZone = 0.2f;

    public SceneEvent BeginDrag = new(), EndDrag = new();
    public float rotationSpeed = 100;

    /// <summary>Degrees a second under a key or a stick at its stop.</summary>
    public float keySpeed = 150;

    /// <summary>Seconds in which the coasting dies down, and the way back too.</summary>
    public float inertiaDamping = 5;

    /// <summary>Seconds of calm before it turns back.</summary>
    public float resetCooldown = 5;

    /// <summary>Degrees a second below which it counts as calm.</summary>
    public float resetSpeedThreshold = 1;

    Transform? rotator;
    float draggedAngle;
    float currentRotationVelocity, dampingVelocity, rotationDampingVelocity;
    float cooldown;

    public void SetRotator(Transform? transform)
    {
        rotator = transform;
        ResetRotation();
    }

    public void ResetRotation()
    {
        draggedAngle = currentRotationVelocity = dampingVelocity = rotationDampingVelocity = cooldown = 0;
        rotator?.LocalRotation = Quaternion.Identity;
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        base.OnBeginDrag(e);
        BeginDrag.Invoke();
    }

    public override void OnDrag(PointerEvent e)
    {
        base.OnDrag(e);
        draggedAngle -= rotationSpeed * DeltaX * NormalizedSensitivityX * DragStep;
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        EndDrag.Invoke();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ResetRotation();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        var seconds = Time.UnscaledDeltaTime;
        if (seconds <= 0)
            return;
        draggedAngle -= KeyTurn() * keySpeed * seconds;
        var isHeld = IsDragging || draggedAngle != 0;
        if (isHeld)
            (currentRotationVelocity, dampingVelocity) = (draggedAngle / seconds, 0);
        var step = currentRotationVelocity * seconds;
        draggedAngle = 0;
        if (!isHeld)
            currentRotationVelocity = Smooth.Damp(currentRotationVelocity, 0, ref dampingVelocity, inertiaDamping, seconds);

        if (isHeld || MathF.Abs(currentRotationVelocity) > resetSpeedThreshold)
            (cooldown, rotationDampingVelocity) = (resetCooldown, 0);
        cooldown -= seconds;
        rotator?.LocalRotation = cooldown < 0
            ? MathUtils.SmoothDampQuaternion(rotator.LocalRotation, Quaternion.Identity, ref rotationDampingVelocity, inertiaDamping, seconds)
            : Quaternion.Normalize(Rotations.AngleAxis(step, Vector3.UnitY) * rotator.LocalRotation);
    }

    static float KeyTurn()
    {
        if (EventSystem.IsTyping)
            return 0;
        var stick = Gamepad.Read(GamepadAxis.RightStick).X;
        return MathF.Abs(stick) > StickDeadZone ? stick : (Keyboard.IsPressed(Key.E) ? 1 : 0) - (Keyboard.IsPressed(Key.Q) ? 1 : 0);
    }
}
