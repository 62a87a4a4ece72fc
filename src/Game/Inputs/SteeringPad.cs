using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;

namespace Dova.Inputs;

/// <summary>The whole screen as controls: a finger or the held mouse accelerates where it touches, and steers by where it goes.</summary>
public static class SteeringPad
{
    /// <summary>Behind everything that can be pressed.</summary>
    const int Order = -100;

    public static DynamicScreenStick Create(InputsControllerConfig config)
    {
        var area = Group("Area");
        var stick = Group("Stick").At(Anchor.Center).Size(1, 1)
            .With<TouchScreenControlMediator>(mediator => mediator.path = "screen/acceleration");
        SceneObject pad = Root("Steering pad", Order)[area, stick];
        var canvas = pad.GetComponent<Canvas>()!;
        return stick.Object.AddComponent<DynamicScreenStick>(control =>
        {
            control.path = "screen/steering";
            control.touchMediator = stick.Object.GetComponent<TouchScreenControlMediator>();
            control.workArea = area.Rectangle;
            control.mode = config.StickMode;
            control.elasticity = config.StickReturnTime;
            control.DragDeltaRadius = config.StickRadius * Screen.Dpi / canvas.ScaleFactor;
        });
    }
}
