using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;

namespace Dova.Inputs;

/// <summary>The whole screen as controls: a finger or the held mouse accelerates where it touches, and takes the bike along as it drags.</summary>
public static class SteeringPad
{
    /// <summary>Behind everything that can be pressed.</summary>
    const int Order = -100;
    const string DragPath = "screen/drag";

    public static DynamicScreenStick Create(InputsControllerConfig config)
    {
        var area = Group("Area");
        var stick = Group("Stick").At(Anchor.Center).Size(1, 1)
            .With<TouchScreenControlMediator>(mediator => mediator.path = "screen/acceleration");
        SceneObject _ = Root("Steering pad", Order)[area, stick];
        stick.Object.AddComponent<DragSteering>(steering =>
        {
            steering.path = "screen/steering";
            steering.dragPath = DragPath;
            steering.lag = config.DragLag;
            steering.backlog = config.DragBacklog;
        });
        return stick.Object.AddComponent<DynamicScreenStick>(control =>
        {
            control.path = DragPath;
            control.touchMediator = stick.Object.GetComponent<TouchScreenControlMediator>();
            control.workArea = area.Rectangle;
            control.mode = DynamicScreenStick.Mode.Drag;
            control.elasticity = 0;
            control.DragDeltaRadius = config.DragLength;
        });
    }
}
