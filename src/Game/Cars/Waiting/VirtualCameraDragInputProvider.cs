/*
 * Turns drag movement into input on the two axes of a FreeLook camera and sets that input back to
 * 0 when a drag ends or an axis is reset.
 */
using Dova.Engine.Cameras;
using Dova.Engine.Interface;
using Dova.Inputs;

namespace Dova.Camera;

/// <summary>Lets a drag over an element turn a camera about what it shows.</summary>
public sealed class VirtualCameraDragInputProvider : DragInputProvider
{
    public FreeLook? freeLook;

    public void SetFreeLook(FreeLook? freeLook) => this.freeLook = freeLook;

    public override void OnDrag(PointerEvent e)
    {
        // Without a camera the base class doesn't see the drag either, whereas OnEndDrag and both
        // resets still reach it.
        if (freeLook == null)
            return;
        base.OnDrag(e);
        freeLook.XAxis.Input = DeltaX * NormalizedSensitivityX;
        freeLook.YAxis.Input = DeltaY * NormalizedSensitivityY;
        freeLook.XAxis.CancelRecentering();
        freeLook.YAxis.CancelRecentering();
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        if (freeLook != null)
            freeLook.XAxis.Input = freeLook.YAxis.Input = 0;
    }

    protected override void XAxisReset()
    {
        base.XAxisReset();
        freeLook?.XAxis.Input = 0;
    }

    protected override void YAxisReset()
    {
        base.YAxisReset();
        freeLook?.YAxis.Input = 0;
    }
}
