using Dova.Art.Vehicles;
using Dova.Engine.Modelling;

namespace Dova.Art.Bikes;

/// <summary>One frame, motor and pair of wheels under three bodyworks. The parts hang on the bones of <see cref="BikeBone"/>.</summary>
static class Bike
{
    public static Model Create(VehicleShape shape)
    {
        var (panels, steered, onFork) = shape switch
        {
            VehicleShape.Racer => (RacerBodywork.Create(), HeadUnit.Dashboard(), FrontEnd.Mudguard()),
            VehicleShape.Scrambler => (ScramblerBodywork.Create(), ScramblerBodywork.Steered(), new Model()),
            _ => (Bodywork.Create(), HeadUnit.Create(), FrontEnd.Mudguard()),
        };
        var fixedParts = Model.Of(
            Model.Of(panels, Chassis.Frame(), Chassis.Shock(), Motor.Create()).OnBone((int)BikeBone.Body),
            Chassis.SwingArm().OnBone((int)BikeBone.SwingArm),
            Model.Of(FrontEnd.Steering(), steered).OnBone((int)BikeBone.Steering),
            Model.Of(FrontEnd.ForkLegs(), onFork).OnBone((int)BikeBone.ForkLegs));
        var hasKnobs = shape == VehicleShape.Scrambler;
        var rear = Wheel.Create(0.20f, hasKnobs).Moved(BikeLayout.RearAxle).OnBone((int)BikeBone.RearWheel).WithOcclusion();
        var front = Wheel.Create(0.145f, hasKnobs).Moved(BikeLayout.FrontAxle).OnBone((int)BikeBone.FrontWheel).WithOcclusion();
        return Model.Of(fixedParts.WithOcclusion(0.5f, rear, front), rear, front);
    }
}
