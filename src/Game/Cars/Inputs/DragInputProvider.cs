using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.Inputs;

/// <summary>Reads how far the pointer drags over an element, an axis at a time.</summary>
public class DragInputProvider : Component, IPointerDrag
{
    public float sensitivityX = 100;
    public float sensitivityY = 100;

    float lastDeltaX;
    float lastDeltaY;

    /// <summary>For a drag across the whole screen, whatever its size.</summary>
    protected float NormalizedSensitivityX => sensitivityX / Screen.Width;
    protected float NormalizedSensitivityY => sensitivityY / Screen.Height;

    protected bool IsDragging { get; private set; }

    /// <summary>Pixels since the drag's last event.</summary>
    protected float DeltaX { get; private set; }
    protected float DeltaY { get; private set; }

    public virtual void OnDrag(PointerEvent e)
    {
        DeltaX = e.Delta.X;
        DeltaY = e.Delta.Y;
    }

    public virtual void OnBeginDrag(PointerEvent e) => IsDragging = true;

    public virtual void OnEndDrag(PointerEvent e) => IsDragging = false;

    protected override void OnEnable() => DeltaX = DeltaY = lastDeltaX = lastDeltaY = 0;

    protected override void OnLateUpdate()
    {
        if (!IsDragging)
            return;
        // A pointer that holds still sends no event: its last movement would go on for ever.
        if (DeltaX == lastDeltaX && DeltaX != 0)
        {
            DeltaX = 0;
            XAxisReset();
        }
        if (DeltaY == lastDeltaY && DeltaY != 0)
        {
            DeltaY = 0;
            YAxisReset();
        }
        lastDeltaX = DeltaX;
        lastDeltaY = DeltaY;
    }

    /// <summary>The drag has stopped moving sideways.</summary>
    protected virtual void XAxisReset() { }

    /// <summary>The drag has stopped moving up or down.</summary>
    protected virtual void YAxisReset() { }
}
