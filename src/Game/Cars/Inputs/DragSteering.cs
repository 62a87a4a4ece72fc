using Dova.Engine;
using Dova.Engine.Input;

namespace Dova.Inputs;

/// <summary>
/// Lets the bike follow the finger: it goes as far across the road as the finger went, and stays there. Nobody has to find the centre
/// of a stick that he can't see.
/// </summary>
[ExecutionOrder(AfterTheStick)]
public sealed class DragSteering : OnScreenControl
{
    const int AfterTheStick = 1;

    /// <summary>The control that tells each frame's drag, in seconds of full steering.</summary>
    public string dragPath = "";

    /// <summary>Seconds by which the steering trails the finger.</summary>
    public float lag;

    /// <summary>Seconds of full steering that a flick may leave to be done.</summary>
    public float backlog;

    Control drag = null!;
    Vector2 owed;

    protected override void OnCreate() => drag = Control.Find(dragPath);

    protected override void OnUpdate()
    {
        var frame = Time.DeltaTime;
        if (frame <= 0)
            return;
        owed = Vector2.Clamp(owed + drag.Value, new Vector2(-backlog), new Vector2(backlog));
        var steering = Vector2.Clamp(owed / Math.Max(lag, frame), -Vector2.One, Vector2.One);
        owed -= steering * frame;
        // What is owed only ever shrinks by a share, and would never let the steering rest.
        if (owed.LengthSquared() < 1e-8f)
            owed = Vector2.Zero;
        SendValueToControl(steering);
    }
}
